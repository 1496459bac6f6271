#pragma once
#include "gamebase/Ui.h"
#include "protocol/records/Barrage.h"

/// One comment on the screen: a row of words and faces that begins at the node's place. It shows one comment
/// after another, and keeps its labels and faces for that.
class qyBulletScreenContent : public Node {
public:
    void refresh(const Barrage& barrage);
    float width() const { return width_; }
    /// Free for the next comment.
    bool isOver() const { return !isVisible(); }
    void actionOver();

private:
    void filtface(std::string_view text, Color color);
    void addString(std::string_view text, Color color);
    void addFace(int number);

    std::vector<Label*> labels_;
    std::vector<Sprite*> faces_;
    std::size_t labelsUsed_ = 0;
    std::size_t facesUsed_ = 0;
    float width_ = 0;
};

std::string getFacePath(int number);
