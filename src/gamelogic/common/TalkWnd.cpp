#include "gamelogic/common/TalkWnd.h"

#include <boost/algorithm/string/replace.hpp>

#include "base/text/qyLanguage.h"
#include "gamebase/widget/RichLabel.h"
#include "gamecore/player/qySelfRole.h"
#include "tables/common/qyIconHelper.h"

namespace {

// The words that stand for the player in names and lines.
constexpr int kTextPlayer = 10435;
constexpr int kTextLord = 10436;

constexpr int kPlayersPortrait = 0;
constexpr int kFixedPortrait = 1'234'560;
constexpr int kSpeaksFromLeft = 1;

std::string speakerOf(const Value& line) {
    const std::string name = line["name"].text();
    return name == getStringTable(kTextPlayer) || name == getStringTable(kTextLord) ? g_Self->getName()
                                                                                    : name;
}

std::string wordsOf(const Value& line) {
    return boost::replace_all_copy(RichLabel::plainText(line["desc"].text()), getStringTable(kTextPlayer),
                                   g_Self->getName());
}

std::string portraitOf(const Value& line) {
    const int avatar = line["avatarId"].integer();
    if (avatar == kFixedPortrait) return "animation/uiex/icon/herocard/1.png";
    return qyIconHelper::getHeroCardIconPath(avatar == kPlayersPortrait ? g_Self->getAvatarId() : avatar);
}

}  // namespace

void TalkWnd::build() {
    onTap("btnTalk", [this] { showLine(curStep_ + 1); });
}

bool TalkWnd::say(const Value& lines) {
    lines_ = lines;
    return showLine(0);
}

bool TalkWnd::showLine(std::size_t step) {
    curStep_ = step;
    const Value& line = lines_[step];
    if (!line.isRecord()) return onSaid(), false;

    const bool fromLeft = line["dir"].integer() == kSpeaksFromLeft;
    setShown("left", fromLeft);
    setShown("right", !fromLeft);
    Parts speaker(part(fromLeft ? "left" : "right"));
    speaker.setText("lbName", speakerOf(line));
    speaker.setText("lbText", wordsOf(line));
    speaker.setPicture("spritePortrait", portraitOf(line));
    layout()->play("appear", speaker.root());
    return true;
}
