/*
 * Draws an altar beside the mine map, lit or grey as the server tells, and shows its name while a
 * finger rests on it. The place and name come from the table when it is made, and refresh()
 * changes only what depends on its state. Holding is timed by an action on the root node, which
 * letting go or sliding off cancels.
 */
#include "gamelogic/mine/map/qyMineCrossNodeBuff.h"

#include "base/text/qyLanguage.h"
#include "engine/Action.h"
#include "gamelogic/mine/qyMineCrossDefine.h"
#include "tables/mine/qyMinebuffTable.h"

using namespace qyMineCrossDefine;

namespace {

constexpr int kNotLit = 10848;
constexpr double kSecondsToHold = 0.5;
/// Beside the points.
constexpr int kOutside = -3;

NodePtr buildAltar() {
    static const auto looks = engine::Layout::load("mine/map_nodes");
    return looks->buildTemplate("altar");
}

// A row's altar stands at column -3, any other at row -3. For row 2 without a feast that is 5
// steps right of the middle and 1 step down: 946.5 + 600 = 1546.5 and 600 - 60 = 540.
Vec2 placeOf(const qyMinebuffRecord& altar) {
    return altar.actCondition == EMineLine::Row ? getNodePosByPixel(altar.actValue, kOutside)
                                                : getNodePosByPixel(kOutside, altar.actValue);
}

}  // namespace

qyMineCrossNodeBuff::qyMineCrossNodeBuff(int buffId)
    : Parts(buildAltar(), "altar"), folder_(getMineCrossResPath()) {
    constexpr int kOverAllPoints = 1000;
    const qyMinebuffRecord& altar = g_MinebuffTable.getOrEmpty(buffId);
    name_ = altar.name.text;
    root().setName(fmt::format("altar.{}", buffId));
    root().setAnchor({0.5F, 0.5F});
    root().setPosition(placeOf(altar));
    // Lower altars cover higher ones: a y of 540 gives order 460.
    root().setZOrder(kOverAllPoints - static_cast<int>(root().position().y));
    setPicture("spIcon", folder_ + "mine_icon_jitan.png");
    setText("lbTip", name_);
    part("effect").addChild(createMindeNodeEffect(EFFECT_TYPE::E_BUFF));

    using engine::ControlEvent;
    auto& button = whole<Button>();
    button.on(ControlEvent::Down, [this] {
        root().run(
            engine::sequence(engine::wait(kSecondsToHold), engine::call([this] { setShown("tip", true); })));
    });
    button.on(ControlEvent::DragExit, [this] { hideTip(); });
    button.on(ControlEvent::End, [this] { hideTip(); });
}

void qyMineCrossNodeBuff::hideTip() {
    // Stops the wait as well, or a short tap would bring up the tip after the finger has left.
    root().stopActions();
    setShown("tip", false);
}

void qyMineCrossNodeBuff::refresh(const MineMap::Buff& buff) {
    const bool isLit = buff.BuffState != 0;
    root().setGrey(!isLit);
    setShown("effect", isLit);
    setPicture("spGround", folder_ + (isLit ? "mine_buff_lightbg.png" : "mine_buff_graybg.png"));
    // An altar that isn't lit shows a fixed text here; its name can still be read in the tip.
    setText("lbBuff", isLit ? name_ : getStringTable(kNotLit));
}
