#include "gamelogic/hero/qyHeroDetailWnd_Base.h"

#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/hero/Openers.h"
#include "protocol/ErrorCode.h"
#include "protocol/hero/GrowthRules.h"
#include "tables/hero/qyHeroUpgradeTable.h"

namespace {

constexpr int kNothingToForge = 10202, kForgeAllFor = 11159;
constexpr int kIsAwake = 10204, kCannotAwake = 10205, kAwakened = 11157, kAwaken = 11158;
constexpr std::array kSlotNames = {"equipWeapon", "equipArmor", "equipMount",
                                   "equipCloak",  "equipBook",  "equipMagic"};

/// The gold that brings every piece to the player's level; nothing when all are there.
std::optional<double> hasEquipCanForge(const HeroEntry& hero) {
    std::optional<double> gold;
    for (const HeroEntry::Worn& worn : hero.EquipList) {
        for (int level = std::max(worn.Equip.Level, 1); level < g_Self->getLevel(); ++level)
            gold = gold.value_or(0) + equipLevelCost(worn.Equip.TemplateId, level).value_or(0);
    }
    return gold;
}

void onAutoForge(const OwnedHero& hero) {
    const auto gold = hasEquipCanForge(hero.entry);
    if (!gold) return g_Bubble.bubbleInfo(kNothingToForge);
    g_MessageBox.showYesNo(formatText(kForgeAllFor, *gold),
                           [id = hero.id()] { g_WsMsgHandler->WS_Hero_FastUpgradeEquip_Req(id); });
}

void onAddExp(const OwnedHero& hero) { showHeroDetailAddExpWnd(hero.id()); }

void onSwapAllequip(const OwnedHero& hero) { selectHeroToSwapEquip(hero.id()); }

void onHeroAwake(const OwnedHero& hero) {
    if (hero.base.isAwake()) return g_Bubble.bubbleInfo(kIsAwake);
    if (!hero.record.openAwaken) return g_Bubble.bubbleInfo(kCannotAwake);
    if (hero.base.Star < OPEN_AWAKE_STAR)
        return g_Bubble.bubbleInfo(getErrorCodeMap(static_cast<int>(EErrorCode::HeroAwakeStarLimit)));
    showHeroAwakeWnd(hero.id());
}

void onHeroComment(const OwnedHero& hero) {
    playHeroVoice(hero.id());
    g_Self->kHeroHandler->commentHeroTemlatedId = hero.id();
    showHeroCommentWnd();
}

}  // namespace

qyHeroDetailWnd_Base::qyHeroDetailWnd_Base(Node& layer, qyHeroEquipSlotTips& tips) : Parts(layer) {
    for (std::size_t i = 0; i < kEquipSlots.size(); ++i)
        slots_.push_back(std::make_unique<qyHeroEquipSlot>(part(kSlotNames[i]), kEquipSlots[i], tips));
    bind("btnAddExp", onAddExp);
    bind("btnAuto", onAutoForge);
    bind("btnSwapAllequip", onSwapAllequip);
    bind("btnAwake", onHeroAwake);
    bind("btnComment", onHeroComment);
}

void qyHeroDetailWnd_Base::bind(std::string_view button, void (*action)(const OwnedHero&)) {
    onTap(button, [this, action] {
        if (const auto hero = findOwnedHero(templateId_)) action(*hero);
    });
}

void qyHeroDetailWnd_Base::refresh(const OwnedHero& hero) {
    templateId_ = hero.id();
    for (const auto& slot : slots_) slot->refresh(hero);

    const double need = g_HeroUpgradeTable.getHeroUpgradeNeedExp(hero.base.Level);
    showExp(percentOf(hero.base.Exp, need));
    setText("bmExp", outOf(hero.base.Exp, need));
    for (const auto* name : {"bmExp", "btnAddExp"})
        setShown(name, hero.base.Level < g_HeroUpgradeTable.maxLevel());

    auto& awake = part<Button>("btnAwake");
    awake.setTitle(getStringTable(hero.base.isAwake() ? kAwakened : kAwaken));
    awake.setGrey(hero.base.isAwake() || !hero.record.openAwaken || hero.base.Star < OPEN_AWAKE_STAR);
    part("btnAuto").setGrey(!hasEquipCanForge(hero.entry));
}
