/*
 * Plays a dialogue one line at a time. `say` copies the lines and shows the first, and each tap on
 * "btnTalk" shows the next, until a step past the end calls `onSaid`. The player's own name and
 * portrait are filled in as a line is shown.
 */
#include "gamelogic/common/TalkWnd.h"

#include <boost/algorithm/string/replace.hpp>

#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/RichLabel.h"
#include "gamecore/player/qySelfRole.h"
#include "tables/common/qyIconHelper.h"

namespace {

// The words that stand for the player in names and lines.
constexpr int kTextLord = 10436;

constexpr int kPlayersPortrait = 0;
constexpr int kFixedPortrait = 1'234'560;
constexpr int kSpeaksFromLeft = 1;

std::string speakerOf(const TalkLine& line) {
    const bool isPlayer =
        line.name == getStringTable(texts::Player) || line.name == getStringTable(kTextLord);
    return isPlayer ? g_Self->getName() : line.name;
}

std::string wordsOf(const TalkLine& line) {
    return boost::replace_all_copy(RichLabel::plainText(line.desc), getStringTable(texts::Player),
                                   g_Self->getName());
}

std::string portraitOf(const TalkLine& line) {
    if (line.avatarId == kFixedPortrait) return "animation/uiex/icon/herocard/1.png";
    // Avatar id 0 stands for the player, whose current avatar is looked up.
    return qyIconHelper::getHeroCardIconPath(line.avatarId == kPlayersPortrait ? g_Self->getAvatarId()
                                                                               : line.avatarId);
}

}  // namespace

void TalkWnd::build() {
    onTap("btnTalk", [this] { showLine(curStep_ + 1); });
}

bool TalkWnd::say(const std::vector<TalkLine>& lines) {
    lines_ = lines;
    return showLine(0);
}

bool TalkWnd::showLine(std::size_t step) {
    curStep_ = step;
    // The comma calls `onSaid` first and then returns false, so for an empty list `onSaid` has
    // already run when `say` returns.
    if (step >= lines_.size()) return onSaid(), false;

    const TalkLine& line = lines_[step];
    // Any direction other than 1 counts as right.
    const bool fromLeft = line.dir == kSpeaksFromLeft;
    setShown("left", fromLeft);
    setShown("right", !fromLeft);
    Parts speaker(part(fromLeft ? "left" : "right"));
    speaker.setText("lbName", speakerOf(line));
    speaker.setText("lbText", wordsOf(line));
    speaker.setPicture("spritePortrait", portraitOf(line));
    layout()->play("appear", speaker.root());
    return true;
}
