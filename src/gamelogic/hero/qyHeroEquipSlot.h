#pragma once

#include "gamelogic/hero/qyHeroEquipSlotTips.h"

/// What a hero wears in one slot, with the marks that ask the player to act. A press on a piece brings its
/// tips; a tap on an empty slot leads to what the bag holds for it.
class qyHeroEquipSlot : Parts {
public:
    qyHeroEquipSlot(Node& node, EEquipType slot, qyHeroEquipSlotTips& tips);

    void refresh(const OwnedHero& hero);

private:
    void showWorn(const OwnedHero& hero, const HeroEntry::Worn& worn);
    void showEmpty(const OwnedHero& hero);
    void showMarks(bool canImprove, bool glows);

    EEquipType slot_;
    int templateId_ = 0;
    bool isWorn_ = false;
    Node* gemEffect_ = nullptr;
};

/// The frame of a slot in which nothing is worn.
std::string emptySlotPicture(EEquipType slot);
