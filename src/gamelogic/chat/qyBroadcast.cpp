/*
 * Keeps the waiting notices sorted by priority and time and lets one at a time run over the
 * screen. refresh queues a notice with its repeats and says it once in the chat; callOut brings
 * horns the same way. Every frame, update either starts the first notice that is due or lets
 * giveWay look after the running one. The visibility of the banner's root tells these two states
 * apart, so whatever hides the root also ends the run.
 */
#include "gamelogic/chat/qyBroadcast.h"

#include "base/event/qyGameEventMgr.h"
#include "gamebase/widget/RichLabel.h"
#include "gamebase/window/messagePlace.h"
#include "gamebase/window/qyLayout.h"
#include "gamecore/player/chat/Events.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/chat/playerText.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/tavern/Openers.h"

std::unique_ptr<qyBroadcast> g_Broadcast;

namespace {

// Bounds the queue and the repeats of one notice, whatever numbers the server sends.
constexpr std::size_t kMostWaiting = 50;
constexpr int kMostRepeats = 50;
/// So much earlier than it is due a notice may begin.
constexpr double kEarly = 2;
constexpr float kNarrowest = 650, kBehindTheWords = 30, kPointsPerSecond = 120;
/// Where the words stand for a while.
constexpr float kStands = 50;

// While this is false, g_Self may be null, and the code behind it relies on the check.
bool isAnybodyThere() { return g_Self && !g_Self->getName().empty(); }

/// News would cover the heroes that have just come.
bool isShowingRecruits() {
    return showPubGetHeroWnd.isShown() || showPubGetNewHeroWnd.isShown() || showPubGetTenWnd.isShown();
}

/// It would lie on their titles for long.
bool isPopUpOpen() {
    return std::ranges::any_of(
        visibleWindows(), [](const qyBaseWnd* window) { return window->getWinType() != EWinType::None; });
}

/// Short messages stand there too.
bool isPlaceTaken() {
    return isPopUpOpen() || isToastShown() || showFightPowerUpWnd.isShown() || showEffectUIPlayWnd.isShown();
}

// Dereferences g_Self, so refresh has to check for a player before it calls this.
void sayInChat(const ScrollNotice& notice) {
    if (notice.SysChat == ScrollNotice::Chat::No) return;
    const auto channel =
        notice.SysChat == ScrollNotice::Chat::Legion ? EChatType::ELegion : EChatType::ESystem;
    g_Self->kChatHandler->onNewChatNtf({.ChatType = channel, .ChatMsg = notice.Content, .ChatTm = notice.Tm});
}

}  // namespace

qyBroadcast::qyBroadcast() : banner_(engine::Layout::load("chat/broadcast")->build(), "chat/broadcast") {
    banner_.part("window").setClipsChildren(true);
    // Bound to the banner's root by a weak reference, so that the registration doesn't keep the
    // root alive.
    g_GameEventMgr->registerEvent(banner_.root().weak(), [this] { callOut(); }, qyGameEvent::Event_Chat_Horn);
}

// The scene it was last added to would otherwise still hold the root.
qyBroadcast::~qyBroadcast() { banner_.root().remove(); }

void qyBroadcast::callOut() {
    constexpr int kNameAndWords = 10791;
    if (showChat.isShown()) return;  // it has just been read there
    const ChatMessage& called = g_Self->kChatHandler->chatNtf;
    refresh({.Content = formatText(kNameAndWords, called.SenderName, called.ChatMsg), .Tm = called.ChatTm});
}

void qyBroadcast::refresh(const ScrollNotice& notice) {
    if (!isAnybodyThere() || notice.Repeat < 1 || trimmed(notice.Content).empty()) return;
    for (int time = 0; time < std::min(notice.Repeat, kMostRepeats); ++time) {
        scrollDataList_.push_back(notice);
        // Each repeat gets its own time: a notice for 1000 with an interval of 60 and 3 repeats
        // waits for 1000, 1060 and 1120.
        scrollDataList_.back().Tm += notice.Interval * time;
    }
    // The lowest priority number comes first, and within it the earliest time. Notices equal in
    // both keep the order in which they came. leastMissed relies on this order, so the sorting has
    // to come before the trimming.
    std::ranges::stable_sort(scrollDataList_, {}, [](const ScrollNotice& waiting) {
        return std::pair(waiting.Priority, waiting.Tm);
    });
    while (scrollDataList_.size() > kMostWaiting) scrollDataList_.erase(leastMissed());
    sayInChat(notice);
}

