// ./run tour FOLDER [WALK...] [--size WxH] [--line late|cut] [--texts long] [--pictures beside]
// Takes all walks offscreen, or those whose names begin so, on a perfect line or on a phone's, with names
// and other written texts as they are or as long as they may be. Saves a picture of every window and tab that
// comes up, as FOLDER/<walk>-<number>-<window>.png, and tells in FOLDER/windows.tsv which windows were
// reached. With "beside", what the pictures show is painted as for a window, beside the game; they are whole
// all the same. Fails where a walk gets lost or the client logs a warning.
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/draw/GraphicsMemory.h"
#include "gamelogic/scene/WndCatalogue.h"
#include "platform/Complaints.h"
#include "programs/Picture.h"
#include "testbed/PhoneLines.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "testbed/longTexts.h"

namespace {

class Tour : public Sightseer {
public:
    Tour(std::string folder, Size frame, const LineQuality& line, bool paintsBeside)
        : folder_(std::move(folder)),
          line_(line),
          paintsBeside_(paintsBeside),
          application_({.title = "", .frameSize = frame, .offscreen = true}) {
        std::filesystem::create_directories(folder_);
    }

    void take(const Walk& walk) {
        walk_ = walk.name;
        pictures_ = 0;
        try {
            walk.take(*this, line_);
        } catch (const Lost& lost) {
            platform::logError("The walk {} got lost: {}", walk.name, lost.what());
        }
    }

    void finish() {
        writers_.clear();
        std::ofstream table(folder_ + "/windows.tsv");
        for (const std::string_view wnd : wndCatalogue())
            table << wnd << '\t' << (reached_.contains(wnd) ? "reached" : "built") << '\n';
        if (!table.flush()) platform::logError("Can't write {}/windows.tsv", folder_);
    }

private:
    /// Until then the walk would wait for the city's pictures, by a clock that is much faster than ours.
    void onEntered(LocalGame&) override {
        if (!paintsBeside_) return;
        application_.picture();
        engine::graphicsMemory()->paintBeside();
    }
    void onOpened(const std::string& wndClass, double) override { reached_.insert(wndClass); }
    /// Many walks lead through the same windows.
    void onSight(const std::string& name) override {
        if (pictured_.insert(name).second) onMoment(name);
    }
    void onMoment(std::string_view name) override {
        const std::string path = fmt::format("{}/{}-{:02}-{}.png", folder_, walk_, ++pictures_, name);
        // A finer icon that another window has shown would do as well, for as long as it is remembered: that
        // would hang on the machine's speed.
        if (auto* memory = engine::graphicsMemory()) memory->dropUnused(0);
        writers_.emplace_back([path, picture = application_.picture()] {
            if (engine::writePicture(picture, path)) fmt::print("{}\n", path);
        });
    }

    std::string folder_;
    LineQuality line_;
    bool paintsBeside_;
    engine::Application application_;
    std::set<std::string, std::less<>> reached_, pictured_;
    std::string_view walk_;
    int pictures_ = 0;
    /// Packing a picture takes as long as drawing it, so the next steps don't wait for it.
    std::vector<std::jthread> writers_;
};

/// The road comes first, so that its pictures tell the whole way.
std::vector<Walk> walksNamed(const std::vector<std::string>& beginnings) {
    std::vector<Walk> chosen = beginnings.empty() ? walks() : std::vector<Walk>();
    for (const std::string& beginning : beginnings) {
        const auto fits = [&](const Walk& walk) { return walk.name.starts_with(beginning); };
        if (std::ranges::none_of(walks(), fits))
            platform::logError("No walk's name begins with '{}'", beginning);
        std::ranges::copy_if(walks(), std::back_inserter(chosen), fits);
    }
    std::ranges::stable_partition(chosen, [](const Walk& walk) { return walk.from == Walk::From::Icon; });
    return chosen;
}

LineQuality lineNamed(const std::string& name) {
    if (name.empty()) return {};
    const auto* line = std::ranges::find(kPhoneLines, name, &PhoneLine::name);
    if (line != std::end(kPhoneLines)) return line->quality;
    platform::logError("There is no line '{}'", name);
    return {};
}

}  // namespace

int main(int count, char** arguments) {
    PictureOptions options(count, arguments);
    if (options.path.empty()) {
        std::fputs(
            "./run tour FOLDER [WALK...] [--size WxH] [--line late|cut] [--texts long] [--pictures "
            "beside]\nThe walks:\n",
            stderr);
        for (const Walk& walk : walks()) fmt::print(stderr, "  {}\n", walk.name);
        return 2;
    }
    std::vector<std::string> words = options.words;
    words.push_back(options.path);

    const bool areLong = options.named["texts"] == "long";
    const auto longTexts = areLong ? std::make_unique<LongTexts>() : nullptr;
    platform::Complaints complaints;
    Tour tour(words.front(), options.frame, lineNamed(options.named["line"]),
              options.named["pictures"] == "beside");
    for (const Walk& walk : walksNamed({words.begin() + 1, words.end()})) tour.take(walk);
    tour.finish();
    return failOn(complaints);
}
