#include "programs/balance/ModelPlayer.h"

#include "base/data/Json.h"
#include "base/util/BattleSign.h"
#include "base/util/ClientSettings.h"
#include "battle/Battle.h"
#include "battle/BattleLog.h"
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/hero/Heroes.h"
#include "protocol/Messages.h"
#include "protocol/SignedForm.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/records/EquipSlot.h"
#include "protocol/tech/TechRules.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/ClaimState.h"
#include "tables/formation/FormationSlots.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroSkillUpgradeTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/newcomer/qyNewerTaskTable.h"
#include "tables/task/qyTargetTaskTable.h"
#include "tables/tavern/TavernEnums.h"
#include "tables/tech/qyTechTable.h"

namespace {

constexpr std::size_t kFighters = 5;

Value entry(std::string_view member, const Value& value) {
    return Value::record({{std::string(member), value}});
}

bool waits(const Value& award) { return readAs<ClaimState>(award["State"]) == ClaimState::Waiting; }

int heroDepth(int id) {
    constexpr std::array kFrontToBack = {EHeroType::Tili, EHeroType::Force, EHeroType::Intelligence};
    return static_cast<int>(std::ranges::find(kFrontToBack, g_HeroTable.getOrEmpty(id).heroType) -
                            kFrontToBack.begin());
}

}  // namespace

BattleCourse fightOut(const BattleInfo& record, BattleOptions options) {
    options.autoCombat = true;
    BattleLog nobody;
    Battle battle(record, options, nobody);
    battle.run();
    BattleCourse course;
    course.stars = battle.result.isWon() ? static_cast<int>(battle.result.result) : 0;
    for (const auto& row : battle.result.resultInfo[0]) course.heroesLost += row.dead;
    for (const qyHero* hero : battle.getHeros(ForceType::Left))
        course.closest = std::min(course.closest, hero->getHpPercent());
    course.rounds = battle.round.getAccumRound();
    course.seconds = toSeconds(battle.clock.tick());
    course.hurt = 100 - battle.rightPlayer.getCurrHpPercent();
    return course;
}

BattleCourse fightLevel(BattleInfo record, std::int64_t seed, ELevelType difficulty) {
    record.RandomSeed = seed;
    return fightOut(record,
                    {.combatType = COMBAT_TYPE_LEVEL, .gradedByWaves = difficulty == ELevelType::Nightmare});
}

// --- the line to the server -------------------------------------------------------------------------------

ModelPlayer::ModelPlayer(LocalServer& server, const std::string& name) : server_(server) {
    session_->send = [](const std::string&) {};
    session_->close = [] {};
    const std::string form =
        signForm({{"account", name}, {"password", "taoyuan"}}, clientSetting("appSecret"));
    const Value account = *readJson(server.http("/user/register", {}, form));
    const std::string token = account["data"]["userid"].text() + ';' + account["data"]["token"].text();
    ticket_ = (*readJson(server.http("/api_lite/login", {{"ChannelId", "3"}, {"Token", token}}, "")))["Msg"];
    signIn();
}

void ModelPlayer::signIn() {
    ask(MSG_ID::WS_Login_Game_Req,
        Value::record({{"AccountId", ticket_["AccountId"]}, {"Ticket", ticket_["Ticket"]}}));
}

std::optional<Value> ModelPlayer::ask(MSG_ID request, const Value& body) {
    const Value answer = server_.game().handle(session_, messageName(request), body);
    if (!answer.has("RetData")) return std::nullopt;
    return answer["RetData"];
}

// --- battles ----------------------------------------------------------------------------------------------

std::optional<BattleInfo> ModelPlayer::begin(const LevelChoice& level) {
    Value body = toValue(level);
    const auto started = ask(MSG_ID::WS_GameLevel_FightStart_Req, body.set("TeamList", Value::list()));
    if (!started) return std::nullopt;
    return readAs<BattleInfo>((*started)["BattleInfo"]);
}