/// What comes last is told in time another day, but once it is due, old news gives way to new.
std::vector<ScrollNotice>::iterator qyBroadcast::leastMissed() {
    const ScrollNotice& last = scrollDataList_.back();
    return last.Tm - kEarly > std::ceil(serverNow())
               ? std::prev(scrollDataList_.end())
               : std::ranges::find(scrollDataList_, last.Priority, &ScrollNotice::Priority);
}

// The last step of the run hides the root, which is how the end is noticed.
bool qyBroadcast::isScrolling() const { return banner_.root().isRunning() && banner_.root().isVisible(); }

void qyBroadcast::update() {
    if (isScrolling()) return giveWay();
    if (scrollDataList_.empty() || !isAnybodyThere() || isPlaceTaken()) return;
    if (showLoadingWnd.isShown() || isShowingRecruits()) return;
    const double now = std::ceil(serverNow());
    // The first match is the most urgent, as the list is sorted by priority first. A notice for
    // 100 may begin once the rounded-up time is 98.
    const auto due = std::ranges::find_if(
        scrollDataList_, [&](const ScrollNotice& waiting) { return waiting.Tm - kEarly <= now; });
    if (due == scrollDataList_.end()) return;
    // Copied before the erase, which makes the iterator invalid. giveWay needs the copy to put the
    // notice back.
    running_ = *due;
    scrollDataList_.erase(due);
    playBroadcast(running_);
}

/// Runs on unseen while others speak or its words are outside. Before its words have moved on nobody has read
/// them: then it comes again.
void qyBroadcast::giveWay() {
    Node& banner = banner_.part("banner");
    const float words = banner_.part("lbBroadcast").position().x;
    // The words come in from the right and stand at 50; a smaller position means that they have
    // begun to leave. Until then the run is called off and the notice goes to the front of the
    // queue, to start anew once the place is free.
    if (isPlaceTaken() && words >= kStands) {
        banner_.root().setVisible(false);
        scrollDataList_.insert(scrollDataList_.begin(), running_);
        return;
    }
    // Hides only the banner and not the root, so that isScrolling stays true and the words move on
    // unseen.
    banner.setVisible(!isPlaceTaken() && words > -wordsWidth_ &&
                      words < banner_.part("window").contentSize().width);
}

void qyBroadcast::playBroadcast(const ScrollNotice& notice) {
    Node* scene = engine::Stage::instance().scene();
    if (!scene) return;
    Node& root = banner_.root();
    screenLayout().fit(root);
    scene->addChild(root.shared_from_this(), ZORDER_TOP);
    putInPlace(banner_.part("banner"));
    root.setVisible(true);

    auto& line = banner_.part<RichLabel>("lbBroadcast");
    std::string words = notice.Content;
    // The line is a single one, so line breaks become spaces.
    std::ranges::replace(words, '\n', ' ');
    line.setRichString(withFaces(words));
    wordsWidth_ = widthOf(line);
    // Both the start and, negated, the end of the run. Words of 400 run from 650 to -650 and are
    // out of sight from -400 on, where giveWay hides the banner.
    const float width = std::max(wordsWidth_ + kBehindTheWords, kNarrowest);
    const float y = line.position().y;
    // A run that was called off may still have steps left, and its last one would hide the root
    // under the new notice.
    line.stopActions();
    line.setPosition(width, y);
    line.run(sequence(engine::moveTo(0.2, {150, y}), engine::moveTo(0.1, {kStands, y}), engine::wait(2.5),
                      engine::moveTo(width / kPointsPerSecond, {-width, y}),
                      engine::call([&root] { root.setVisible(false); })));
}
