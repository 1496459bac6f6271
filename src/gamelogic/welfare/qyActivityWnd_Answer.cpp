/*
 * Leads through the quiz, one question with four options at a time, and ends with the result and
 * its award. Questions and counts are read from the stored quiz at each refresh; the page itself
 * keeps the choice, the question it belongs to and the number of right answers before the last
 * commit. onSure() notes that number and sends the choice. When the commit event comes, the new
 * number tells whether the answer was right, and the page refreshes.
 */
#include "base/text/qyLanguage.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/welfare/Events.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/welfare/WelfarePage.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"
#include "tables/welfare/qyActCrazyAnswerLibsTable.h"

namespace {

constexpr int kOptions = 4;
enum Text { Title = 10004, ChooseFirst = 10070, Right = 11516, WasRight = 27327, WasWrong = 27328 };

/// The day's questions one after the other, then the award for those that were right.
class qyActivityWnd_Answer : public WelfarePage {
public:
    explicit qyActivityWnd_Answer(qyBaseWnd& window) : WelfarePage(window, "quiz") {}

    void build() override {
        for (int option = 1; option <= kOptions; ++option)
            onTap(nameOf(option), [this, option] { choose(option); });
        onTapUnless(
            part<Button>("btnSure"), [this] { return tellIf(currAnswer_ == 0, ChooseFirst); },
            [this] { onSure(); });
        onTap("btnGet", [this] { onGet(); });
        wnd.on(qyGameEvent::Event_CrazyAnswerCommit_Ack, [this] {
            tellWhetherRight();
            refresh();
        });
    }

    void refresh() override {
        const auto quiz = standing<Quiz>("CrazyAnswer");
        if (!quiz) return;
        setShown("question", !quiz->isOver());
        setShown("result", quiz->isOver());
        quiz->isOver() ? showResult(*quiz) : showQuestion(*quiz);
    }

private:
    static std::string nameOf(int option) { return fmt::format("option.{}", option); }
    Parts partsOf(int option) { return Parts(part(nameOf(option))); }

    void showResult(const Quiz& quiz) {
        setClaim("btnGet", claimState(true, quiz.AwardState == 1));
        setText("lbTrueCount", formatText(Right, quiz.TrueCount));
        showAwards(part("awards"), quiz.award());
    }

    void showQuestion(const Quiz& quiz) {
        const std::pair asked{quiz.SubjectIndex, quiz.UniqueIndex};
        // A new question clears the choice, while a refresh on the same one, such as after news of
        // another activity, keeps it.
        if (std::exchange(asked_, asked) != asked) choose(0);
        setDigits("dgProgress", fmt::format("{}/{}", quiz.SubjectIndex, quiz.SubjectCount));
        setDigits("dgRight", quiz.TrueCount);
        const auto* question = g_ActCrazyAnswerLibsTable.getRecord(quiz.UniqueIndex);
        // Without a record in the library, the progress and the number of right answers are still
        // up to date.
        if (!question) return;
        setText("lbQuestion", fmt::format("{}.{}", quiz.SubjectIndex, question->content.text));
        for (int option = 1; option <= kOptions; ++option) {
            const std::string& answer = question->answersItem.number(option).text;
            // Option 1 becomes A and option 4 becomes D.
            partsOf(option).setText("lbOption", fmt::format("{:c}.{}", 'A' + option - 1, answer));
        }
    }

    /// 0 for none.
    void choose(int chosen) {
        currAnswer_ = chosen;
        for (int option = 1; option <= kOptions; ++option)
            partsOf(option).setShown("chosen", option == chosen);
    }

    void onSure() {
        // Noted before the request leaves, because takeQuizProgress() overwrites the stored number
        // before the event is sent. The question is named by asked_, so the choice goes with the
        // one that was on show.
        rightBefore_ = standing<Quiz>("CrazyAnswer").value_or(Quiz()).TrueCount;
        ask::WS_ActivityAct_CrazyAnswerCommit_Req(asked_.first, asked_.second, currAnswer_);
    }

    void tellWhetherRight() {
        // Taking the number away limits it to one bubble for each commit, and without one nothing
        // is said. From 2 to 3 the answer was right; from 2 to 2 it was wrong.
        const auto before = std::exchange(rightBefore_, std::nullopt);
        if (!before) return;
        const bool isRight = standing<Quiz>("CrazyAnswer").value_or(Quiz()).TrueCount > *before;
        g_Bubble.bubbleInfo(isRight ? WasRight : WasWrong);
    }

    // The award's answer sends the same event as a commit. A number left over from before would
    // bring a bubble about an answer here.
    void onGet() {
        rightBefore_.reset();  // the last answer may have been judged unheard
        ask::WS_ActivityAct_CrazyAnswerGetAward_Req();
    }

    /// For the question that is shown.
    int currAnswer_ = 0;
    /// Its place in the quiz and in the library.
    std::pair<int, int> asked_;
    /// Right answers, until the server has judged the next one.
    std::optional<int> rightBefore_;
};

const WelfareTabs registered = {
    {EActivityType::Answer, Title, &qyGiftHandler::hasAnswerGift, welfarePage<qyActivityWnd_Answer>}};

}  // namespace
