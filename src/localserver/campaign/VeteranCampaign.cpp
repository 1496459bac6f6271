#include "localserver/campaign/CampaignProgress.h"
#include "localserver/role/NewRole.h"

namespace {

constexpr std::pair<ELevelType, int> kChaptersPassed[] = {
    {ELevelType::Normal, 27}, {ELevelType::Elite, 25}, {ELevelType::Nightmare, 24}};

/// The star boxes are all still shut, and the last chapter has stars left to win.
void passChapters(Role& role) {
    for (const auto& [difficulty, last] : kChaptersPassed) {
        for (int chapter = 1; chapter <= last; ++chapter) {
            for (const qyForceSetRecord* level : g_ForceSetTable.getForceLevelRecordList(chapter)) {
                if (level->levelType >= difficulty)
                    noteStars(role, {chapter, level->id, difficulty}, chapter < last ? 3 : 2);
            }
        }
    }
}

const VeteranShare share{passChapters, Turn::Early};

}  // namespace
