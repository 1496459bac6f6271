#pragma once
#include "protocol/records/ItemEntry.h"
#include "tables/bag/BagEnums.h"
#include "tables/hero/HeroEnums.h"

/// The fragments of equipment, by the template of the piece that they compose to.
class qyEquipFragHandler {
public:
    int getEquipFragCount(int templateId) const;
    const FragEntry* getEquipFragData(int templateId) const;

    struct Needs {
        int frags = 0;
        int gold = 0;

        bool operator==(const Needs&) const = default;
    };
    /// What composing a piece takes; nothing for one without a row in the item table.
    static Needs getEquipComposeNeeds(int templateId);
    static bool isEnough(const FragEntry& frag);

    /// The first piece that can be composed, 0 for none.
    int getEquipFragCanComposeId() const;
    bool hasComposeEquipFrag() const { return getEquipFragCanComposeId() > 0; }
    /// Known pieces' fragments, the most first. Only the tabs for fragments and for all have any.
    std::vector<const FragEntry*> getFragListByType(EEquipTab tab) const;
    bool hasFragNotify(EEquipTab tab) const;

    /// The hero souls for a fragment of a hero that has no use for it; -1 for an unknown hero.
    static int getFragExchangeSoulNum(int heroTemplateId);
};
