#include "localserver/artifact/ArtifactPower.h"
#include "localserver/artifact/Artifacts.h"
#include "localserver/role/NewRole.h"
#include "tables/artifact/qyArtiFactStarTable.h"

namespace {

constexpr int kHighest = 8;

/// The first sets are grown, each less than the one before; the last artifact of a set lags behind.
void growArtifacts(Role& role) {
    listArtifacts(role);
    int level = kHighest;
    for (ArtifactSet& set : role.game.ArtifactInfo) {
        if (level == 0) return;
        for (ArtifactEntry& artifact : set.ArtifactList) {
            artifact.Level = level;
            artifact.Star = level / 2;
            artifact.CExp = g_ArtiFactStarTable.getOrEmpty(artifact.Star).upgradeNum;
        }
        --level;
        set.ArtifactList.back() = {.Id = set.ArtifactList.back().Id, .Level = level};
        set.SetLevel = std::max(level - 1, 0);
        recount(set);
    }
}

const VeteranShare share{growArtifacts};

}  // namespace
