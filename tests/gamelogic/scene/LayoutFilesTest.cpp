/*
 * Builds each layout with and without samples, then each template under its root, and takes any
 * log line as a complaint.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <pugixml.hpp>

#include "engine/Layout.h"
#include "platform/Log.h"
#include "tests/gamecore/DesignData.h"

namespace {

using LayoutFiles = DesignData;

TEST_F(LayoutFiles, HaveNothingWrongInThem) {
    std::vector<std::string> complaints;
    platform::setLogSink([&](auto, std::string_view line) { complaints.emplace_back(line); });
    for (const auto& file : std::filesystem::recursive_directory_iterator("ui/layout")) {
        if (file.path().extension() != ".xml") continue;
        // The name is the path below ui/layout without its extension: ui/layout/a/b.xml loads as
        // a/b.
        const auto layout =
            engine::Layout::load(file.path().lexically_relative("ui/layout").replace_extension().string());
        for (const bool samples : {false, true}) {
            engine::Layout::showSamples(samples);
            layout->build();
        }
        pugi::xml_document document;
        document.load_file(file.path().c_str());
        for (const auto each : document.document_element().children("template"))
            layout->buildTemplate(each.attribute("name").value());
    }
    // Both settings are shared by the whole process, so they are put back for later tests.
    engine::Layout::showSamples(false);
    platform::setLogSink({});
    EXPECT_THAT(complaints, testing::IsEmpty());
}

}  // namespace
