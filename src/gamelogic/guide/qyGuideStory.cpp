#include "gamelogic/guide/Openers.h"
#include "gamelogic/guide/qyGuide.h"

namespace {

/// All that a player sees before they have a name. The windows of the story lead on by themselves, and the
/// last one ends it.
struct qyGuideStory : qyGuideBase {
    void start() override { showGuideFirstWnd(); }
};

const RegisterGuide registered{{GUIDE_STEP_STORY, std::make_shared<qyGuideStory>}};

}  // namespace
