#include "gamecore/table/qyHeroSkillTable.h"

double qyHeroSkillRecord::valueAt(int level) const {
    // Floor of 0.2 x level + 1.8, in whole numbers.
    const int step = (level + 9) / 5;
    return (skillBase + skillGrowth * level) * step * 0.5;
}
