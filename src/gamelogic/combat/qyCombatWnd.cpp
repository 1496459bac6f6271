/*
 * Draws the running battle and moves it forward: a frame first hands its seconds to
 * g_CombatSystem, then brings cards, treasure, bars and comments up to what the rules now say. A
 * new battle enters through refresh, which resets the parts and leaves the display hidden until
 * showUI slides it in. In between, the rules report new balls, cues and waves through the public
 * methods. Whatever reads battle() needs a fight on the screen, since it is null after finish.
 */
#include "gamelogic/combat/qyCombatWnd.h"

#include "base/util/qyUtil.h"
#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "engine/Stage.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/window/messagePlace.h"
#include "gamebase/window/passOverSecondTap.h"
#include "gamecore/player/combat/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/show/CombatShow.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/combat/formationBanners.h"
#include "gamelogic/combat/qyCombatEnergyBall.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/guide/GuideRows.h"
#include "gamelogic/guide/qyFirstCombat.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/guide/startBattleGuide.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyMainScene.h"
#include "tables/god/qyGodBaseTable.h"

namespace {

// About 29 ms, so a battle asks for at least 35 frames a second.
constexpr double kLongestFrameInterval = 1.0 / 35;
/// As long as the timeline "cue".
constexpr double kCueSeconds = 1.3;
constexpr int kFieldZ = -2, kBallsZ = -1;

const RegisterWnd<qyCombatWnd> registered(showCombat);

/// A battle either has a time limit or can be paused.
bool hasPauseButton() {
    return !g_CombatSystem->battle()->state.hasTimeLimit() && !g_FirstCombat.isActive() &&
           !g_Guide.isGuiding();
}

/// Not once it is decided, for then it counts: who left it would miss what it brings.
void pauseFight() {
    if (!g_CombatSystem->battle()->isFinished()) showCombatPause();
}

/// What a treasure does for its side all along, with its name: "八阵图·破甲".
std::vector<std::string> passivesOf(const qyCombatLegend& treasure) {
    std::vector<std::string> names = treasure.popPassiveBubble();
    for (std::string& name : names)
        name = fmt::format("{}·{}", g_GodBaseTable.getOrEmpty(treasure.getId()).name.text, name);
    return names;
}

}  // namespace

qyCombatWnd::qyCombatWnd() : qyBaseWnd("combat/combat") {}

void qyCombatWnd::build() {
    balls_ = addNew<Node>(root());
    balls_->setZOrder(kBallsZ);
    for (std::size_t i = 0; i < heroUIList_.size(); ++i) {
        Node& card = heroUIList_[i].root();
        card.setName(fmt::format("hero.{}", i + 1));
        part("layerUIConsole").addChild(card.shared_from_this());
    }
    onTap("btnPause", pauseFight);
    on(qyGameEvent::Event_Barrage_Pull_Ack, [this] { comments_.refreshBarrage(); });
    on(qyGameEvent::Event_Barrage_Send_Ack, [this] { comments_.refreshSelfBarrage(); });
}

// --------------------------------------------------------------------------------------------- life cycle

void qyCombatWnd::onShown() {
    auto& stage = engine::Stage::instance();
    usualFrameInterval_ = stage.frameInterval();
    // A usual interval of 1/30 s is cut to 1/35 s for the battle, while 1/60 s stays as it is. The
    // old value is kept because onHidden has to give it back to the other screens.
    stage.setFrameInterval(std::min(usualFrameInterval_, kLongestFrameInterval));
}

void qyCombatWnd::onHidden() {
    engine::Stage::instance().setFrameInterval(usualFrameInterval_);
    // Null is what an empty slot gets too. The units come from the battle and may be gone before
    // the window is shown again.
    for (qyCombatHeroUI& card : heroUIList_) card.refresh(nullptr);
    showHeroTagTipWnd.hide();
}

void qyCombatWnd::refresh() {
    if (!g_CombatSystem->isFighting()) return hide();
    showField();
    controls_.refresh();
    refreshHeroUIList();
    teachToStrike();
    refreshPauseButton();
    legend_.refresh();
    displays_.refresh();
    comments_.refresh();
    focus_.refresh();
    combo.refresh();
    bossBar.refreshBossHud();
    tips.refresh();
    refreshFormationIcons(*this);
    // The next showUI counts as the first of this battle and floats the treasure's names. The
    // display has to end up hidden here, for showUI returns early on a visible one and would skip
    // the slide and the guide.
    combatStarted_ = false;
    hideUI();
}

