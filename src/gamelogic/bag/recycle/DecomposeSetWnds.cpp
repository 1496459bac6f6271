/*
 * Two windows of tick boxes that read and write the player's settings through the set handler, one
 * for qualities and one for a gem level. A Setting supplies the range of numbers and the functions
 * to read and write, and SettingWnd does the rest. The windows hold no state of their own: each
 * change is written at once and all boxes are read back.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/hero/HeroEnums.h"

namespace {

/// The ticks of a setting, each named after the number that it stands for.
struct Setting {
    std::string_view layout;
    int first;
    int last;
    // Plain function pointers, so the lambdas given here can't capture anything and reach the
    // player through g_Self at each call.
    bool (*isTicked)(int number);
    void (*onCheck)(int number, bool ticked);
};

constexpr Setting kQualitiesToFill{
    "bag/recycle/set_qualities", static_cast<int>(EItemQuality::Green), static_cast<int>(EItemQuality::Black),
    [](int quality) { return g_Self->kSetHandler->getDecomposeQuality(static_cast<EItemQuality>(quality)); },
    [](int quality, bool ticked) {
        g_Self->kSetHandler->setDecomposeQuality(static_cast<EItemQuality>(quality), ticked);
    }};

constexpr Setting kLevelToCompose{"bag/recycle/set_gem_level", 1, 4,
                                  [](int level) { return g_Self->kSetHandler->getGemLevel() == level; },
                                  [](int level, bool) { g_Self->kSetHandler->setGemLevel(level); }};

template <const Setting& setting>
class SettingWnd : public qyBaseWnd {
public:
    SettingWnd() : qyBaseWnd(setting.layout) {}

    void refresh() {
        for (int number = setting.first; number <= setting.last; ++number)
            tick(number).setTicked(setting.isTicked(number));
    }

private:
    void build() override {
        // Both ends are included, so a range of 1 to 4 needs parts named tick1 to tick4 in the
        // layout.
        for (int number = setting.first; number <= setting.last; ++number) {
            tick(number).onChange([this, number] {
                setting.onCheck(number, tick(number).isTicked());
                // Reading back every box is what leaves a single gem level ticked: with 2 set,
                // ticking 3 stores 3 and clears 2. Unticking 3 stores 3 again, so its tick
                // returns.
                refresh();
            });
        }
    }

    TickBox& tick(int number) { return part<TickBox>(fmt::format("tick{}", number)); }
};

using qyEquipDecomposeSetWnd = SettingWnd<kQualitiesToFill>;
using qyGemsDecomposeSetWnd = SettingWnd<kLevelToCompose>;

const RegisterWnd<qyEquipDecomposeSetWnd> equipment(showEquipDecomposeSet);
const RegisterWnd<qyGemsDecomposeSetWnd> gems(showGemsDecomposeSet);

}  // namespace
