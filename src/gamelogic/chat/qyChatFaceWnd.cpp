#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/chat/playerText.h"
#include "gamelogic/combat/qyBulletScreenContent.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/chat/ChatLimits.h"

namespace {

constexpr int kColumns = 18;
constexpr int kRows = (FACE_PNG + kColumns - 1) / kColumns;

void onTouch(int face) {
    const qyChatHandler& chat = *g_Self->kChatHandler;
    const std::string code = faceCode(face);
    if (chat.isPrivateChatFace)
        typeIntoPrivateChat(code);
    else if (chat.isHornChatFace)
        typeIntoHorn(code);
    else
        typeIntoChat(code);
}

/// All faces, to be written into the input that asked for them. It stays open for more.
class qyChatFaceWnd : public qyBaseWnd {
public:
    qyChatFaceWnd() : qyBaseWnd("chat/face") {}

private:
    void build() override {
        // The first faces stand in the lowest row.
        list().set(kRows * kColumns, [](Row& cell, int place) {
            const int face = (kRows - 1 - place / kColumns) * kColumns + place % kColumns + 1;
            cell.setShown("facesp", face <= FACE_PNG);
            if (face > FACE_PNG) return cell.onTap({});
            cell.setPicture("facesp", getFacePath(face));
            cell.onTap([face] { onTouch(face); });
        });
    }

    void onHidden() override {
        g_Self->kChatHandler->isPrivateChatFace = g_Self->kChatHandler->isHornChatFace = false;
    }
};

const RegisterWnd<qyChatFaceWnd> registered(showChatFaceWnd);

}  // namespace
