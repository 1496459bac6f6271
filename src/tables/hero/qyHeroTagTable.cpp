/*
 * Turns a label's row into the list of steps that have a text, and picks the step that a number of
 * fielded heroes reaches.
 */
#include "tables/hero/qyHeroTagTable.h"

std::vector<qyHeroTagTable::Step> qyHeroTagTable::getTagListById(int id) const {
    std::vector<Step> steps;
    const auto* tag = getRecord(id);
    // An unknown id leaves the list empty, and an empty column is skipped without shifting the
    // counts of those behind it.
    for (int count = 0; tag && count < 5; ++count) {
        const std::string& text = tag->worker[static_cast<std::size_t>(count)];
        if (!text.empty()) steps.push_back({count, text});
    }
    return steps;
}

std::vector<int> qyHeroTagTable::getTagList() const {
    std::vector<int> ids;
    for (const auto& tag : records()) ids.push_back(tag.id);
    return ids;
}

std::string qyHeroTagTable::getHeroTagIconPath(int id, int count) const {
    return fmt::format("image/icon/herobuff/{}_{}.png", id, count);
}

int qyHeroTagTable::getTagCount(int fielded, const std::vector<Step>& steps) {
    int reached = -1;
    for (const Step& step : steps) {
        if (step.count <= fielded) reached = std::max(reached, step.count);
    }
    // With steps 0, 2 and 4, three heroes reach 2; without any steps, three stay 3.
    return reached < 0 ? fielded : reached;
}
