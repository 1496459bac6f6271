/*
 * Runs the passing and standing comments of a battle that has a topic. refresh finds the topic,
 * showUI applies the stored choice and asks the server, and refreshBarrage fills the queue coming_
 * and shows the strip. From then on update moves the lines, ends those whose time is up and starts
 * the front of the queue when a lane is free. isOn_ is true only while topic_ is set, which is why
 * the topic is read unchecked behind it.
 */
#include "gamelogic/combat/CombatComments.h"

#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "base/util/qyGameCore.h"
#include "base/util/qyUtil.h"
#include "battle/ECombatType.h"
#include "gamecore/GameData.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/combat/qyBulletScreenContent.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "protocol/combat/Messages.h"
#include "tables/combat/qyBulletScreenTable.h"

using namespace engine;

namespace {

constexpr int kTextOff = 11371;
constexpr std::size_t kCommentsInCycle = 100;
constexpr double kSecondsBetween = 1, kStandingSeconds = 3;
constexpr float kPointsPerSecond = 150, kGap = 40;

std::string choiceKey() { return ofRole("BulletList"); }

// Gives nothing for battles that are neither levels nor trials, which turns the whole feature off.
// The numbers come from the answer that began the battle.
std::optional<BarrageTopic> topicOf(const qyCombatData& data) {
    const auto about = [&ready = data.readyAckData](EBarrageDungeonType type, auto id, auto wave) {
        return BarrageTopic{type, ready[id].integer(), ready[wave].integer()};
    };
    if (data.isLevelType()) return about(EBarrageDungeonType::Tuitu, "LevelId", "LevelType");
    if (g_CombatSystem->combatType == COMBAT_TYPE_TRIAL)
        return about(EBarrageDungeonType::HeroTrial, "TrialType", "Level");
    return std::nullopt;
}

/// The players' first, then canned ones in any order, each as often as the others.
std::deque<Barrage> cycleFor(const BarrageTopic& topic) {
    const auto told = readAs<std::vector<Barrage>>(g_GameData["BarrageList"]);
    std::deque<Barrage> comments(told.begin(), told.end());
    const int canned = g_BulletScreenTable.getMaxNumByType(topic.DungeonType, topic.LevelId);
    // Adds whole rounds of canned comments, so the result may pass 100: 30 from players and 40
    // canned make 70, then 110. Without the test of canned, a level that has none would loop
    // forever.
    while (canned > 0 && comments.size() < kCommentsInCycle) {
        for (const int number : qyUtil::getRandomIndex(canned, canned)) {
            const auto line = g_BulletScreenTable.getRecord(topic.DungeonType, topic.LevelId, number);
            comments.push_back({line->SMsg, EBarrageFontColorType::White, line->FontPos});
        }
    }
    return comments;
}

}  // namespace

CombatComments::CombatComments(Parts& screen) : screen_(screen), layer_(screen.part("layerBulletList")) {
    layer_.setClipsChildren(true);
    screen_.onTap("btnOpenBulllet", [this] { switchTo(!isOn_, true); });
    screen_.onTap("btnSendBulllet", [this] { onSendBulllet(); });
}

void CombatComments::refresh() {
    topic_ = topicOf(*g_CombatSystem->combatData);
    for (const char* button : {"btnOpenBulllet", "btnSendBulllet"})
        screen_.setShown(button, topic_.has_value());
    isOn_ = false;
    // Clears what the last battle left on the strip; the comments stay off until showUI.
    resetBullet();
}

void CombatComments::showUI() {
    layer_.setVisible(false);
    // Anything stored but "0" counts as on.
    switchTo(qyGameCore::Instance().getConfigValue(choiceKey()) != "0", true);
}

void CombatComments::switchTo(bool on, bool pull) {
    if (!topic_) return;
    isOn_ = on;
    qyGameCore::Instance().setConfigValue(choiceKey(), int{on});
    screen_.part<Button>("btnOpenBulllet")
        .setPicture(fmt::format("image/combat/battleui/bulletscreen_{}.png", on ? "open" : "close"));
    screen_.setText("lbOpenBulllet", getStringTable(on ? texts::Open : kTextOff));
    // Switching on doesn't show the strip yet: that waits for refreshBarrage, or for the player's
    // own comment.
    if (!on) return resetBullet();
    if (pull) ask::WS_Barrage_Pull_Req(topic_->DungeonType, topic_->LevelId, topic_->LevelWave);
}

void CombatComments::onSendBulllet() {
    // The second argument is read before isOn_ changes, so the server is asked only if the
    // comments were off. The topic is there because refresh hides this button without one.
    switchTo(true, !isOn_);
    showBulletScreen(topic_->DungeonType, topic_->LevelId, topic_->LevelWave);
}

