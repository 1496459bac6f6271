#include "gamelogic/chat/playerText.h"

#include <regex>

#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/login/loginServerMessages.h"

std::string withFaces(const std::string& text) {
    static const std::regex face(R"(#(?:00(\d)|0(\d\d)|(\d{3})))");
    return std::regex_replace(text, face, "[face=$1$2$3]");
}

std::string bareWords(const std::string& text) {
    static const std::regex markup(R"(\[color=0x[[:alnum:]]+\]|\[/color\])"), face(R"(#\d{3})"),
        lineEnd("\r?\n");
    return std::regex_replace(std::regex_replace(std::regex_replace(text, markup, ""), face, ""), lineEnd,
                              " ");
}

void askForTranslation(E_TRAN_TYPE asker, const std::string& text) {
    qyChatHandler& chat = *g_Self->kChatHandler;
    chat.transType = asker;
    AS_CommonTranslate_Req(bareWords(text), chat.defaultTransLan);
}
