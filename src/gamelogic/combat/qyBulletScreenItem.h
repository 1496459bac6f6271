#pragma once
#include "gamebase/Ui.h"

/// One piece of a line that comes in typed pieces, drawn at `x` of its row.
class qyBulletScreenItem : public Node {
public:
    struct Piece {
        /// "chatstr", "color", "hero" or "face"; others show nothing.
        std::string type;
        std::string content;
        Color color{};
    };
    qyBulletScreenItem(const Piece& piece, float x);

    /// Where the next piece begins.
    float pos;

private:
    Label& addText(std::string_view text, Color color);
    void addHero(const std::string& templateId);
    void addFace(int number);
};
