/*
 * Fetches the quests of one category and looks after the rows made from them. A derived list calls
 * Request or RequestWithPictures and then AddRow, which connects each row's signals through Adopt.
 * Quests missing from the master data are dropped as soon as the answer arrives, so later steps
 * can use a quest's master row without testing it.
 */
#include "game/screens/quest/list/QuestBaseController.h"

#include "engine/base/Log.h"
#include "game/data/master/MasterContainer.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/quest/list/QuestSceneController.h"
#include "game/screens/quest/list/QuestUIController.h"
#include "game/server/Send.h"
#include "game/server/requests/QuestRequests.h"
#include "game/ui/DataSort.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {
namespace {

const auto questBaseCheck = PartsCheck::Of<QuestBaseController::Parts>(PathConstant::Quest::Path, "QuestListSheet");

// The predicate for erase_if: true removes the quest.
bool IsUnknown(const api::UserQuest& quest) {
    if (MasterContainer::GetQuestMaster(quest.quest_id)) return false;
    Log::Warn("The quest {} is left out: the master data does not know it.", quest.quest_id);
    return true;
}

} // namespace

QuestBaseController::QuestBaseController(QuestUIController& ui, Labels emptyText) : ui(ui), emptyText(emptyText) {}

void QuestBaseController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.emptyText->SetText(Localization::GetText(emptyText));
}

Task<bool> QuestBaseController::Request(int category) {
    LayerController::ShowWaiting();
    const auto answer = co_await Send(api::QuestGetRequest{{.category = category}});
    LayerController::HideWaiting();
    // A failed request empties the list too, so the quests of an earlier request do not linger.
    quests = answer ? answer->user_quest : std::vector<api::UserQuest>();
    std::erase_if(quests, IsUnknown);
    // Set after the filter, so the text also appears when the server sent only unknown quests.
    parts.emptyText.SetActive(quests.empty());
    co_return bool(answer);
}

Task<> QuestBaseController::RequestWithPictures(int category) {
    // The result can be ignored: after a refusal `quests` is empty, and the sort and the loading
    // have nothing to work on.
    co_await Request(category);
    DataSort::Sort(quests, DataSort::Ascending(&api::UserQuest::sort_order));
    co_await LoadPictures();
}

Task<> QuestBaseController::LoadPictures() {
    std::vector<std::string> archives;
    // Relies on Request having removed the quests without a master row, since the lookup is
    // dereferenced at once.
    for (const api::UserQuest& quest : quests)
        archives.push_back(MasterContainer::GetQuestMaster(quest.quest_id)->resource_path);
    co_await SceneController().LoadArchives(std::move(archives));
}

void QuestBaseController::Adopt(QuestContent& row) {
    rows.emplace_back(row);
    // The row is captured by reference. These handlers are run by the row's own signals, so the
    // row exists whenever one is called.
    row.Clicked.Connect(this, [this, &row] { OnClickContent(row); });
    row.MissionsHeld.Connect(this, [this, &row] { ui->ShowMissions(row); });
    row.MissionsReleased.Connect(this, [this] { ui->HideMissions(); });
}

void QuestBaseController::OnClickContent(QuestContent& row) {
    SceneController().CheckStamina(row.Info());
}

void QuestBaseController::TweenOutFinish() {
    // Nodes and handles are dropped together, so the next Create starts without rows. `quests`
    // keeps its content until the next Request.
    parts.content->DestroyChildren();
    rows.clear();
    GetNode().SetActive(false);
}

QuestSceneController& QuestBaseController::SceneController() const {
    return ui->SceneController();
}

} // namespace orvane