BattleCourse ModelPlayer::finish(const LevelChoice& level, const BattleInfo& record) {
    const BattleCourse course = fightLevel(record, record.RandomSeed, level.LevelType);
    report(MSG_ID::WS_GameLevel_FightResult_Req, toValue(level).set("TeamList", Value::list()), record,
           course);
    return course;
}

std::optional<BattleCourse> ModelPlayer::fight(MSG_ID start, MSG_ID reportedBy, const Value& terms,
                                               BattleOptions options) {
    const auto started = ask(start, terms);
    if (!started) return std::nullopt;
    const auto record = readAs<BattleInfo>((*started)["BattleInfo"]);
    const BattleCourse course = fightOut(record, options);
    report(reportedBy, terms, record, course);
    return course;
}

void ModelPlayer::report(MSG_ID request, Value result, const BattleInfo& record, const BattleCourse& course) {
    result.set("Result", course.stars);
    result.set("RandomSeed", record.RandomSeed);
    result.set("Energy", 0);
    if (requestInfo(request).sends("HpPercent")) result.set("HpPercent", course.hurt);
    result.set("Sign", qyUtil::fightResultReqSign(result, role().game.BaseInfo.PlayerId, session_->ticket));
    ask(request, result);
}

bool ModelPlayer::sweep(const LevelChoice& level, int times) {
    // It stands for fights, which need no tickets.
    const auto& items = g_ItemTable.records();
    const auto ticket =
        std::ranges::find_if(items, [](const auto& item) { return item.isMaterial(EMaterialType::Sweep); });
    Role::add(role().game.BagItemList, ticket->id, times);
    Value body = toValue(level);
    return ask(MSG_ID::WS_GameLevel_SaoDang_Req, body.set("Count", times)).has_value();
}

// --- awards -----------------------------------------------------------------------------------------------

void ModelPlayer::doChores() {
    for (const Deed chore : {Deed::MeetFriend, Deed::TrainHero, Deed::FightInArena, Deed::StartWorldTask,
                             Deed::DonateToLegion, Deed::BuyInShop}) {
        constexpr int kOftenEnough = 5;
        reportDeed(role(), chore, kOftenEnough);
    }
}

void ModelPlayer::takeAwards() {
    ask(MSG_ID::WS_ActivityAct_Tili_Req);
    ask(MSG_ID::WS_ActivityAct_DailySign_Req);
    ask(MSG_ID::WS_ActivityAct_OnlineAward_Req);
    ask(MSG_ID::WS_Mail_GetAllAward_Req);
    if (role().level() >= 5) ask(MSG_ID::WS_ActivityAct_CreateRoleAward_Req);
    takeTaskAwards();
    takeDailyAwards();
    takeNewcomerAwards();
    takeLevelAwards();
}

void ModelPlayer::takeTaskAwards() {
    Value tasks = ask(MSG_ID::WS_MainTask_GetData_Req).value_or(Value())["MainTask"];
    for (;;) {
        const auto task = std::ranges::find_if(tasks.items(), waits);
        if (task == tasks.items().end()) return;
        const auto taken = ask(MSG_ID::WS_MainTask_Award_Req, entry("TaskId", (*task)["TaskId"]));
        if (!taken) return;
        tasks = Value((*taken)["MainTask"]);
    }
}

void ModelPlayer::takeDailyAwards() {
    const auto today = [&] { return ask(MSG_ID::WS_DailyTask_GetData_Req).value_or(Value())["DailyTask"]; };
    const Value tasks = today();
    for (const Value& task : tasks["TaskList"].items())
        if (waits(task)) ask(MSG_ID::WS_DailyTask_Complete_Req, entry("TaskType", task["TaskType"]));
    const Value chests = today();
    for (const Value& chest : chests["AwardList"].items())
        if (waits(chest)) ask(MSG_ID::WS_DailyTask_Award_Req, entry("Active", chest["Active"]));
    for (const Value& chest : chests["WeekTaskInfo"]["AwardList"].items())
        if (waits(chest)) ask(MSG_ID::WS_DailyTask_WeekAward_Req, entry("Active", chest["Active"]));
}

