#pragma once
#include "gamebase/window/qyBaseWnd.h"
#include "gamelogic/formation/EmbattleGrid.h"
#include "gamelogic/formation/LineUpFacts.h"
#include "protocol/records/PlayerInfo.h"

class qyCombatScene;

/// The formation screen, which stands before every battle that the player starts: the own heroes on the left,
/// to be moved about, and the enemy on the right. It hides while the battle is fought, and knows the way
/// back.
class qyEmbattleWnd : public qyBaseWnd {
public:
    static constexpr std::size_t kMostHelpers = 2;
    qyEmbattleWnd();

    /// What the opener of each mode comes to.
    void prepare(Challenge next);
    /// Draws both sides anew, for the same battle.
    void refreshItems();
    /// Who helps on a nightmare level: up to two records with a PlayerBaseInfo.
    void setTeam(Value selectList);
    Value team() const { return selectList_; }
    void onFight();
    /// Brings back the window that the player came from.
    void gotoPrevWnd();
    void requestClose(CloseReason reason) override;

    const Challenge& challenge() const { return challenge_; }
    /// As they were last shown; they stay known while the screen is hidden.
    const LineUp& enemies() const { return enemies_; }

private:
    void build() override;
    void bindButtons();
    void listen();
    void onHidden() override;

    void refreshLeft();
    void refreshRight();
    void refreshScene();
    void showHead(int place, const PlayerIdentity* player);

    void moveHero(int from, int to);
    void onFormation();
    bool isSafeCombatReqTime();
    const EmbattleMode& mode() const { return embattleMode(challenge_.battleMode); }

    Challenge challenge_;
    LineUp enemies_;
    EmbattleGrid left_;
    EmbattleGrid right_;
    qyCombatScene* field_;
    LineUpFacts facts_;
    Value selectList_;
    std::optional<double> lastCombatReqTime_;
};
