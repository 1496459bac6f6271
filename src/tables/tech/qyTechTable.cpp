/*
 * Puts a formation's bonuses into words and finds the tech that belongs to a support slot.
 */
#include "tables/tech/qyTechTable.h"

#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "tables/bag/qyItemTable.h"

std::string qyTechTable::getFormationPropertyDesc(int id, int level) const {
    constexpr int kLead = 10990;
    constexpr std::array kBonuses = {10991, 10992};
    const auto* tech = getRecord(id);
    if (!tech) return "";
    std::string text = getStringTable(kLead);
    for (std::size_t i = 0; i < kBonuses.size(); ++i) {
        // Texts and bonuses are paired by index, so kBonuses must not grow longer than the
        // record's two columns.
        const auto& bonus = tech->bonuses[i];
        // This reading of attrType holds for formations and team techs; a support slot's number
        // would be named as the wrong attribute.
        const auto attribute = static_cast<EAttrType>(bonus.attrType);
        // Bonuses of zero or less are left out. A base of 2 and a growth of 0.5 tell 4 at level 4.
        if (bonus.at(level) > 0) text += formatText(kBonuses[i], bonus.at(level), getItemPropStr(attribute));
    }
    return text;
}

// Null for a slot outside the three or a tech without a row, so test the result before use.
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
