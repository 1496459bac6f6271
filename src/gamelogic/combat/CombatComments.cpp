#include "gamelogic/combat/CombatComments.h"

#include "base/text/qyLanguage.h"
#include "base/util/qyGameCore.h"
#include "base/util/qyUtil.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/combat/qyBulletScreenContent.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "tables/combat/qyBulletScreenTable.h"

using namespace engine;

namespace {

constexpr int kTextOn = 11036, kTextOff = 11371;
constexpr std::size_t kMostLines = 500;
constexpr std::size_t kCommentsInCycle = 100;
constexpr double kStandingSeconds = 3, kCrossingSeconds = 10;

std::string choiceKey() { return fmt::format("BulletList{}", g_Self->getPlayerId()); }

std::optional<BarrageTopic> topicOf(const qyCombatData& data) {
    const auto about = [&ready = data.readyAckData](EBarrageDungeonType type, auto id, auto wave) {
        return BarrageTopic{type, ready[id].integer(), ready[wave].integer()};
    };
    if (data.isLevelType()) return about(EBarrageDungeonType::Tuitu, "LevelId", "LevelType");
    if (g_CombatSystem->combatType == COMBAT_TYPE_TRIAL)
        return about(EBarrageDungeonType::HeroTrial, "TrialType", "Level");
    return std::nullopt;
}

/// The players' first, then canned ones by chance.
std::vector<Barrage> cycleFor(const BarrageTopic& topic) {
    auto comments = readAs<std::vector<Barrage>>(g_GameData["BarrageList"]);
    const int canned = g_BulletScreenTable.getMaxNumByType(topic.DungeonType, topic.LevelId);
    while (canned > 0 && comments.size() < kCommentsInCycle) {
        const auto line =
            g_BulletScreenTable.getRecord(topic.DungeonType, topic.LevelId, qyUtil::random(1, canned));
        comments.push_back({line->SMsg, EBarrageFontColorType::White, line->FontPos});
    }
    return comments;
}

}  // namespace

CombatComments::CombatComments(Parts& screen) : screen_(screen), layer_(screen.part("layerBulletList")) {
    screen_.onTap("btnOpenBulllet", [this] { switchTo(!isOn_, true); });
    screen_.onTap("btnSendBulllet", [this] { onSendBulllet(); });
}

void CombatComments::refresh() {
    topic_ = topicOf(*g_CombatSystem->combatData);
    for (const char* button : {"btnOpenBulllet", "btnSendBulllet"})
        screen_.setShown(button, topic_.has_value());
    isOn_ = false;
    resetBullet();
}

void CombatComments::showUI() {
    layer_.setVisible(false);
    switchTo(qyGameCore::Instance().getConfigValue(choiceKey()) != "0", true);
}

void CombatComments::switchTo(bool on, bool pull) {
    if (!topic_) return;
    isOn_ = on;
    qyGameCore::Instance().setConfigValue(choiceKey(), int{on});
    screen_.part<Button>("btnOpenBulllet")
        .setPicture(fmt::format("image/combat/battleui/bulletscreen_{}.png", on ? "open" : "close"));
    screen_.setText("lbOpenBulllet", getStringTable(on ? kTextOn : kTextOff));
    if (!on) return resetBullet();
    if (pull) g_WsMsgHandler->WS_Barrage_Pull_Req(toValue(*topic_));
}

void CombatComments::onSendBulllet() {
    switchTo(true, !isOn_);
    showBulletScreen(topic_->DungeonType, topic_->LevelId, topic_->LevelWave);
}

void CombatComments::refreshBarrage() {
    // The answer may come after the player has switched them off.
    if (!isOn_) return;
    Steps cycle;
    for (Barrage& comment : cycleFor(*topic_)) {
        cycle.push_back(call([this, comment = std::move(comment)] { runBulletAction(comment); }));
        cycle.push_back(wait(1));
    }
    cycle.push_back(wait(0.5));
    cycle.push_back(call([this] { refreshBarrage(); }));
    layer_.setVisible(true);
    layer_.stopActions();
    layer_.run(sequence(std::move(cycle)));
}

void CombatComments::refreshSelfBarrage() {
    if (g_GameData["lastBarrage"].isNothing()) return;
    auto own = readAs<Barrage>(g_GameData["lastBarrage"]);
    g_GameData.store("lastBarrage", {});
    own.SMsg = "<<" + own.SMsg + ">>";
    own.FontColor = EBarrageFontColorType::Own;
    layer_.setVisible(true);
    runBulletAction(own);
}

void CombatComments::runBulletAction(const Barrage& comment) {
    qyBulletScreenContent& line = freeLine();
    line.refresh(comment);
    const float lane = nextLane();
    // It must be read as long at double speed.
    const double slower = g_CombatSystem->getSpeed() / COMBAT_SPEED_10;
    const bool stands = comment.FontPos == EBarrageFontPos::Center;
    line.setPosition(stands ? (kDesignSize.width - line.width()) / 2 : kDesignSize.width, lane);
    line.run(sequence(
        stands ? wait(kStandingSeconds * slower) : moveTo(kCrossingSeconds * slower, {-line.width(), lane}),
        hideNode()));
}

qyBulletScreenContent& CombatComments::freeLine() {
    const auto free = std::ranges::find_if(lines_, &qyBulletScreenContent::isOver);
    if (free != lines_.end()) return **free;
    if (lines_.size() < kMostLines) lines_.push_back(addNew<qyBulletScreenContent>(layer_));
    return *lines_.back();
}

/// None of the last three, whose comments would lie under this one.
float CombatComments::nextLane() {
    const auto lane = lanes_.begin() + qyUtil::random(0, 2);
    std::rotate(lane, lane + 1, lanes_.end());
    return static_cast<float>(lanes_.back() * 25);
}

void CombatComments::resetBullet() {
    layer_.setVisible(false);
    layer_.stopActions();
    for (qyBulletScreenContent* line : lines_) line->actionOver();
}
