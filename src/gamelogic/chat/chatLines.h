#pragma once
#include "gamebase/window/RowList.h"
#include "protocol/records/ChatMessage.h"

/// Fills a list of the chat window with lines, oldest first, and shows the newest.
void showLines(RowList& list, const std::vector<ChatMessage>& lines);
