// Saves pictures of a battle, as the game shows it.
//
//     ./run watch FOLDER --at 2,5.5,8 [--size WxH] [--left 1001,5@7] [--right 1,1,2] [--seed N] [--scene N]
//     --every S --until S    a picture every so many seconds, in place of --at
//     --treasure N           the left side brings that treasure, and strikes with it at once
#include <cstdio>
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
};

std::optional<Wishes> readWishes(int count, char** words) {
    Wishes wishes;
    for (int i = 1; i < count; ++i) {
        const std::string_view word = words[i];
        if (!word.starts_with("--")) {
            wishes.folder = word;
            continue;
        }
        if (++i == count) return {};
        const std::string value = words[i];
        if (word == "--at") {
            std::istringstream moments(value);
            for (std::string moment; std::getline(moments, moment, ',');)
                wishes.at.push_back(std::atof(moment.c_str()));
        } else if (word == "--size") {
            if (std::sscanf(value.c_str(), "%fx%f", &wishes.size.width, &wishes.size.height) != 2) return {};
        } else if (word == "--left") {
            wishes.left = value;
        } else if (word == "--right") {
            wishes.right = value;
        } else if (word == "--seed") {
            wishes.seed = std::atoll(value.c_str());
        } else if (word == "--scene") {
            wishes.scene = std::atoi(value.c_str());
        } else if (word == "--treasure") {
            wishes.treasure = std::atoi(value.c_str());
        } else if (word == "--every") {
            wishes.every = std::max(std::atof(value.c_str()), 0.01);
        } else if (word == "--until") {
            wishes.until = std::atof(value.c_str());
        } else {
            return {};
        }
    }
    for (double moment = wishes.every; wishes.every > 0 && moment <= wishes.until; moment += wishes.every)
        wishes.at.push_back(moment);
    if (wishes.folder.empty() || wishes.at.empty()) return {};
    return wishes;
}

}  // namespace

int main(int count, char** words) {
    const auto wishes = readWishes(count, words);
    if (!wishes) {
        std::fputs("./run watch FOLDER --at 2,5.5,8 [--size WxH] [--left 1001,5@7] [--right 1,1,2]\n",
                   stderr);
        return 2;
    }
    g_DataConfig = std::make_unique<qyDataConfig>();
    nameStandIns();
    engine::Application application({.frameSize = wishes->size, .offscreen = true});
    auto& stage = engine::Stage::instance();

    BattleInfo record = qyCombatTest::createRecord(qyCombatTest::readTeam(wishes->left),
                                                   qyCombatTest::readTeam(wishes->right), 1);
    record.RandomSeed = wishes->seed;
    record.SelfFormation.front().BattleGod = {.GodId = wishes->treasure,
                                              .Energy = 100,
                                              .Power = 100,
                                              .SkillList = {{1, wishes->treasure * 100 + 1, 1}}};
    CombatShow show(wishes->scene);
    BattleOptions options;
    options.autoCombat = true;
    Battle battle(record, options, show);
    BattlePump pump(battle);

    auto screen = engine::make<engine::Node>();
    screen->setContentSize(wishes->size);
    screenLayout().fit(*show.scene);
    screen->addChild(show.scene);
    addScreenBorders(*screen);
    stage.runScene(screen);

    double time = 0;
    for (const double moment : wishes->at) {
        constexpr double kFrame = 1.0 / 60;
        for (; time < moment; time += kFrame) {
            if (battle.leftPlayer.legend.isCanExec()) battle.order(BattleOrder::Kind::Legend);
            pump.frame(kFrame);
            show.update(kFrame);
            stage.step(kFrame);
        }
        if (!application.savePicture(fmt::format("{}/{:05.2f}.png", wishes->folder, moment))) return 1;
    }
    stage.runScene(nullptr);
}
