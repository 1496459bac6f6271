/*
 * Lists the altars of the map that the player looks at, each with its name and whether it is lit,
 * in colours that set the lit ones apart.
 */
#include "base/text/qyLanguage.h"
#include "gamebase/ui/qyColor.h"
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/mine/qyMinebuffTable.h"

namespace {

enum Text { Lit = 11195, NotLit = 11196 };

void showAltar(Row& row, const MineMap::Buff& buff) {
    // Any state but 0 counts as lit, the same test as on the map itself.
    const bool isLit = buff.BuffState != 0;
    row.setText("lbName", g_MinebuffTable.getOrEmpty(buff.BuffId).name.text);
    row.setText("lbState", getStringTable(isLit ? Lit : NotLit));
    row.part("lbName").setColor(isLit ? FONT_COLOR_WHITE : FONT_COLOR_GRAY);
    row.part("lbState").setColor(isLit ? FONT_COLOR_GREEN : FONT_COLOR_GRAY);
}

/// The altars of the map on the screen, and which of them help.
class qyMineCrossBuffListWnd : public qyBaseWnd {
public:
    qyMineCrossBuffListWnd() : qyBaseWnd("mine/altars") {}

    void refresh() {
        // Without a current map the list is not filled at all, so nothing here may count on it
        // having rows.
        if (const MineMap* map = g_Self->kMineCrossHandler->currentMap())
            list().fill(map->BuffList, showAltar);
    }
};

const RegisterWnd<qyMineCrossBuffListWnd> registered(showMineCrossBuffWnd);

}  // namespace
