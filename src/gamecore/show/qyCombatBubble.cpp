/*
 * Builds, times and queues the bubbles over the units. Each request takes a finished bubble of the
 * same look or makes one, writes it and starts its motion; start clears what the last use left, so
 * scale, damage and unit are set after it. Gains and words are then paused in a queue, and update
 * lets each go once nothing over the same unit is in its way. Damage, marks and treasure energy
 * skip the queue.
 */
#include "gamecore/show/qyCombatBubble.h"

#include "base/text/qyLanguage.h"
#include "base/util/qyUtil.h"
#include "battle/qyHero.h"
#include "engine/Action.h"
#include "gamebase/ui/qyColor.h"
#include "gamecore/show/BubbleWords.h"
#include "gamecore/show/qyHeroView.h"

using namespace engine;

namespace {

const TextStyle kNumber{.size = 28, .outline = 1.2F, .outlineColor = TITLE_STROKE_COLOR, .bold = true};

/// A gain has risen by its own height after the first, and out of the words' way after the second.
constexpr double kGainInterval = 0.3, kGainPassed = 0.6;
/// So has damage, which leaps up.
constexpr double kDamagePassed = 0.5;
/// How far numbers and marks rise in full sight.
constexpr float kRise = 70, kMarkRise = 60;

/// Words stay this long before the next replace them.
constexpr double kTimeToRead = 0.6;

// The side is that of the unit whose hit points change, not of whoever caused it.
ECombatBubble hpKind(ForceType side, bool heals, bool critical) {
    using enum ECombatBubble;
    if (side == ForceType::Left)
        return critical ? (heals ? SelfViolentAddHp : SelfViolentDecHp) : (heals ? SelfAddHp : SelfDecHp);
    return critical ? (heals ? EnemyViolentAddHp : EnemyViolentDecHp) : (heals ? EnemyAddHp : EnemyDecHp);
}

/// So high over the unit, or lower where that much more wouldn't fit in.
Vec2 over(const qyHeroView& unit, float height, float needed) {
    // The needed height is kept free under the ceiling, so that a bubble which rises doesn't leave
    // the view.
    const Vec2 foot = unit.position();
    return {foot.x, std::min(foot.y + height, qyHeroView::kCeiling - needed)};
}

// Both legs count from the same start, so the second adds only 20 to the height already reached.
// The fade runs beside it and may end sooner.
ActionPtr riseAndFade(Vec2 start, float high, double rise, double leave, double fade) {
    return sequence(moveTo(rise, start + Vec2{0, high}),
                    together(moveTo(leave, start + Vec2{0, high + 20}), fadeOut(fade)));
}

ActionPtr floatUp(Vec2 start) {
    return together(fadeTo(0.125, 255), riseAndFade(start, kRise, 0.6, 0.25, 0.2));
}

}  // namespace

// One reusable bubble. It counts as idle as soon as it has no parent, which is how the removal at
// the end of its motion gives it back.
class qyCombatBubble::Bubble final : public Node {
public:
    // The look settles for good which children exist: a mark has only its picture, the others a
    // backing and a label, and words an arrow as well. So write must not be called on a mark, nor
    // showPicture and markHeight on anything else.
    explicit Bubble(Look kind) : look(kind) {
        setCascadesOpacity(true);
        setTicking(true);
        if (kind == Look::Mark) {
            mark_ = addNew<Sprite>(*this);
            mark_->setAnchor({0.5F, 0});
            mark_->setScale(0.7F);
            return;
        }
        backing_ = addNew<Sprite>(*this, "image/combat/bubble/backing.png");
        label_ = addNew<Label>(*this, "", kNumber);
        if (kind == Look::Number) label_->setAnchor({0.5F, 0});
        if (kind == Look::Critical) label_->setFontSize(36);
        if (kind != Look::Text) return;
        arrow_ = addNew<Sprite>(*this);
    }

    const Look look;
    /// It waits for nobody, and only words that come after it wait for it.
    bool isDamage = false;
    bool isWords() const { return look == Look::Text; }
    bool isIdle() const { return !parent(); }

