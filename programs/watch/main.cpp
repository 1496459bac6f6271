// Saves pictures of a battle, as the game shows it.
//
//     ./run watch FOLDER --at 2,5.5,8 [--size WxH] [--left 1001,5@7] [--right 1,1,2] [--seed N] [--scene N]
//     --every S --until S    a picture every so many seconds, in place of --at
//     --treasure N           the left side brings that treasure, and strikes with it at once
//
//     ./run watch FOLDER --cast 1001[,SLOT]    six pictures of that unit's ultimate, or of another of its
//     skills
#include <charconv>
#include <cstdio>
#include <filesystem>
#include <sstream>

#include "battle/BattlePump.h"
#include "battle/qyCombatTest.h"
#include "engine/Application.h"
#include "engine/Stage.h"
#include "gamebase/window/qyLayout.h"
#include "gamecore/show/CombatShow.h"
#include "gamecore/show/StandInNames.h"
#include "tables/common/qyDataConfig.h"

namespace {

struct Wishes {
    std::string folder;
    std::vector<double> at;
    engine::Size size{1480, 720};
    std::string left = "1001,2001,3001,4001,1";
    std::string right = "1,2,3,5,1011";
    std::int64_t seed = 7;
    int scene = 1;
    int treasure = 0;
    double every = 0;
    double until = 30;
    /// The one skill that plays, of the first unit on the left.
    std::optional<int> castSlot;
};

bool readMoments(Wishes& wishes, const std::string& value) {
    std::istringstream moments(value);
    // Moments are added to those already there, and a piece that is no number counts as 0.
    for (std::string moment; std::getline(moments, moment, ',');)
        wishes.at.push_back(std::atof(moment.c_str()));
    return true;
}

bool readSize(Wishes& wishes, const std::string& value) {
    return std::sscanf(value.c_str(), "%fx%f", &wishes.size.width, &wishes.size.height) == 2;
}

/// The unit stands among others whom its skills may need.
bool readCast(Wishes& wishes, const std::string& value) {
    // The slot stays 1 when only the unit is given: "1001" makes the left side "1001@2,1@4,5@9".
    // Both teams are replaced, so of --cast, --left and --right the later one wins.
    int unit = 0, slot = 1;
    if (std::sscanf(value.c_str(), "%d,%d", &unit, &slot) < 1) return false;
    wishes.left = fmt::format("{}@2,1@4,5@9", unit);
    wishes.right = "1@1,2@2,1@3,5@5,1@9";
    wishes.castSlot = slot;
    return true;
}

// The field is a template argument, so every reader has the same signature and fits the table as a
// plain function pointer.
template <auto member>
bool readText(Wishes& wishes, const std::string& value) {
    wishes.*member = value;
    return true;
}

template <auto member>
bool readNumber(Wishes& wishes, const std::string& value) {
    // The field's own type decides what is read, whole or fractional. A failure leaves the field
    // as it was and rejects the whole command line.
    return std::from_chars(value.data(), value.data() + value.size(), wishes.*member).ec == std::errc();
}

struct Option {
    std::string_view name;
    bool (*read)(Wishes& wishes, const std::string& value);
};

constexpr Option kOptions[] = {
    {"--at", readMoments},
    {"--size", readSize},
    {"--cast", readCast},
    {"--left", readText<&Wishes::left>},
    {"--right", readText<&Wishes::right>},
    {"--seed", readNumber<&Wishes::seed>},
    {"--scene", readNumber<&Wishes::scene>},
    {"--treasure", readNumber<&Wishes::treasure>},
    {"--every", readNumber<&Wishes::every>},
    {"--until", readNumber<&Wishes::until>},
};

std::optional<Wishes> readWishes(int count, char** words) {
    Wishes wishes;
    for (int i = 1; i < count; ++i) {
        const std::string_view word = words[i];
        if (!word.starts_with("--")) {
            wishes.folder = word;
            continue;
        }
        const auto* option = std::ranges::find(kOptions, word, &Option::name);
        // The order matters: an unknown option stops first, then the index moves on to the value,
        // and only when there is one is it read.
        if (option == std::end(kOptions) || ++i == count || !option->read(wishes, words[i])) return {};
    }
    constexpr double kShortest = 0.01;
    if (wishes.every > 0) {
        // The lower bound keeps a tiny step from filling the list without end. With --every 5 and
        // the usual 30 seconds, the moments are 5, 10, 15, 20, 25 and 30.
        const double step = std::max(wishes.every, kShortest);
        for (double moment = step; moment <= wishes.until; moment += step) wishes.at.push_back(moment);
    }
    // A cast may come without moments, since main works them out from the skill itself.
    if (wishes.folder.empty() || (wishes.at.empty() && !wishes.castSlot)) return {};
    return wishes;
}

/// When the units stand and nobody has a turn, the skill begins. Nothing before that, or without such a
/// skill.
const qyBaseSkill* castWhenReady(Battle& battle, int slot) {
    // Set at every call, also while there is nothing to cast yet, so that no unit takes a turn
    // beside the skill.
    battle.round.suspended = true;
    const qyHero* caster = battle.getHeros(ForceType::Left).first();
    qyBaseSkill* skill = caster && battle.round.getCurRound() > 0 ? caster->skill(slot) : nullptr;
    if (!skill) return nullptr;
    // The hundredfold maximum becomes the current health as well, so that the enemies outlast the
    // skill. It multiplies again at every successful call, so callers must stop at the first skill
    // they get.
    for (qyHero* enemy : battle.getHeros(ForceType::Right)) enemy->curHp = enemy->maxHp *= 100;
    skill->execSkill();
    return skill;
}

/// Five moments of the cast, and one after it.
std::vector<double> momentsOfCast(const BattleInfo& record, int slot) {
    // A rehearsal without pictures: the battle runs on its own clock, for a view that shows
    // nothing, just to learn when the skill begins and ends.
    BattleView nobody;
    Battle battle(record, {}, nobody);
    const qyBaseSkill* skill = nullptr;
    // Each pass advances the battle and then tries the cast. Once a round has begun, the cast has
    // had its try, and the loop ends with or without a skill.
    for (; !skill && battle.round.getCurRound() == 0 && !battle.isFinished();
         skill = castWhenReady(battle, slot))
        battle.advance();
    if (!skill) return {};
    // An ultimate starts with a splash over the screen, and the moments are counted from its end.
    const double splash = skill->isUltimate() ? toSeconds(FX_DAZHAO_SCREEN_DURATION) : 0;
    const double begins = toSeconds(battle.clock.tick()) + splash;
    while (!battle.isFinished() && (skill->isActioning() || skill->hero->casting.busy())) battle.advance();
    // Even a skill that is over at once gets half a second, so that its moments lie apart. One
    // that begins at 4 and lasts 2 gives 4.2, 4.56, 4.92, 5.28 and 5.64, then 6.5.
    const double lasts = std::max(toSeconds(battle.clock.tick()) - begins, 0.5);
    std::vector<double> moments;
    for (const double share : {0.1, 0.28, 0.46, 0.64, 0.82}) moments.push_back(begins + lasts * share);
    moments.push_back(begins + lasts + 0.5);
    return moments;
}

BattleInfo recordOf(const Wishes& wishes) {
    BattleInfo record = qyCombatTest::createRecord(qyCombatTest::readTeam(wishes.left),
                                                   qyCombatTest::readTeam(wishes.right), 1);
    record.RandomSeed = wishes.seed;
    // The skill's number follows from the treasure's: 3 brings skill 301. The left team must have
    // a formation, as the first one is changed in place.
    record.SelfFormation.front().BattleGod = {.GodId = wishes.treasure,
                                              .Energy = 100,
                                              .Power = 100,
                                              .SkillList = {{1, wishes.treasure * 100 + 1, 1}}};
    return record;
}

void showScene(CombatShow& show, engine::Size size) {
    auto screen = engine::make<engine::Node>();
    screen->setContentSize(size);
    screenLayout().fit(*show.scene);
    screen->addChild(show.scene);
    // Added after the show, so that the borders are drawn over it.
    addScreenBorders(*screen);
    engine::Stage::instance().runScene(screen);
}

/// Plays the battle, and saves a picture at each of the moments. Answers false when one can't be saved.
bool film(const BattleInfo& record, Wishes wishes, engine::Application& application) {
    // Declared before the battle, which reports to it, and so destroyed after it.
    CombatShow show(wishes.scene);
    BattleOptions options;
    options.autoCombat = true;
    Battle battle(record, options, show);
    BattlePump pump(battle);
    showScene(show, wishes.size);
    double time = 0;
    for (const double moment : wishes.at) {
        constexpr double kFrame = 1.0 / 60;
        // Time runs on from one moment to the next and never back, so the moments should rise. The
        // first one at 2 seconds takes about 120 frames.
        for (; time < moment; time += kFrame) {
            if (battle.leftPlayer.legend.isCanExec()) battle.order(BattleOrder::Kind::Legend);
            // Tried every frame until it succeeds, then forgotten, so the skill is cast once. The
            // wishes are this function's own copy, and the caller's keep their slot.
            if (wishes.castSlot && castWhenReady(battle, *wishes.castSlot)) wishes.castSlot.reset();
            pump.frame(kFrame);
            show.update(kFrame);
            engine::Stage::instance().step(kFrame);
        }
        // The moment names the file to a hundredth of a second: 5.5 gives 05.50.png.
        if (!application.savePicture(fmt::format("{}/{:05.2f}.png", wishes.folder, moment))) return false;
    }
    // The stage lets go of the scene while the show that it belongs to still exists.
    engine::Stage::instance().runScene(nullptr);
    return true;
}

}  // namespace

int main(int count, char** words) {
    auto wishes = readWishes(count, words);
    if (!wishes) {
        std::fputs("./run watch FOLDER --at 2,5.5,8 [--size WxH] [--left 1001,5@7] [--right 1,1,2]\n",
                   stderr);
        return 2;
    }
    std::error_code toldBySaving;
    // The error is taken here so that nothing is thrown; a folder that can't be made shows when
    // the first picture fails to save.
    std::filesystem::create_directories(wishes->folder, toldBySaving);
    g_DataConfig = std::make_unique<qyDataConfig>();
    nameStandIns();
    engine::Application application({.frameSize = wishes->size, .offscreen = true});

    const BattleInfo record = recordOf(*wishes);
    // Moments given by hand are kept. Otherwise the rehearsal uses the same record as the film,
    // and it finds none when the unit lacks the skill.
    if (wishes->castSlot && wishes->at.empty()) wishes->at = momentsOfCast(record, *wishes->castSlot);
    if (wishes->at.empty()) return std::fputs("That unit has no such skill.\n", stderr), 1;
    return film(record, *wishes, application) ? 0 : 1;
}
