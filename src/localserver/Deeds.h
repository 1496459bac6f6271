#pragma once
#include "localserver/Calendar.h"
#include "localserver/Hook.h"
#include "localserver/OrderTime.h"
#include "localserver/Role.h"

/// What a player does that tasks and activities count. The numbers are saved; those below 100 are the types
/// of the daily tasks.
enum class Deed {
    StartDay = 1,
    WinNormalLevel = 2,
    WinEliteLevel = 3,
    BuyInShop = 5,
    DrawInTavern = 6,
    ExchangeGold = 7,
    ExchangeFood = 8,
    UpgradeEquip = 9,
    DecomposeEquip = 10,
    WinNightmareLevel = 11,
    MeetFriend = 12,
    TrainHero = 13,
    FightInArena = 14,
    FightTrial = 15,
    FightInTower = 16,
    FightOnExpedition = 17,
    UseWorldResource = 18,
    StartWorldTask = 19,
    DonateToLegion = 20,
    FightAcrossServers = 21,

    // Counted by campaigns of weeks and months.
    SpendGold = 120,
    SpendFood = 121,
    SpendStamina = 122,
    DrawNormal = 123,
    DrawInCountry = 124,
    FinishDailyTask = 125,
    FinishWorldTask = 126,
    FightWorldBoss = 127,
    TurnTowerCard = 128,
    PayForTowerCard = 129,
    OpenExpeditionChest = 130,
    FightLegionBoss = 131,
    JoinLegionParty = 132,
    PlayLegionTreasure = 133,
    /// Counts the experience that the legion gained by it.
    GrowLegion = 134,
    RaiseHeroLevel = 135,
    /// The first trial; the others follow in the order of their types.
    FightFirstTrial = 140,

    SpendDiamonds = 100,
    /// Counts the diamonds that were bought.
    Recharge = 101,
    SpeakWithHorn = 102,
};

/// A deed as whoever counts it learns of it.
struct Done {
    Deed deed{};
    int count = 1;
    /// When it was done. Recharges count for the moment of their order, which may lie days back.
    OrderTime doneTm;

    std::int64_t day() const { return kCalendar.dayOf(doneTm); }
    bool isLate() const { return day() < serverDay(); }
};

/// For the service in which it was done, which needn't know who counts it.
void reportDeed(Role& role, Deed deed, int count = 1);
void reportDeed(Role& role, const Done& done);

std::int64_t deedsToday(const Role& role, Deed deed);
std::int64_t deedsEver(const Role& role, Deed deed);
/// For whoever counts over another time, or must tell the client. The two sums include the deed already.
using OnDeed = Hook<struct DeedMoment, Role&, const Done&>;
