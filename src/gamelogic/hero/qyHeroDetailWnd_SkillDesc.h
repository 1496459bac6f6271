#pragma once

#include "gamelogic/hero/OwnedHero.h"

struct qyHeroSkillRecord;

/// A row of the skill tab. Its plus raises the skill by one level, and by more while it is held; the release,
/// or the highest level that can be had, asks the server for the level reached.
class qyHeroDetailWnd_SkillDesc : Parts {
public:
    /// What a row asks of its tab.
    struct Tab {
        std::function<void(int level, const qyHeroSkillRecord& skill)> showTips;
        /// A press would spend so many points.
        std::function<void(int points)> previewSpending;
    };
    qyHeroDetailWnd_SkillDesc(Node& row, int index, Tab tab);

    /// Ends a press without asking for anything.
    void refresh(const OwnedHero& hero);

private:
    void showState(const OwnedHero& hero);
    void showLevel();
    void onTouchDown();
    void takeStep();
    /// Tells why not.
    bool canReachOrTell(int level) const;
    void onUpgrade();
    /// The answer is then there when the finger lifts, and the next press counts.
    void letGo();
    void endPress();

    int index_;
    Tab tab_;
    int templateId_ = 0;
    const qyHeroSkillRecord* skillRecord_ = nullptr;
    int skillLevel_ = 0;
    int currLevel_ = 0;  ///< reached by the press
    bool isPressed_ = false;
};

/// Fills "skillIcon", "lbName" and "lbZiDong" for the skill of a place, counted from 1.
void showSkillHead(Parts& parts, const qyHeroSkillRecord& skill, int index);
int skillBooksHeld();
