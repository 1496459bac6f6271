/*
 * Shows a hero's fragment icon, texts, fragment count, skills and tags, with a list of ways to get
 * the fragments. Each refresh rewrites all of it for the given template, including the tap
 * handlers, which carry the template or tag they were made for. The skills and the ways are drawn
 * by shared functions that work directly on this window.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/qyGetWayItem.h"
#include "gamelogic/bag/qyGetWayNewHeroSkill.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/hero/qyHeroTagTable.h"

namespace {

/// Introduces a hero, and tells where its fragments can be had.
class qyGetWayNewHeroWnd : public qyBaseWnd {
public:
    qyGetWayNewHeroWnd() : qyBaseWnd("bag/get_way_hero") {}

    void refresh(int templateId, Award need) {
        // A reference, so an id can't be tested for null here.
        const qyHeroRecord& hero = g_HeroTable.getOrEmpty(templateId);
        part<qyItem>("icon").refreshAward({ECommonAwardType::HeroFrag, templateId},
                                          {.name = false, .count = false});
        setText("lbHeroName", hero.name.text);
        setText("lbDesc", hero.description.text);
        showFragments(templateId);
        showHeroSkills(*this, templateId);
        showTags(g_HeroTable.getTagListByHeroId(templateId));
        onTap("btnFate", [templateId] { showHeroFateWnd(templateId); });
        // No window is named as the asking one, so nothing is put behind the destination. The need
        // goes along as the target of sweeps.
        showWays(*this, g_Self->kGetWayHandler->getWays(templateId), nullptr, need);
    }

private:
    void showFragments(int templateId) {
        const qyHeroFragHandler& fragments = *g_Self->kHeroFragHandler;
        // With 12 fragments held and 50 needed, the label ends in 12/50.
        setText("lbCount", fmt::format("{}{}/{}", getStringTable(texts::OwnedCount),
                                       fragments.getHeroFragCount(templateId),
                                       numberText(fragments.getHeroComposeNeeds(templateId).needFrag)));
    }

    void showTags(const std::vector<int>& tags) {
        fillPlaces<Button>("btnTag", tags, [this](Button& button, int tag) {
            button.setPicture(g_HeroTagTable.getHeroTagIconPath(tag));
            button.onTap([this, tag] { giveWayTo(showHeroTagDetailWnd(tag)); });
        });
    }
};

// Ties the class to its opener during static initialization, before the opener is used.
const RegisterWnd<qyGetWayNewHeroWnd> registered(showHeroGetWay);

}  // namespace
