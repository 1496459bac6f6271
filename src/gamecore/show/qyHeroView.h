#pragma once
#include "battle/qyHero.h"
#include "engine/Label.h"
#include "gamecore/show/qyHeroAnimation.h"
#include "gamecore/show/qyHeroBuff.h"
#include "gamecore/show/qyHeroHud.h"

class qyHeroGoldEmitter;
struct qyAvatarRecord;

inline engine::Vec2 pointOf(CombatPos place) {
    return {static_cast<float>(place.x), static_cast<float>(place.y)};
}

/// A battle unit on the screen: its figure with shadow, bars and the effects of its buffs. It shows what the
/// rules tell of the unit and never asks them for anything but looks.
class qyHeroView final : public engine::Node {
public:
    /// The names of passive skills hang in the layer of the numbers.
    qyHeroView(const qyHero& hero, engine::Node& bubbleLayer, int zOrder);
    ~qyHeroView() override;

    const qyHero& hero;
    const qyAvatarRecord& avatar;
    bool facesRight() const { return hero.forceType == ForceType::Left; }
    qyHeroAnimation& anim() const { return *anim_; }
    qyHeroHud& hud() const { return *hud_; }

    /// In its present cast.
    std::size_t missilesSent = 0;

    // What it does.
    void enter(double seconds);
    /// Up to an enemy, or home.
    void move(engine::Vec2 place, double seconds);
    /// The same while its animation goes on.
    void lunge(engine::Vec2 place, double seconds);
    /// While another's ultimate plays.
    void freeze(bool still);
    /// False for a unit that nothing shakes at present.
    bool playBehit(bool hard);
    void playDodge();
    void die(double fallSeconds);
    void revive();
    void showSkillName(const std::string& name);
    /// Wears its effect and answers the words that go with it, "" for none.
    std::string_view showBuff(const qyBaseBuff& buff);
    void flareBuff(const qyBaseBuff& buff, std::string_view sequence);
    /// Whether morale that comes or goes is worth a word.
    bool takesMp(bool gains) const;
    void rest();
    /// The animation in which it rests.
    std::string_view getIdleWeakSequence() const;

    // Where things are.
    /// What is told over a tall unit must still be read below the goal, the boss's bars and the comments.
    static constexpr float kCeiling = 616;
    /// Where rings lie on it, on the field.
    engine::Vec2 getFocusPos() const { return position() + focus_->position(); }
    float getHudHpHeight() const;
    float getCombatBubbleNumHeight() const;
    float getCombatBubbleTextHeight() const;
    /// A bone of the figure in the unit's space, or a point at its breast.
    engine::Vec2 findBonePosition(const std::string& bone) const;
    engine::Vec2 bonePlace(const std::string& bone) const { return position() + findBonePosition(bone); }

    // Darkness: the caster stands in front of everything, those it strikes above the dark.
    void standInFront() { setZOrder(kCasterZOrder); }
    void standLit();
    void standBack();

    /// Once a frame, after the rules; real seconds.
    void refresh(double seconds);

private:
    static const int kCasterZOrder;
    void refreshZOrder();
    void refreshLook();
    void refreshPose();
    bool isUnshaken() const;
    qyHeroBuff& placeOfBuff(EBuffSlot slot, int buffId = 0);

    const int initZOrder_;
    const engine::Vec2 home_;
    /// Body and shadow, which fade with the fallen.
    engine::Node* figure_ = nullptr;
    /// What blows push about.
    engine::Node* body_ = nullptr;
    std::shared_ptr<qyHeroAnimation> anim_;
    qyHeroHud* hud_ = nullptr;
    engine::Node* shadow_ = nullptr;
    engine::Node* bossHalo_ = nullptr;
    engine::Node* focus_ = nullptr;
    /// By their slot. What is worn on the body takes no turns, so each such buff has a place of its own.
    std::map<std::pair<EBuffSlot, int>, qyHeroBuff*> buffs_;
    /// Over the unit, with the name of a skill that fires.
    const engine::NodePtr namePlate_;
    engine::Label& skillName_;
    qyHeroGoldEmitter* gold_ = nullptr;
    /// What its look plays over and over, behind the figure.
    SkeletonPtr loop_;
    std::string_view loopPath_;
    float ownScale_ = 1;
    bool isAway_ = false;
    bool hasFallen_ = false;
    bool lit_ = false;
};
