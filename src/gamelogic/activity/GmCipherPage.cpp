/*
 * Lets the player set a code on four wheels and send it to open a box. build connects the wheels
 * and buttons, turn changes one number of code_ and its picture, and tryCode sends all four. show
 * handles just the tries and the open button, so a refresh leaves the wheels as the player set
 * them. Whether the code was right is decided by the server's answer, not here.
 */
#include "base/text/texts.h"
#include "base/util/ClientSettings.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/welfare/Openers.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/CipherBox.h"

namespace {

enum Text { Title = 14024, Words = 14053, TriesLeft = 11605, NoMoreTries = 27506, AllAreOpen = 27512 };
// Symbols count from 1 to 5 and wheels from 0 to 3; turn relies on the first.
constexpr int kWheels = 4, kSymbols = 5;

/// A box that a code of four symbols opens, so many tries a day.
class GmCipherPage : public GmPageOf<CipherBox> {
public:
    GmCipherPage(qyBaseWnd& window, const GmTab& tab)
        : GmPageOf(window, tab, "cipher", "activity/gm_draws") {}

    void build() override {
        for (int wheel = 0; wheel < kWheels; ++wheel) {
            onTap(wheelName(wheel) + ".btnUp", [this, wheel] { turn(wheel, 1); });
            // One step down is written as four steps up, since in C++ the remainder of a negative
            // number is negative: from symbol 1, a step of -1 would give 0, which isn't a symbol,
            // while 4 gives 5.
            onTap(wheelName(wheel) + ".btnDown", [this, wheel] { turn(wheel, kSymbols - 1); });
            // Zero steps leave the symbol alone and just draw its first picture.
            turn(wheel, 0);
        }
        onTapWhileOn("btnOpen", [this] { tryCode(); });
        onTap("btnPreview", [this] { showPreviewWnd(toValue(activity())); });
        // The follow is recorded right after the page is asked to open, without waiting for a
        // result.
        onTap("btnOfficial", [] {
            g_GlobalUtil->GameCallSDKFunction("openurl", clientSetting("officialPage"));
            g_Self->kSetHandler->setFacebookFirstFollow(true);
        });
    }

private:
    // Names in the layout count from 1, so wheel 0 is "wheel1".
    static std::string wheelName(int wheel) { return fmt::format("wheel{}", wheel + 1); }

    void show() override {
        showHead();
        const int most = activity().Count, tries = activity().triesLeft();
        setText("lbTries", fmt::format("{}{}/{}", getStringTable(TriesLeft), tries, most));
        // The button's title doubles as the explanation: with no tries left it is disabled and
        // says why.
        part<Button>("btnOpen").setTitle(getStringTable(tries > 0 ? texts::Open : whyNoTries()));
        part<Button>("btnOpen").setEnabled(tries > 0);
    }

    // A State of 0 marks a box still shut. States 1, 0, 1 mean the tries ran out, while 1, 1, 1
    // mean nothing is left to open. An empty list counts as out of tries, so it isn't mistaken for
    // all boxes being open.
    int whyNoTries() const {
        const auto& boxes = activity().BoxList;
        const bool isAnyShut = std::ranges::count(boxes, 0, &CipherBox::Box::State) > 0;
        return boxes.empty() || isAnyShut ? NoMoreTries : AllAreOpen;
    }

    void turn(int wheel, int steps) {
        int& symbol = code_[static_cast<std::size_t>(wheel)];
        // Shifts to 0 to 4 for the remainder and back again: symbol 5 with one step gives (5 - 1 +
        // 1) % 5 + 1 = 1.
        symbol = (symbol - 1 + steps) % kSymbols + 1;
        setPicture(wheelName(wheel) + ".spSymbol", fmt::format("image/cipher/symbol_{}.png", symbol));
    }

    // Sends the symbols in wheel order as a list of numbers from 1 to 5. The tries shown change
    // once a new activity state arrives, not here.
    void tryCode() const {
        ask::WS_ActivityGm_CipherBox_Req(actId(), Value(Value::List(code_.begin(), code_.end())));
    }

    // Starts at 1 because 0 is not a symbol.
    std::array<int, kWheels> code_{1, 1, 1, 1};
};

const GmPages registered = {gmPage<GmCipherPage>(Title, Words)};

}  // namespace
