/*
 * Decides which closed places carry an offer. Those that the scouts can open now come first; only
 * when there are none are the places of the next needed level shown, as a hint. Dialogs are made
 * at first need, kept by place id, and later hidden or refreshed.
 */
#include "gamelogic/world/map/qyMapOpenTitleMgr.h"

#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/world/map/qyMapNodeOpenDlg.h"
#include "gamelogic/world/map/qyWorldMap.h"

void qyMapOpenTitleMgr::refreshInfo() {
    // All are hidden first, so a place that was opened since loses its offer.
    for (const auto& [id, dialog] : nodelist) dialog->setlayerVisible(false);
    if (!g_Self->kWorldHandler->worldInfo) return;
    const int scouts = qyWorldHandler::scoutLevel();
    std::vector<const qyWorldNodeRecord*> closed;
    for (const qyWorldNodeRecord& node : g_WorldNodeTable.records())
        if (!g_Self->kWorldHandler->isNodeOpenById(node.id)) closed.push_back(&node);

    const auto show = [&](const auto& isOffered) {
        int shown = 0;
        for (const qyWorldNodeRecord* node : closed) {
            if (!isOffered(*node)) continue;
            auto& dialog = nodelist[node->id];
            if (!dialog) nodeLayer.addChild(dialog = make<qyMapNodeOpenDlg>());
            dialog->refresh(*node);
            ++shown;
        }
        return shown;
    };
    if (show([&](const auto& node) { return qyWorldHandler::nodeCanOpen(node.needTechLevel, scouts); }))
        return;
    const int next = qyWorldHandler::getNextOpenNeedTechlv();
    show([&](const auto& node) { return node.needTechLevel == next; });
}

void qyMapOpenTitleMgr::update() const {
    if (!worldmap) return;
    // Clipping switches the dialog itself, setlayerVisible its inner root, so a withdrawn offer
    // doesn't come back here.
    for (const auto& [id, dialog] : nodelist) worldmap->objectClip(*dialog);
}
