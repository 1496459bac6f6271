/*
 * Answers for techs by id: when they unlock, which one backs a support slot, and what a formation
 * gives in words. The wording joins a lead text with one piece per bonus, whose value comes from
 * the record's bonusAt.
 */
#include "gamecore/table/qyTechTable.h"

#include "gamebase/text/formatText.h"
#include "gamebase/text/qyLanguage.h"
#include "gamecore/table/qyItemTable.h"

Columns<qyTechRecord> qyTechTable::columns() const {
    using R = qyTechRecord;
    return {&R::id,          &R::type,
            &R::name,        &R::history,
            &R::description, &R::iconPath,
            &R::unlockLvl,   &R::maxLvl,
            &R::upInterval,  Groups(&R::attrType, &R::attrBase, &R::attrGrowth),
            &R::upgradeId};
}

// An unknown tech gives 0, the same as a tech with no level requirement.
int qyTechTable::getUnlockLevel(int id) const {
    const auto* tech = getRecord(id);
    return tech ? tech->unlockLvl : 0;
}

// The level is used as given, without a check against maxLvl. An unknown tech gives empty text,
// but a known one without bonuses still gives the lead.
std::string qyTechTable::getFormationPropertyDesc(int id, int level) const {
    constexpr int kLead = 10990;
    // One text for each of the two bonuses, so the index also fits attrType, attrBase and
    // attrGrowth.
    constexpr std::array kBonuses = {10991, 10992};
    const auto* tech = getRecord(id);
    if (!tech) return "";
    std::string text = getStringTable(kLead);
    for (std::size_t bonus = 0; bonus < kBonuses.size(); ++bonus) {
        // A base of 2 with a growth of 0.5 gives 4 at level 4.
        const double value = tech->bonusAt(bonus, level);
        // The cast suits formations and team techs; support slots store an EParterAttrType in the
        // same field.
        const auto attribute = static_cast<EAttrType>(tech->attrType[bonus]);
        if (value > 0) text += formatText(getStringTable(kBonuses[bonus]), value, getItemPropStr(attribute));
    }
    return text;
}

// A value outside the three slots gives nullptr, so callers must test the result.
const qyTechRecord* qyTechTable::getParterTechRecord(EParterAttrType slot) const {
    switch (slot) {
        case EParterAttrType::Attack:
            return getRecord(static_cast<int>(EParterTechId::AttackTech));
        case EParterAttrType::Defend:
            return getRecord(static_cast<int>(EParterTechId::DefendTech));
        case EParterAttrType::HP:
            return getRecord(static_cast<int>(EParterTechId::HpTech));
    }
    return nullptr;
}
