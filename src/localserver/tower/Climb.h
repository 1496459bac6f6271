#pragma once
#include "localserver/Dice.h"
#include "localserver/Note.h"
#include "localserver/Services.h"
#include "protocol/records/BattleInfo.h"
#include "protocol/records/PataInfo.h"

/// Every day the climb begins at the foot again, and what was climbed before can be swept.
extern const Note<PataInfo> kTower;

constexpr std::string_view kTowerName = "tower";

/// An opponent as the layer wants them: of its level and difficulty, in their own line-up.
BattleInfo::Wave towerWave(const GameData& other, int layer);
/// Puts the player on a layer and readies what awaits them there.
void enterLayer(Role& role, int layer);

/// What climb and sweep have in common: the offers of a buff layer and the cards of an award layer.
std::vector<PataInfo::Offer> offersOn(int layer);
std::optional<EErrorCode> buyBuff(Role& role, std::vector<PataInfo::Offer>& offers, int buffId);
PataInfo::Cards cardsOn(int layer);
/// What a card hides.
std::vector<Award> drawCard(const Role& role, int layer, Dice& dice);
std::optional<EErrorCode> turnCard(const Request& request, PataInfo::Cards& cards, int index);

void addScore(PataInfo& tower, double score);
/// An answer with the named parts of the tower's state, or without names with the whole.
Value towerAnswer(const Role& role, std::initializer_list<std::string_view> parts = {});
