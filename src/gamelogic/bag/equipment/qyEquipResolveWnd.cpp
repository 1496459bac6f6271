#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/bag/qyItemTable.h"

namespace {

constexpr int kAsksOfOne = 10490, kAsksOfSelection = 10491;

/// Asks before equipment is broken down: one piece of the bag, or the decompose page's selection.
class qyEquipResolveWnd : public qyBaseWnd {
public:
    qyEquipResolveWnd() : qyBaseWnd("bag/equipment/equip_resolve") {}

    void refresh(const Value& subject, const qyItemRecord* ofSinglePiece) {
        subject_ = subject;
        isSinglePiece_ = ofSinglePiece != nullptr;
        setText("lbQuestion", ofSinglePiece ? formatText(kAsksOfOne, ofSinglePiece->name.text)
                                            : getStringTable(kAsksOfSelection));
        setShown("lbDesc", isSinglePiece_);
    }

private:
    void build() override {
        onTap("btnUse", [this] { onUse(); });
    }

    void onUse() {
        hide();
        if (isSinglePiece_)
            g_WsMsgHandler->WS_Equip_ConfirmResolve_Req(subject_["EquipId"]);
        else
            g_WsMsgHandler->WS_Equip_Decompose_Req(subject_);
    }

    Value subject_;
    bool isSinglePiece_ = false;
};

const RegisterWnd<qyEquipResolveWnd> registered(showEquipResolveWnd);

}  // namespace
