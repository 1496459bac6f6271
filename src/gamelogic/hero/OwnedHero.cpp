/*
 * Finds the player's heroes and turns their data into what several hero screens show. Screens keep
 * a template id and call findOwnedHero again whenever they need the hero, which joins the player's
 * entry with the design record. heroesOf supplies the ids that such screens list or leaf through.
 * The remaining functions fill pictures, play a sound or build a text from values they are given.
 */
#include "gamelogic/hero/OwnedHero.h"

#include "base/text/AmountText.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamecore/GameData.h"
#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "platform/Log.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyAvatarTable.h"

namespace {

std::vector<int> idsOf(const qyHeroHandler::List& heroes) {
    std::vector<int> ids;
    for (const HeroEntry* hero : heroes) ids.push_back(hero->id());
    return ids;
}

}  // namespace

std::optional<OwnedHero> findOwnedHero(int templateId) {
    const HeroEntry* entry = g_GameData.HeroList.find(templateId);
    if (!entry) return std::nullopt;
    // The result only refers to the hero list and the table, nothing is copied. Who wants to show
    // other values copies the base first, as the awakening window does.
    if (const qyHeroRecord* record = g_HeroTable.getRecord(templateId))
        return OwnedHero{*entry, entry->HeroBaseInfo, *record};
    platform::logWarning("error hero template id: {}", templateId);
    return std::nullopt;
}

std::vector<int> heroesOf(EHeroTabType tab) {
    if (tab == EHeroTabType::Battle) return idsOf(g_Self->kHeroHandler->getWorkHeros());
    if (tab == EHeroTabType::Entourage) return idsOf(g_Self->kHeroHandler->getEntourageHeros());
    if (tab == EHeroTabType::UnUse) return idsOf(g_Self->kHeroHandler->getNoUseHeros());
    // The one tab filled from fragments instead of hero entries, so findOwnedHero may find nothing
    // for these ids. A tab value not handled here gives an empty list.
    if (tab != EHeroTabType::UnObtain) return {};
    std::vector<int> ids;
    for (const FragEntry& frag : g_Self->kHeroFragHandler->getSortedHeroFragsByType())
        ids.push_back(frag.TemplateId);
    return ids;
}

// The number goes straight into the file name: 4 gives "image/herodetail/herodetail_rarity4.png",
// so a picture has to exist for each aptitude in use.
std::string rarityPicture(int aptitude) {
    return fmt::format("image/herodetail/herodetail_rarity{}.png", aptitude);
}

void showTypeAndCountry(Parts& parts, const qyHeroRecord& record) {
    parts.setPicture("spriteType", qyIconHelper::getHeroTypeIconPath(record.heroType));
    parts.setPicture("spriteCountry", qyIconHelper::getHeroCountryBgAndText(record.country).tagIcon);
}

void playHeroVoice(int templateId) {
    if (const qyHeroRecord* record = g_HeroTable.getRecord(templateId))
        g_Audio.playSound(g_AvatarTable.getAvatarSoundPath(record->avatarId, EAvatarSoundType::Click));
}

std::string outOf(double have, double need) { return amountText(have) + "/" + amountText(need); }
