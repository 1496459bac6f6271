/*
 * Ties each answer about a hero's growth, equipment or partners to what the player sees of it. The
 * data is taken over first; effects, voices, success windows and events follow. The helpers at the
 * top build or are such steps, and what they need to know about the hero comes from the request,
 * not from the answer. Failures have a table of their own.
 */
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/hero/Events.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/net/cheer.h"
#include "protocol/hero/Messages.h"

namespace {

using namespace MSG_ID;

int heroOf(const Answer& answer) { return answer.asked["TemplateId"].integer(); }

// Binds the tab now, because a step is later given nothing but the answer. The window uses the tab
// to tell a quality step from a star step.
AckStep showStep(EHeroDetailTab tab) {
    return [tab](const Answer&) { showHeroStarUpWnd(tab); };
}

void showAwakening(const Answer&) { showAwakeSuccessWnd(); }

void cheerNewLevel(const Answer& answer) {
    // An upgrade may add experience without reaching a level; then UpLevel is 0 and no effect
    // plays.
    if (answer.data["UpLevel"].integer() > 0) showEffectUIPlayWnd(EChengGongFX::Shengji);
}

void letHeroSpeak(const Answer& answer) { playHeroVoice(heroOf(answer)); }

// No new data comes with a failure, so both windows are drawn again to drop the result that they
// showed ahead of the answer.
void takeBackPreview() {
    redrawHeroLevelUp();
    redrawHeroDetail();
}

// change has to stand before the success windows: they read the hero as it is now and subtract one
// step to get the old values. In the other order a rise from star 3 to 4 would be shown as one
// from 2 to 3.
const Acks registered = {
    {WS_HeroFrag_Compose_Ack, {change, tellAnyway(qyGameEvent::Event_WS_HeroFrag_Compose_Ack)}},
    {WS_Hero_Upgrade_Ack, {change, cheerNewLevel}},
    {WS_Hero_FastUpgrade_Ack, {change, cheerNewLevel}},
    {WS_Hero_UpgradeSatisfy_Ack, {change}},
    {WS_Hero_UpgradeQuality_Ack, {change, showStep(EHeroDetailTab::Phase)}},
    {WS_Hero_UpgradeStar_Ack, {change, showStep(EHeroDetailTab::StarUp)}},
    {WS_Hero_AwakeUpgrade_Ack, {change, showAwakening}},
    {WS_Hero_UpgradeSkill_Ack, {change, cheer(EChengGongFX::Shengji)}},
    {WS_Hero_Xilian_Ack, {change, cheer(EChengGongFX::Xiulian)}},
    {WS_Hero_Tupo_Ack, {change, letHeroSpeak, cheer(EChengGongFX::Tupo)}},
    {WS_Hero_ExchangeFate_Ack, {change}},
    {WS_Hero_WearEquip_Ack, {changeShowingHeroes}},
    {WS_Hero_SwapEquip_Ack, {changeShowingHeroes, hide(showHeroSelectWnd)}},
    {WS_Hero_FastUpgradeEquip_Ack, {change, cheer(EChengGongFX::Shengji)}},
    {WS_Hero_UniversalFragExchange_Ack, {change, hide(showUniversalFragWnd)}},
    {WS_Hero_PutOnPartner_Ack,
     {change, hide(showHeroSelectWnd), tell(qyGameEvent::Event_Update_HeroPartner)}},
    {WS_Hero_PutDownPartner_Ack, {change, tell(qyGameEvent::Event_Update_HeroPartner)}},
};

// Only the single upgrade and the skill upgrade are redrawn after a failure; the fast upgrades are
// not listed.
const Failures failures = {
    {WS_Hero_Upgrade_Ack, takeBackPreview},
    {WS_Hero_UpgradeSkill_Ack, takeBackPreview},
};

}  // namespace
