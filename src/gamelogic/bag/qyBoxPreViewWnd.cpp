/*
 * Lists what a box may give. contentsOf flattens the box's contents into plain awards: a fixed
 * award goes in as it is, while any other content stands for rows of the box table, of which only
 * those marked for preview are added. The window then shows one cell for each award.
 */
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyMainScene.h"
#include "tables/bag/qyItemBoxTable.h"
#include "tables/bag/qyItemTable.h"

namespace {

/// Heroes and their fragments first.
std::vector<Award> contentsOf(const qyItemRecord& box) {
    std::vector<Award> awards;
    for (const qyItemContent& content : box.box) {
        if (content.award) {
            awards.push_back(*content.award);
            continue;
        }
        for (const auto* drawn : g_ItemBoxTable.getRecord(content.itemId)) {
            if (drawn->bPreview) awards.push_back({drawn->awardType, drawn->templateId, drawn->count});
        }
    }
    // Being stable, it keeps the order within both groups: item, hero A, item, hero B becomes hero
    // A, hero B, item, item.
    std::ranges::stable_partition(awards, &Award::isHero);
    return awards;
}

/// What a box or a pack may hold.
class qyBoxPreViewWnd : public qyBaseWnd {
public:
    qyBoxPreViewWnd() : qyBaseWnd("bag/box_preview") { setZOrder(ZORDER_TOP); }

    void refresh(const qyItemRecord* box) {
        if (!box) return;
        setText("lbTitle", box->name.text);
        setText("lbDesc", box->description.text);
        list().fill(contentsOf(*box), showAward);
        list().scrollTo(0);  // the box may have been among the contents of another
    }

private:
    static void showAward(Row& cell, const Award& award) { cell.part<qyItem>("icon").refreshAward(award); }
    void onHidden() override { g_MainScene->hideCommonTip(); }
};

const RegisterWnd<qyBoxPreViewWnd> registered(showBoxPreViewWnd);

}  // namespace
