/*
 * Holds the dialogs that edit the comment and the favourite character of the player's profile. The
 * comment editor and its word picker take turns on the screen and share the panel's working copy
 * of three word ids; the editor sends it, the picker just changes one id. The favourite picker
 * stands alone and sends its choice directly. Both requests change the panel after the server has
 * accepted them, so a refusal leaves the profile as it was.
 */
#include "game/screens/friends/profile/ProfileDialogs.h"

#include "engine/base/Log.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/Archives.h"
#include "game/screens/friends/MakeUserComment.h"
#include "game/screens/friends/profile/PlayerInfoBasePanelController.h"
#include "game/server/Send.h"
#include "game/ui/InputLock.h"
#include "game/ui/icon/CharacterIconFrame.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

constexpr char commentChangeTemplate[] = "CommentChangePanel";

struct CommentChangeParts {
    // The index of a button is the index of its word in the panel's comment, so the order here
    // must match that of the ids.
    std::array<Part<Button>, 3> words{Part<Button>("Button1"), Part<Button>("Button2"), Part<Button>("Button3")};
    Part<Button> cancel{"CancelButton"};
    Part<Button> change{"ChangeButton"};
};

const auto commentChangeModalCheck = PartsCheck::Of<CommentChangeParts>(Archives::playerInfo, commentChangeTemplate);

constexpr char commentSelectTemplate[] = "CommentSelectPanel";
constexpr char commentRowName[] = "BaseButton";

struct WordParts {
    Part<Button> inUse{"ButtonOn"};
    Part<Button> unused{"ButtonOff"};
};

// The picker's own parts are looked for in the whole template, and the two looks of a word inside
// its sample row.
const auto commentSelectModalChecks = {
    PartsCheck::Of<SortedPickerDialog::Parts>(Archives::playerInfo, commentSelectTemplate),
    PartsCheck::Of<WordParts>(Archives::playerInfo, commentSelectTemplate, commentRowName)};

constexpr char favoriteSelectTemplate[] = "FavoriteSelectPanel";
constexpr char favoriteRowName[] = "BaseCharaIcon";

struct CandidateParts {
    Part<Node> icon{"IconPanel"};
    Part<Node> chosenFrame{"NowSelectFrame"};
    Part<Node> chosenMark{"NowSelectIcon"};
};

const auto favoriteSelectModalChecks = {
    PartsCheck::Of<SortedPickerDialog::Parts>(Archives::playerInfo, favoriteSelectTemplate),
    PartsCheck::Of<CandidateParts>(Archives::playerInfo, favoriteSelectTemplate, favoriteRowName)};

} // namespace

CommentChangeModalController& CommentChangeModalController::CreateModal(PlayerInfoBasePanelController& panel) {
    return CreateDialog<CommentChangeModalController>(commentChangeTemplate, DialogSizeType::MEDIUM, panel);
}

void CommentChangeModalController::Initialize() {
    const auto parts = BindParts<CommentChangeParts>(Front());
    SetText("コメント変更");
    for (int position = 0; position < std::ssize(parts.words); ++position) {
        Button& word = *parts.words[position];
        // Read from the working copy at creation. The labels need no refresh, because a pick comes
        // back to a new editor.
        word.SetLabelText(MakeUserComment::Word(panel->GetCommentInfo()[position]));
        SetButtonEvent(word, {this, [this, position] { panel->OpenCommentSelectModal(position); }});
    }
    SetAnswerButton(*parts.cancel, DialogAnswer::Closed);
    SetButtonEvent(*parts.change, {this, [this] { OnButtonChange(); }});
    // The cancel button gives this answer too, so cancelling restores the accepted comment.
    SetOnAnswer(DialogAnswer::Closed, {this, [this] { panel->ResetCommentIDs(); }});
}

void CommentChangeModalController::OnButtonChange() {
    // Compares the ids place by place: {4, 9, 7} against an accepted {9, 4, 7} is a change,
    // although the words are the same. Picking a word and then the old one again is none.
    if (!panel->IsCommentChanged()) {
        Log::Debug("コメントに変更が無い");
        Close();
    } else {
        Start(RequestUpdateComment());
    }
}

// After a refusal it stays open, with the edits.
Routine CommentChangeModalController::RequestUpdateComment() {
    const InputHold hold;
    // Taken before the wait, as a value of its own. The panel later applies its array and not this
    // copy, so the two must still agree when the answer arrives.
    const auto words = panel->GetCommentInfo();
    // Declared after the input hold and therefore destroyed before it, whichever way the routine
    // ends.
    const WaitingIndicator waiting;
    if (co_await Send(
            api::PlayerChangeCommentRequest{
                {.comment_id1 = words[0], .comment_id2 = words[1], .comment_id3 = words[2]}},
            {.handlesRefusals = true})) {
        // Makes the working copy the accepted comment and redraws it, before the dialog starts to
        // fade.
        panel->ApplyCommentIDs();
        FadeOut(DialogAnswer::Ok);
    } else {
        Log::Debug("コメントエラー");
    }
}

CommentSelectModalController& CommentSelectModalController::CreateModal(PlayerInfoBasePanelController& panel,
                                                                        int position) {
    return CreateDialog<CommentSelectModalController>(commentSelectTemplate, DialogSizeType::MEDIUM, panel, position);
}

CommentSelectModalController::CommentSelectModalController(Handle<PlayerInfoBasePanelController> panel, int position)
    : SortedPickerDialog(AppLocalSettings::Key::PlayerInfoCommentSort, {SortType::Dictionary, SortType::GetTime}),
      panel(std::move(panel)),
      position(position) {}

