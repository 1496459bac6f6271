/*
 * Shows the comments on one hero and lets the player write, like and translate them. The hero id
 * and the list live in the hero handler, not in the window. refresh empties that list and asks the
 * server for a new one; the update event then fills the rows. Likes and new comments go out with
 * the id the handler holds at that moment.
 */
#include "base/text/TextCheck.h"
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/RichLabel.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/chat/Translation.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/chat/playerText.h"
#include "gamelogic/chat/speak.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/heroPoster.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/hero/Messages.h"
#include "protocol/records/HeroComment.h"
#include "tables/hero/qyHeroTable.h"

namespace {

enum Text { AlreadyThumbed = 10195 };

// Rows 0, 1 and 2 are marked, so which comments stand out depends only on the order of the
// handler's list.
constexpr int kHighlighted = 3;

qyHeroHandler& heroes() { return *g_Self->kHeroHandler; }

/// What players say about the hero that the hero handler names.
class qyHeroCommentWnd : public qyBaseWnd {
public:
    qyHeroCommentWnd() : qyBaseWnd("hero/comment") {}

    void refresh() {
        // Has to be set in the handler before the window opens; with 0 nothing is drawn or
        // requested.
        const int heroId = heroes().commentHeroTemlatedId;
        if (heroId == 0) return;
        if (const qyHeroRecord* hero = g_HeroTable.getRecord(heroId)) showHeroPoster(*this, *hero);
        // Those of the last hero mustn't pass for this one's.
        heroes().updateHeroCommentList(Value::list());
        // Draws the emptied list at once, so the old rows are gone while the answer is under way.
        showComments();
        setShown("input", false);
        ask::WS_HeroComment_PullComment_Req(heroId);
    }

private:
    void build() override {
        onTap("btnComment", [this] { setShown("input", true); });
        onTap("btnAway", [this] { setShown("input", false); });
        // The lock is passed as a function, not as a result, so build doesn't fix it to the
        // player's state at that time.
        onTapUnless(
            part<Button>("btnSend"), [] { return speakingLock(HeroComment::kWriterVipLevel); },
            [this] { send(); });
        on(qyGameEvent::Event_Update_HeroComment, [this] { showComments(); });
    }

    void showComments() {
        list().fill(heroes().heroCommentList.items(), [this](Row& row, const Value& comment) {
            showComment(row, readAs<HeroComment>(comment));
        });
    }

    void showComment(Row& row, const HeroComment& comment) {
        row.setShown("hot", row.index() < kHighlighted);
        row.setText("lbName", comment.RoleName);
        row.part<RichLabel>("txtContent").setRichString(withFaces(comment.Content));
        row.setNumber("lbThumbs", comment.ThumbCnt);
        row.setPicture("spThumb",
                       comment.hasThumb == 1 ? "image/hero/thumb_given.png" : "image/hero/thumb.png");
        // The uuid is copied into the handler, because the row is tapped long after this comment
        // has gone out of scope. The text for the translation below is copied for the same reason.
        row.onTap("btnThumb", [this, uuid = comment.UUID] { thumb(uuid); });
        row.setShown("btnTranslate", isForeign(comment.Content));
        row.onTap("btnTranslate",
                  [text = comment.Content] { askForTranslation(E_TRAN_TYPE::COMMENT, text); });
    }

    /// It shows at once, and is taken back should the server not agree.
    void thumb(const Value& uuid) {
        // A refusal means the like is already there, so no second request goes out.
        if (!heroes().setCommentThumb(uuid, true)) return g_Bubble.bubbleInfo(AlreadyThumbed);
        ask::WS_HeroComment_Thumb_Req(heroes().commentHeroTemlatedId, uuid);
        showComments();
    }

    void send() {
        // A copy of the box's content, which is why the box can be emptied before the text is
        // sent.
        const std::string text = part<EditBox>("edComment").text();
        // Trimming serves only this test, which stops input of mere blanks; the text is sent as
        // typed.
        if (trimmed(text).empty()) return g_Bubble.bubbleInfo(texts::NothingTyped);
        if (!qyUtil::isValidText(text)) return g_Bubble.bubbleInfo(texts::ForbiddenWords);
        setShown("input", false);
        part<EditBox>("edComment").setText("");  // or the same words would be sent again and again
        ask::WS_HeroComment_AddComment_Req(heroes().commentHeroTemlatedId, text);
    }
};

const RegisterWnd<qyHeroCommentWnd> registered(showHeroCommentWnd);

}  // namespace
