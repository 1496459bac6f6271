#include "gamelogic/god/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/god/qyGodBaseTable.h"

namespace {

/// Announces a battle treasure that a won chapter, or the fairy, has just brought.
class qyShowNewGodWnd : public qyBaseWnd {
public:
    qyShowNewGodWnd() : qyBaseWnd("god/new_god") {}

    void refresh(int godId, const Value& /*second*/) {
        const qyGodBaseRecord& god = g_GodBaseTable.getOrEmpty(godId);
        setPicture("spGod", god.iconPath);
        setText("lbName", god.name.text);
        layout()->play("appear", root());
    }

private:
    void build() override {
        onTap("btnGoOn", [this] { requestClose(CloseReason::Button); });
    }
};

const RegisterWnd<qyShowNewGodWnd> registered(showNewGodWnd);

}  // namespace
