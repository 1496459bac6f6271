/*
 * Runs the fixed part of the hero detail window: six equipment slots, the experience bar and the
 * buttons for experience, forging, swapping, awakening and comments. refresh stores the hero's id
 * and redraws; a tapped button looks the hero up again by that id and hands it to a free function,
 * which tells the player why not, opens a window or asks before sending a request.
 */
#include "gamelogic/hero/qyHeroDetailWnd_Base.h"

#include "base/text/AmountText.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/GameData.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/net/onTheseTerms.h"
#include "protocol/ErrorCode.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Messages.h"
#include "tables/hero/qyHeroUpgradeTable.h"

namespace {

constexpr int kNothingToForge = 10202, kForgeAllFor = 11159, kForgeSomeFor = 23010;
constexpr int kIsAwake = 10204, kCannotAwake = 10205, kAwakened = 11157, kAwaken = 11158;
constexpr std::array kSlotNames = {"equipWeapon", "equipArmor", "equipMount",
                                   "equipCloak",  "equipBook",  "equipMagic"};

/// Every piece up to the player's level.
Forging hasEquipCanForge(const HeroEntry& hero) { return forgeAll(hero, g_Self->getLevel()); }

// Reckons twice: without a limit on gold, to learn whether there is anything to raise, and then
// with the player's gold, to learn how far that goes.
void onAutoForge(const OwnedHero& hero) {
    const Forging all = hasEquipCanForge(hero.entry);
    if (all.raised == 0) return g_Bubble.bubbleInfo(kNothingToForge);
    const Forging paid = forgeAll(hero.entry, g_Self->getLevel(), g_GameData.Wealth[ECommonAwardType::Gold]);
    // Not even one step can be paid. The call is made for the offer it shows, so its answer is
    // dropped; it names the gold for the whole job.
    if (paid.raised == 0) return void(canPayOrOffer({{ECommonAwardType::Gold, 0, all.gold}}));
    // When the gold falls short, the question also says how many raises it pays for and the lowest
    // level among the pieces afterwards.
    const std::string question =
        paid.raised == all.raised
            ? formatText(kForgeAllFor, amountText(all.gold))
            : formatText(kForgeSomeFor, g_Self->getLevel(), amountText(all.gold), amountText(paid.gold),
                         paid.raised, std::ranges::min(paid.levels));
    g_MessageBox.showYesNo(question, onTheseTerms(request::WS_Hero_FastUpgradeEquip(hero.id())));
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
    // showHeroCommentWnd takes no id, so the hero is passed on through the handler, which must be
    // set before the window opens.
    g_Self->kHeroHandler->commentHeroTemlatedId = hero.id();
    showHeroCommentWnd();
}

}  // namespace

qyHeroDetailWnd_Base::qyHeroDetailWnd_Base(Node& layer, qyHeroEquipSlotTips& tips) : Parts(layer) {
    // Names and slots are paired by index, so kSlotNames has to keep the order and length of
    // kEquipSlots. The slots share one tips object.
    for (std::size_t i = 0; i < kEquipSlots.size(); ++i)
        slots_.push_back(std::make_unique<qyHeroEquipSlot>(part(kSlotNames[i]), kEquipSlots[i], tips));
    bind("btnAddExp", onAddExp);
    bind("btnAuto", onAutoForge);
    bind("btnSwapAllequip", onSwapAllequip);
    bind("btnAwake", onHeroAwake);
    bind("btnComment", onHeroComment);
}

void qyHeroDetailWnd_Base::bind(std::string_view button, void (*action)(const OwnedHero&)) {
    // The hero is looked up at the tap, so the action sees its present state; if it is no longer
    // found, the tap does nothing.
    onTap(button, [this, action] {
        if (const auto hero = findOwnedHero(templateId_)) action(*hero);
    });
}

void qyHeroDetailWnd_Base::refresh(const OwnedHero& hero) {
    templateId_ = hero.id();
    for (const auto& slot : slots_) slot->refresh(hero);

    const bool canRise = hero.base.Level < g_HeroUpgradeTable.maxLevel();
    const double need = g_HeroUpgradeTable.getHeroUpgradeNeedExp(hero.base.Level);
    // At the highest level no next level is left to measure against, so the bar is drawn full and
    // words replace the numbers.
    showExp(canRise ? percentOf(hero.base.Exp, need) : 100);
    setText("bmExp", canRise ? outOf(hero.base.Exp, need) : getStringTable(texts::HighestLevel));
    setShown("btnAddExp", canRise);

    auto& awake = part<Button>("btnAwake");
    awake.setTitle(getStringTable(hero.base.isAwake() ? kAwakened : kAwaken));
    // The same three conditions as in onHeroAwake; a change to one place has to be made in the
    // other.
    awake.setGrey(hero.base.isAwake() || !hero.record.openAwaken || hero.base.Star < OPEN_AWAKE_STAR);
    // Gold plays no part here: the button stays bright when there is something to forge but too
    // little to pay with.
    part("btnAuto").setGrey(hasEquipCanForge(hero.entry).raised == 0);
}