void ModelPlayer::takeNewcomerAwards() {
    const Value event = ask(MSG_ID::WS_ActivityNewer_GetData_Req).value_or(Value())["ActivityNewer"];
    for (const Value& task : event["TaskList"].items())
        if (waits(task)) ask(MSG_ID::WS_ActivityNewer_TaskAward_Req, entry("TaskId", task["TaskId"]));
    for (int score = 20; score <= event["ScoreCount"].integer(); score += 20)
        ask(MSG_ID::WS_ActivityNewer_Score_Req, entry("Score", score));
}

std::vector<std::string> ModelPlayer::missingNewcomerTasks(int day) {
    std::vector<std::string> missing;
    for (const auto& [request, event, table] :
         {std::tuple(MSG_ID::WS_ActivityNewer_GetData_Req, "ActivityNewer", &g_NewerTaskTable),
          std::tuple(MSG_ID::WS_ActivityNewerNext_GetData_Req, "ActivityNewerNext", &g_NewerNextTaskTable)}) {
        const Value told = ask(request).value_or(Value())[event];
        for (const Value& state : told["TaskList"].items()) {
            const qyNewerTaskRecord& task = table->getOrEmpty(state["TaskId"].integer());
            if (task.day == day && readAs<ClaimState>(state["State"]) == ClaimState::NotReached)
                missing.push_back(fmt::format("{}/{} {}/{}", task.event, task.subEvent,
                                              state["Count"].integer(), task.param1));
        }
    }
    return missing;
}

void ModelPlayer::takeLevelAwards() {
    for (; nextLevelGift_ <= role().level(); nextLevelGift_ += 5)
        ask(MSG_ID::WS_ActivityAct_CrazyUpgrade_Req, entry("Level", nextLevelGift_));
    for (; isLevelWon(role(), g_ForceSetTable.getLastLevelId(nextChapterAward_), ELevelType::Normal);
         ++nextChapterAward_) {
        ask(MSG_ID::WS_ActivityAct_ForceAward_Req, entry("ForceId", nextChapterAward_));
        for (const int stars : g_ForceSetTable.getNeedStarCount(ELevelType::Normal, nextChapterAward_))
            ask(MSG_ID::WS_GameLevel_StarAward_Req, Value::record({{"ForceId", nextChapterAward_},
                                                                   {"LevelType", ELevelType::Normal},
                                                                   {"StarCount", stars}}));
        for (const auto& target : g_TargetTaskTable.records())
            if (target.type == ETargetTaskType::GameLevelNormal && target.param2 == nextChapterAward_)
                ask(MSG_ID::WS_TargetTask_Award_Req, entry("TaskId", target.id));
    }
}

// --- growth -----------------------------------------------------------------------------------------------

void ModelPlayer::growHeroes(bool raises) {
    drawHeroes();
    composeAll();
    chooseFighters();
    if (!raises) return;
    const auto fielded = fighters(role().game);
    std::vector<int> heroes;
    for (const auto& [slot, hero] : fielded) heroes.push_back(hero->id());
    for (const int hero : heroes) raise(hero);
    raiseEquipment();
    study();
}

void ModelPlayer::drawHeroes() {
    const auto draw = [&](EBarType pool, int count) {
        return ask(MSG_ID::WS_Bar_Draw_Req, Value::record({{"BarType", pool}, {"Count", count}})).has_value();
    };
    const Wealth& wealth = role().game.Wealth;
    // The free one of the day.
    draw(EBarType::Normal, 1);
    while (wealth[ECommonAwardType::BarCard] >= 10 && draw(EBarType::Friend, 10)) continue;
    while (wealth[ECommonAwardType::BarMoney] >= 10 && draw(EBarType::Normal, 10)) continue;
    constexpr double kTenDraws = 2680;
    while (wealth[ECommonAwardType::Diamond] >= kTenDraws && draw(EBarType::Normal, 10)) continue;
}

