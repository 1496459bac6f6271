/*
 * Fills a tabbed window with the techs of one type and passes the chosen one to the detail panel
 * beside the list. A tab change, a tap on a row and the events for techs and wealth all end in
 * showTechs, which redraws panel and rows together. They share chosen_, where 0 means that the
 * first tech of the tab is to be taken.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/AmountText.h"
#include "base/text/texts.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tech/Events.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tech/Openers.h"
#include "gamelogic/tech/qyTechItemDetail.h"
#include "gamelogic/tech/techEffect.h"
#include "tables/tech/qyTechTable.h"

namespace {

constexpr int kTabs = 4;

// A studied level goes before the lock, so a tech at level 2 shows that level even if its
// unlockLvl is above the player's. At level 0 with an unlockLvl of 30, a player of level 29 reads
// when it opens, and one of level 30 reads that it is not studied.
std::string stateOf(const qyTechRecord& tech) {
    const int level = g_Self->kTechHandler->getStudyedTechLevel(tech.id);
    if (level > 0) return levelText(level);
    return tech.unlockLvl > g_Self->getLevel() ? formatText(texts::OpensAtLevel, tech.unlockLvl)
                                               : getStringTable(texts::NotStudied);
}

/// The academy: a tab for each type of tech, and beside the list the chosen one.
class qyTechWnd : public qyTabWnd {
public:
    qyTechWnd() : qyTabWnd("tech/tech") {}

    void refresh(ETechTab tab) { selectTab(tab == ETechTab{} ? currTab() : static_cast<int>(tab)); }
    void onLevelUp() { techItemDetail_.onLevelUp(); }

private:
    void build() override {
        on({qyGameEvent::Event_Update_Tech, qyGameEvent::Event_Update_Wealth}, [this] { showTechs(); });
        initTab(kTabs);
    }

    void doSelectTab() override {
        // The old choice belongs to the tab that was left. Without the reset the panel would go on
        // showing a tech that is not in the new list.
        chosen_ = 0;
        showTechs();
        list().scrollTo(0);
    }

    void showTechs() {
        const auto techs = g_TechTable.having(&qyTechRecord::type, currTab<ETechType>());
        if (techs.empty()) return;
        if (chosen_ == 0) chosen_ = techs.front()->id;
        techItemDetail_.refresh(g_TechTable.getOrEmpty(chosen_));
        list().fill(techs, [this](Row& row, const qyTechRecord* tech) { showTech(row, *tech); });
    }

    void showTech(Row& row, const qyTechRecord& tech) {
        row.setPicture("spIcon", tech.iconPath);
        row.setText("lbName", tech.name.text);
        const int level = g_Self->kTechHandler->getStudyedTechLevel(tech.id);
        const std::string effect = techEffect(tech, level);
        // At level 0 techEffect gives an empty text, so an unstudied tech is told by its
        // description.
        row.setText("lbEffect", effect.empty() ? tech.description.text : effect);
        row.setText("lbLevel", stateOf(tech));
        row.part("spIcon").setGrey(level == 0);
        row.whole<Button>().setSelected(tech.id == chosen_);
        RedDot::on(row.part("face")).setGrowth([id = tech.id] {
            return g_Self->kTechHandler->canUpgrade(id);
        });
        row.onTap([this, id = tech.id] {
            chosen_ = id;
            showTechs();
        });
    }

    int chosen_ = 0;
    qyTechItemDetail techItemDetail_{*this, part("techItemDetail")};
};

const RegisterWnd<qyTechWnd> registered(showTechWnd, raiseShownTech);

}  // namespace