    void write(const BubbleWords& words, const std::string& value) {
        kind_ = words.kind;
        label_->setText(words.text() + value);
        label_->setGradient(words.shade.top, words.shade.bottom);
        // Measured after the text is set, since the backing takes its size from the letters: 28
        // more on either side and 4 above and below.
        const Rect letters = label_->boundingBox();
        backing_->setContentSize({letters.size.width + 56, letters.size.height + 8});
        backing_->setPosition(0, letters.origin.y + letters.size.height / 2);
        if (!arrow_) return;
        arrow_->setVisible(words.arrow != EBubbleArrowType::None);
        // A reused bubble may still have its label shifted for an arrow, so it goes back to the
        // middle.
        if (!arrow_->isVisible()) return label_->setPosition(0, 0);
        arrow_->setPicture(words.arrow == EBubbleArrowType::Up ? "image/combat/bubble/arrowUp.png"
                                                               : "image/combat/bubble/arrowDown.png");
        const float width = arrow_->contentSize().width;
        // Shifts the letters left to make room, so that letters and arrow together stay about
        // centred. With letters 100 wide and an arrow 20 wide, the label goes to -9 and the arrow
        // to 52.
        label_->setPosition(1 - width / 2, 0);
        arrow_->setPosition(label_->position().x + label_->contentSize().width / 2 + 1 + width / 2, 0);
    }
    void showPicture(const char* picture) { mark_->setPicture(picture); }
    float markHeight() const { return mark_->boundingBox().size.height; }

    // The delay is part of the motion and also the negative age, so that age 0 is the moment of
    // appearing. Forgetting the unit here means that hangOver has to come after this call.
    void start(Node& layer, Vec2 at, double delay, ActionPtr motion) {
        stopActions();
        setPosition(at);
        setScale(1);
        setOpacity(0);
        unit_.reset();
        age_ = -delay;
        layer.addChild(shared_from_this());
        run(sequence(wait(delay), std::move(motion), removeNode()));
    }
    void hangOver(const qyHeroView& unit) {
        unit_ = std::static_pointer_cast<const qyHeroView>(unit.shared_from_this());
        // Takes the offset from the present position, which start must have set before.
        offset_ = position() - unit.position();
    }
    // Numbers stay where they arose; only words move along with a unit that walks.
    void followUnit() {
        const auto unit = unit_.lock();
        if (unit && isWords() && !isIdle()) setPosition(unit->position() + offset_);
    }
    bool isOver(const qyHeroView& unit) const { return !isIdle() && unit_.lock().get() == &unit; }
    bool says(const BubbleWords& words) const { return kind_ == words.kind; }
    bool sharesUnitWith(const Bubble& other) const {
        // False for damage and for finished bubbles, so neither can hold up a turn. Damage holds
        // back words through their delay instead.
        const auto unit = unit_.lock();
        return unit && &other != this && !other.isDamage && other.isOver(*unit);
    }
    /// For how long words would still lie on it.
    double isInTheWayFor() const { return isDamage ? std::max(kDamagePassed - age_, 0.0) : 0; }
    /// Of two over the same unit. One that waits for its turn is paused.
    bool mustWaitFor(const Bubble& other) const {
        // How much older the other one is. A bubble's own delay counts too: a gain with a delay of
        // 0.2 may go when the one before is 0.1 old, and then appears when that is 0.3 old.
        const double lead = other.age_ - age_;
        // Words wait even for a gain that is still paused, so all gains come first. A gain waits
        // only for one already let go; two paused gains would otherwise block each other for good.
        if (!other.isWords())
            return isWords() ? lead < kGainPassed : !other.isPaused() && lead < kGainInterval;
        // A gain never waits for words. Words wait only for words already let go, again so that
        // two in the queue can't block each other.
        return isWords() && !other.isPaused() && lead < kTimeToRead;
    }

private:
    void update(double seconds) override { age_ += seconds; }

    /// Below 0 until it appears.
    double age_ = 0;
    Label* label_ = nullptr;
    /// A shade that keeps the letters readable before bright effects.
    Sprite* backing_ = nullptr;
    Sprite* arrow_ = nullptr;
    Sprite* mark_ = nullptr;
    ECombatBubble kind_{};
    std::weak_ptr<const qyHeroView> unit_;
    Vec2 offset_;
};

qyCombatBubble::qyCombatBubble() : bubbleLayer(make<Node>()) {}

// The pool only grows. Bubbles are held by pointer, so the reference returned and the pointers in
// the queue stay valid when the vector grows.
qyCombatBubble::Bubble& qyCombatBubble::take(Look look) {
    for (const auto& bubble : bubbles_) {
        if (bubble->look == look && bubble->isIdle()) return *bubble;
    }
    return *bubbles_.emplace_back(make<Bubble>(look));
}

