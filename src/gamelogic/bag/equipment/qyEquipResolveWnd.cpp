/*
 * Shows what would be broken down and what comes back, then sends the request on yes. The subject
 * has two forms: the record of one piece, or a list of selected entries. picks() turns both into
 * the same list, which feeds the two texts and the choice of the best pick, while the request is
 * made from the subject itself.
 */
#include "base/text/formatText.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/recycle/Pick.h"
#include "gamelogic/common/awardsText.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/bag/Messages.h"
#include "tables/common/addAward.h"

namespace {

enum Text { Asks = 10490, ComesBack = 23118 };

/// Asks before equipment is broken down: one piece of the bag, or the decompose page's selection.
class qyEquipResolveWnd : public qyBaseWnd {
public:
    qyEquipResolveWnd() : qyBaseWnd("bag/equipment/equip_resolve") {}

    void refresh(const Value& subject, const qyItemRecord* ofSinglePiece) {
        subject_ = subject;
        // The record serves only as a flag for the form of the subject. Both members must be set
        // before picks() is called, since it reads them.
        isSinglePiece_ = ofSinglePiece != nullptr;
        std::vector<Award> melted, yield;
        for (const Pick& pick : picks()) {
            addAward(melted, pick.award);
            for (const Award& award : pick.yield()) addAward(yield, award);
        }
        setText("lbQuestion", formatText(Asks, awardsText(melted)));
        setText("lbDesc", formatText(ComesBack, awardsText(yield)));
        arrange(root());
    }

private:
    void build() override {
        onTap("btnUse", [this] { onUse(); });
    }

    Picks picks() const {
        if (isSinglePiece_) return {Pick::of(readAs<EquipEntry>(subject_))};
        Picks picks;
        for (const Value& entry : subject_.items()) {
            // Read for fragments too, because its template tells which piece they belong to. The
            // count matters only for them; a whole piece is one pick.
            const auto piece = readAs<EquipEntry>(entry["equip"]);
            const Award fragments{ECommonAwardType::EquipFrag, piece.TemplateId, entry["count"].integer()};
            picks.push_back(entry["isFrag"].truth() ? Pick{fragments} : Pick::of(piece));
        }
        return picks;
    }

    void onUse() {
        hide();
        if (isSinglePiece_) return ask::WS_Equip_ConfirmResolve_Req(subject_["EquipId"]);
        // Ticked beside the furnace.
        if (!g_Self->kSetHandler->getDecomposeNotifyState())
            g_Self->kSetHandler->agreeForGood(CONFIG_KEY_SETTING_SECOMPOSE_NOTIFY, bestOf(picks()));
        // The selection goes out whole, as refresh() received it, whereas a single piece is named
        // by its id alone.
        ask::WS_Equip_Decompose_Req(subject_);
    }

    Value subject_;
    bool isSinglePiece_ = false;
};

const RegisterWnd<qyEquipResolveWnd> registered(showEquipResolveWnd);

}  // namespace
