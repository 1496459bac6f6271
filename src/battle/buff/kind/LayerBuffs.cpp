#include "battle/buff/kind/LayerBuffs.h"

#include "battle/buff/Buffs.h"

// States that have layers.

namespace {

/// At each turn of its unit every layer takes a buff off it, as long as there are any, and is spent by that.
/// Parameter 1 is the layers that it begins with.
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
        hero->look.scale = 1 + 0.1 * layers_;
    }
    void free() override {
        hero->reduceBuffMaxHp(kGain * layers_);
        hero->damageOf(EAttackType::Physic).ratio -= kGain * layers_;
        hero->look.scale = 1;
    }

    int layers_ = 0;
};

/// Four layers of embers. One burns its unit after each action, by half of parameter 2; the last burst.
class qyMiscZhuotong final : public qyBaseBuff {
    int getLayers() const override { return layers_; }
    void turnEnds() override { spendLayers(1); }
    void spendLayers(int layers) override {
        const int burnt = std::min(layers, layers_);
        if (burnt <= 0) return;
        layers_ -= burnt;
        burn(param2 * burnt * 0.5, "animation1");
        if (layers_ > 0) return;
        burn(param2 * burnt * 3, "animation2");
        battle().buffs.setBuffIsEnd(*hero, buffId());
    }
    void burn(double damage, std::string_view sequence) {
        battle().formula.burn(attacker ? *attacker : *hero, *hero, damage);
        battle().view.buffFlared(*this, sequence);
    }

    int layers_ = 4;
};

const BuffKinds kinds{
    BuffKind(BUFF_TYPE_MISC_ZHUOTONG).debuff().by<qyMiscZhuotong>(),
    BuffKind(BUFF_TYPE_MISC_QINGCHE).endsWithHero().by<qyMiscQingche>(),
    BuffKind(BUFF_TYPE_MISC_CHI).debuff().endsWithHero().by<qyMiscChi>(),
    BuffKind(BUFF_TYPE_MISC_JUDAHUA).by<qyMiscJudahua>(),
};

}  // namespace
