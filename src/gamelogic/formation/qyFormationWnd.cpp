/*
 * Runs the line-up screen, on which heroes are dragged between the band, the grid's cells and the
 * partner places. The grid and the two panels report gestures through callbacks; these check the
 * limits on fighters, change the player's qyFormation and save it. Whatever changes the formation,
 * here or by a game event, ends in onFormationChanged(), which redraws the whole screen from the
 * stored state. The automatic line-up is the exception: it saves and leaves the redrawing to the
 * event.
 */
#include "base/text/qyLanguage.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/formation/Events.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/god/Events.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "gamecore/show/qyCombatScene.h"
#include "gamelogic/formation/EmbattleGrid.h"
#include "gamelogic/formation/LineUpFacts.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/formation/autoLineUp.h"
#include "gamelogic/formation/qyFormationHeroListPanel.h"
#include "gamelogic/formation/qyFormationListPanel.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/tech/qyTechTable.h"

namespace {

enum Text {
    FirstPartnerLocked = 10183,
    FiveFight = 10186,
    OneMustFight = 10187,
    FieldTwo = 10188,
    OpensAt = 10658,
    OpensByStudy = 22000,
    StudyIt = 22001,
    StrongestFirst = 22002,
    StrongestFirstInEachShape = 22003,
    StrongestAlready = 22004
};

constexpr int kBackdrop = 17;
// Slots count from 1: the cells up to kCells come first, then the partner places up to kSlots.
// Taking kCells from a partner's slot gives its EParterAttrType, so the first place is partner 1.
constexpr int kFirstPartner = qyFormation::kCells + 1;
constexpr double kBannerDelay = 1;
constexpr std::size_t kFewestInTutorial = 2;

qyFormation& formation() { return *g_Self->kFormation; }
bool isCell(int slot) { return slot < kFirstPartner; }

EParterAttrType partnerOf(int slot) { return static_cast<EParterAttrType>(slot - qyFormation::kCells); }
int openLevelOf(int slot) { return g_Self->kTechHandler->getParterTechOpenLevel(partnerOf(slot)); }
/// Of a locked place.
bool needsOnlyStudy(int slot) { return g_Self->getLevel() >= openLevelOf(slot); }

// Once the level is high enough, the hint names the tech to study. Without a tech record it falls
// back to the level message.
void tellPartnerLock(int slot) {
    const qyTechRecord* tech = g_TechTable.getParterTechRecord(partnerOf(slot));
    if (tech && needsOnlyStudy(slot)) return g_Bubble.bubbleInfo(StudyIt, tech->name.text);
    // The texts for the partner places follow one another: the first place gives 10183, the second
    // 10184, the third 10185.
    g_Bubble.bubbleInfo(FirstPartnerLocked + slot - kFirstPartner, openLevelOf(slot));
}

// Just an empty cell can add a fighter. With kFighters already placed, a hero put on an occupied
// cell takes the other's place and the count stays the same, so that is allowed. Partner places
// are not counted.
bool mayJoinFightersOrTell(int slot) {
    const bool isSixth = isCell(slot) && formation().at(slot) == 0 &&
                         formation().getWorkingHeroCount() >= qyFormation::kFighters;
    if (isSixth) g_Bubble.bubbleInfo(FiveFight);
    return !isSixth;
}

// Keeps at least one hero on the cells. Emptying a partner place is always allowed, as partners
// are not counted among the fighters.
bool mayLeaveFightersOrTell(int slot) {
    const bool isLast = isCell(slot) && formation().getWorkingHeroCount() <= 1;
    if (isLast) g_Bubble.bubbleInfo(OneMustFight);
    return !isLast;
}

/// In the only formation that there is.
bool isStrongestAlready() {
    const auto studied = g_Self->kTechHandler->sortFormationList();
    // With several formations the button moves on to the next one, so there is always something
    // left for it to do.
    if (studied.size() > 1) return false;
    auto strongest = autoLineUp(studied.empty() ? 0 : studied.front()->TechId);
    // Compares the partner places too, so a better partner alone is enough to let the button work.
    for (int slot = 1; slot <= qyFormation::kSlots; ++slot)
        if (strongest[slot] != formation().at(slot)) return false;
    return true;
}

void showPresentShapeTip(const engine::Touch& touch) {
    // A sliding finger leaves the tip as it is. Any other phase but the beginning hides it, and so
    // does a formation without a record.
    if (touch.phase == engine::TouchPhase::Moved) return;
    const qyTechRecord* shape = g_TechTable.getRecord(formation().techId);
    if (touch.phase == engine::TouchPhase::Began && shape)
        showFormationTip(shape);
    else
        showFormationTip.hide();
}

/// The line-up screen, where the player decides who fights, where, and who supports. Every change is saved at
/// once.
class qyFormationWnd : public qyBaseWnd {
public:
    qyFormationWnd()
        : qyBaseWnd("formation/line_up"),
          grid_(part("slots"), ForceType::Left, qyFormation::kSlots),
          facts_(root()),
          panelHeroList_(part("heroBand"), grid_, [this](int hero, int slot) { placeHero(hero, slot); }),
          panelFormationList_(part("shapes"), grid_, [this](int shape) { takeShape(shape); }) {}

