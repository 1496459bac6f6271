/*
 * Checks how captions become words: an @ with a number or dotted key is looked up, a known foreign
 * caption is translated, other text returns unchanged.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <pugixml.hpp>

#include "gamebase/window/layoutText.h"

namespace {

TEST(LayoutText, ReadsNumbersKeysAndForeignCaptions) {
    EXPECT_EQ(layoutText("@10013"), "服务器维护中");
    EXPECT_EQ(layoutText("@heroSkill.name.10013"), "唯才是举");
    EXPECT_EQ(layoutText("Notice"), "游戏公告");
    EXPECT_EQ(layoutText("武将"), "武将");
}

TEST(LayoutText, HasATextForEveryIdInTheLayouts) {
    for (const auto& file : std::filesystem::recursive_directory_iterator("ui/layout")) {
        if (file.is_directory()) continue;
        pugi::xml_document document;
        document.load_file(file.path().c_str());
        // The XPath takes attributes of any name whose value begins with @, so new attributes are
        // covered without a change here.
        for (const auto& found : document.select_nodes("//@*[starts-with(., '@')]")) {
            const std::string_view id = found.attribute().value();
            EXPECT_NE(layoutText(id), "") << file.path() << " asks for " << id;
        }
    }
}

}  // namespace
