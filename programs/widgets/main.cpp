// ./run widgets FOLDER [--size WxH]
// Saves a picture of each pop-up and widget that all features share, as a player sees it.
#include <filesystem>

#include "gamebase/widget/Pager.h"
#include "gamebase/widget/RankMark.h"
#include "gamebase/widget/StarRow.h"
#include "gamebase/widget/qyAttributeLine.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyCommonRadioProgress.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyAwardPreviewPop.h"
#include "gamelogic/common/qyCount_Item.h"
#include "gamelogic/common/qyHeroCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/qyPopTip.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/tower/Openers.h"
#include "programs/Picture.h"
#include "tables/bag/qyItemTable.h"
#include "tables/city/CityEnums.h"
#include "tables/common/ClaimState.h"
#include "tables/common/EChengGongFX.h"
#include "tables/hero/qyHeroTable.h"
#include "testbed/LocalGame.h"

namespace {

using enum ECommonAwardType;

// The hero ids serve both as TemplateId below and as the id inside Hero and HeroFrag awards. kBox
// is looked up in g_ItemTable for the box preview.
constexpr int kGuanyu = 2002, kLvbu = 4001, kBox = 3062471;
// One hero without an AwakeLevel and one with it. The icons, the cards and the pager share the
// pair, so a changed field alters several pictures.
const HeroEntry::Base kHero{.TemplateId = kGuanyu, .Level = 45, .Quality = 14, .Star = 4, .FV = 12850};
const HeroEntry::Base kAwakened{
    .TemplateId = kLvbu, .Level = 100, .Quality = 30, .Star = 12, .AwakeLevel = 1};

// The four fixed awards come back even when `count` is smaller. A count above 4 needs a table that
// isn't empty, since the index is taken modulo its size. someAwards(5).back() is the table's first
// item with an amount of 1.
std::vector<Award> someAwards(std::size_t count) {
    std::vector<Award> awards{{Gold, 0, 50000}, {Diamond, 0, 300}, {HeroFrag, kGuanyu, 10}, {Hero, kLvbu, 1}};
    const auto& items = g_ItemTable.records();
    // Steps of 17 spread the picks over the table and the modulo wraps them round. With 100
    // records the seventh pick has i = 102, which reads record 2 and gives an amount of 1 + 102 %
    // 20 = 3.
    for (std::size_t i = 0; awards.size() < count; i += 17)
        awards.push_back({Item, items[i % items.size()].id, 1 + static_cast<int>(i % 20)});
    return awards;
}

void showIconsAndCards() {
    const auto wnd = createWnd<qyBaseWnd>("samples/widgets");
    int next = 0;
    // Each call moves on to the next part, from icon.1 to icon.14. The order of the calls below
    // matters: the sights press icon.2 for an item and icon.11 for a skill, so a call put in
    // earlier would shift them.
    const auto icon = [&]() -> qyItem& { return wnd->part<qyItem>(fmt::format("icon.{}", ++next)); };
    const int sword = g_ItemTable.getAllShowEquipList(EEquipType::Weapon).front()->id;
    const int skill = g_HeroTable.getHeroSkillId(kGuanyu, 2);
    icon().refreshAward({Gold, 0, 12345678});
    icon().refreshAward(someAwards(5).back());
    icon().refreshAward({EquipFrag, sword, 25});
    icon().refreshAward({Hero, kLvbu, 1}, {.rarity = true, .glow = true});
    icon().refreshAward({HeroFrag, kGuanyu, 10});
    icon().refreshHeroFrag({HeroFrag, kLvbu, 30});
    icon().refreshHero(kHero, true);
    icon().refreshHero(kAwakened);
    icon().refreshNpc(kLvbu, 3, 18);
    icon().refreshEquip(
        readAs<EquipEntry>(Value::record({{"TemplateId", sword}, {"Level", 60}, {"Quality", 4}})));
    icon().refreshSkill({.SkillId = skill, .Level = 12});
    icon().refreshSkill({.SkillId = skill});
    icon().refreshOther("image/common/plus.png");
    // Kept in a reference, because a second icon() would already be the next part.
    qyItem& composable = icon();
    composable.refreshAward({Item, sword, 1});
    composable.setShown("spriteCompose", true);

    wnd->part<qyHeroCard>("card.1").refresh(kHero);
    wnd->part<qyHeroCard>("card.2").refresh(kAwakened);
    showPlayer(wnd->part("player"), Value::record({{"RoleName", "傲娇的赵子龙"},
                                                   {"Level", 58},
                                                   {"VipLevel", 6},
                                                   {"HeadId", kGuanyu},
                                                   {"HeadBorderId", 3},
                                                   {"FV", 356200},
                                                   {"ServerId", 10012},
                                                   {"OfficeId", 1012}}));
    addNew<qyAwardPreviewPop>(wnd->part("preview"))->refresh(someAwards(4));
    g_PopTip->show(EPopTip::Hero_Up, wnd->part("preview"), {600, 80});
    wnd->show();
}

void showSmallWidgets() {
    const auto wnd = createWnd<qyBaseWnd>("samples/widgets_small");
    wnd->setClaim("claim.1", ClaimState::NotReached);
    wnd->setClaim("claim.2", ClaimState::Waiting);
    wnd->setClaim("claim.3", ClaimState::Taken);
    wnd->countDown("lbTime", 90061);
    // The remainder runs 1, 2, 3, 4, 0, so the fifth part pictures rank 0.
    for (int i = 1; i <= 5; ++i) wnd->part<RankMark>(fmt::format("rank.{}", i)).show(i % 5);
    wnd->part<StarRow>("stars.1").show(2);
    wnd->part<StarRow>("stars.2").show(5, true);
    wnd->part<StarRow>("stars.3").show(12);
    wnd->part<RichLabel>("text").setRichString(
        "击败了[color=0x61E23E]曹操[/color][face=3]\r\n获得[color=0xFFE347]50钻石[/color]\r\n第三行放不下");
    addNew<qyAttributeLine>(wnd->part("made"))->refresh("物攻 [color=0x61E23E]+120[/color]");
    addNew<qyCommonRadioProgress>(wnd->part("made"))->setPercent(65);

    auto* row = addNew<qyCount_Item>(wnd->part("countRow"));
    row->setPicture("spriteIcon", Award{Gold}.icon());
    row->setText("lbKey", "征战副本");
    row->setText("lbValue", "通关4次关卡");
    wnd->show();
}

void showGrowthWidgets() {
    const auto wnd = createWnd<qyBaseWnd>("samples/widgets_growth");
    // The callback captures the plain pointer, so a function handed to the window's own pager does
    // not count as an owner of the window. It must not run once the window is gone.
    wnd->part<Pager>("pager").page(std::array{kHero, kAwakened}, 1, [raw = wnd.get()](const auto& hero) {
        raw->part<Pedestal>("figure").show(hero.TemplateId, hero.isAwake());
    });
    // The empty braces at the end add a default award to the list.
    showCosts(wnd->part("costs"),
              {{Gold, 0, 500}, {Soul, 0, 2600000}, {HeroFrag, kGuanyu, 120}, someAwards(5).back(), {}},
              {.name = true});
    wnd->part<CostSlot>("price").show({Diamond, 0, 50});
    wnd->part<CostSlot>("owned").show({Gold, 0, 99000}, {.owned = true});
    wnd->show();
}

// Sends the start of a touch without an end, so the control is still pressed when main saves the
// picture; clearScreen cancels it before the next sight. The control must be on screen, as the
// result of find is dereferenced at once.
void hold(std::string_view control) {
    engine::Stage::instance().touch(engine::TouchPhase::Began,
                                    Traveller::middleOf(*Traveller::find(control)));
}

// Pictures are saved in this order. The names become file names, so a repeated one would overwrite
// the earlier picture. The first sight opens no window: it presses a control that entering the
// game must already have put on screen.
const std::pair<const char*, void (*)()> kSights[] = {
    {"money", [] { hold("money.4"); }},
    {"yes_no",
     [] {
         g_MessageBox.showYesNo(
             "是否花费[color=0xFFE347]50钻石[/color]购买[color=0x61E23E]120体力[/color]？");
     }},
    {"two_buttons", [] { showMessageNewBoxWnd("背包已满，是否前往整理？", "提示"); }},
    {"awards_few", [] { showAwardWnd(someAwards(5)); }},
    {"awards_many", [] { showAwardMuchWnd(someAwards(23)); }},
    {"icons_and_cards", showIconsAndCards},
    {"small_widgets", showSmallWidgets},
    {"growth_widgets", showGrowthWidgets},
    {"icon_tip", [] { showIconsAndCards(), hold("icon.2"); }},
    {"skill_tip", [] { showIconsAndCards(), hold("icon.11"); }},
    {"box_preview", [] { showBoxPreViewWnd(g_ItemTable.getRecord(kBox)); }},
    {"count", [] { showCountSelcetWnd(25); }},
    {"rule", [] { showRuleWnd("Yuanzheng"); }},
    {"rule_world_boss", [] { showRuleWorldBossWnd(); }},
    {"rule_elements", [] { showRuleEquipWuXingWnd(); }},
    {"attributes", [] { showAttrExplainWnd(); }},
    {"hint", [] { showHintWnd("提示", "完成主线第三章后开启。"); }},
    {"lock_tip", [] { showLockTipWnd(EFuncType::Arena); }},
    {"success", [] { showEffectUIPlayWnd(EChengGongFX::Shengji); }},
    {"list", [] { showPataFirstAwardWnd(); }},
    {"tabs", [] { showCSRuleWnd(); }},
    {"toast", [] { g_Bubble.bubbleInfo(10274); }},
};

// The touch is cancelled first, while the windows are still there. The list is asked for afresh on
// each round because hiding changes it, and the loop ends only once hide has taken every window
// off it.
void clearScreen() {
    engine::Stage::instance().touch(engine::TouchPhase::Cancelled, {});
    while (!visibleWindows().empty()) visibleWindows().back()->hide(false);
}

}  // namespace

// Returns 2 without a folder, and EXIT_FAILURE at the first picture that cannot be saved, which
// leaves the later ones undone.
int main(int count, char** arguments) {
    const PictureOptions options(count, arguments);
    if (options.path.empty()) {
        std::fputs("./run widgets FOLDER [--size WxH]\n", stderr);
        return 2;
    }
    std::filesystem::create_directories(options.path);
    // Declared before the game, so it is also destroyed after it.
    engine::Application application({.title = "", .frameSize = options.frame, .offscreen = true});
    LocalGame game;
    game.enterGame();
    game.player.rest(2);
    for (const auto& [name, show] : kSights) {
        clearScreen();
        show();
        game.player.rest(0.8);
        if (!application.savePicture(fmt::format("{}/{}.png", options.path, name))) return EXIT_FAILURE;
    }
}
