#pragma once

/// The battle with which a new player's game begins. Its script (`qyFirstCombatScript`) fights it; this puts
/// it between the windows that tell the story.
class qyFirstCombat {
public:
    /// While it runs, the battle screen shows the heroes' cards and little else.
    bool isActive() const { return active; }
    bool active = false;

    void start();
    void stop() { active = false; }

    // What the battle tells.
    void onRound(int wave, int round);
    void onLegendSkillOver();

    /// The story has been told up to the second wave, which comes now.
    void gotoNextSection();
};
inline qyFirstCombat g_FirstCombat;
