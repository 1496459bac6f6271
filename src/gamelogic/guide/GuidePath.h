#pragma once
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/scene/Opener.h"

enum class EProcessTracking;
namespace engine {
class Node;
}

/// One tap: on which window the finger waits, and at which control.
struct GuideRow {
    /// Any of its openers.
    const WndEntry* wnd;
    std::string_view control = {};
    /// What the fairy says first; 0 for nothing.
    int talk = 0;
    /// Done in place of the control's own action.
    std::function<void()> act = {};
    /// Finds what has no name of its own, and brings it into sight.
    std::function<engine::Node*()> find = {};
    /// Where the window shows one of several things, and this isn't always the right one.
    std::function<bool()> isWanted = {};
    /// Done when the player first gets here.
    std::function<void()> arrive = {};
    /// Told to the server after the tap.
    std::optional<EProcessTracking> milestone = {};
};

/// Taps that lead to one thing the player then has. It asks for just that: who left the game on the way finds
/// the lesson due again, and those behind it as well.
struct GuideLesson {
    std::function<bool()> isDue;
    std::vector<GuideRow> rows;
    /// Comes again for as long as it is due: a battle can be lost.
    bool isRepeated = false;
};

/// A step made of lessons. The finger goes on from wherever the player stands on the way, and leads back to
/// it from elsewhere. Where a control isn't offered or refuses, the lesson ends, and who gets nowhere is left
/// in peace. After two defeats it leads into no battle until there was something else to learn.
class GuidePath : public qyGuideBase {
public:
    explicit GuidePath(std::vector<GuideLesson> lessons, std::optional<GuideStepId> next = {});

    void start() override;
    void update(double seconds) override;
    bool isDue() const override;

protected:
    /// After the last lesson; by default the next step begins.
    virtual void finish();
    /// Whether a window can be touched.
    static bool isThere(const qyBaseWnd* wnd);

private:
    const GuideLesson* findDue() const;
    void takeUp(const GuideLesson* lesson);
    void giveUpLesson();
    bool isAtRow(const GuideRow& row) const;
    bool showRow();
    void pass(const GuideRow& row, const engine::Node& control);
    void lookAround(double seconds);
    std::optional<std::size_t> rowInSight() const;
    bool isRefused(std::optional<std::size_t> seen);
    void detour();
    bool hasLeftByThemselves() const;
    void leadBack();
    void endLesson();
    void point(engine::Node& control, std::function<void()> onTap);

    std::vector<GuideLesson> lessons_;
    std::optional<GuideStepId> next_;
    std::set<const GuideLesson*> ended_;
    const GuideLesson* lesson_ = nullptr;
    std::size_t row_ = 0;
    /// How many rows of the lesson have been introduced.
    std::size_t introduced_ = 0;
    /// How far the player has got off the way. A new lesson and a battle forget it.
    struct Astray {
        double seconds = 0;  ///< since the finger last pointed
        int detours = 0;
        /// The row that was tapped last, until something comes of it.
        std::optional<std::size_t> tappedRow;
        int tapsInVain = 0;
    };
    Astray astray_;
    int defeats_ = 0;
    bool isDefeated_ = false;
    bool restsFromBattles_ = false;
    std::function<void()> tapped_;
};

/// A step of lessons alone: `const RegisterGuide registered{guidePath(GUIDE_STEP_LEVEL002, lessons)};`
GuideStepMaker guidePath(GuideStepId id, std::function<std::vector<GuideLesson>()> lessons,
                         std::optional<GuideStepId> next = {});
