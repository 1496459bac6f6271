/*
 * Runs a light around a ring of fourteen slots to the prizes that were won, and shows counts,
 * boxes and time beside it. The draw buttons hand over to the PrizeDraw, whose drawn event starts
 * runLight(); that either builds a chain of steps or goes straight to finish(). While the window
 * is shown, finish() leads to refresh(), which stops the ring and shows the result if isDrawing_
 * is still set. A refresh in the middle of the run therefore cuts the light short and brings the
 * result at once.
 */
#include "base/text/texts.h"
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/activity/gmTime.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/percentOfStretches.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/rateOf.h"
#include "gamelogic/common/scoreBox.h"
#include "gamelogic/gift/Openers.h"
#include "gamelogic/hero/heroPoster.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/welfare/Openers.h"
#include "gamelogic/welfare/PrizeDraw.h"
#include "tables/hero/qyHeroTable.h"

namespace {

constexpr int kSlots = 14;
constexpr std::size_t kBoxes = 5;
// A slot takes 0.05 + 0.15 = 0.2 to light up and go dark, and the next one follows after 0.05, so
// about four glow at a time.
constexpr double kStep = 0.05, kFade = 0.15, kFlash = 0.1;

std::string slotName(int slot) { return fmt::format("slot{}", slot); }
// Places of boxes count from 0 in the code and from 1 in the layout, so place 0 is box1. Slots
// count from 1 in both.
std::string boxName(std::size_t place) { return fmt::format("box{}", place + 1); }

/// A light runs around a ring of prizes and stops at those that were won. Boxes wait for many draws.
class PrizeDrawWnd : public qyBaseWnd {
public:
    PrizeDrawWnd(const char* layout, const PrizeDraw& draw) : qyBaseWnd(layout), draw_(draw) {}

    /// Ends a draw that is still being shown.
    void refresh() {
        const auto told = draw_.told();
        if (!told) return hide();
        // Drops the steps that are still waiting, the call to finish() among them, so an
        // interrupted draw doesn't end a second time.
        part("ring").stopActions();
        showAlone(part("detail"));
        for (const char* control : {"buttons", "tkEffect"}) setShown(control, true);
        part<TickBox>("tkEffect").setTicked(isAnimated());
        showPrizes(told->ItemList);
        setText("lbOnce", fmt::format("X{}", draw_.price(false)));
        setText("lbSeveral", fmt::format("X{}", draw_.price(true)));
        // The flag is cleared before the result is shown, so one draw is told once even if showing
        // it leads back here.
        if (std::exchange(isDrawing_, false)) draw_.showResult();
        showCounts();
        showTime();
    }

private:
    void build() override {
        onTap("btnOnce", [this] { draw_.draw(false); });
        onTap("btnSeveral", [this] { draw_.draw(true); });
        onTap("btnRate", [this] { showRates(); });
        onTap("btnCoins", [this] { showIconGiftWnd(draw_.coin); });
        part<TickBox>("tkEffect").onChange([this] {
            (*g_Self->kSetHandler.*draw_.setAnimated)(part<TickBox>("tkEffect").isTicked());
        });
        for (std::size_t box = 0; box < kBoxes; ++box) {
            onTap(boxName(box) + ".btnBox", [this, box] { openBox(box); });
            part(boxName(box) + ".spGlow").run(forever(engine::rotateBy(5, 360)));
        }
        on(draw_.drawn, [this] { runLight(); });
        on(draw_.boxOpened, [this] { refresh(); });
        // This event leaves the counts alone while a draw is being shown; refresh() brings them up
        // to date at the end.
        onWhileShown(qyGameEvent::Event_GmActivity_Ack, [this] {
            if (!isDrawing_) showCounts();
        });
        if (draw_.counted) on(*draw_.counted, [this] { showCounts(); });
    }

    void onSecond() override { showTime(); }

    bool isAnimated() const { return (*g_Self->kSetHandler.*draw_.isAnimated)(); }

    // --- what it shows

