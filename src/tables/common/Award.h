#pragma once
#include "base/data/Value.h"
#include "tables/common/AwardEnums.h"

/// Everything that is given, paid or shown as a reward.
struct Award {
    ECommonAwardType awardType{};
    /// A template id where the type needs one, else 0 or -1.
    int awardId = 0;
    int awardCount = 0;
    /// A piece of equipment's own quality; 0 where its template's counts.
    int quality = 0;
    /// Of a drawn hero: the player had it already, and it turned into fragments.
    bool bHave = false;

    bool operator==(const Award&) const = default;
    void readFrom(const Value& written);
    Value written() const;

    bool isHero() const {
        return awardType == ECommonAwardType::Hero || awardType == ECommonAwardType::HeroFrag;
    }
    bool isItem() const {
        return awardType == ECommonAwardType::Item || awardType == ECommonAwardType::EquipFrag;
    }
    bool isFragment() const {
        return awardType == ECommonAwardType::HeroFrag || awardType == ECommonAwardType::EquipFrag;
    }

    // How it shows. An unknown thing has no name and the picture for what is missing.
    std::string name() const;
    std::string icon() const;
    /// The colour of its frame and name, 1 to 8 as in qyColor.
    int colour() const;
};

/// The name that awards had before.
using AwardTriple = Award;

/// An award in any of its forms: [type, id, count] of tables and settings, the server's {Type, Id,
/// Count}, or a record with the names above.
Award readAward(const Value& written);
/// Anything but a list of awards is an empty list.
std::vector<Award> readAwards(const Value& written);

bool readCell(std::string_view cell, std::vector<Award>& into);
/// One award, bare or in a list of its own.
bool readCell(std::string_view cell, Award& into);
