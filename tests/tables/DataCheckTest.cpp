/*
 * Proves that the check of the design data notices mistakes, by making many of them on purpose. A
 * child process copies the configuration, spoils the copy, runs the check there and compares what
 * it reports with a list. Its exit code is the number of mistakes that went unnoticed, so the
 * parent only has to look for zero. Two duplicate registrations are tested in the same run.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "platform/Files.h"
#include "tables/common/DataCheck.h"
#include "tables/common/DesignData.h"
#include "tables/vip/qyVipTable.h"

namespace {

namespace fs = std::filesystem;

/// A designer's slip, and what the check has to say about it. None names a number that is there to be tuned:
/// a digit more makes any of them wrong.
struct Slip {
    // Path below config.
    const char* file;
    // Text to look for. Its first occurrence is the one replaced, so it must be long enough to hit
    // the intended place.
    const char* right;
    // What takes its place. Where it repeats the text before and adds a digit, the digit joins the
    // number that follows in the file.
    const char* wrong;
    // A part of the expected message, so the wording around it may change freely.
    const char* fault;
};
const Slip kSlips[] = {
    {"hero/hero.csv", ",20021,", ",20029,", "hero.csv: 2002: no skill 20029"},
    {"hero/hero.csv", "hero.description.2002,2002,", "hero.description.2002,77777,",
     "hero.csv: 2002: no avatar 77777"},
    {"hero/hero.csv", ",[0],", ",[3],", "hero.csv: 1: no skill in slot 3"},
    {"hero/heroSkill.csv", ",20020012,", ",77777,", "heroSkill.csv: 20021: no effect 77777"},
    {"language/chinese/data/item.csv", "item.name.2020301,", "item.nmae.2020301,", "item.name.2020301"},
    {"language/chinese/interface/tower.csv", "\n10833,", "\n10001,", "10001 has a text already"},
    {"role/playerUpgrade.csv", "\n1,", "\n1,ten", "playerUpgrade.csv:3: column 2 can't hold \"ten"},
    {"hero/heroStarUpgrade.csv", "\n2,", "\n1,", "heroStarUpgrade.csv:4: replaces an earlier row"},
    {"hero/heroQualityUpgrade.csv", "[21,2020601,", "[21,77777,", "heroQualityUpgrade.csv: 1: no item 77777"},
    {"hero/heroSatisfy.csv", "2030802", "2020301", "heroSatisfy.csv: 2: no dessert 2020301"},
    {"hero/heroKnowledge.csv", "[2040201,", "[77777,", "heroKnowledge.csv: 1: no item 77777"},
    {"hero/heroKnowledge.csv", "[[1,30]]", "[1,30]", "heroKnowledge.csv:4: column 8"},
    {"campaign/forceHero.csv", "\n101011,1,", "\n101011,77777,", "forceHero.csv: 101011: no hero 77777"},
    {"city/functionUnlock.csv", "functionUnlock.name.7,", "functionUnlock.name.7,99",
     "functionUnlock.csv: 7: no chapter 99"},
    {"city/functionUnlock.csv", "functionUnlock.name.25,2,0,0,", "functionUnlock.name.25,2,0,1,",
     "functionUnlock.csv: 25: no waiting notice"},
    {"language/chinese/data/dailyTask.csv", "次普通副本", "0次普通副本", "dailyTask.csv: 2: \"完成"},
    {"language/chinese/data/sevenDaysTask.csv", "万", "0万", "sevenDaysTask.csv: 4: "},
    {"language/chinese/data/buff.csv", "全队伤害加成提高", "全队伤害加成提高9", "buff.csv: 20001: "},
    {"language/chinese/data/tech.csv", "全队暴击提高", "全队暴击提高9", "tech.csv: 1001: \"全队暴击提高9"},
    {"language/chinese/data/tech.csv", "资源点的神之碎屑产量", "世界矿石产量",
     "worldNode.csv: 24: \"世界矿石产量每级提高1%\" doesn't name 神之碎屑"},
    {"expedition/bgzCommon.json", "\"dayFightCnt\": ", "\"dayFightCnt\": 9", "interface text 11215: "},
    {"legion/legionBase.json", "\"freeNum\": ", "\"freeNum\": 9", "interface text 11236: "},
    {"mine/mineBase.json", "20:00:00", "21:00:00", "interface text 15004: "},
    {"world/worldBossCommon.json", "\"fightCount\": ", "\"fightCount\": 9", "interface text 11414: "},
    {"world/worldBossCommon.json", "12:00:00", "13:00:00", "interface text 24437: "},
    {"crossserver/danGrading.csv", "danGrading.name.2,", "danGrading.name.2,9", "danGrading.csv: 2: "},
    {"newcomer/newerTask.csv", "Hero,Level,", "Hero,Level,9", "newerTask.csv: 9: "},
    {"language/chinese/interface.csv", "天梯前", "天梯前9", "interface text 11395: "},
    {"language/chinese/data/newerNextTask.csv", "通过气荡长板桥", "通过黄巾军妖术",
     "newerNextTask.csv: 10: \"通过黄巾军妖术"},
    {"vip/vip.csv", "\n1,", "\n1,9", "viptequandesc.csv: 1: "},
    {"trial/heroTrialDegree.csv", "2030001", "77777", "heroTrialDegree.csv: 1: no item 77777"},
    {"world/worldNode.csv", "2022101", "77777", "worldNode.csv: 21: no item 77777"},
    {"expedition/bgzScoreAward.csv", "[2,-1,10]", "[99,-1,10]",
     "bgzScoreAward.csv: 9000: no kind of award 99"},
    {"shop/shop.csv", ",22,1020101,", ",21,1020101,", "item.csv: 1020101: no fragments of 1020101"},
    {"localserver/activities.json", "\"TemplateList\": [2043001", "\"TemplateList\": [4050002",
     "no way to 魏武金甲"},
    {"localserver/activities.json", "[21, 2063801, 1]", "[21, 4050001, 1]",
     "锦绣战袍 (4050001) is given and good for nothing"},
    {"localserver/openings.json", "\n", "\n,", "localserver/openings.json:2 is no JSON"},
    {"common/gameCommon.json", "2040201", "77777", "gameCommon.json: createRole: no item 77777"},
};

/// Checks a copy of the design data with all the slips in it.
std::vector<std::string> faultsOfSpoiledCopy() {
    // The process id keeps runs that overlap out of each other's copy.
    const fs::path copy = fs::temp_directory_path() / fmt::format("spoiled-data-{}", getpid());
    fs::create_directories(copy / "ui");  // The game's folder is known by its two halves.
    // Must come before the change of directory, because "config" is relative to where the test was
    // started.
    fs::copy("config", copy / "config", fs::copy_options::recursive);
    // From here on relative paths lead into the copy, so the slips below don't touch the real
    // data.
    fs::current_path(copy);
    for (const Slip& slip : kSlips) {
        const std::string path = fmt::format("config/{}", slip.file);
        std::string text = platform::readFile(path).value();
        // If the text isn't found, find() gives npos and replace() throws, so a slip that no
        // longer fits the data ends the run instead of being passed over.
        platform::writeFile(path, text.replace(text.find(slip.right), std::strlen(slip.right), slip.wrong));
    }
    std::vector<std::string> faults = checkData();
    fs::remove_all(copy);
    return faults;
}

// Runs in the child process and ends it with the number of expected faults that weren't reported.
[[noreturn]] void exitWithUnnoticedSlips() {
    static decltype(g_VipTable) table;
    static Value settings;
    // Registers a second table for vip/vip, next to the one that the game has; the settings below
    // do the same for combat/scene. The check must name both.
    const platform::Registered<TableFiles> tableTwin = {TableFiles::of(table, {"vip/vip"})};
    const platform::Registered<SettingsFile> settingsTwin = {SettingsFile::of(settings, "combat/scene")};
    std::vector<std::string> expected = {"vip.csv is registered twice", "scene.json is registered twice"};
    for (const Slip& slip : kSlips) expected.push_back(slip.fault);

    const std::vector<std::string> faults = faultsOfSpoiledCopy();
    int unnoticed = 0;
    for (const std::string& slip : expected) {
        // One report is enough, and it may stand anywhere in the list, so the order of the checks
        // doesn't matter.
        if (std::ranges::any_of(faults,
                                [&](const std::string& fault) { return fault.find(slip) != fault.npos; }))
            continue;
        fmt::print(stderr, "Not among the faults: {}\n", slip);
        ++unnoticed;
    }
    // When something is missing, the full list helps to see whether the fault was reported in
    // other words.
    if (unnoticed)
        for (const std::string& fault : faults) fmt::print(stderr, "{}\n", fault);
    std::exit(unnoticed);
}

// Tables are read once in a program's life, so the spoiled ones need a program of their own.
TEST(DataCheck, NamesEverySlip) {
    // In this style the child starts the test program afresh and doesn't merely fork it, so no
    // table has been read there before the copy is spoiled.
    testing::FLAGS_gtest_death_test_style = "threadsafe";
    EXPECT_EXIT(exitWithUnnoticedSlips(), testing::ExitedWithCode(0), "");
}

}  // namespace
