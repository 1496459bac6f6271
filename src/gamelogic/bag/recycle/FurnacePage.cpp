/*
 * Runs a page on which up to five picks are laid into slots, previewed and melted. Whatever alters
 * the slots ends in picksChanged(), which derives the button's state and the preview from them.
 * When the server reports success, playerEffect() compares the slots with the request that was
 * answered and lets the matching picks fly. endFlight() then tidies the slots and has the subclass
 * show the result.
 */
#include "gamelogic/bag/recycle/FurnacePage.h"

#include "base/text/texts.h"
#include "gamebase/audio/AudioDefine.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamecore/net/AnswerInHand.h"
#include "gamelogic/common/qyItem.h"
#include "tables/common/addAward.h"

namespace {

constexpr double kPopInterval = 0.2, kFlightSeconds = 0.8, kPauseSeconds = 0.8;

}  // namespace

void FurnacePage::build() {
    slots_ = bindPickSlots(*this);
    for (const auto& slot : slots_) bind(*slot);
    onTapUnless(
        part<Button>("btnClean"), [this] { return tellIf(picks().empty(), texts::ChooseItemsFirst); },
        [this] { fill({}); });
    onTap("btnDecompose", [this] { onDecompose(); });
    wnd.on(kind_.success, [this] { playerEffect(); });
}

void FurnacePage::bind(PickSlot& slot) {
    qyUIEffect::runFadeToAction(slot.part("spAdd"));
    slot.onTap("btnAdd", [this] {
        // The select window may answer after this page's window is gone, hence the check before
        // fill().
        openSelect([this, alive = wnd.weak()](const Picks& chosen) {
            if (!alive.expired()) fill(chosen);
        });
    });
    // The reference to the slot stays valid, as slots_ owns each one through a pointer.
    slot.tapped = [this, &slot] {
        slot.empty();
        picksChanged();
    };
}

// Empty slots are skipped, so a place in this list need not be the number of a slot.
Picks FurnacePage::picks() const {
    Picks held;
    for (const auto& slot : slots_) {
        if (slot->pick()) held.push_back(*slot->pick());
    }
    return held;
}

void FurnacePage::fill(const Picks& picks) {
    // The end of a flight is scheduled on the root; stopping it keeps endFlight() from running
    // over the new picks.
    root().stopActions();
    for (std::size_t place = 0; place < slots_.size(); ++place) {
        if (place < picks.size())
            slots_[place]->popIn(picks[place], kPopInterval * static_cast<double>(place));
        else
            slots_[place]->empty();
    }
    // popIn() holds its pick at once, so the preview is complete while the icons still appear at
    // 0, 0.2, 0.4 seconds and so on.
    picksChanged();
}

std::vector<Award> FurnacePage::outcomes() const {
    std::vector<Award> all;
    for (const Pick& pick : picks()) {
        for (const Award& award : pick.yield()) addAward(all, award);
    }
    return all;
}

void FurnacePage::picksChanged() {
    part("btnDecompose").setGrey(picks().empty());
    const std::vector<Award> expected = outcomes();
    setShown("preview", !expected.empty());
    showAwards(part("outcomes"), expected, {.name = false, .tip = false});
    onPicksChanged();
}

Value FurnacePage::written(const Picks& picks) const {
    Value list = Value::list();
    for (const Pick& pick : picks) list.push(written(pick));
    return list;
}

/// What was picked since the request went out stays in its slot.
void FurnacePage::playerEffect() {
    Value::List sent = askedWith()[kind_.list].items();
    const std::size_t count = sent.size();
    for (const auto& slot : slots_) {
        const auto molten = slot->pick() ? std::ranges::find(sent, written(*slot->pick())) : sent.end();
        if (molten == sent.end()) continue;
        // Each entry sent accounts for one slot: if one gem was sent and two slots now hold its
        // like, the first flies and the second stays.
        sent.erase(molten);
        slot->flyTo(kind_.mouth, kFlightSeconds);
    }
    // No slot holds anything that was sent, so there is neither a flight nor a result to show.
    if (sent.size() == count) return;
    part("btnDecompose").setGrey(true);  // until something is chosen again
    const auto sound = [] { g_Audio.playSound(AudioDefine::UI_HERO_DECOMPOSE_SUCCESS); };
    // The sound comes after 0.8 seconds, as the icons arrive, and endFlight() after 1.6.
    root().run(sequence(engine::wait(kFlightSeconds), engine::call(sound), engine::wait(kPauseSeconds),
                        engine::call([this] { endFlight(); })));
}

void FurnacePage::endFlight() {
    // Slots that flew have no pick left, and empty() brings their icons home. A slot that still
    // holds one is left alone.
    for (const auto& slot : slots_)
        if (!slot->pick()) slot->empty();
    picksChanged();
    showResult();
}