    void refresh() {
        // If the answer to an automatic line-up came while the screen was hidden,
        // onFormationChanged() returned before it used up the flag. Cleared here, or reopening
        // would play the one-by-one entrance for an old change.
        autoFormation_ = false;
        facts_.takeShapeAsKnown();
        onFormationChanged();
    }

    /// Each time in the next of the studied formations. The screen follows when the server has answered.
    void onAutoFormation() {
        const auto studied = g_Self->kTechHandler->sortFormationList();
        // The list can also have become shorter since the last press, hence the check before
        // indexing. With three formations the presses take 0, 1, 2 and then 0 again; with none,
        // shape 0 is used.
        if (nextShape_ >= studied.size()) nextShape_ = 0;
        const int shape = studied.empty() ? 0 : studied[nextShape_++]->TechId;
        formation().reset();
        formation().replaceSlots(autoLineUp(shape));
        // Set before save(), so that the redraw which follows finds it and lets the heroes enter
        // one by one.
        autoFormation_ = true;
        formation().save();
    }

    void setFormEmbattleWnd(bool fromEmbattle) { formEmbattleWnd_ = fromEmbattle; }

    // The back key first folds up an open formation list and closes the screen on the next press;
    // other ways of closing pass the list by. During the guide the screen stays open until two
    // heroes are placed.
    void requestClose(CloseReason reason) override {
        if (reason == CloseReason::BackKey && part("shapeList").isVisibleInTree())
            return setShown("shapeList", false);
        if (g_Guide.isGuiding() && g_Self->kHeroHandler->getWorkHeros().size() < kFewestInTutorial)
            return g_Bubble.bubbleInfo(FieldTwo);
        hide();
    }

private:
    void build() override {
        addNew<qyCombatScene>(part("field"))->load(kBackdrop);
        grid_.allowMoves(part("layerAnimation"),
                         {.moved = [this](int from, int to) { moveHero(from, to); },
                          .droppedOutside = [this](int from, Vec2 world) { dropHero(from, world); },
                          .tapped = [](int slot) { showOwnHeroTip(formation().at(slot)); },
                          .touchedLock = tellPartnerLock});
        // The first function is asked at the tap: when the sole formation already holds the
        // strongest heroes, the player is told so and nothing is sent.
        onTapUnless(
            part<Button>("btnAutoFormation"), [] { return tellIf(isStrongestAlready(), StrongestAlready); },
            [this] { onAutoFormation(); });
        onTap("btnBless", [] { showHeroTagTipWnd(true); });
        part("shape").setTouchHandler([](const auto& touch) { return showPresentShapeTip(touch), true; });

        on(qyGameEvent::Event_Update_Formation, [this] { onFormationChanged(); });
        on(qyGameEvent::Event_Update_HeroPartner, [this] { onFormationChanged(); });
        on(qyGameEvent::Event_Update_GodInfo, [this] { facts_.refreshGodEquip(); });
    }

    // Forgets where the previous visit came from, so setFormEmbattleWnd() has to be called after
    // the window is shown to have an effect.
    void onShown() override { formEmbattleWnd_ = false; }

    // Takes down the tips that could outlive the screen and empties the grid. If the player came
    // from the embattle window, that one is opened again with fresh items.
    void onHidden() override {
        facts_.hideSupportTip();
        showFormationTip.hide();
        grid_.show({});
        if (formEmbattleWnd_) showEmbattleAndRefreshItems();
    }