void ModelPlayer::composeAll() {
    std::vector<int> heroes, pieces;
    for (const FragEntry& fragments : role().game.HeroFragList) {
        const int id = fragments.TemplateId;
        const double needed = g_HeroTable.getHeroStarUpNeedFrag(id, g_HeroTable.getOrEmpty(id).star);
        if (!role().game.HeroList.find(id) && fragments.Count >= needed) heroes.push_back(id);
    }
    for (const FragEntry& fragments : role().game.EquipFragList)
        if (fragments.Count >= 20) pieces.push_back(fragments.TemplateId);
    for (const int id : heroes) ask(MSG_ID::WS_HeroFrag_Compose_Req, entry("TemplateId", id));
    for (const int id : pieces) ask(MSG_ID::WS_Equip_Compose_Req, entry("TemplateId", id));
}

/// Those who would be worth most at the player's own level. Who fights already has the others' food in them.
void ModelPlayer::chooseFighters() {
    constexpr double kLoyalty = 1.15;
    const GameData& game = role().game;
    std::vector<std::pair<double, int>> heroes;
    for (const HeroEntry& hero : game.HeroList) {
        const HeroEntry::Base& base = hero.HeroBaseInfo;
        const qyHeroRecord& record = g_HeroTable.getOrEmpty(hero.id());
        const double worth =
            grownHero(hero.id(), game.BaseInfo.Level, base.Quality - record.quality, base.Star - record.star)
                .HeroBaseInfo.FV;
        const bool fights = std::ranges::count(game.Formation.Layout, hero.id()) > 0;
        heroes.emplace_back(worth * (fights ? kLoyalty : 1), hero.id());
    }
    std::ranges::sort(heroes, std::greater());
    heroes.resize(std::min(heroes.size(), kFighters));
    std::ranges::stable_sort(heroes, {}, [](const auto& hero) { return heroDepth(hero.second); });

    const FormationShape* shape = nullptr;
    int best = 0;
    for (const TechEntry& tech : game.TechList)
        if (findFormationShape(tech.TechId) && tech.Level > best)
            shape = findFormationShape(tech.TechId), best = tech.Level;
    const auto& slots = (shape ? *shape : FormationSlots.front()).slots;
    std::vector<int> layout(kLineUpSlots, 0);
    for (std::size_t i = 0; i < heroes.size(); ++i) layout[slots[i] - 1] = heroes[i].second;
    if (layout == game.Formation.Layout) return;
    ask(MSG_ID::WS_Formation_Save_Req, Value::record({{"TechId", shape ? shape->techId : 0},
                                                      {"GodId", game.GodInfo.GodId},
                                                      {"Layout", toValue(layout)}}));
}

void ModelPlayer::raise(int hero) {
    const Value named = entry("TemplateId", hero);
    const auto now = [&]() -> const HeroEntry::Base& {
        return role().game.HeroList.find(hero)->HeroBaseInfo;
    };
    if (now().Level < role().level()) ask(MSG_ID::WS_Hero_FastUpgrade_Req, entry("HeroTid", hero));
    while (!lackOf(role(), qualityCosts(now())) && ask(MSG_ID::WS_Hero_UpgradeQuality_Req, named)) continue;
    while (!lackOf(role(), starCosts(now())) && ask(MSG_ID::WS_Hero_UpgradeStar_Req, named)) continue;
    raiseSkills(hero);
    dress(hero);
}

