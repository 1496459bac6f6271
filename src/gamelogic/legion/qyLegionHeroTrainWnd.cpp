/*
 * Shows the legion's training places in a list and one training hero large, with exercises,
 * remaining time and reward. `shown_` is a copy of the place whose hero is large. `showNews` looks
 * that hero up again in the current places, takes a fresh copy and redraws both halves, while
 * `refresh` forgets the hero first, so the first occupied place wins. Between server events
 * `onSecond` watches for trainings that run out and brings their hero forward through `lookAt`, as
 * a tap on a place does.
 */
#include "base/text/AmountText.h"
#include "base/util/Durations.h"
#include "battle/qyCombatDefine.h"
#include "gamebase/widget/edgeArrows.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyTimeLabel.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/show/qyCombatScene.h"
#include "gamelogic/common/qyHeroAvatar.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/showQuality.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legion/training.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/legion/qyLegionTechTable.h"
#include "tables/legion/qyLegionTechUpgradeTable.h"

namespace {

constexpr int kBackdrop = 17, kOpensAtLevel = 10234;
constexpr double kPause = 1.5;

using Place = LegionDetail::Training;

// Null for a place without a hero and also for a hero the handler doesn't know. The searches below
// use the pointer itself as their condition.
const HeroEntry* heroAt(const Place& place) {
    return place.TemplateId > 0 ? g_Self->kHeroHandler->getHeroByTemplateId(place.TemplateId) : nullptr;
}

// The state alone isn't enough: a place whose hero can't be found is drawn and tapped like a free
// one, so callers may use `heroAt` without a check once this holds.
bool isTraining(const Place& place) {
    return place.State == ELegionTrainState::Train && heroAt(place) != nullptr;
}

/// Without an end it lasts another hour.
double secondsLeft(const Place& place) { return place.EndTm > 0 ? secondsUntil(place.EndTm) : kHour; }

std::string backgroundOf(const Place& place) {
    // Locked places must be sorted out first; they aren't training either and would otherwise get
    // the picture of a free place.
    if (place.State == ELegionTrainState::Lock) return "image/legion/train/train_lock.png";
    if (!isTraining(place)) return "image/legion/train/train_add.png";
    return fmt::format("image/legion/train/train_item{}.png", place.TrainMode);
}

// Finds the level of the training technology that opens this place by the place's index. If the
// technology or the level has no record, the tap stays without an answer.
void tellWhatOpens(const Place& place) {
    const qyLegionTechRecord* ground = g_LegionTechTable.getRecord(ELegionTechType::Training);
    const auto* level =
        ground ? g_LegionTechUpgradeTable.getTechLvByTrainIdx(ground->upgradeId, place.Index) : nullptr;
    if (level) g_Bubble.bubbleInfo(kOpensAtLevel, ground->title.text, level->lv);
}

/// The legion's training ground: its places, and large the hero that the player looks at.
class qyLegionHeroTrainWnd : public qyBaseWnd {
public:
    qyLegionHeroTrainWnd() : qyBaseWnd("legion/train") {}

    void refresh() {
        shown_.reset();
        showNews();
    }

private:
    /// The hero that the player looks at stays in sight while they train.
    void showNews() {
        const std::vector<Place>& places = trainingPlaces();
        auto place = std::ranges::find_if(places, [this](const Place& each) {
            return shown_ && each.TemplateId == shown_->TemplateId && heroAt(each);
        });
        // Reached when nobody was shown or the shown hero is no longer in a place; the first place
        // with a hero takes over.
        if (place == places.end()) place = std::ranges::find_if(places, heroAt);
        // Only now, because the search above still reads `shown_`. Without the reset a hero would
        // stay large after the last place was emptied. The new copy also brings in a changed end
        // or mode.
        shown_.reset();
        if (place != places.end()) shown_ = *place;
        refreshHero();
        list().fill(places, [this](Row& cell, const Place& place) { showPlace(cell, place); });
        // Ends up to this moment are already part of what was just drawn, so `onSecond` only
        // reports later ones.
        lookedAt_ = serverNow();
    }

    void build() override {
        addNew<qyCombatScene>(part("field"))->load(kBackdrop);
        avatar_ = addNew<qyHeroAvatar>(part("avatar"));
        onTap("btnReward", [this] {
            if (shown_) ask::WS_LegionGame_TrainComplete_Req(shown_->Index);
        });
        showEdgeArrows(list(), part("spBefore"), part("spBehind"));
        // Starting and completing go back to the first occupied place, whereas mere news of the
        // legion keeps the hero that is being looked at.
        on(qyGameEvent::Event_LegionTrainStart_Ack, [this] { refresh(); });
        on(qyGameEvent::Event_LegionTrainComplete_Ack, [this] { refresh(); });
        on(qyGameEvent::Event_LegionDetailAck, [this] { showNews(); });
    }

