#pragma once
#include "gamebase/window/Parts.h"

/// The band at the top of the chat window in which horns are called out, one at a time.
class qyChatHornItem {
public:
    explicit qyChatHornItem(Node& band) : parts_(band) {}
    /// While one is called out, the others wait; of those that have waited only the first is.
    void refresh();
    /// Also between two that follow each other.
    bool isCalling() const;

private:
    void doHornAction(const struct ChatMessage& message);

    Parts parts_;
    bool isPlaying_ = false;
};
