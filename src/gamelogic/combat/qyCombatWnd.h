#pragma once
#include "gamebase/window/qyBaseWnd.h"
#include "gamelogic/combat/CombatBossBar.h"
#include "gamelogic/combat/CombatCombo.h"
#include "gamelogic/combat/CombatComments.h"
#include "gamelogic/combat/CombatControls.h"
#include "gamelogic/combat/CombatDisplays.h"
#include "gamelogic/combat/CombatFocusButton.h"
#include "gamelogic/combat/CombatLegendButton.h"
#include "gamelogic/combat/CombatTips.h"
#include "gamelogic/combat/qyCombatHeroUI.h"

struct EnergyBall;

/// The battle screen: the field, and the display over it. Its frames drive the battle. It reads the rules and
/// hands them the player's orders; nothing here decides an outcome.
class qyCombatWnd : public qyBaseWnd {
public:
    qyCombatWnd();

    /// For the battle that was just started.
    void refresh();
    /// The display goes for dialogues and result windows, and slides in again.
    void hideUI();
    void showUI();
    /// A guide hides it while it runs.
    void refreshPauseButton();
    /// Pauses, where that is allowed.
    void onBackspace() override;
    /// Null for a unit without a card, such as an enemy.
    qyCombatHeroUI* getHeroUI(const qyHero& hero);

    // What the rules tell.
    void newRound() { displays_.newRound(); }
    void refreshHeroUIList();
    /// Answers the seconds for which the fight waits for it.
    double showReadyStartEffect();
    void showBossWarning();
    void spawnEnergyBall(const EnergyBall& ball);
    void burstEnergyBall(const EnergyBall& ball);
    void showLegendTrigger() { legend_.showTrigger(); }

    CombatBossBar bossBar{*this};
    CombatCombo combo{*this};
    CombatTips tips{*this};

private:
    void build() override;
    void onShown() override;
    void onHidden() override;
    void onFrame(double seconds) override;

    void showField();
    void teachToStrike();
    void giveWayToWords();
    void explainOneThing();
    void playCue(std::string_view name, std::string_view sound);
    void floatNames(const std::vector<std::string>& names);

    std::array<qyCombatHeroUI, 5> heroUIList_;
    CombatControls controls_{*this};
    CombatLegendButton legend_{*this};
    CombatDisplays displays_{*this};
    CombatFocusButton focus_{*this};
    CombatComments comments_{*this};
    /// Over the field and under the display.
    Node* balls_ = nullptr;
    bool combatStarted_ = false;
    double usualFrameInterval_ = 0;
};