void CommentSelectModalController::Initialize() {
    SetText("コメント変更用ワード選択");
    // Set here for closing; a tapped word and the cancel button open the editor through their own
    // methods.
    SetOnAnswer(DialogAnswer::Closed, {this, [this] { panel->OpenCommentChangeModal(); }});
    SortedPickerDialog::Initialize();
}

std::vector<SortedPickerDialog::Row> CommentSelectModalController::MakeRows() {
    const Part<Node> pattern(Front(), commentRowName);
    std::vector<Row> made;
    for (const api::UserComment& owned : panel->Profile().user_comment) {
        const auto master = MasterContainer::GetCommentMaster(owned.comment_id);
        // A word the master data does not know has no text to show and no place to sort by, so it
        // is passed over.
        if (!master) continue;
        Node& row = pattern->Copy();
        FillRow(row, owned.comment_id, master->comment);
        // The values for the sort types Dictionary and GetTime; rarity and level stay unset, as
        // this picker does not offer them.
        made.push_back({.node = row, .dictionaryPlace = master->sort_order, .getTime = owned.get_time});
    }
    return made;
}

void CommentSelectModalController::FillRow(Node& row, int commentId, const std::string& word) {
    row.SetName(fmt::format("Word_{}", commentId));
    row.SetActive(true);
    const auto looks = BindParts<WordParts>(row);
    // A word counts as in use in whichever of the three places it stands, so the word being
    // replaced is lit as well.
    const bool isInUse = std::ranges::count(panel->GetCommentInfo(), commentId) != 0;
    looks.inUse.SetActive(isInUse);
    looks.unused.SetActive(!isInUse);

    // One of the two looks is active, and that one alone gets the text and the tap.
    Button& button = isInUse ? *looks.inUse : *looks.unused;
    button.SetLabelText(word);
    SetButtonEvent(button, {this, [this, commentId] { Choose(commentId); }});
}

void CommentSelectModalController::Choose(int commentId) {
    // Writes through the reference into the panel: for position 2, {4, 9, 7} and word 5 give {4,
    // 9, 5}. The bounds check of at() throws for a position beyond the three. It has to come
    // before the editor opens, since that reads its labels at creation.
    panel->GetCommentInfo().at(position) = commentId;
    panel->OpenCommentChangeModal();
}

void CommentSelectModalController::OnButtonCancel() {
    panel->OpenCommentChangeModal();
}

FavoriteSelectModalController& FavoriteSelectModalController::CreateModal(PlayerInfoBasePanelController& panel) {
    auto& dialog = CreateDialog<FavoriteSelectModalController>(favoriteSelectTemplate, DialogSizeType::LARGE, panel);
    dialog.SetText("お気に入りキャラ選択");
    return dialog;
}

FavoriteSelectModalController::FavoriteSelectModalController(Handle<PlayerInfoBasePanelController> panel)
    : SortedPickerDialog(AppLocalSettings::Key::PlayerInfoFavoriteSort,
                         {SortType::Rarity, SortType::GetTime, SortType::Level}),
      panel(std::move(panel)) {}

std::vector<SortedPickerDialog::Row> FavoriteSelectModalController::MakeRows() {
    const Part<Node> pattern(Front(), favoriteRowName);
    std::vector<Row> made;
    for (const api::FavoriteCharacter& owned : panel->Profile().favorite_character) {
        const auto master = MasterContainer::GetCharacterMaster(owned.character_id);
        // A character without master data has neither rarity nor icon to offer and gets no row.
        if (!master) continue;
        Node& row = pattern->Copy();
        FillRow(row, CharacterData(master));
        // Each of the three sort types of this picker finds its value here; the time and the level
        // are those of the player's own character.
        made.push_back({.node = row, .rarity = master->rarity, .getTime = owned.get_time, .level = owned.level});
    }
    return made;
}

void FavoriteSelectModalController::FillRow(Node& row, const CharacterData& character) {
    // The id is copied into the tap handler below, because the character data passed in is a
    // temporary that ends with the call.
    const int id = character.MasterData()->character_id;
    row.SetName(std::to_string(id));
    row.SetActive(true);
    const auto looks = BindParts<CandidateParts>(row);
    CharacterIconFrame::Create(*looks.icon).Initialize(character);
    // At most the row with the profile's present character id is marked.
    looks.chosenFrame.SetActive(IsFavorite(id));
    looks.chosenMark.SetActive(IsFavorite(id));
    SetButtonEvent(*row.Get<Button>(), {this, [this, id] { Choose(id); }});
}

bool FavoriteSelectModalController::IsFavorite(int characterId) const {
    return characterId == panel->Profile().player_information.character_id;
}

void FavoriteSelectModalController::Choose(int characterId) {
    // Saves a request that would change nothing; the dialog closes as if left without a choice.
    if (IsFavorite(characterId)) {
        Log::Debug("お気に入り選択に変更が無い");
        Close();
    } else {
        Start(RequestUpdateFavoriteCharacter(characterId));
    }
}

// After a refusal it stays open.
Routine FavoriteSelectModalController::RequestUpdateFavoriteCharacter(int characterId) {
    const InputHold hold;
    const WaitingIndicator waiting;
    if (co_await Send(api::PlayerChangeFavoriteCharacterRequest{{characterId}}, {.handlesRefusals = true})) {
        // The panel updates its profile, loads the new picture and lets the old one go out before
        // this returns. The input hold and the waiting indicator live through that as well as
        // through the request.
        co_await panel->ApplyFavoriteCharacter(characterId);
        // The global player data keeps its own favourite id beside the profile's, so both have to
        // be set.
        GlobalMemoryData::Player().favoriteCharacter.character_id = characterId;
        FadeOut(DialogAnswer::Ok);
    } else {
        Log::Debug("お気に入り変更エラー");
    }
}

} // namespace orvane
