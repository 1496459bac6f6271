/*
 * Shows a hero with two skeletons that are children of this node, one for the body and one for the
 * aura.
 */
#include "gamelogic/common/HeroFigure.h"

#include "gamecore/show/awakeAura.h"
#include "tables/hero/qyHeroTable.h"

HeroFigure::HeroFigure()
    : body_(engine::addNew<qyUIAnimation>(*this)), aura_(engine::addNew<qyUIAnimation>(*this)) {}

void HeroFigure::show(int templateId, bool awaked, std::string_view sequence) {
    if (!g_HeroTable.getRecord(templateId)) return free();
    // The sequence starts only when the refresh reports success. A hero that isn't awakened frees
    // the aura, or a reused figure would keep that of the hero before.
    if (body_->refreshHeroTemplateId(templateId)) body_->setAnimation(sequence, true);
    if (!awaked) return aura_->free();
    if (aura_->refresh(getAwakeJsonAtlasPath(templateId))) aura_->setAnimation("animation", true);
}

void HeroFigure::free() {
    body_->free();
    aura_->free();
}
