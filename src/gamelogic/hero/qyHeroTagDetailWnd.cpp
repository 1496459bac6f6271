/*
 * Explains one tag without any battle count: refresh draws its icon, name and steps, then the
 * heroes the table returns for it, greying those missing from the player's hero list.
 */
#include "gamecore/GameData.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/tagViews.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

bool owns(int heroId) { return g_GameData.HeroList.find(heroId); }

/// What a tag does, and who carries it.
class qyHeroTagDetailWnd : public qyBaseWnd {
public:
    qyHeroTagDetailWnd() : qyBaseWnd("hero/tag_detail") {}

    void refresh(int tagId) {
        showTag(*this, tagId);
        showCarriers(*this, g_HeroTable.getHeroListByBuffId(tagId, owns), owns);
    }
};

const RegisterWnd<qyHeroTagDetailWnd> registered(showHeroTagDetailWnd);

}  // namespace