void CombatComments::refreshBarrage() {
    // The answer may come after the player has switched them off.
    if (!isOn_) return;
    coming_ = cycleFor(*topic_);
    layer_.setVisible(true);
}

void CombatComments::refreshSelfBarrage() {
    if (g_GameData["lastBarrage"].isNothing()) return;
    auto own = readAs<Barrage>(g_GameData["lastBarrage"]);
    // Emptied once read, so that a second call doesn't show the same comment again.
    g_GameData.store("lastBarrage", {});
    own.SMsg = "<<" + own.SMsg + ">>";
    own.FontColor = EBarrageFontColorType::Own;
    // update does nothing while the strip is hidden, so it must be visible for the comment to run.
    layer_.setVisible(true);
    coming_.push_front(own);
    // With its place at the front of the queue, this lets the comment start at the next update.
    untilNext_ = 0;
}

void CombatComments::update(double seconds) {
    if (!layer_.isVisible()) return;
    for (double& taken : lanes_) taken -= seconds;
    for (Line& line : lines_) {
        const Vec2 at = line.words->position();
        line.words->setPosition(at.x - line.pointsPerSecond * static_cast<float>(seconds), at.y);
        line.secondsLeft -= seconds;
    }
    endLines([](const Line& line) { return line.secondsLeft <= 0; });
    untilNext_ -= seconds;
    if (coming_.empty() && isOn_) coming_ = cycleFor(*topic_);
    // A comment whose lane is taken stays in front and is tried again at the next update, holding
    // back those behind it.
    if (coming_.empty() || untilNext_ > 0 || !runBulletAction(coming_.front())) return;
    coming_.pop_front();
    untilNext_ = kSecondsBetween;
}

bool CombatComments::runBulletAction(const Barrage& comment) {
    const auto lowest = std::prev(lanes_.end());
    const bool stands = comment.FontPos == EBarrageFontPos::Center;
    // Passing comments choose among the upper two lanes, standing ones have just the lowest. The
    // smallest wait wins: with {0.4, -1, 2} a passing comment takes the second lane, and a
    // standing one waits 2 seconds more.
    const auto lane = std::min_element(stands ? lowest : lanes_.begin(), stands ? lanes_.end() : lowest);
    if (*lane > 0 && comment.FontColor != EBarrageFontColorType::Own) return false;
    const auto number = static_cast<std::size_t>(lane - lanes_.begin());
    // The player's own comment takes the lane by force, so the lines in it end first and nothing
    // overlaps.
    if (*lane > 0) endLines([number](const Line& line) { return line.lane == number; });
    beginLine(comment, number);
    return true;
}

void CombatComments::beginLine(const Barrage& comment, std::size_t lane) {
    const Size strip = layer_.contentSize();
    const float height = strip.height / static_cast<float>(lanes_.size());
    // The middle of the lane, counted from the top: a strip 90 high has its lanes at 75, 45 and
    // 15.
    const float y = strip.height - height * (static_cast<float>(lane) + 0.5F);
    qyBulletScreenContent& words = freeLine();
    words.refresh(comment);
    if (comment.FontPos == EBarrageFontPos::Center) {
        // Shrinks words that are too wide but never enlarges: 800 wide in a strip of 600 gives
        // 0.75.
        const float scale = std::min(1.0F, strip.width / words.width());
        words.setScale(scale);
        words.setPosition((strip.width - words.width() * scale) / 2, y);
        lines_.push_back({&words, lane, 0, kStandingSeconds});
        lanes_[lane] = kStandingSeconds;
    } else {
        words.setScale(1);
        words.setPosition(strip.width, y);
        lines_.push_back({&words, lane, kPointsPerSecond, (strip.width + words.width()) / kPointsPerSecond});
        // The lane is free again once the tail is kGap inside the right edge, long before the line
        // ends. Words 300 wide in a strip of 600 take 6 seconds to pass, but the next may follow
        // after about 2.3. As passing lines share one speed, none catches up with another.
        lanes_[lane] = (words.width() + kGap) / kPointsPerSecond;
    }
}

void CombatComments::endLines(const std::function<bool(const Line&)>& areOver) {
    std::erase_if(lines_, [&areOver](const Line& line) {
        if (!areOver(line)) return false;
        line.words->actionOver();
        return true;
    });
}

// Takes words that are over before making new ones, so the pool grows no larger than the most
// lines shown at one time.
qyBulletScreenContent& CombatComments::freeLine() {
    const auto free = std::ranges::find_if(words_, &qyBulletScreenContent::isOver);
    return free != words_.end() ? **free : *words_.emplace_back(addNew<qyBulletScreenContent>(layer_));
}

void CombatComments::resetBullet() {
    layer_.setVisible(false);
    endLines([](const Line&) { return true; });
    coming_.clear();
    // All lanes count as free again, which holds only because the lines were ended above.
    lanes_ = {};
    untilNext_ = 0;
}
