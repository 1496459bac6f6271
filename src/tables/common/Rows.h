#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"
#include "tables/common/Possessions.h"

// What the `CHECKS` of a feature are written with.

struct qyItemContent;
using Ids = std::vector<int>;

bool isHero(int id);
bool isItem(int id);
bool isSkill(int id);
bool isBuff(int id);
bool isEffect(int id);
bool isBoxSet(int id);
bool isChapter(int id);
bool isAvatar(int id);
/// The same for any table, and for one with two keys: `.need("star", hasRow<g_HeroStarUpgradeTable>, …)`.
template <const auto& table, auto... secondKey>
bool hasRow(int id) {
    return table.getRecord(id, secondKey...) != nullptr;
}
/// Whether there is a recipe for an item or hero, or a place that players are shown the way to.
bool hasSource(int id);

/// The items and heroes among awards or costs.
Ids thingsIn(const std::vector<Award>& awards);
/// What is wrong with an award, "" for nothing.
std::string faultOf(const Award& award);
/// The box sets among what a box holds.
Ids setsIn(const std::vector<qyItemContent>& contents);
/// Whether this is among the numbers that a text names: in digits, ten thousands (万) or per cent. True for a
/// text without any, and for 0, which stands for none.
bool tells(const std::string& text, double number);
/// The same for an interface text, such as a window's rules, and what a settings file says.
void needInText(int text, double number);
void reportRow(const void* table, int key, const std::string& fault);

/// Walks through a table and warns of what it finds wrong, naming each row by its key.
template <class Record, class Key>
class Rows {
public:
    Rows(const ListTable<Record>& table, Key Record::* key) : table_(table), key_(key) {}

    /// The ids that `idsOf` finds in a row must exist; 0 stands for none.
    Rows& need(const char* what, bool (*exists)(int id), const std::function<Ids(const Record&)>& idsOf) {
        for (const Record& row : table_.records()) {
            for (const int id : idsOf(row)) {
                if (id != 0 && !exists(id)) report(row, fmt::format("no {} {}", what, id));
            }
        }
        return *this;
    }
    Rows& need(const char* what, bool (*exists)(int id), int Record::* member) {
        return need(what, exists, [member](const Record& row) { return Ids{row.*member}; });
    }

    Rows& needAwards(const std::function<std::vector<Award>(const Record&)>& awardsOf) {
        return needKnown(awardsOf, noteGiven);
    }
    /// The same for what players have to pay: it must be to be had.
    Rows& needCosts(const std::function<std::vector<Award>(const Record&)>& costsOf) {
        return needKnown(costsOf, noteAsked).need("source of", hasSource, [&](const Record& row) {
            return thingsIn(costsOf(row));
        });
    }

    /// What players read must be what the rules go by.
    template <class TextOf, class NumberOf>
    Rows& needTold(TextOf textOf, NumberOf numberOf) {
        for (const Record& row : table_.records()) {
            const std::string text = std::invoke(textOf, row);
            const double number = std::invoke(numberOf, row);
            if (!tells(text, number)) report(row, fmt::format("\"{}\" doesn't tell {:g}", text, number));
        }
        return *this;
    }

    /// The same for what a text names; "" for nothing.
    template <class TextOf, class NameOf>
    Rows& needNamed(TextOf textOf, NameOf nameOf) {
        for (const Record& row : table_.records()) {
            const std::string text = std::invoke(textOf, row), name = std::invoke(nameOf, row);
            if (text.find(name) == text.npos) report(row, fmt::format("\"{}\" doesn't name {}", text, name));
        }
        return *this;
    }

private:
    Rows& needKnown(const std::function<std::vector<Award>(const Record&)>& awardsOf,
                    void (*note)(const Award&)) {
        for (const Record& row : table_.records()) {
            for (const Award& award : awardsOf(row)) {
                const std::string fault = faultOf(award);
                fault.empty() ? note(award) : report(row, fault);
            }
        }
        return *this;
    }

    void report(const Record& row, const std::string& fault) {
        reportRow(&table_, static_cast<int>(row.*key_), fault);
    }

    const ListTable<Record>& table_;
    Key Record::* key_;
};

template <class Items>
Ids idsOf(const Items& items) {
    return Ids(items.begin(), items.end());
}

template <class Items, class Item>
Ids idsOf(const Items& items, int Item::* id) {
    Ids ids;
    for (const Item& item : items) ids.push_back(item.*id);
    return ids;
}

template <class Lists>
auto joined(const Lists& lists) {
    typename Lists::value_type all;
    for (const auto& list : lists) all.insert(all.end(), list.begin(), list.end());
    return all;
}
