/*
 * Draws one typed piece of a line: plain text, coloured text, a hero's name or a face. The
 * constructor starts pos at the given x and picks the helper by type; the helper moves pos on by
 * the room it takes. A caller lays out a whole row by passing the pos of one piece as the x of the
 * next.
 */
#include "gamelogic/combat/qyBulletScreenItem.h"

#include "gamebase/widget/qyBubble.h"
#include "gamelogic/combat/qyBulletScreenContent.h"
#include "tables/chat/ChatLimits.h"
#include "tables/hero/qyHeroTable.h"

qyBulletScreenItem::qyBulletScreenItem(const Piece& piece, float x) : pos(x) {
    if (piece.type == "chatstr") addText(piece.content, {128, 64, 0});
    if (piece.type == "color") addText(piece.content, piece.color);
    if (piece.type == "hero") addHero(piece.content);
    if (piece.type == "face") addFace(Value(piece.content).integer());
}

Label& qyBulletScreenItem::addText(std::string_view text, Color color) {
    auto* label = addNew<Label>(*this, text, TextStyle{.size = 22, .color = color});
    label->setAnchor({0, 0.5F});
    label->setPosition(pos, 0);
    pos += label->contentSize().width;
    return *label;
}

void qyBulletScreenItem::addHero(const std::string& templateId) {
    // A hero that the table doesn't know has an empty name: nothing is drawn and pos stays, so the
    // row has no gap.
    const std::string& name = g_HeroTable.getOrEmpty(Value(templateId).integer()).name.text;
    if (name.empty()) return;
    Label& title = addText(name, {255, 0, 255});
    const Size size = title.contentSize();
    // The underline is 10 shorter than the name and begins 5 in, which centres it.
    addNew<ColorLayer>(title, Color{100, 0, 100}, 255, Size{size.width - 10, 1})->setPosition(5, 0);
    auto* touch = addNew<Control>(title);
    touch->setAnchor({0, 0});
    touch->setContentSize(size);
    // The id is captured by copy, because the piece it came from may be gone by the time of the
    // tap.
    touch->onTap([templateId] { g_Bubble.bubbleInfo(templateId); });
}

void qyBulletScreenItem::addFace(int number) {
    if (number < 1 || number > FACE_PNG) return;
    auto* face = addNew<Sprite>(*this, getFacePath(number));
    face->setAnchor({0, 0.5F});
    face->setPosition(pos, 0);
    pos += face->contentSize().width / 2;
}
