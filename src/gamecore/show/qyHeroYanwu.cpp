/*
 * Loops a pooled dust skeleton at half size, hidden from construction until a play and again after
 * stop().
 */
#include "gamecore/show/qyHeroYanwu.h"

qyHeroYanwu::qyHeroYanwu()
    : dust_(createPooledAnimation("animation/effect/character_yanwu/character_yanwu")) {
    dust_->setScale(0.5F);
    addChild(dust_);
    setCascadesOpacity(true);
    stop();
}

qyHeroYanwu::~qyHeroYanwu() { dust_->remove(); }

void qyHeroYanwu::play(std::string_view sequence) {
    dust_->play(sequence, true);
    setVisible(true);
}
