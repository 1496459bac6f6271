/*
 * Gathers a vocabulary for made-up requests and hands out random words from it. Both forms of
 * learn end in add, one walking an answer's nested tables, the other a player's possessions, and
 * wordFor draws from the same map. Words are filed by field name alone, so equal names at
 * different depths of an answer share one list.
 */
#pragma once
#include <map>

#include "localserver/Dice.h"
#include "localserver/Role.h"
#include "protocol/records/EquipSlot.h"

/// What a player may ask with: the values that the server's own answers hold under the names of a request's
/// fields, and the player's possessions.
class Words {
public:
    void learn(const Value& answer) {
        for (const Value& item : answer.items()) learn(item);
        for (const auto& [name, member] : answer.members()) {
            if (member.isTable())
                learn(member);
            else
                add(name, member);
        }
    }

    void learn(const Role& role) {
        for (const HeroEntry& hero : role.game.HeroList) {
            for (const char* field : {"HeroTid", "HeroTemplateId", "PartnerTemplateId", "SrcHero", "DstHero",
                                      "HeadId", "TemplateId", "HeroList", "TemplateList"})
                add(field, hero.id());
            for (const HeroEntry::Worn& worn : hero.EquipList)
                addPiece({EEquipSlotType::Hero, hero.id(), worn.Equip.EquipId});
        }
        for (const EquipEntry& piece : role.game.BagEquipList)
            addPiece({EEquipSlotType::Bag, 0, piece.EquipId});
        for (const ItemEntry& stack : role.game.BagItemList) {
            for (const char* field : {"ItemTid", "GemTid", "TemplateId"}) add(field, stack.TemplateId);
            add("ItemList", Value::list({stack.TemplateId, 1}));
        }
        for (const FragEntry& stack : role.game.HeroFragList) {
            add("FragList", Value::list({stack.TemplateId, 1}));
            add("TemplateId", stack.TemplateId);
        }
    }

    /// Null for a field of which nobody has spoken.
    const Value* wordFor(std::string_view field, Dice& dice) const {
        const auto found = known_.find(field);
        // The pointer leads into a vector that a later learn may reallocate, so use it before
        // learning more. The list found is never empty, because add puts a word into each one it
        // creates.
        return found == known_.end() ? nullptr : &found->second[below(found->second.size(), dice)];
    }

    static std::size_t below(std::size_t limit, Dice& dice) {
        // The limit must be at least 1: for 0, limit - 1 would wrap round to the largest size_t.
        return std::uniform_int_distribution<std::size_t>(0, limit - 1)(dice);
    }

private:
    void add(std::string_view field, const Value& word) {
        constexpr std::size_t kMost = 200;
        std::vector<Value>& words = known_[std::string(field)];
        // A full list keeps its first 200 words and drops later ones, which also bounds this
        // linear search for duplicates.
        if (words.size() < kMost && !std::ranges::count(words, word)) words.push_back(word);
    }
    void addPiece(const EquipSlot& place) {
        for (const char* field : {"SrcSlot", "DstSlot"}) add(field, toValue(place));
        for (const char* field : {"EquipId", "EquipList"}) add(field, place.EquipId);
    }

    // The transparent std::less lets wordFor search by string_view without building a string.
    std::map<std::string, std::vector<Value>, std::less<>> known_;
};