    void showPrizes(std::vector<GmDraw::Prize> prizes) {
        // Counted before the list is brought to fourteen. With 12 prizes, slots 13 and 14 get an
        // empty prize and are hidden; prizes past the fourteenth are cut off.
        const int count = static_cast<int>(prizes.size());
        prizes.resize(kSlots);
        int featured = 0;
        for (int slot = 1; slot <= kSlots; ++slot) {
            const GmDraw::Prize& prize = prizes[static_cast<std::size_t>(slot - 1)];
            const Award& award = prize.Item;
            // With several heroes in the ring, the last one is featured.
            if (award.isHero()) featured = award.awardId;
            Parts place(part(slotName(slot)));
            place.root().setVisible(slot <= count);
            place.part<qyItem>("icon").refreshAward(award, {.glow = slot == 1});
            place.setShown("spRare", prize.Rare == 1);
            // The fade runs on the light itself, so stopping the ring doesn't end it. A stopped
            // fade leaves the light half bright, which is why it is hidden as well.
            place.part("light").stopActions();
            place.setShown("light", false);
        }
        const qyHeroRecord* hero = g_HeroTable.getRecord(featured);
        if (hero && hasPart("featured")) showHeroPoster(*this, *hero);
    }

    void showCounts() {
        const auto told = draw_.told();
        if (!told) return hide();
        const int total = told->TotalTimes;
        setText("lbLuck", std::to_string(told->LuckyValue));
        // The divisor is at least 1, so a MaxLucky of 0 doesn't divide by zero. A value of 30 out
        // of 120 moves the bar to 25.
        move("barLuck", 100.0 * told->LuckyValue / std::max(told->MaxLucky, 1));
        setText("lbTotal", draw_.totalText ? formatText(draw_.totalText, total) : std::to_string(total));
        const auto shown = boxesInPlaces(*this, told->BoxsState, kBoxes, isOpened);
        // openBox() looks up its place in this same list, so a tap reaches the box that is shown
        // there.
        boxes_.assign(shown.begin(), shown.end());
        std::vector<int> needed;
        for (const GmDraw::Box& box : boxes_) needed.push_back(box.NeedTm);
        fillPlaces("box", boxes_, [total](Parts& place, const GmDraw::Box& box) {
            showScoreBox(place, box.NeedTm, box.stateAfter(total));
        });
        move("barBoxes", percentOfStretches(total, needed));
    }

    // Starts from where the bar stands now, so a bar that is interrupted on its way goes on
    // without a jump.
    void move(const char* name, double percent) {
        auto& bar = part<Progress>(name);
        bar.stopActions();
        bar.run(bar.change(0.1, bar.percent(), percent));
    }

    void showTime() { setText("lbTime", gmTimeText(draw_.told().value_or(GmDraw()).GmBaseInfo)); }

    // --- buttons

    static bool isOpened(const GmDraw::Box& box) { return box.State == ClaimState::Taken; }
    void openBox(std::size_t place) const {
        const auto told = draw_.told();
        // The taps are set up for five places, but fewer boxes may be filled in, and a tap on an
        // empty place does nothing.
        if (!told || place >= boxes_.size()) return;
        const GmDraw::Box& box = boxes_[place];
        // Both callbacks capture locals by reference, so they have to run before this method
        // returns.
        tapScoreBox(
            box.stateAfter(told->TotalTimes), [&] { draw_.askForBox(told->ActId, box.Index); },
            [&] { draw_.showBox(box.Index); });
    }

    void showRates() const {
        Value rates = Value::list();
        // Rates are listed by slot, not by the order of the prizes: a prize with Index 3 takes
        // rates[2].
        for (const GmDraw::Prize& prize : draw_.told().value_or(GmDraw()).ItemList)
            rates.push(rateOf(prize.Item, draw_.rates[static_cast<std::size_t>(slotOf(prize) - 1)]));
        draw_.hasRateNote ? showRateWnd(rates, true) : showRateWnd(rates);
    }

    // --- the light

    /// All of its steps are one action of the ring, so that whatever stops that ends the draw.
    void runLight() {
        // Set ahead of every way to finish(), because refresh() shows the result only while this
        // is set.
        isDrawing_ = true;
        for (const char* control : {"buttons", "tkEffect"}) setShown(control, false);
        const std::vector<GmDraw::Prize>& won = draw_.prizes();
        // The run begins where the light stopped last, while lit_ already moves to the last prize
        // won. It is right for the next draw even if this one is cut short. With nothing won it
        // goes back to slot 1.
        const int from = std::exchange(lit_, won.empty() ? 1 : slotOf(won.back()));
        if (!isAnimated() || won.empty() || !isShow()) return finish();

        engine::Steps steps;
        // On to the end of the ring, then one whole round before the prizes are sought. From slot
        // 5 that is 10 + 14 = 24 steps of 0.05, or 1.2 in all.
        lightUp(steps, from, kSlots);
        lightUp(steps, 1, kSlots);
        won.size() == 1 ? revealOne(steps, won.front()) : revealEach(steps, won);
        steps.push_back(engine::call([this] { finish(); }));
        part("ring").stopActions();
        part("ring").run(sequence(std::move(steps)));
    }

