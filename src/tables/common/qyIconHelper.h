#pragma once
#include "tables/city/CityEnums.h"
#include "tables/common/AwardEnums.h"
#include "tables/hero/HeroEnums.h"

/// Pictures and names for the numbers of tables and servers. What is unknown has a picture all the same.
namespace qyIconHelper {

struct Shown {
    std::string icon;
    std::string name;
    std::string description;
};
Shown getMoneyPanelIconPath(EMoneyPanelResType type);
/// Without a description. An `Award` answers the same by itself.
Shown getAwardIconPath(ECommonAwardType type, int id);
Shown getExchangeValue(EExchangeType type);

// Heroes, by template id or avatar id.
std::string getHeroIconPath(int id);
std::string getPlayerHeadIconPath(int id);
std::string getHeroCardIconPath(int id);

std::string getItemIconPath(int templateId);
std::string getSkillIconPath(int skillId);
std::string getTechIconPath(int techId);
std::string getGodSkillIconPath(int skillId);
std::string getDailyIconPath(int taskType);
std::string getLockIconPath(EFuncType function);
/// "" without a flag.
std::string getLegionIconPath(std::optional<int> flag);

struct Country {
    std::string background;
    std::string name;
    std::string tagIcon;
    std::string background2;
};
Country getHeroCountryBgAndText(ECountryType country);
std::string getHeroTypeIconPath(EHeroType type);
std::string getHeroAttackTypeIconPath(EAttackType type);

/// One of a voice's two takes.
std::string getHeroSoundPath(std::string_view voice);

}  // namespace qyIconHelper
