#pragma once
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/FormBuffs.h"
#include "battle/skill/Manoeuvres.h"

/// A skill of a unit that withdraws into the void, where nothing reaches it and it does nothing.
class qyYikongSkill : public qyBaseSkill {
protected:
    bool isDueBack() const { return hero->is(EStatus::Yikong) && hero->is(EStatus::YikongNeedExit); }
    bool staysInVoid() const { return hero->is(EStatus::Yikong) && !isDueBack(); }

    /// Enemies with a debuff waste their blows on it.
    void enterVoid() {
        createBuff(*hero, BUFF_TYPE_MISC_YUJI, 0, 0, 30);
        for (qyHero* enemy : enemies()) {
            if (buffs().heroHasDebuffThisRound(*enemy)) createControlBuff(*enemy, BUFF_TYPE_CONTROL_CHAOFENG);
        }
    }
    /// Unlike `finish`, without what the close of a cast sets off; the figure stays in its trance.
    void endInVoid(Cast& cast) {
        cast.run([this] {
            if (hero->is(EStatus::Yikong)) view().animated(*hero, "trance", true);
        });
        cast.wait(FIGHT_NORMAL_WAIT_TIME).run([this] { endCast(); });
    }
    /// The steps of its way out, if that is due.
    Cast& leaveVoid(Cast& cast, std::string_view sequence) {
        if (!isDueBack()) return cast;
        cast.rise({.sequence = sequence, .lasts = 20_f, .effect = false})
            .sound("audio/sound/rise_normal.mp3");
        cast.at(13_f).run([this] {
            hero->set(EStatus::Yikong, false);
            buffs().removeHeroBuffById(*hero, BUFF_TYPE_MISC_YUJI);
        });
        return cast.rest();
    }
};