    /// The next refresh shows the result, also when the window was closed meanwhile.
    void finish() {
        if (isShow()) refresh();
    }

    // An Index outside the ring goes to its nearer end: 0 becomes slot 1 and 20 becomes slot 14.
    // Callers can subtract 1 and use it as an index from 0 to 13.
    static int slotOf(const GmDraw::Prize& prize) { return std::clamp(prize.Index, 1, kSlots); }

    void revealOne(engine::Steps& steps, const GmDraw::Prize& prize) {
        lightUp(steps, 1, slotOf(prize));
        flash(steps, slotOf(prize));
    }

    /// From prize to prize, with a whole round between two on the same slot.
    void revealEach(engine::Steps& steps, const std::vector<GmDraw::Prize>& won) {
        // Emptied while the steps are being built, so the awards of an earlier draw are gone
        // before the part is shown.
        showAwards(part("awards"), {});
        std::vector<Award> revealed;
        int last = 1;
        for (const GmDraw::Prize& prize : won) {
            const int slot = slotOf(prize);
            // A slot at or before the last one is reached across the end of the ring. Prizes on 5,
            // 9 and 9 light 1 to 5, 5 to 9, then 9 to 14 and 1 to 9. Since last starts at 1, a
            // first prize on slot 1 takes a whole round too.
            if (slot <= last) {
                lightUp(steps, last, kSlots);
                lightUp(steps, 1, slot);
            } else {
                lightUp(steps, last, slot);
            }
            revealed.push_back(prize.Item);
            // The list is captured by value as it stands now, so the step for the third prize
            // shows three awards, although more are added before it runs.
            steps.push_back(engine::call([this, revealed] {
                showAlone(part("won"));
                showAwards(part("awards"), revealed);
            }));
            flash(steps, slot);
            last = slot;
        }
    }

    void lightUp(engine::Steps& steps, int first, int last) {
        for (int slot = first; slot <= last; ++slot) {
            // The fade is started on the light and not waited for. The ring goes on after kStep,
            // which makes the tail behind the light.
            steps.push_back(engine::call([this, slot] {
                Node& light = lightOf(slot);
                light.run(sequence(engine::wait(kStep), engine::fadeTo(kFade, 0)));
            }));
            steps.push_back(engine::wait(kStep));
        }
    }

    void flash(engine::Steps& steps, int slot) {
        steps.push_back(engine::call([this, slot] {
            engine::Steps fades;
            for (const int opacity : {100, 255, 100, 255, 100, 255, 0})
                fades.push_back(engine::fadeTo(kFlash, opacity));
            lightOf(slot).run(sequence(std::move(fades)));
        }));
        // Six of the seven fades are waited for, 0.6 of 0.7. The last one, down to 0, overlaps
        // with the next step; if the light moves on from this slot, lightOf() stops that fade and
        // lights it again.
        steps.push_back(engine::wait(6 * kFlash));
    }

    /// Shining, and at rest.
    Node& lightOf(int slot) {
        Node& light = part(slotName(slot) + ".light");
        light.stopActions();
        light.setOpacity(255);
        light.setVisible(true);
        return light;
    }

    const PrizeDraw& draw_;
    /// Those that have a place.
    std::vector<GmDraw::Box> boxes_;
    /// Where the light stopped last.
    int lit_ = 1;
    /// A result hasn't been told yet.
    bool isDrawing_ = false;
};

struct qyPrivilegeDrawWnd : PrizeDrawWnd {
    qyPrivilegeDrawWnd() : PrizeDrawWnd("welfare/privilege_draw", kPrivilegeDraw) {}
};
struct qyRobberWnd : PrizeDrawWnd {
    qyRobberWnd() : PrizeDrawWnd("welfare/robber_draw", kRobberDraw) {}
};

const RegisterWnd<qyPrivilegeDrawWnd> privilegeDraw(showPrivilegeDrawWnd);
const RegisterWnd<qyRobberWnd> robberDraw(showRobberWnd);

}  // namespace
