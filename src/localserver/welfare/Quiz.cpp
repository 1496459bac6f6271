/*
 * Asks the player one library question after another and counts the right answers. A new day
 * starts the quiz at its first question, judge moves it on with each accepted answer, and claim
 * hands out the award once the quiz is over. What was earned but not claimed is added to the
 * awards left at the end of the day. SubjectIndex and the server's day together choose the
 * question, so ask has to run after the index changes.
 */
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/welfare/StandingActivity.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"
#include "tables/welfare/qyActCrazyAnswerLibsTable.h"

// Ten questions a day, and an award for those that were answered right.
namespace {

const StandingActivity<Quiz> kQuiz{"CrazyAnswer"};

/// Each day goes on in the library where the last one ended.
void ask(Quiz& quiz) {
    const auto& library = g_ActCrazyAnswerLibsTable.records();
    // Counts questions through all days and wraps at the end of the library. With 10 a day and 25
    // in the library, day 3 begins at 30 % 25 = 5 and day 4 at 40 % 25 = 15.
    const auto number = static_cast<std::size_t>(serverDay() * quiz.SubjectCount + quiz.SubjectIndex - 1);
    quiz.UniqueIndex = library.empty() ? 0 : library[number % library.size()].index;
}

// Takes the operators' settings first and then clears the progress. The index must be 1 before ask
// reads it.
const OnNewDay begun{[](Role& role) {
    Quiz quiz = kQuiz.offered(role);
    quiz.SubjectIndex = 1;
    quiz.TrueCount = quiz.AwardState = 0;
    ask(quiz);
    kQuiz.keep(role, quiz);
}};

// Saves the quiz as well as telling it, so it needs the final state. The record is stored under
// one name and answered under another.
Value tellQuiz(Role& role, const Quiz& quiz) {
    return Value::record({{"ActCrazyAnswer", kQuiz.keep(role, quiz)["CrazyAnswer"]}});
}

Reply judge(const Request& request) {
    Quiz quiz = kQuiz.of(request.role);
    // Both numbers must match the current question. An answer sent twice is refused the second
    // time, as SubjectIndex has moved on by then, after a wrong answer too.
    const bool isAsked = request.body["SubjectIndex"].integer() == quiz.SubjectIndex &&
                         request.body["UniqueIndex"].integer() == quiz.UniqueIndex;
    if (quiz.isOver() || !isAsked) return EErrorCode::IllegalRequest;
    const int right = g_ActCrazyAnswerLibsTable.getOrEmpty(quiz.UniqueIndex).answerIndex;
    if (request.body["Answer"].integer() == right) ++quiz.TrueCount;
    ++quiz.SubjectIndex;
    ask(quiz);
    return tellQuiz(request.role, quiz);
}

Reply claim(const Request& request) {
    Quiz quiz = kQuiz.of(request.role);
    if (!quiz.isOver()) return EErrorCode::TaskNotDone;
    if (quiz.AwardState == 1) return EErrorCode::AwardTaken;
    quiz.AwardState = 1;
    giveAwards(request.role, quiz.award());
    return tellQuiz(request.role, quiz);
}

// Needs the quiz as the day left it: begun clears the count and the state that this reads.
const OnDayOver mailed{"quiz", [](Role& role, std::vector<Award>& left) {
                           const Quiz quiz = kQuiz.of(role);
                           if (quiz.isOver() && quiz.AwardState != 1)
                               std::ranges::copy(quiz.award(), std::back_inserter(left));
                       }};
const RegisterServices<EFuncType::Activity> services{
    {MSG_ID::WS_ActivityAct_CrazyAnswerCommit_Req, judge},
    {MSG_ID::WS_ActivityAct_CrazyAnswerGetAward_Req, claim},
};

}  // namespace
