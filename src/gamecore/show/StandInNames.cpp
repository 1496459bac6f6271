/*
 * Goes through the game's tables and tells the art module, path by path, what a picture or figure
 * shows: words, and for people also sex, cloth colour and way of fighting. nameStandIns is the way
 * in and calls the helpers for formations, growth and people before it names items, artifacts and
 * the handbook itself. The tables must be filled by then, since their records are read on the
 * spot.
 */
#include "gamecore/show/StandInNames.h"

#include "art/Figure.h"
#include "tables/artifact/qyArtiFactSetTable.h"
#include "tables/artifact/qyArtiFactTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/combat/qyBuffTable.h"
#include "tables/formation/FormationSlots.h"
#include "tables/god/qyGodSkillTable.h"
#include "tables/hero/qyAvatarTable.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/hero/qyHeroTagTable.h"
#include "tables/role/RoleEnums.h"
#include "tables/tech/qyTechTable.h"
#include "tables/world/WorldSettings.h"

using engine::Color;

// Any other country gives no colour, and the figure goes without a tint.
static std::optional<Color> clothOf(ECountryType country) {
    switch (country) {
        case ECountryType::Wei:
            return Color::hex(0x3B5FA0);
        case ECountryType::Shu:
            return Color::hex(0x3E8A5A);
        case ECountryType::Wu:
            return Color::hex(0xB0402E);
        case ECountryType::Qun:
            return Color::hex(0x7A5A8E);
    }
    return {};
}

static art::Fights howFights(const qyHeroRecord& hero) {
    using enum art::Fights;
    if (hero.attackType == EAttackType::Magic) return ByMagic;
    // The normal attack has the hero's id times ten: hero 1203 has skill 12030. A flying effect
    // means fighting from afar; without a record the hero counts as a close fighter.
    const qyHeroSkillRecord* normalAttack = g_HeroSkillTable.getRecord(hero.id * 10);
    return normalAttack && normalAttack->flyEffectId != 0 ? Afar : Close;
}

/// The name of a formation's emblem is the slots that it takes.
static void nameFormations() {
    for (const FormationShape& shape : FormationSlots) {
        // Slots 1, 2 and 5 become "125". The same text goes to the large emblem, the small one and
        // the icon of the tech.
        std::string slots;
        for (const int slot : shape.slots) slots += std::to_string(slot);
        for (const auto size : {"", "small_"})
            art::nameStandIn(fmt::format("image/icon/formation/{}formation_{}.png", size, shape.techId),
                             {slots});
        art::nameStandIn(g_TechTable.getOrEmpty(shape.techId).iconPath, {slots});
    }
}

/// Their pictures go by the words in which they are told: the name, and what it does in a second line.
static art::StandInName told(const std::string& name, const std::string& description) {
    return {name + '\n' + description};
}
static void nameGrowth() {
    for (const qyTechRecord& tech : g_TechTable.records()) {
        // Formations are left out because nameFormations has given their icons the slots as a
        // name.
        if (!tech.isFormation()) art::nameStandIn(tech.iconPath, told(tech.name.text, tech.description.text));
    }
    for (const qyGodSkillRecord& skill : g_GodSkillTable.records())
        art::nameStandIn(skill.iconPath, told(skill.name.text, skill.desc.text));
    for (const qyHeroSkillRecord& skill : g_HeroSkillTable.records())
        art::nameStandIn(skill.icon, told(skill.name.text, skill.descBase.text));
    for (const int tag : g_HeroTagTable.getTagList()) {
        const auto name =
            told(g_BuffTable.getOrEmpty(tag).name.text, g_HeroTagTable.getOrEmpty(tag).worker[0].text);
        // The icon path depends on the number of heroes, from 0 to 4, but the words are the same
        // for all five.
        for (int heroes = 0; heroes <= 4; ++heroes)
            art::nameStandIn(g_HeroTagTable.getHeroTagIconPath(tag, heroes), name);
    }
    for (const qyBuffRecord& buff : g_BuffTable.records())
        art::nameStandIn(fmt::format("image/icon/herobuff/{}.png", buff.id),
                         told(buff.name.text, buff.description.text));
    // These use the same path pattern as the buffs above, but take their first line from the boss
    // settings and just the second from the buff table.
    for (const auto& buff : m_kWorldBossCfg.buffList) {
        art::nameStandIn(fmt::format("image/icon/herobuff/{}.png", buff.id),
                         told(buff.desc, g_BuffTable.getOrEmpty(buff.id).description.text));
    }
}

/// The lady among the lords and the tutorial's guide, who are no heroes.
constexpr int kLadies[] = {FEMALE_LORD, 10003};

/// Captains fight in the figures of their troops, and bear their faces.
static void namePeople() {
    // If several heroes share an avatar, emplace keeps the first of them.
    std::map<int, const qyHeroRecord*> wearers;
    for (const qyHeroRecord& hero : g_HeroTable.records()) wearers.emplace(hero.avatarId, &hero);
    std::map<std::string, art::StandInName> figures;
    for (const qyAvatarRecord& avatar : g_AvatarTable.records()) {
        // The search goes by templateId, so avatars with a common template find the same hero and
        // take over sex, colour and way of fighting. kLadies matters where no hero is found.
        const auto wearer = wearers.find(avatar.templateId);
        art::StandInName name{avatar.name, std::ranges::count(kLadies, avatar.templateId) > 0};
        if (wearer != wearers.end()) {
            name.isFemale = wearer->second->sex == ESexType::Female;
            name.tint = clothOf(wearer->second->country);
            art::tellHowFights(name.name, howFights(*wearer->second));
        }
        // Avatars with the same bone share one entry, and the last in the table decides it.
        figures[avatar.bone] = name;
    }
    // A second pass, because the entry of a bone is settled only after all avatars have been seen.
    // Face, icon and figure thus agree.
    for (const qyAvatarRecord& avatar : g_AvatarTable.records()) {
        for (const std::string& picture : {avatar.headIcon, avatar.lordhead, avatar.iconPath, avatar.bone})
            if (!picture.empty()) art::nameStandIn(picture, figures[avatar.bone]);
    }
}

void nameStandIns() {
    nameFormations();
    nameGrowth();
    namePeople();
    for (const qyItemRecord& item : g_ItemTable.records()) art::nameStandIn(item.icon, {item.name});
    for (const auto& artifact : g_ArtiFactTable.records()) art::nameStandIn(artifact.icon, {artifact.name});
    for (const auto& set : g_ArtiFactSetTable.records()) art::nameStandIn(set.icon, {set.name});
    // The handbook goes by hero, not by avatar: hero 1203 has 1203.jpg, under the hero's own name
    // and without a way of fighting.
    for (const qyHeroRecord& hero : g_HeroTable.records()) {
        art::nameStandIn(fmt::format("image/icon/herohandbook/{}.jpg", hero.id),
                         {hero.name, hero.sex == ESexType::Female, clothOf(hero.country)});
    }
}
