#pragma once
#include "base/data/entryWith.h"
#include "tables/common/TalkLine.h"

/// A conversation of the tutorial.
struct GuideTalk {
    int id = 0;
    std::vector<TalkLine> talk;
};
BOOST_DESCRIBE_STRUCT(GuideTalk, (), (id, talk))

extern std::vector<GuideTalk> m_kGuideTalkTable;

/// Null for an unknown one.
inline const GuideTalk* getGuideTalk(int id) { return entryWith(m_kGuideTalkTable, &GuideTalk::id, id); }