void qyCombatBubble::showNumber(const qyHeroView& unit, double value, bool critical, int spread,
                                double delay) {
    Bubble& bubble = take(critical ? Look::Critical : Look::Number);
    // Gains and losses carry their sign, as in "+12" or "-7"; zero is written apart because the
    // format would make it "+0". It counts as damage, here and below.
    bubble.write(getBubbleText(hpKind(unit.hero.forceType, value > 0, critical)),
                 value == 0 ? "0" : fmt::format("{:+.0f}", value));

    Vec2 at = over(unit, unit.getCombatBubbleNumHeight(), kRise + kNumber.size);
    if (spread > 0) at.x = std::round(at.x) + static_cast<float>(qyUtil::random(-spread, spread));
    if (critical)
        bubble.start(*bubbleLayer, at, delay,
                     sequence(together(fadeTo(0.1, 255), scaleTo(0.1, 1.7F)), easeOut(scaleTo(0.15, 1), 2),
                              wait(0.25), riseAndFade(at, kRise, 0.2, 0.125, 0.125)));
    else
        bubble.start(*bubbleLayer, at, delay, together(floatUp(at), easeOut(scaleTo(0.3, 1), 2)));
    // Has to follow start, which sets the scale to 1. A critical number grows from 0 to 1.7 and
    // settles at 1, damage shrinks from 1.8, and a gain keeps its size.
    bubble.setScale(critical ? 0 : value > 0 ? 1 : 1.8F);
    bubble.isDamage = value <= 0;
    // Damage is tied to its unit without queueing, so that words can find it and wait for it.
    bubble.isDamage ? bubble.hangOver(unit) : lineUp(bubble, unit);
}

void qyCombatBubble::showText(const qyHeroView& unit, const BubbleWords& words, double delay) {
    const auto same = std::ranges::find_if(
        bubbles_, [&](const auto& each) { return each->isOver(unit) && each->says(words); });
    // Words of the same kind over the same unit are started afresh in their own bubble, so one
    // status never shows twice.
    Bubble& bubble = same != bubbles_.end() ? **same : take(Look::Text);
    bubble.write(words, "");
    // Stretches the delay until the damage has leapt out of the way: a number that appeared 0.1
    // seconds ago holds words back for 0.4, one due in 0.2 seconds for 0.7.
    for (const auto& each : bubbles_)
        if (each->isOver(unit)) delay = std::max(delay, each->isInTheWayFor());
    const Vec2 at = over(unit, unit.getCombatBubbleTextHeight() + kNumber.size / 2, kNumber.size / 2);
    bubble.start(*bubbleLayer, at, delay, sequence(fadeTo(0.2, 255), wait(words.hold), fadeOut(0.3)));
    lineUp(bubble, unit);
}

void qyCombatBubble::lineUp(Bubble& bubble, const qyHeroView& unit) {
    bubble.hangOver(unit);
    // A paused bubble is in the queue already, as when waiting words are written again. A second
    // entry would give it two turns.
    if (bubble.isPaused()) return;
    bubble.pause();
    waiting_.push_back(&bubble);
}

bool qyCombatBubble::takesItsTurn(Bubble& bubble) {
    const auto isInTheWay = [&bubble](const auto& other) {
        return bubble.sharesUnitWith(*other) && bubble.mustWaitFor(*other);
    };
    if (std::ranges::any_of(bubbles_, isInTheWay)) return false;
    // New words replace those on show over the unit. Words still in the queue are paused and stay
    // for their own turn.
    for (const auto& other : bubbles_) {
        if (bubble.isWords() && other->isWords() && !other->isPaused() && bubble.sharesUnitWith(*other))
            other->remove();
    }
    bubble.resume();
    return true;
}

void qyCombatBubble::showEnergyBubble(Vec2 place, double energy) {
    constexpr int kTextEnergy = 12046;
    Bubble& bubble = take(Look::Number);
    bubble.write(getBubbleText(ECombatBubble::SelfAddHp),
                 fmt::format("{}{:+.0f}", getStringTable(kTextEnergy), energy));
    // Tied to no unit, so it neither waits for others nor holds any up.
    bubble.start(*bubbleLayer, place, 0, floatUp(place));
    bubble.setScale(0.7F);
}

void qyCombatBubble::showMark(const qyHeroView& unit, const char* picture, double delay) {
    Bubble& bubble = take(Look::Mark);
    bubble.showPicture(picture);
    // The picture has to be set first, since its height decides how much room is kept under the
    // ceiling.
    const Vec2 at = over(unit, unit.getCombatBubbleTextHeight(), kMarkRise + bubble.markHeight());
    bubble.start(*bubbleLayer, at, delay,
                 together(fadeTo(0.125, 255), riseAndFade(at, kMarkRise, 2, 0.3, 0.3)));
}

void qyCombatBubble::showDiedBubble(const qyHeroView& unit, double delay) {
    showMark(unit, "image/combat/bubble/died.png", delay);
}
void qyCombatBubble::showReviveBubble(const qyHeroView& unit, double delay) {
    showMark(unit, "image/combat/bubble/relived.png", delay);
}

void qyCombatBubble::update() {
    // Runs from the oldest entry, and one let go here already holds up those behind it in the same
    // pass. So a burst of gains comes out one at a time.
    std::erase_if(waiting_, [this](Bubble* bubble) { return takesItsTurn(*bubble); });
    for (const auto& bubble : bubbles_) bubble->followUnit();
}
