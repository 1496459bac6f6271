#pragma once
#include "gamecore/show/qyUIAnimation.h"

class qyHeroYanwu;
struct qyAvatarRecord;

/// A unit's figure: it faces the enemy, brings the sounds of what it does and the dust it kicks up.
class qyHeroAnimation final : public qyUIAnimation {
public:
    qyHeroAnimation(const qyAvatarRecord& avatar, bool facesRight);

    /// Plays at once, over and over or until the next.
    void play(std::string_view sequence, bool loop);
    /// Plays it, and then rests. With an `impact` the blow of the figure falls that long after the start,
    /// whenever the figure alone would strike.
    void playOnce(std::string_view sequence, std::string_view rest, double impact = 0);
    /// The same from somewhere inside and at another speed. A blow that is repeated so has no cry of its own.
    void replay(std::string_view sequence, std::string_view rest, double from, double speed);
    /// Lights up for a moment, as what is struck does.
    void flash();

private:
    void begin(std::string_view sequence);
    /// With the dust and the effects that belong to it.
    void adorn(std::string_view sequence);
    void playSequenceSound(std::string_view sequence);

    const qyAvatarRecord& avatar_;
    std::shared_ptr<qyHeroYanwu> heroYanwu_;
};