/// The lowest first, as far as the points go.
void ModelPlayer::raiseSkills(int id) {
    const HeroEntry& hero = *role().game.HeroList.find(id);
    int points = hero.HeroSubInfo.SkillPoint;
    const ItemEntry* books = role().game.BagItemList.find(kSkillBook);
    if (books) points += books->Count * pointsOfSkillBook() / static_cast<int>(kFighters);
    std::map<int, int> levels, wanted;
    for (const HeroEntry::Skill& skill : hero.SkillList)
        if (skill.SkillId > 0 && skill.Level > 0) levels[skill.Index] = skill.Level;
    wanted = levels;
    while (!wanted.empty()) {
        const auto lowest =
            std::ranges::min_element(wanted, {}, [](const auto& skill) { return skill.second; });
        const int curve = g_HeroSkillTable.getOrEmpty(hero.SkillList[lowest->first - 1].SkillId).upgradeId;
        const int price =
            g_HeroSkillUpgradeTable.getHeroSkillNeedPoint(curve, lowest->second, lowest->second + 1);
        if (price <= 0 || price > points || lowest->second >= hero.HeroBaseInfo.Level) break;
        points -= price;
        ++lowest->second;
    }
    for (const auto& [index, level] : wanted)
        if (level > levels[index])
            ask(MSG_ID::WS_Hero_UpgradeSkill_Req,
                Value::record({{"TemplateId", id}, {"Index", index}, {"ToLevel", level}}));
}

/// In each slot the best quality that the hero can wear.
void ModelPlayer::dress(int id) {
    for (const EEquipType slot : kEquipSlots) {
        const HeroEntry::Worn* worn = role().game.HeroList.find(id)->wornAt(slot);
        auto quality = worn ? worn->Equip.Quality : EItemQuality{};
        const EquipEntry* best = nullptr;
        for (const EquipEntry& piece : role().game.BagEquipList) {
            if (static_cast<EEquipType>(g_ItemTable.getOrEmpty(piece.TemplateId).subType) != slot ||
                piece.Quality <= quality || !canWear(id, piece.TemplateId))
                continue;
            best = &piece;
            quality = piece.Quality;
        }
        if (!best) continue;
        const EquipSlot from{EEquipSlotType::Bag, 0, best->EquipId};
        const EquipSlot to{EEquipSlotType::Hero, id, worn ? worn->Equip.EquipId : Value(0)};
        ask(MSG_ID::WS_Hero_WearEquip_Req,
            Value::record({{"SrcSlot", toValue(from)}, {"DstSlot", toValue(to)}}));
    }
}

/// All pieces to one level, the highest that the gold allows.
void ModelPlayer::raiseEquipment() {
    struct Piece {
        EquipSlot slot;
        int templateId;
        int level;
        int wanted;
    };
    std::vector<Piece> pieces;
    for (const auto& [slot, hero] : fighters(role().game))
        for (const HeroEntry::Worn& worn : hero->EquipList)
            pieces.push_back({{EEquipSlotType::Hero, hero->id(), worn.Equip.EquipId},
                              worn.Equip.TemplateId,
                              worn.Equip.Level,
                              worn.Equip.Level});
    double gold = role().game.Wealth[ECommonAwardType::Gold];
    while (!pieces.empty()) {
        const auto lowest = std::ranges::min_element(pieces, {}, &Piece::wanted);
        const auto price = equipLevelCost(lowest->templateId, lowest->wanted);
        if (!price || *price > gold || lowest->wanted >= role().level()) break;
        gold -= *price;
        ++lowest->wanted;
    }
    for (const Piece& piece : pieces)
        if (piece.wanted > piece.level)
            ask(MSG_ID::WS_Equip_Upgrade_Req,
                Value::record({{"SrcSlot", toValue(piece.slot)}, {"ToLevel", piece.wanted}}));
}

void ModelPlayer::study() {
    for (const qyTechRecord& tech : g_TechTable.records()) {
        const auto& techs = role().game.TechList;
        const auto studied = std::ranges::find(techs, tech.id, &TechEntry::TechId);
        const int level = studied == techs.end() ? 0 : studied->Level;
        if (techRun(tech, level, role().level(), role().game.Wealth[ECommonAwardType::Food]).level > 0)
            ask(MSG_ID::WS_Tech_FastUpgrade_Req, entry("TechId", tech.id));
    }
    ask(MSG_ID::WS_God_FastUpgrade_Req);
    while (ask(MSG_ID::WS_God_UpgradeStar_Req)) continue;
}
