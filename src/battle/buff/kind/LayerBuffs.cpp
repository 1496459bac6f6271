#include "battle/buff/Buffs.h"

// States that grow when they are given again. Parameter 1 is the layers that they begin with.

namespace {

/// At each turn of its unit every layer takes a buff off it, as long as there are any, and is spent by that.
template <bool (qyBuffSystem::*RemoveOne)(qyHero&)>
class qyCleansingLayers final : public qyBaseBuff {
    void initMy() override { addLayers(static_cast<int>(param1)); }
    int getLayers() const override { return layers_; }
    void addLayers(int layers) override {
        layers_ += layers;
        buffIsEnd = layers_ <= 0;
    }
    void turnBegins() override {
        while (layers_ > 0 && (battle().buffs.*RemoveOne)(*hero)) addLayers(-1);
    }

    int layers_ = 0;
};
using qyMiscQingche = qyCleansingLayers<&qyBuffSystem::removeHeroOneDebuff>;
using qyMiscChi = qyCleansingLayers<&qyBuffSystem::removeHeroOneOKbuff>;

/// A giant, with a fifth more hit points and physical damage for each of up to ten layers.
class qyMiscJudahua final : public qyBaseBuff {
    static constexpr double kGain = 0.2;

    void initMy() override { addLayers(1); }
    int getLayers() const override { return layers_; }
    void addLayers(int) override {
        if (layers_ == 10) return;
        ++layers_;
        hero->addBuffMaxHp(hero, kGain);
        hero->damageOf(EAttackType::Physic).ratio += kGain;
    }
    void free() override {
        hero->reduceBuffMaxHp(kGain * layers_);
        hero->damageOf(EAttackType::Physic).ratio -= kGain * layers_;
    }

    int layers_ = 0;
};

const BuffKinds kinds{
    BuffKind(BUFF_TYPE_MISC_QINGCHE).endsWithHero().by<qyMiscQingche>(),
    BuffKind(BUFF_TYPE_MISC_CHI).debuff().endsWithHero().by<qyMiscChi>(),
    BuffKind(BUFF_TYPE_MISC_JUDAHUA).by<qyMiscJudahua>(),
};

}  // namespace
