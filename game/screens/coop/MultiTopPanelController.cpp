/*
 * Turns presses on the four buttons of the co-op top into signals. Recruit and entry each start a
 * routine that asks for a list and fires it; yell fires at once. Search first takes an id from a
 * dialog and then runs the same room fetch as entry, with that id in place of allRooms. A failed
 * fetch fires nothing, so listeners hear only of answers that came.
 */
#include "game/screens/coop/MultiTopPanelController.h"

#include "engine/base/Parsing.h"
#include "engine/ui/InputField.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/server/Send.h"
#include "game/server/requests/MultiRequests.h"
#include "game/ui/Button.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/ChoiceDialog.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

constexpr std::size_t searchIdDigits = 5;
constexpr int largestBadge = 99;

constexpr char inputIdTemplate[] = "MultiInputIdDialog";

struct IdParts {
    Part<Button> ok{"OkButton"};
    Part<InputField> field{"InputField"};
};

const auto multiInputIdDialogCheck = PartsCheck::Of<IdParts>(Archives::multiTop, inputIdTemplate);

// Takes the id of the room to search for.
class MultiInputIdDialog : public ChoiceDialog<std::string> {
    void Initialize() override {
        const auto parts = BindParts<IdParts>(Front());
        SetText("マルチバトルID入力");
        parts.field->SetCharacterLimit(searchIdDigits);
        // The lambda keeps its own copy of the field's part, because parts is gone once Initialize
        // returns.
        SetButtonEvent(*parts.ok, {this, [this, field = parts.field] { Decide(field->GetText()); }});
    }
};

struct TopParts {
    Part<Button> recruit{"RecruitmentButton"};
    Part<Button> entry{"EntryButton"};
    Part<Button> search{"IdSearchButton"};
    Part<Button> yell{"YellButton"};
};

const auto multiTopPanelCheck = PartsCheck::Of<TopParts>(Archives::multiTop, "MultiTop");

Task<> TellInvalidId() {
    return Tell({.title = "IDが無効です", .text = "入力されたIDが無効のものです。"});
}

} // namespace

void MultiTopPanelController::OnCreate() {
    const auto parts = BindParts<TopParts>(GetNode());
    parts.recruit->Clicked.Connect(this, [this] { Start(FetchQuests()); });
    parts.entry->Clicked.Connect(this, [this] { Start(FetchRooms(allRooms)); });
    parts.search->Clicked.Connect(this, [this] { Start(SearchById()); });
    parts.yell->Clicked.Connect(this, [this] { YellClicked.Fire(); });
    // At 0 the badge is left untouched; 99 shows as "99", 100 as "99+".
    if (supportRequestNumber > 0)
        parts.yell->SetBadgeText(supportRequestNumber > largestBadge ? "99+" : std::to_string(supportRequestNumber));
}

void MultiTopPanelController::OnEnable() {
    PlayNamed(GetNode(), "TweenIn");
}

Routine MultiTopPanelController::FetchQuests() {
    const InputHold hold;
    const auto answer = co_await ShowWaitingFor(Send(api::MultiGetRequest{}));
    if (!answer) co_return;
    QuestsFetched.Fire(answer->multi_battle_list);
}

Routine MultiTopPanelController::FetchRooms(int roomId) {
    const InputHold hold;
    const std::optional<RoomMatching> found = co_await RoomMatching::Fetch(roomId);
    if (!found) co_return;
    // A searched id can fail in two ways, told apart here: the server knows no such room, or it
    // does but no room is left to join. The first test must precede the second, or an unknown id
    // would be reported as a finished battle. For allRooms an empty list is no error and is passed
    // on.
    if (roomId != allRooms && !found->serverKnowsAny) co_return co_await TellInvalidId();
    if (roomId != allRooms && found->rooms.empty())
        co_return co_await Tell(
            {.title = "マルチバトルが終了していました", .text = "参戦しようしとしたマルチバトルが終了しています。"});
    RoomsFound.Fire(roomId, found->rooms);
}

Routine MultiTopPanelController::SearchById() {
    const std::optional<std::string> typed = co_await OpenDialog<MultiInputIdDialog>(inputIdTemplate).Choose();
    // Leaving the dialog without a value ends the search silently; only a typed id can be called
    // invalid.
    if (!typed) co_return;
    const int roomId = ParseNumber<int>(*typed).value_or(0);
    // The length is taken from the parsed number, not from the text. Text that is no number
    // becomes 0, one digit long, and is refused; so is "01234", which shrinks to 1234.
    if (std::to_string(roomId).size() != searchIdDigits) co_return co_await TellInvalidId();
    co_await FetchRooms(roomId);
}

} // namespace orvane
