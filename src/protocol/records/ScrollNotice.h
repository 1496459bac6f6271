#pragma once
#include "base/data/Described.h"

/// An announcement that runs over the top of the screen.
struct ScrollNotice {
    enum class Chat { No, System, Legion };

    /// The smaller goes first.
    int Priority = 1;
    /// How often it is shown, and the seconds from one time to the next.
    int Repeat = 1;
    double Interval = 0;
    /// The channel in which it is said, too.
    Chat SysChat = Chat::No;
    std::string Content;
    /// When it is due, by the server's clock.
    double Tm = 0;
};
/// Its content has a form of its own on the wire (base/text/qyLanguage.h, getLanguageServer).
BOOST_DESCRIBE_STRUCT(ScrollNotice, (), (Priority, Repeat, Interval, SysChat, Tm))