    /// A hero that has just finished is shown, be its place in sight or not.
    void onSecond() override {
        // Each call checks the span after the last look up to and including now. With looks at 100
        // and 101, an end at 101 is found in the second call and not again in the third, which
        // starts after 101. An `EndTm` of 0 lies before every span and never matches.
        const double before = std::exchange(lookedAt_, serverNow());
        for (const Place& place : trainingPlaces()) {
            const auto end = static_cast<double>(place.EndTm);
            if (isTraining(place) && end > before && end <= lookedAt_) return lookAt(place);
        }
    }

    // --- the places -------------------------------------------------------------------------------------

    void showPlace(Row& cell, const Place& place) {
        const bool trains = isTraining(place);
        cell.setPicture("spPlace", backgroundOf(place));
        cell.setShown("icon", trains);
        cell.setShown("dgTime", trains);
        if (trains) {
            auto& icon = cell.part<qyItem>("icon");
            icon.refreshHero(heroAt(place)->HeroBaseInfo);
            icon.setText("lbName", "");
            icon.setTouchable(false);
            // A training that is over counts from 0 instead of from a negative time.
            cell.countDown("dgTime", std::max(secondsLeft(place), 0.0));
        } else {
            // Ends a countdown that the cell may still be running from an earlier fill.
            qyTimeLabel::create(cell.part("dgTime")).clear();
        }
        // The handler keeps its own copy of the place, as it was at this fill; the next fill
        // replaces it.
        cell.onTap([this, place] { onPlace(place); });
    }

    // What a tap does depends on the place: a locked one tells what opens it, a free one leads to
    // the choice of heroes, an occupied one shows its hero large.
    void onPlace(const Place& place) {
        if (place.State == ELegionTrainState::Lock) return tellWhatOpens(place);
        if (!isTraining(place)) return void(showLegionHeroTrainSelect(place.Index));
        // A tap on the hero already shown does nothing, so the voice and the exercises don't start
        // over.
        if (!shown_ || place.TemplateId != shown_->TemplateId) lookAt(place);
    }

    // --- the hero ---------------------------------------------------------------------------------------

    void lookAt(const Place& place) {
        shown_ = place;
        refreshHero();
        playHeroVoice(place.TemplateId);
    }

    // Draws everything about `shown_`, or hides both parts when it is empty. The two calls at the
    // end read `shown_` without asking, so they belong behind the check for a hero.
    void refreshHero() {
        setShown("detail", shown_.has_value());
        setShown("hero", shown_.has_value());
        const auto hero = shown_ ? findOwnedHero(shown_->TemplateId) : std::nullopt;
        if (!hero) return;
        setHeroName(hero->base, part<Label>("lbName"));
        setText("lbLevel", levelText(hero->base.Level));
        avatar_->refresh(hero->id(), hero->base.isAwake());
        showExercises();
        showProgress();
    }

    void showExercises() {
        engine::Steps exercises;
        for (const std::string_view exercise : {ANIMATION_SEQUENCE_PHYATTACK, ANIMATION_SEQUENCE_SKILL1,
                                                ANIMATION_SEQUENCE_SKILL2, ANIMATION_SEQUENCE_SKILL3}) {
            // The call only starts the animation, so the pause after it runs from that start. One
            // round of four exercises thus takes 4 × 1.5 = 6 seconds.
            exercises.push_back(engine::call([this, exercise] { avatar_->playAnimationOnce(exercise); }));
            exercises.push_back(engine::wait(kPause));
        }
        // The loop never ends by itself; without this the former hero's round would go on beside
        // the new one and the two would cut into each other.
        part("avatar").stopActions();
        part("avatar").run(engine::forever(engine::sequence(std::move(exercises))));
    }

    // Draws the state at the moment of the call; only the time label runs on by itself. The reward
    // appears because `onSecond` calls `lookAt` when the end is reached, which leads back here.
    void showProgress() {
        const auto mode = trainMode(shown_->TrainMode);
        const double left = secondsLeft(*shown_), whole = mode.needHour * kHour;
        // The share of the whole time that has passed: of 8 hours (28800 seconds) with 7200 left,
        // 21600 / 28800 = 0.75, so the bar stands at 75. The clamp catches an end further away
        // than the mode lasts, and a mode without hours gives 0 instead of a division by zero.
        const double done = whole > 0 ? std::clamp((whole - left) / whole, 0.0, 1.0) : 0;
        // Once the time is up the bar is full, whatever the mode says about its length.
        part<Progress>("barTime").setPercent(left > 0 ? 100 * done : 100);
        left > 0 ? void(countDown("lbTime", left)) : qyTimeLabel::create(part("lbTime")).setSpecialString("");
        setShown("gain", left <= 0);
        setShown("btnReward", left <= 0);
        setClaim("btnReward", claimState(left <= 0, false));
        setDigits("dgGain", mode.point);
    }

    /// The training that is shown large.
    std::optional<Place> shown_;
    qyHeroAvatar* avatar_ = nullptr;
    // Server time up to which ends of training have been dealt with.
    double lookedAt_ = 0;
};

const RegisterWnd<qyLegionHeroTrainWnd> registered(showLegionHeroTrain);

}  // namespace
