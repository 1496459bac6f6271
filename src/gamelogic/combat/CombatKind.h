#pragma once
#include "battle/qyCombatDefine.h"
#include "gamelogic/combat/CombatScenes.h"
#include "gamelogic/result/Openers.h"
#include "platform/Registered.h"

struct BattleOptions;
enum class MessageId : std::uint64_t;
class qyCombatData;

/// One kind of battle. All that is its own stands in one file …Fight.cpp of its feature: this record, the
/// answers that begin and settle it (FightAnswers.h) and, if the player lines up for it, what the formation
/// screen shows (EmbattleModes.h). friends/FriendFight.cpp is a short one.
struct CombatKind {
    enum Ultimates { ByHand, Auto };

    ECombatType type;
    ECombatScene scene = COMBAT_SCENE_AS_CHOSEN;
    Ultimates ultimates = ByHand;
    /// None for a battle that a window begins, or that nobody hears of.
    MessageId startRequest{};
    MessageId resultRequest{};
    /// Of the result window.
    const WndEntry* wonOpener = &showBalanceWin;
    const WndEntry* lostOpener = &showBalanceLose;

    /// A report has the fields that its line in the feature's Messages.h lists. The battle fills in Result,
    /// ResultInfo, RandomSeed, Energy, HpPercent, HurtHp and IsNtf; this says where the others stand: in the
    /// `ready` answer, in what the start request `asked`, in the `enemy`'s base info or in the `game` data.
    /// "ready.ForceId" is the field ForceId, "PlayerRank=ready.….LadderRank" one of another name. A
    /// `BeforeSending` step may add more.
    std::vector<std::string_view> resultFields{};

    /// What the rules must know beside the record.
    void (*setOptions)(BattleOptions& options, const qyCombatData& data) = nullptr;
    /// To the screen that it was begun on. Without it the formation screen leads back.
    void (*wayBack)() = nullptr;
};

/// Makes them known: `const CombatKinds known = {&kFriendFight};`
using CombatKinds = platform::Registered<const CombatKind*>;

/// Whether it is the start request of one of them.
bool startsFight(MessageId request);