void qyCombatWnd::showField() {
    root().addChild(g_CombatSystem->show()->scene, kFieldZ);
    balls_->removeAllChildren();
    setShown("layerReadyStart", false);
    setShown("nodeBossWarning", false);
    hideFormationEffect(*this);
}

void qyCombatWnd::onFrame(double seconds) {
    g_CombatSystem->update(seconds);
    giveWayToWords();
    // The update may have finished the battle, and the lines below would then read units and rules
    // that are gone.
    if (!g_CombatSystem->isFighting()) return;
    for (qyCombatHeroUI& card : heroUIList_) card.update();
    legend_.update();
    explainOneThing();
    displays_.update();
    bossBar.updateBossHp();
    focus_.updateFocus();
    combo.updateQte();
    comments_.update(seconds);
}

void qyCombatWnd::hideUI() {
    setShown("display", false);
    tips.close();
    setShown("formationTip", false);
}

void qyCombatWnd::showUI() {
    Node& display = part("display");
    // The dialogue code calls this also when nothing was said, so a display that is already up
    // must not slide in a second time.
    if (display.isVisible()) return;
    display.setVisible(true);
    layout()->play(isBattleGuideDue() ? "slideInToLesson" : "slideIn", display);
    passOverSecondTap();
    bossBar.showUI();
    comments_.showUI();
    // Just the first time in a battle, not after each dialogue; the exchange tests and sets the
    // flag in one step.
    if (!std::exchange(combatStarted_, true))
        floatNames(passivesOf(g_CombatSystem->battle()->leftPlayer.legend));
    startBattleGuide();
    refreshPauseButton();
}

// -------------------------------------------------------------------------------------------------- pause

void qyCombatWnd::refreshPauseButton() { setShown("btnPause", hasPauseButton()); }

void qyCombatWnd::onBackspace() {
    if (part("tips").isVisible()) return tips.close();
    // What is paused already has a dialogue on it, and resuming would let the battle run on beneath that.
    if (!hasPauseButton() || g_CombatSystem->isPaused()) return;
    // In this kind of battle the back key doesn't pause, even where the pause button is shown.
    if (g_CombatSystem->combatType != COMBAT_TYPE_LEGIONBOSS) pauseFight();
}

// ------------------------------------------------------------------------------------------------- heroes

/// The cards stand as the units do: that of the first slot is nearest to the enemy.
void qyCombatWnd::refreshHeroUIList() {
    const HeroList& heros = g_CombatSystem->getHeros(ForceType::Left);
    const float middle = static_cast<float>(heros.size()) / 2;
    for (std::size_t i = 0; i < heroUIList_.size(); ++i) {
        qyCombatHeroUI& card = heroUIList_[i];
        card.refresh(i < heros.size() ? heros[i] : nullptr);
        // With 3 units and cards 100 wide the middle is 1.5, so the cards go to x 50, -50 and
        // -150, the first slot rightmost. The 2 cards left over get no unit and continue the row
        // at -250 and -350.
        card.root().setPosition(card.root().contentSize().width * (middle - static_cast<float>(i + 1)), 0);
    }
}

qyCombatHeroUI* qyCombatWnd::getHeroUI(const qyHero& hero) {
    // Compares addresses, not ids: two units of one template keep their own cards, and a copy of a
    // unit would find none.
    const auto card = std::ranges::find(heroUIList_, &hero, &qyCombatHeroUI::hero);
    return card == heroUIList_.end() ? nullptr : &*card;
}

void qyCombatWnd::teachToStrike() {
    constexpr int kKnowsHowLevel = 3;
    const bool isNew = g_Self->getLevel() < kKnowsHowLevel && !g_FirstCombat.isActive();
    for (qyCombatHeroUI& card : heroUIList_)
        card.showMpFinger = isNew && card.hero && card.hero->getTemplateId() == kFirstHero;
    legend_.showsFinger = isNew;
}

// ------------------------------------------------------------------------------------------- energy balls

void qyCombatWnd::spawnEnergyBall(const EnergyBall& ball) {
    // Asked before the new ball is added, or the answer would always be no.
    const bool isAlone = balls_->children().empty();
    auto* shown = addNew<qyCombatEnergyBall>(*balls_, ball);
    if (isAlone) shown->explain();  // beside each other the words would lie on one another
}

