/*
 * Lets the player write a comment on the running battle, with faces, a colour and a place on the
 * screen. refresh notes which battle the comment belongs to, and the buttons change the choices
 * kept in the window. A tap on send first asks obstacle, then onSend makes the request. The window
 * empties and closes only when the acknowledgement event arrives, so what was typed outlasts a
 * request that gets no such answer.
 */
#include "base/text/TextCheck.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/combat/Events.h"
#include "gamecore/player/vip/ownVip.h"
#include "gamelogic/chat/playerText.h"
#include "gamelogic/chat/speak.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/combat/qyBulletScreenContent.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/combat/Messages.h"
#include "tables/chat/ChatLimits.h"

namespace {

enum Text { kColourLocked = 10134, kNothingWritten = 10135, kScrolling = 11374, kStanding = 11375 };

/// The battle stands still while the player writes a comment on it. What was typed and chosen stays for the
/// next time.
class qyBulletScreenWnd : public qyBaseWnd {
public:
    qyBulletScreenWnd() : qyBaseWnd("combat/bullet_screen") {}

    void refresh(EBarrageDungeonType dungeonType, int levelId, int levelWave) {
        // Kept for onSend, which puts these three numbers into the request beside the text.
        topic_ = {dungeonType, levelId, levelWave};
        setShown("facePanel", false);
        setShown("colorPanel", false);
        showChoices();
    }

private:
    void build() override {
        inputBox().setMaximumLength(MAX_CHAT_LEN);
        // The pattern is the form that addFace writes: three digits in square brackets.
        showFaces(inputBox(), R"(\[(\d{3})\])");
        onTap("btnLocation", [this] { onLocation(); });
        onTap("btnColor", [this] { toggle("colorPanel"); });
        onTap("btnFace", [this] { toggle("facePanel"); });
        onTap("btnWhite", [this] { onSelectColor(EBarrageFontColorType::White); });
        onTap("btnRed", [this] { onSelectColor(EBarrageFontColorType::Red); });
        onTapUnless(part<Button>("btnSend"), [this] { return obstacle(); }, [this] { onSend(); });
        on(qyGameEvent::Event_Barrage_Send_Ack, [this] { sendUpdate(); });
        // Rows count from 0 and faces from 1, hence the index + 1 for both the picture and the
        // code.
        list("faces").set(FACE_PNG, [this](Row& row, int index) {
            row.setPicture("spriteFace", getFacePath(index + 1));
            row.onTap([this, index] { addFace(index + 1); });
        });
    }
    void onShown() override { g_CombatSystem->pause(); }
    void onHidden() override {
        // The window may be hidden when the combat system is already gone, so the pointer is
        // looked at first.
        if (g_CombatSystem) g_CombatSystem->resume();
    }

    EditBox& inputBox() { return part<EditBox>("inputBox"); }
    // The panels are switched one by one: opening the faces doesn't close the colours.
    void toggle(std::string_view panel) { setShown(panel, !part(panel).isVisible()); }

    void showChoices() {
        setText("lbLocation",
                getStringTable(locationType_ == EBarrageFontPos::Fixed ? kScrolling : kStanding));
        part("colorChosen").setColor(styleColor(colorType_ == EBarrageFontColorType::Red ? "red" : "white"));
    }

    void onLocation() {
        locationType_ =
            locationType_ == EBarrageFontPos::Fixed ? EBarrageFontPos::Center : EBarrageFontPos::Fixed;
        showChoices();
    }

    void onSelectColor(EBarrageFontColorType colour) {
        const bool mayColour = ownVip().barrageColor == 1;
        // White is open to everyone, other colours need the VIP right. A refused choice returns
        // early, so the old colour stays and the panel remains open for another try.
        if (colour != EBarrageFontColorType::White && !mayColour) return g_Bubble.bubbleInfo(kColourLocked);
        colorType_ = colour;
        setShown("colorPanel", false);
        showChoices();
    }

    // Padded to three digits, since shorter codes wouldn't be read as a face: 7 becomes "[007]".
    void addFace(int number) { appendTo(inputBox(), fmt::format("[{:03}]", number), MAX_CHAT_LEN); }

    std::string obstacle() {
        // The lock is asked first, so a player who may not speak hears of that rather than of an
        // empty box.
        if (const std::string lock = speakingLock(kBarrageVipLevel); !lock.empty()) return lock;
        // Trimmed as in onSend, so a text of blanks alone counts as nothing written.
        return tellIf(trimmed(inputBox().text()).empty(), kNothingWritten);
    }

    void onSend() {
        // Blanks at the ends are cut off before repValidText gets the text, and the input box
        // itself isn't changed.
        const std::string_view text = trimmed(inputBox().text());
        ask::WS_Barrage_Send_Req(Value::record({{"DungeonType", topic_.DungeonType},
                                                {"SMsg", qyUtil::repValidText(text)},
                                                {"LevelId", topic_.LevelId},
                                                {"LevelWave", topic_.LevelWave},
                                                {"FontColor", colorType_},
                                                {"FontPos", locationType_}}));
    }

    void sendUpdate() {
        // Only the text is cleared; the colour and the place stay chosen for the next comment.
        inputBox().setText("");
        hide();
    }

    BarrageTopic topic_;
    EBarrageFontPos locationType_ = EBarrageFontPos::Fixed;
    EBarrageFontColorType colorType_ = EBarrageFontColorType::White;
};

const RegisterWnd<qyBulletScreenWnd> registered(showBulletScreen);

}  // namespace
