/*
 * Shows a grid of faces and writes the code of a touched one into an input. Which input that is
 * depends on two flags in the player's chat handler, which have to be set by the time a face is
 * touched.
 */
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/chat/playerText.h"
#include "gamelogic/combat/qyBulletScreenContent.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/chat/ChatLimits.h"

namespace {

void onTouch(int face) {
    const qyChatHandler& chat = *g_Self->kChatHandler;
    const std::string code = faceCode(face);
    // The private talk goes before the horn when both flags are set; with neither, the code goes
    // to the common chat.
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
        list().set(FACE_PNG, [](Row& cell, int place) {
            // Places count from 0, faces from 1.
            cell.setPicture("facesp", getFacePath(place + 1));
            cell.onTap([face = place + 1] { onTouch(face); });
        });
    }

    void onHidden() override {
        // Left set, a flag would send faces meant for the common chat to the wrong input next
        // time.
        g_Self->kChatHandler->isPrivateChatFace = g_Self->kChatHandler->isHornChatFace = false;
    }
};

const RegisterWnd<qyChatFaceWnd> registered(showChatFaceWnd);

}  // namespace
