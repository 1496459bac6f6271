/*
 * Turns a comment's text into a row of labels and face pictures, set side by side from the node's
 * place. refresh clears the row and hands the text to filtface, which cuts it at the face codes;
 * addString and addFace then place each piece at width_ and move width_ on. Labels and faces are
 * pooled: the used counters restart with each comment, and a new child is made only when the pool
 * runs out.
 */
#include "gamelogic/combat/qyBulletScreenContent.h"

#include "tables/chat/ChatLimits.h"

namespace {

constexpr std::size_t kCodeLength = 5;
constexpr float kFaceScale = 0.6F;

/// The number of the code "[012]" with which the text begins.
std::optional<int> faceCode(std::string_view text) {
    if (text.size() < kCodeLength || text[0] != '[' || text[kCodeLength - 1] != ']') return std::nullopt;
    const std::string digits(text.substr(1, 3));
    // Signs, blanks and letters are ruled out here, so stoi gets three digits and can't throw.
    if (digits.find_first_not_of("0123456789") != digits.npos) return std::nullopt;
    return std::stoi(digits);
}

Color colorOf(EBarrageFontColorType type) {
    using enum EBarrageFontColorType;
    return styleColor(type == White ? "white" : type == Red ? "red" : "green");
}

}  // namespace

std::string getFacePath(int number) { return fmt::format("face/{}.png", number); }

void qyBulletScreenContent::refresh(const Barrage& barrage) {
    stopActions();
    setVisible(true);
    // The row before may have been longer, so pieces that this one won't reach are emptied or
    // hidden too.
    for (Label* label : labels_) label->setText("");
    for (Sprite* face : faces_) face->setVisible(false);
    labelsUsed_ = facesUsed_ = 0;
    width_ = 0;
    filtface(barrage.SMsg, colorOf(barrage.FontColor));
}

void qyBulletScreenContent::actionOver() {
    stopActions();
    setVisible(false);
}

void qyBulletScreenContent::filtface(std::string_view text, Color color) {
    for (std::size_t at = 0; at < text.size();) {
        const std::optional<int> face = faceCode(text.substr(at));
        // A code beyond the last face stays in the text as it was typed. "[000]" passes here and
        // is cut out, but addFace draws nothing for it.
        if (!face || *face > FACE_PNG) {
            ++at;
            continue;
        }
        addString(text.substr(0, at), color);
        addFace(*face);
        // Drops the words and their code, and starts the search anew on the rest. With
        // "hi[012]yo", at is 2, so 2 + 5 characters go and "yo" is left.
        text.remove_prefix(std::exchange(at, 0) + kCodeLength);
    }
    addString(text, color);
}

void qyBulletScreenContent::addString(std::string_view text, Color color) {
    if (text.empty()) return;
    if (labelsUsed_ == labels_.size())
        labels_.push_back(addNew<Label>(*this, "", TextStyle{.size = 26, .outline = 2.5F}));
    Label& label = *labels_[labelsUsed_++];
    label.setText(text);
    label.setColor(color);
    label.setAnchor({0, 0.5F});
    label.setPosition(width_, 0);
    width_ += label.contentSize().width - 2;
}

void qyBulletScreenContent::addFace(int number) {
    if (number < 1) return;
    if (facesUsed_ == faces_.size()) faces_.push_back(addNew<Sprite>(*this, getFacePath(number)));
    Sprite& face = *faces_[facesUsed_++];
    face.setPicture(getFacePath(number));
    face.setVisible(true);
    face.setScale(kFaceScale);
    face.setAnchor({0, 0.5F});
    face.setPosition(width_, 0);
    // The content size doesn't count the scale, so the width must be scaled here too.
    width_ += face.contentSize().width * kFaceScale;
}
