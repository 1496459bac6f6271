/*
 * Plays waiting horns in a band that unfolds, stays and hides, driven by a chain of node actions
 * whose last step asks for the next horn. The queue lives in the chat handler, and isPlaying_
 * keeps one run from starting over another.
 */
#include "gamelogic/chat/qyChatHornItem.h"

#include "gamebase/widget/RichLabel.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/chat/playerText.h"

void qyChatHornItem::refresh() {
    if (isPlaying_) return;
    // Taking the whole queue empties it: with three waiting, the first is played and the other two
    // are dropped.
    const auto waiting = std::exchange(g_Self->kChatHandler->hornChats, {});
    if (!waiting.empty()) doHornAction(waiting.front());
}

bool qyChatHornItem::isCalling() const {
    return parts_.root().isVisible() || (isPlaying_ && !g_Self->kChatHandler->hornChats.empty());
}

void qyChatHornItem::doHornAction(const ChatMessage& message) {
    isPlaying_ = true;
    parts_.part<RichLabel>("content").setRichString(
        withFaces(fmt::format("{}:{}", message.SenderName, message.ChatMsg)));
    Node& frame = parts_.root();
    frame.setScale(1, 0);
    frame.setVisible(true);
    frame.stopActions();
    frame.run(sequence(engine::wait(0.8), engine::scaleTo(0.3, 1, 1), engine::wait(5), engine::hideNode(),
                       engine::wait(1), engine::call([this] {
                           // The flag falls before refresh(), which would otherwise return at
                           // once.
                           isPlaying_ = false;
                           refresh();
                       })));
}