/// What a ball is for can wait while a finger points at something else, or somebody talks and takes all taps.
void qyCombatWnd::explainOneThing() {
    const bool isCovered = std::ranges::any_of(
        visibleWindows(), [this](const qyBaseWnd* wnd) { return wnd != this && wnd->isTouchBarrier(); });
    const bool isPointing =
        part("legendFinger").isVisibleInTree() || std::ranges::any_of(heroUIList_, [](qyCombatHeroUI& card) {
            return card.part("nodeFinger").isVisibleInTree();
        });
    for (const NodePtr& ball : balls_->children())
        if (Node* words = ball->find("words")) words->setVisible(!isPointing && !isCovered);
}

void qyCombatWnd::burstEnergyBall(const EnergyBall& ball) {
    auto* shown = balls_->child<qyCombatEnergyBall>(ball.id);
    if (!shown) return;
    const Node& button = part("btnLegend");
    // The button's position counts from its parent, so it goes through world coordinates into
    // those of the balls' layer, where the flight takes place.
    Vec2 treasure = balls_->toLocal(button.parent()->toWorld(button.position()));
    if (ball.forceType == ForceType::Left) treasure.x = engine::kDesignSize.width - treasure.x;
    shown->flyTo(treasure, ball);
}

// --------------------------------------------------------------------------------------------------- cues

double qyCombatWnd::showReadyStartEffect() {
    playCue("layerReadyStart", "audio/sound/effect_readygo.mp3");
    // The rules themselves let so long pass before the first round.
    constexpr double kFirstRoundAfter = 0.7;
    // 1.3 - 0.7 = 0.6 seconds of extra waiting: together with the rules' own delay, the first
    // round begins just as the cue vanishes.
    return kCueSeconds - kFirstRoundAfter;
}

void qyCombatWnd::showBossWarning() {
    if (!g_CombatSystem->combatData->isLevelType() || !g_CombatSystem->getBossHero()) return;
    setShown("layerReadyStart", false);  // there is room for one cue
    playCue("nodeBossWarning", "audio/sound/effect_boss.mp3");
}

/// What the player asked for, and what tells more, goes before the cues.
void qyCombatWnd::giveWayToWords() {
    if (!showCombatFocus.isShown() && !isToastShown() && !part("formationTip").isVisible() &&
        !part("tips").isVisible())
        return;
    setShown("layerReadyStart", false);
    setShown("nodeBossWarning", false);
}

void qyCombatWnd::playCue(std::string_view name, std::string_view sound) {
    Node& cue = part(name);
    cue.setVisible(true);
    // Without this the hiding planned by an earlier play would still be due: a cue repeated after
    // 1 second would vanish 0.3 seconds later.
    cue.stopActions();
    cue.run(sequence(engine::wait(kCueSeconds), engine::hideNode()));
    layout()->play("cue", cue);
    if (auto* flash = cue.find<Skeleton>("flash")) flash->play("animation", false);
    g_Audio.playSound(sound);
}

/// Three labels share the names, each letting its own rise one after another.
void qyCombatWnd::floatNames(const std::vector<std::string>& names) {
    constexpr std::size_t kLabels = 3;
    for (std::size_t i = 0; i < std::min(kLabels, names.size()); ++i) {
        auto& label = part<Label>(fmt::format("lbChange.{}", i + 1));
        const double seconds = 1.2 + 0.2 * static_cast<double>(i);
        engine::Steps steps;
        // With 5 names the first label shows names 1 and 4, the second 2 and 5, the third only 3.
        // They rise for 1.2, 1.4 and 1.6 seconds, so neighbours drift apart.
        for (std::size_t next = i; next < names.size(); next += kLabels) {
            const auto rise = static_cast<float>(qyUtil::random(25, 35));
            // The name is copied because the list may be gone by the time a later step runs. The
            // position goes back to zero for each name because moveBy adds to it, and the rises
            // would pile up.
            steps.push_back(sequence(engine::call([&label, name = names[next]] {
                                         label.setText(name);
                                         label.setPosition(0, 0);
                                     }),
                                     engine::fadeIn(0.125), easeIn(engine::moveBy(seconds, {0, rise}), 0.8),
                                     engine::fadeOut(0.05)));
        }
        label.stopActions();
        label.run(sequence(std::move(steps)));
    }
}
