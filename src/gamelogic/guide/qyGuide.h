#pragma once
#include "platform/Registered.h"

enum class GameEvent : std::uint64_t;

enum GuideStepId : int {
    GUIDE_STEP_STORY = 1000,
    GUIDE_STEP_FRISTIN = 1001,
    GUIDE_STEP_LEVEL002 = 1002,
    GUIDE_STEP_LEVEL003 = 1003,
    GUIDE_STEP_LEVEL004 = 1004,
    GUIDE_STEP_LEVEL005 = 1005,
    GUIDE_STEP_LEVEL006 = 1006,
    GUIDE_STEP_WEAREQUIP = 1007,
    GUIDE_STEP_DAILYTASK = 2008,
    GUIDE_STEP_HEROTRAIL = 2010,
    GUIDE_STEP_TECH = 2011,
    GUIDE_STEP_HEROXIULIAN = 2020,
    GUIDE_STEP_WORLD = 3002,
    GUIDE_STEP_ARENA = 3004,
    GUIDE_STEP_PATA = 3006,
    GUIDE_STEP_TUANSHU = 3008,
};

/// A step of the tutorial. It begins where the player stands, for nobody notes how far they came.
class qyGuideBase {
public:
    virtual ~qyGuideBase() = default;
    virtual void start() = 0;
    virtual void stop() {}
    /// Whether there is anything left in it for the player.
    virtual bool isDue() const { return true; }
    virtual void update(double /*seconds*/) {}
    /// After the windows have heard of it.
    virtual void checkEvent(GameEvent) {}

    /// Set by whoever is through: the guide then stops it with the frame.
    bool guildOver = true;
};

/// The tutorial, which leads a new player through the game one tap at a time.
class qyGuide {
public:
    /// A step is running: nothing may take the player off its way.
    bool isGuiding() const { return curGuideStep_ && !curGuideStep_->guildOver; }
    /// Starts that step in place of the present one, which isn't told.
    void execGuide(GuideStepId id);
    void stopCurGuideStep();
    /// Of a step that nobody has started yet, too.
    bool isDue(GuideStepId id);

    void update(double seconds);
    void checkEvent(GameEvent event);

private:
    qyGuideBase* getGuideStep(GuideStepId id);

    std::map<GuideStepId, std::shared_ptr<qyGuideBase>> steps_;
    std::shared_ptr<qyGuideBase> curGuideStep_;
};
inline qyGuide g_Guide;

/// Makes a step known: `const RegisterGuide registered{{GUIDE_STEP_STORY, std::make_shared<qyGuideStory>}};`
struct GuideStepMaker {
    GuideStepId id;
    std::function<std::shared_ptr<qyGuideBase>()> create;
};
using RegisterGuide = platform::Registered<GuideStepMaker>;
