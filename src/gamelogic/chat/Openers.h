#pragma once
#include "gamelogic/scene/Opener.h"

enum class E_TRAN_TYPE;
struct ChatPartner;

OPENER(showChat, qyChatWnd, nothing, Free30);
OPENER(showChatpalyerTouchPopTip, qyTipChatPlayerTouchPopWnd, nothing, Free30);
OPENER(showChatHornWnd, qyChatHornWnd, nothing, Free30);
OPENER(showChatFaceWnd, qyChatFaceWnd, nothing, Free30);
OPENER(showCommonTransWnd, qyCommonTransWnd, refresh, Free30, E_TRAN_TYPE asker, std::string original,
       std::string translation);
OPENER(showTransSelWnd, qyTranSelWnd, nothing, Free30);

WND_CALL(chooseChatHorn, qyChatWnd, onHorn, void);
/// Begins or goes on with a private talk.
WND_CALL(chooseChatPartner, qyChatWnd, showChatPrivate, void, ChatPartner partner);
/// After a broken connection, when the server has told what was said meanwhile.
WND_CALL(catchUpChat, qyChatWnd, catchUp, void);
WND_CALL(typeIntoChat, qyChatWnd, setInputBoxStr, void, std::string text);
WND_CALL(typeIntoPrivateChat, qyChatWnd, setPriaveInputBoxStr, void, std::string text);
WND_CALL(typeIntoHorn, qyChatHornWnd, setInputBoxStr, void, std::string text);
