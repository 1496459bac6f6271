#pragma once
#include "gamebase/Ui.h"

// How a studied formation announces itself when the heroes come to stand in its shape.

/// Stamps the formation's emblem and name on the screen for a moment. False when there is nothing to show.
bool formationAnimShow(Sprite& emblem, Label& name, int techId, int level);

/// The formation's bonuses, which rise over its emblem in a few pieces that add up to them.
class qyFormationBubble : public Node {
public:
    void showFormationType(int techId, int level);

private:
    void showInPieces(const std::string& attribute, double bonus, int pieces, double delay);
    void showTextAndNumBubble(const std::string& attribute, double number, double delay);
};
