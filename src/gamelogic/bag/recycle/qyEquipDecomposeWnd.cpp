/*
 * Fills the furnace with equipment and fragments and sends the chosen lot to be decomposed. Picks
 * come from the select window, or through fillByRule from the handler's decompose list. On its way
 * out a lot may meet two questions: a message box when hasSetOfHoles finds a piece, and then the
 * resolve window unless the settings waive it.
 */
#include "base/text/qyLanguage.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/recycle/FurnacePage.h"
#include "gamelogic/bag/recycle/pages.h"
#include "gamelogic/common/Openers.h"
#include "protocol/bag/Messages.h"

namespace {

enum Text {
    BagIsEmpty = 10157,
    NothingAdmitted = 10158,
    NothingChosen = 10159,
    HasSetOfHoles = 11143,
    Warning = 11144,
    ThinkAgain = 11145,
    GoOn = 11146,
};

// Only a result of exactly 5 from isAddition counts, so a piece that reaches 4 goes without the
// warning. A fragment has no piece and never counts.
bool hasSetOfHoles(const Pick& pick) {
    constexpr int kAllNeighbours = 5;
    return pick.piece && qyBagEquipHandler::isAddition(pick.piece->GemList) == kAllNeighbours;
}

void confirmAndSend(const Picks& chosen, const Value& selection) {
    // One answer covers the whole lot, as the setting is weighed against what bestOf gives and not
    // against each pick.
    if (g_Self->kSetHandler->isAgreedForGood(CONFIG_KEY_SETTING_SECOMPOSE_NOTIFY, bestOf(chosen)))
        ask::WS_Equip_Decompose_Req(selection);
    else
        showEquipResolveWnd(selection);
}

/// Melts equipment and its fragments.
class qyEquipDecomposeWnd : public FurnacePage {
public:
    explicit qyEquipDecomposeWnd(qyBaseWnd& centre)
        : FurnacePage(centre, {"equipment", qyGameEvent::Event_EquipDecomposeSuccess, "selection", {0, 30}}) {
    }

    void build() override {
        FurnacePage::build();
        onTapUnless(part<Button>("btnAutoAdd"), whyNothingToAdd, [this] { fillByRule(); });
        part<TickBox>("tkUnasked").onChange([this] {
            // The tick means that the player is not asked, while the setting means that he is,
            // hence the negation here and again in refresh.
            g_Self->kSetHandler->setDecomposeNotifyState(!part<TickBox>("tkUnasked").isTicked());
            refresh();
        });
    }

    void refresh() override {
        FurnacePage::refresh();
        part<TickBox>("tkUnasked").setTicked(!g_Self->kSetHandler->getDecomposeNotifyState());
    }

private:
    // Pieces and fragments share one record, told apart by isFrag. Twelve fragments of template
    // 300 become a FragEntry of 300 and 12, with isFrag true and count 12.
    Value written(const Pick& pick) const override {
        const auto& [award, piece] = pick;
        const Value equip = piece ? toValue(*piece) : toValue(FragEntry{award.awardId, award.awardCount});
        return Value::record({{"equip", equip}, {"isFrag", !piece}, {"count", award.awardCount}});
    }

    void openSelect(const OnPicked& onPicked) override { showEquipDecomposeSelect(picks(), onPicked); }

    // An empty bag is told apart from one that holds equipment of which nothing is on the
    // decompose list.
    static std::string whyNothingToAdd() {
        if (g_GameData.BagEquipList.empty()) return getStringTable(BagIsEmpty);
        return tellIf(g_Self->kBagItemHandler->getEquipDecomposeList().empty(), NothingAdmitted);
    }
    void fillByRule() {
        Picks admitted;
        for (const EquipEntry* piece : g_Self->kBagItemHandler->getEquipDecomposeList()) {
            // Pieces beyond kMost are passed over, so the first ones in the list's order get the
            // places.
            if (admitted.size() < Pick::kMost) admitted.push_back(Pick::of(*piece));
        }
        fill(admitted);
    }

    void onDecompose() override {
        // The lot is copied because the message box answers later, when the picks on the page may
        // have changed. What is confirmed is what was asked about.
        const Picks chosen = picks();
        if (chosen.empty()) return g_Bubble.bubbleInfo(NothingChosen);
        const Value selection = FurnacePage::written(chosen);
        if (std::ranges::none_of(chosen, hasSetOfHoles)) return confirmAndSend(chosen, selection);
        // The first button has an empty handler, so the picks stay in the furnace; the second goes
        // on to the settings check.
        showMessageNewBoxWnd(
            getStringTable(HasSetOfHoles), getStringTable(Warning), [] {}, getStringTable(ThinkAgain),
            [chosen, selection] { confirmAndSend(chosen, selection); }, getStringTable(GoOn));
    }
};

}  // namespace

std::unique_ptr<Page> createEquipDecomposeWnd(qyBaseWnd& centre) {
    return std::make_unique<qyEquipDecomposeWnd>(centre);
}
