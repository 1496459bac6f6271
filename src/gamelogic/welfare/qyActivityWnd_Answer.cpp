#include "base/event/qyGameEvent.h"
#include "base/text/qyLanguage.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/welfare/WelfarePage.h"
#include "tables/common/ClaimState.h"
#include "tables/welfare/qyActCrazyAnswerLibsTable.h"

namespace {

constexpr int kOptions = 4;
enum Text { Title = 10004, ChooseFirst = 10070, Right = 11516 };

/// Of the first band that counts so many right answers.
std::vector<Award> getAwardList(const Value& bands, double right) {
    for (const Value& band : bands.items()) {
        const Value& range = band["Num"];
        if (range.isTable() && range["LeftValue"].number() <= right && right <= range["RightValue"].number())
            return readAwards(band["AwardList"]);
    }
    return {};
}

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
        onTap("btnGet", onGet);
        wnd.on(qyGameEvent::Event_CrazyAnswerCommit_Ack, [this] { refresh(); });
    }

    void refresh() override {
        const Value& quiz = told("CrazyAnswer");
        if (!quiz.isTable()) return;
        const bool isOver = quiz["SubjectIndex"].number() > quiz["SubjectCount"].number();
        setShown("question", !isOver);
        setShown("result", isOver);
        isOver ? showResult(quiz) : showQuestion(quiz);
    }

private:
    static std::string nameOf(int option) { return fmt::format("option.{}", option); }
    Parts partsOf(int option) { return Parts(part(nameOf(option))); }

    void showResult(const Value& quiz) {
        const bool isTaken = quiz["AwardState"].integer() == 1;
        setClaim("btnGet", claimState(true, isTaken));
        setText("lbTrueCount", formatText(Right, quiz["TrueCount"]));
        showAwards(part("awards"), getAwardList(quiz["AwardList"], quiz["TrueCount"].number()));
    }

    void showQuestion(const Value& quiz) {
        const std::pair asked{quiz["SubjectIndex"].integer(), quiz["UniqueIndex"].integer()};
        if (std::exchange(asked_, asked) != asked) choose(0);
        const std::string number = numberText(quiz["SubjectIndex"].number());
        setDigits("dgProgress", number + "/" + numberText(quiz["SubjectCount"].number()));
        setDigits("dgRight", quiz["TrueCount"].number());
        const auto* question = g_ActCrazyAnswerLibsTable.getRecord(quiz["UniqueIndex"].integer());
        if (!question) return;
        setText("lbQuestion", number + "." + question->content.text);
        for (int option = 1; option <= kOptions; ++option) {
            const std::string& answer = question->answersItem.number(option).text;
            partsOf(option).setText("lbOption", fmt::format("{:c}.{}", 'A' + option - 1, answer));
        }
    }

    /// 0 for none.
    void choose(int chosen) {
        currAnswer_ = chosen;
        for (int option = 1; option <= kOptions; ++option)
            partsOf(option).setShown("chosen", option == chosen);
    }

    void onSure() const {
        const Value& quiz = told("CrazyAnswer");
        g_WsMsgHandler->WS_ActivityAct_CrazyAnswerCommit_Req(quiz["SubjectIndex"], quiz["UniqueIndex"],
                                                             currAnswer_);
    }

    static void onGet() { g_WsMsgHandler->WS_ActivityAct_CrazyAnswerGetAward_Req(); }

    /// For the question that is shown.
    int currAnswer_ = 0;
    /// Its place in the quiz and in the library.
    std::pair<int, int> asked_;
};

const WelfareTabs registered = {
    {EActivityType::Answer, Title, &qyGiftHandler::hasAnswerGift, welfarePage<qyActivityWnd_Answer>}};

}  // namespace
