/*
 * Stores fought battles in a player's notes and answers two requests about them: the list with its
 * results, and the full statistics of one battle by its UUID. recordBattle turns a battle's report
 * into such an entry, puts it in front and then trims its kind. The trimming relies on this order,
 * and the list is told in it.
 */
#include "localserver/combat/BattleRecords.h"

#include "localserver/Cast.h"
#include "localserver/Note.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "platform/Uuid.h"
#include "protocol/common/Messages.h"
#include "protocol/records/BattleRecords.h"

namespace {

using Fighter = BattleStatistics::Fighter;

struct KeptBattle {
    std::string UUID;
    EBattleType BattleType{};
    std::int64_t RecordTm = 0;
    BattleStatistics Statistics;
};
BOOST_DESCRIBE_STRUCT(KeptBattle, (), (UUID, BattleType, RecordTm, Statistics))

/// The latest first.
const Note<std::vector<KeptBattle>> kBattles{"Battles"};

std::vector<Fighter> fightersIn(const Value& rows, const GameData& side) {
    // The places of the values in a reported row. Cure comes before Behit here but after it in
    // Fighter, so the order must not be copied from one to the other. Kills is not kept.
    enum Column : std::size_t { TemplateId, Damage, Cure, Behit, IsBest, Kills, IsDead };
    std::vector<Fighter> fighters;
    for (const Value& row : rows.items()) {
        // A row whose hero isn't in that side's HeroList is left out, as there is no HeroBaseInfo
        // to show for it.
        if (const HeroEntry* hero = side.HeroList.find(row[TemplateId].integer()))
            fighters.push_back({hero->HeroBaseInfo, row[Damage].number(), row[Behit].number(),
                                row[Cure].number(), row[IsBest].integer(), row[IsDead].integer()});
    }
    return fighters;
}

void forgetOldest(std::vector<KeptBattle>& battles, EBattleType kind) {
    std::size_t kept = 0;
    // Counts from the front, where the latest are: the first 20 of the kind stay and the 21st
    // goes. Battles of other kinds are neither counted nor removed.
    std::erase_if(battles, [&](const KeptBattle& battle) {
        return battle.BattleType == kind && ++kept > kBattlesKept;
    });
}

Reply list(const Request& request) {
    std::vector<BattleRecord> records;
    for (const auto& [uuid, kind, moment, statistics] : kBattles.of(request.role))
        records.push_back({ToldId(uuid), kind, statistics.Result, moment,
                           readAs<PlayerInfo>(toValue(statistics.EnemyBaseInfo)),
                           statistics.EnemyResultList});
    return Value::record({{"RecordList", toValue(records)}});
}

Reply show(const Request& request) {
    const auto& battles = kBattles.of(request.role);
    const auto battle = std::ranges::find(battles, request.body["UUID"].text(), &KeptBattle::UUID);
    if (battle == battles.end()) return EErrorCode::IllegalRequest;
    return Value::record({{"ResultInfo", toValue(battle->Statistics)}});
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Common_RecordList_Req, list},
    {MSG_ID::WS_Common_RecordInfo_Req, show},
};

}  // namespace

std::string recordBattle(Role& role, EBattleType kind, const Rival& other, const Value& report) {
    const Value& sides = report["ResultInfo"];
    KeptBattle battle{platform::makeUuid(), kind, serverTime(), {}};
    // The first rows are the player's and the second the opponent's, so each are looked up among
    // the heroes of their own side. The card bears the fight value that the rival has in this
    // battle, which may differ from the one in its GameData.
    battle.Statistics = {report["Result"].integer(), playerCard(role.game), other.card(),
                         fightersIn(sides[0], role.game), fightersIn(sides[1], other.game)};
    auto& battles = kBattles.of(role);
    battles.insert(battles.begin(), battle);
    forgetOldest(battles, kind);
    return battle.UUID;
}
