/*
 * Fills the list with one row for each main task, joining the id and state that the server told
 * with the words, award and link of the table. A row can ask the server for the award or follow
 * its link by goTo; neither changes the list, which is new only after a refresh.
 */
#include "gamelogic/task/MainPage.h"

#include "gamecore/player/told.h"
#include "gamecore/player/waitingAwards.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "gamelogic/task/TaskRow.h"
#include "protocol/records/Tasks.h"
#include "protocol/task/Messages.h"
#include "tables/task/qyMainTaskTable.h"

namespace {

std::string iconOf(EMainTaskType type) {
    // Types without an entry share task.jpg, while RoleLevel gets image/icon/fun/star.jpg.
    static const std::map<EMainTaskType, std::string_view> names = {
        {EMainTaskType::RoleLevel, "star"},
        {EMainTaskType::GameLevelNormal, "fight"},
        {EMainTaskType::GameLevelElite, "hero"},
        {EMainTaskType::FightValue, "formation"},
    };
    const auto name = names.find(type);
    return fmt::format("image/icon/fun/{}.jpg", name == names.end() ? "task" : name->second);
}

// "WarPath" is opened directly and doesn't reach execLink.
void goTo(const std::string& link) {
    if (link == "WarPath")
        showWarPath();
    else
        qyLinkHelper::execLink(link);
}

void showTask(Row& row, const MainTask& entry) {
    // Copied for the claim handler, which may run when entry is gone.
    const int id = entry.TaskId;
    const qyMainTaskRecord& task = g_MainTaskTable.getOrEmpty(id);
    const auto words = g_MainTaskTable.getTitleAndDesc(id);
    TaskRow{.icon = iconOf(task.type),
            .title = words.title,
            .desc = words.desc,
            .awards = task.award,
            .state = entry.State,
            .claim = [id] { ask::WS_MainTask_Award_Req(id); },
            .link = task.linkUrl,
            .go = [link = task.linkUrl] { goTo(link); }}
        .showIn(row);
}

}  // namespace

void MainPage::refresh() { list().fill(waitingFirst(told<std::vector<MainTask>>()), showTask); }