    // --- showing

    /// Also beneath a hero's window, from which the player comes back without opening it anew.
    void onFormationChanged() {
        // The events also arrive while the screen is closed; refresh() then catches up when it
        // opens.
        if (!isShow()) return;
        const bool hasShapes = g_Self->kTechHandler->sortFormationList().size() > 1;
        setText("lbAutoFormation", getStringTable(hasShapes ? StrongestFirstInEachShape : StrongestFirst));
        panelHeroList_.refresh();
        panelFormationList_.refresh();
        facts_.refresh();
        for (int slot = kFirstPartner; slot <= qyFormation::kSlots; ++slot) showPartnerLock(slot);
        RedDot::on(part("btnAutoFormation"))
            .setGrowth(g_Self->kRedPointHandler->hasRedPoint(ERedPointType::Formation));
        const LineUp lineUp = ownLineUp(qyFormation::kSlots);
        // Reads the flag and clears it in one step, so the slow entrance plays for one redraw and
        // later ones show the line-up at once.
        std::exchange(autoFormation_, false) ? grid_.showOneByOne(lineUp) : grid_.show(lineUp);
        animTechShape();
    }

    void showPartnerLock(int slot) {
        const bool isLocked = !qyFormation::canPartner(slot);
        grid_.setLocked(slot, isLocked);
        Parts sign(part(fmt::format("sign.{}", slot)));
        sign.setShown("lock", isLocked);
        sign.setText("lbLock", needsOnlyStudy(slot) ? getStringTable(OpensByStudy)
                                                    : formatText(OpensAt, openLevelOf(slot)));
        sign.setShown("partner", !isLocked);
        // The dot asks for action the player can take: the place is open, it is empty, and some
        // hero is unused.
        RedDot::on(sign.part("place"))
            .setGrowth(!isLocked && formation().at(slot) == 0 &&
                       !g_Self->kHeroHandler->getNoUseHeros().empty());
    }

    void animTechShape() {
        Node& banner = part("banner");
        banner.setVisible(false);
        // Stops the announcement still waiting from the change before. Several quick changes thus
        // lead to one banner, a second after the last of them.
        banner.stopActions();
        banner.run(sequence(engine::wait(kBannerDelay), engine::call([this] { facts_.announceShape(); })));
    }

    // --- what the player does

    void placeHero(int hero, int slot) {
        if (!mayJoinFightersOrTell(slot)) return;
        formation().replace(slot, hero);
        save();
    }

    void takeShape(int techId) {
        formation().replaceSlots(fightersIn(techId));
        save();
    }

    // The count of fighters changes just when a hero crosses between cells and partner places, so
    // each direction has its own check. A partner moved to an empty cell must not become one
    // fighter too many, and the last fighter must not become a partner. Moves from cell to cell
    // pass both.
    void moveHero(int from, int to) {
        if (!isCell(from) && !mayJoinFightersOrTell(to)) return;
        if (!isCell(to) && !mayLeaveFightersOrTell(from)) return;
        formation().exchange(from, to, formation().at(from));
        save();
    }

    void dropHero(int from, Vec2 world) {
        const auto isThere = [world](const NodePtr& zone) { return zone->containsWorld(world); };
        // The drop zone is tested first, so the warning about the last fighter does not appear
        // when a hero is let go somewhere without meaning.
        if (std::ranges::none_of(part("layerGarbages").children(), isThere) || !mayLeaveFightersOrTell(from))
            return;
        formation().remove(from);
        save();
    }

    void save() {
        // Redraws without waiting for the server, so the screen follows the finger.
        formation().save();
        onFormationChanged();
    }

    // Must stay declared before the two panels: members are built in this order, and both panels
    // keep a reference to the grid.
    EmbattleGrid grid_;
    LineUpFacts facts_;
    qyFormationHeroListPanel panelHeroList_;
    qyFormationListPanel panelFormationList_;
    std::size_t nextShape_ = 0;
    bool autoFormation_ = false;
    bool formEmbattleWnd_ = false;
};

const RegisterWnd<qyFormationWnd> registered(showFormationWnd, setFormEmbattleWnd, runAutoFormation);

}  // namespace
