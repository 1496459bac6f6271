#pragma once

/// What is said in the chat's channels.
class qyChatHandler {
public:
    /// A message of the legion or a private one is unread.
    bool notifyChat = false;
};
