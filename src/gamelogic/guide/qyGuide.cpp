/*
 * Holds at most one running step and creates steps on first use from the registered makers. A step
 * ends itself by setting `guildOver`, which `update` checks after the step's own update.
 */
#include "gamelogic/guide/qyGuide.h"

#include "gamelogic/guide/Openers.h"

qyGuideBase* qyGuide::getGuideStep(GuideStepId id) {
    // An id without a maker leaves a null entry here, on which `execGuide` gives up.
    auto& step = steps_[id];
    const auto& makers = RegisterGuide::all();
    const auto maker = std::ranges::find(makers, id, &GuideStepMaker::id);
    if (!step && maker != makers.end()) step = (*maker)->create();
    return step.get();
}

void qyGuide::execGuide(GuideStepId id) {
    getGuideStep(id);
    curGuideStep_ = steps_[id];
    if (!curGuideStep_) return;
    curGuideStep_->guildOver = false;
    curGuideStep_->start();
}

bool qyGuide::isDue(GuideStepId id) {
    const qyGuideBase* step = getGuideStep(id);
    return step && step->isDue();
}

void qyGuide::stopCurGuideStep() {
    // Emptied before `stop` runs, so `isGuiding` is already false there.
    if (const auto step = std::exchange(curGuideStep_, nullptr)) {
        step->guildOver = true;
        step->stop();
    }
    showGuideWnd.hide();
}

void qyGuide::update(double seconds) {
    if (const auto step = curGuideStep_) step->update(seconds);
    if (curGuideStep_ && curGuideStep_->guildOver) stopCurGuideStep();
}

void qyGuide::checkEvent(GameEvent event) {
    if (const auto step = curGuideStep_) step->checkEvent(event);
}
