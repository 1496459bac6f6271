/*
 * Trains a hero's main attributes towards the caps of its present stage and, once they are
 * reached, breaks through to the next one. The two services exclude each other: training is
 * refused when isThrough holds, breaking through when it doesn't.
 */
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/hero/HeroService.h"
#include "protocol/hero/Messages.h"
#include "protocol/hero/Training.h"
#include "tables/hero/qyHeroMainAttrUpgradeTable.h"

namespace {

/// Raises the attribute that is furthest from its cap.
std::optional<EErrorCode> trainOnce(Role& role, HeroEntry& hero, TrainWith means) {
    const Training training(hero);
    if (training.isThrough()) return EErrorCode::HeroAtItsHeight;
    if (const auto lack = payCosts(role, {training.price(means)})) return lack;
    const auto missing = [&](const AttributeValue& trained) { return training.missing(trained); };
    AttributeValue& weakest = *std::ranges::max_element(hero.WashInfo.MAttr, {}, missing);
    // The gain is cut to what is missing, so no attribute passes its cap: a gain of 5 with 3
    // missing adds 3. The weakest is sought anew at each training, which keeps the attributes
    // rising together.
    weakest.value += std::min<double>(training.gain(means), missing(weakest));
    reportDeed(role, Deed::TrainHero);
    return std::nullopt;
}

Reply train(const Request& request, HeroEntry& hero, const qyHeroRecord&) {
    const auto means = static_cast<TrainWith>(request.body["Type"].integer());
    const int times = request.body["Count"].integer();
    if (means != TrainWith::Material && means != TrainWith::Diamonds) return EErrorCode::IllegalRequest;
    if (times != 1 && times != kBatchTraining) return EErrorCode::IllegalRequest;
    if (const auto refusal = trainOnce(request.role, hero, means)) return *refusal;
    // The first training decides the answer. A batch then goes on until one is refused, at the
    // caps or for want of means, and that refusal merely ends the loop.
    bool goesOn = times == kBatchTraining;
    while (goesOn) goesOn = !trainOnce(request.role, hero, means);
    return Value::record();
}

Reply breakThrough(const Request& request, HeroEntry& hero, const qyHeroRecord& record) {
    const Training training(hero);
    if (!training.isThrough()) return EErrorCode::IllegalRequest;
    // The record's tupo limits how far WashInfo.Level can rise, whatever the attributes have
    // reached.
    if (hero.WashInfo.Level >= record.tupo) return EErrorCode::HeroAtItsHeight;
    if (hero.HeroBaseInfo.Level < training.stage().unlockLvl) return EErrorCode::HeroLevelTooLow;
    if (const auto lack = payCosts(request.role, {training.breakThroughPrice()})) return *lack;
    hero.WashInfo.Level = training.stage().lvl + 1;
    return Value::record();
}

const RegisterServices<EFuncType::HeroRefresh> services{
    {MSG_ID::WS_Hero_Xilian_Req, forHero<train>},
    {MSG_ID::WS_Hero_Tupo_Req, forHero<breakThrough>},
};

}  // namespace
