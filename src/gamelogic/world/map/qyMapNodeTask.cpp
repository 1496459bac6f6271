/*
 * Shows a task place, whose red dot asks the world handler for news of it and whose tap opens the
 * task window.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/world/Openers.h"
#include "gamelogic/world/map/qyMapNodeBase.h"

namespace {

class qyMapNodeTask : public qyMapNodeBase {
public:
    explicit qyMapNodeTask(const qyWorldNodeRecord& place) : qyMapNodeBase(place, {"place", {110, 150}}) {
        // The id is copied, so the check needs neither this object nor the record.
        layer.redDot("notice", [id = place.id] { return g_Self->kWorldHandler->hasNotiFyTaskNodeById(id); });
    }

    void onClick() override { showWorldTaskWnd(record.id); }
};

}  // namespace

std::shared_ptr<qyMapNodeBase> createMapNodeTask(const qyWorldNodeRecord& record) {
    return make<qyMapNodeTask>(record);
}
