/*
 * Lets the player type one line, says it in the world channel marked as a horn, and closes. The
 * send button is tied to obstacle(), which gives the reason against sending or an empty text, and
 * to onSend(), which does it. The VIP lock and the number of horns are read at each showing and
 * once more at the tap, as both may have changed in between.
 */
#include "gamebase/widget/Obstacle.h"
#include "gamecore/GameData.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/chat/playerText.h"
#include "gamelogic/chat/speak.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/chat/ChatLimits.h"

namespace {

enum Text { NoHorns = 10125, NothingTyped = 10126 };

/// A line that nobody on the server misses, for a horn.
class qyChatHornWnd : public qyBaseWnd {
public:
    qyChatHornWnd() : qyBaseWnd("chat/horn") {}

    void setInputBoxStr(const std::string& text) { appendTo(inputBox(), text, MAX_CHAT_LEN); }

private:
    void build() override {
        inputBox().setMaximumLength(MAX_CHAT_LEN);
        showFaces(inputBox());
        onTapUnless(part<Button>("btnSend"), [this] { return obstacle(); }, [this] { onSend(); });
        onTap("btnFace", [] {
            // The flag is raised first, because showChatFaceWnd() takes no argument that would
            // tell which input asked for it.
            g_Self->kChatHandler->isHornChatFace = true;
            showChatFaceWnd();
        });
    }

    void onShown() override {
        inputBox().setPlaceholder(speakingLock(kHornVipLevel));
        setNumber("hornNum", horns());
    }

    EditBox& inputBox() { return part<EditBox>("inputBox"); }
    static double horns() { return g_GameData.Wealth[ECommonAwardType::Horn]; }

    std::string typed() { return std::string(trimmed(inputBox().text())); }

    std::string obstacle() {
        if (const std::string lock = speakingLock(kHornVipLevel); !lock.empty()) return lock;
        // Without horns the player hears of that first, even if the field is empty too. With one
        // horn and only blanks typed, NothingTyped is told.
        return horns() <= 0 ? getStringTable(NoHorns) : tellIf(typed().empty(), NothingTyped);
    }

    void onSend() {
        say({.ChatType = EChatType::EWorld, .ChatMsg = typed(), .IsHorn = 1});
        hide();
    }
};

const RegisterWnd<qyChatHornWnd> registered(showChatHornWnd, typeIntoHorn);

}  // namespace
