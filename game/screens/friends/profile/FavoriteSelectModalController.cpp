/*
 * Shows the characters the player may choose as favourite and sends the one that is tapped. The
 * rows come from the panel's profile and carry the values for the three sort types given to the
 * base dialog. Tapping the present favourite closes the dialog without a request. For another one
 * the server is asked first; then the panel changes its profile and picture, the global player
 * data follows, and the dialog fades out.
 */
#include "game/screens/friends/profile/FavoriteSelectModalController.h"

#include "engine/base/Log.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/Archives.h"
#include "game/screens/friends/profile/PlayerInfoBasePanelController.h"
#include "game/server/Send.h"
#include "game/ui/InputLock.h"
#include "game/ui/icon/CharacterIconFrame.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {
namespace {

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
    // The dialog holds one sample row; each candidate is a copy of it, named and activated in
    // FillRow.
    const Part<Node> pattern(Front(), favoriteRowName);
    std::vector<Row> made;
    for (const api::FavoriteCharacter& owned : panel->Profile().favorite_character) {
        const auto master = MasterContainer::GetCharacterMaster(owned.character_id);
        // Rarity and icon both need the master data, so a character without it is left out.
        if (!master) continue;
        Node& row = pattern->Copy();
        FillRow(row, CharacterData(master));
        // These three values match the sort types Rarity, GetTime and Level. Rarity is the same
        // for every owner and comes from the master data; the other two belong to the player's own
        // entry.
        made.push_back({.node = row, .rarity = master->rarity, .getTime = owned.get_time, .level = owned.level});
    }
    return made;
}

void FavoriteSelectModalController::FillRow(Node& row, const CharacterData& character) {
    const int id = character.MasterData()->character_id;
    row.SetName(std::to_string(id));
    row.SetActive(true);
    const auto looks = BindParts<CandidateParts>(row);
    CharacterIconFrame::Create(*looks.icon).Initialize(character);
    // Frame and mark are set once, when the row is built. They are not refreshed after a change,
    // since the dialog then fades out.
    looks.chosenFrame.SetActive(IsFavorite(id));
    looks.chosenMark.SetActive(IsFavorite(id));
    SetButtonEvent(*row.Get<Button>(), {this, [this, id] { Choose(id); }});
}

bool FavoriteSelectModalController::IsFavorite(int characterId) const {
    // Compares with the profile, which ApplyFavoriteCharacter updates after the server has agreed.
    // Until then the old character counts as the favourite.
    return characterId == panel->Profile().player_information.character_id;
}

void FavoriteSelectModalController::Choose(int characterId) {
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
    LayerController::ShowWaiting();
    if (co_await Send(api::PlayerChangeFavoriteCharacterRequest{{characterId}}, {.handlesRefusals = true})) {
        // Waits until the new picture is loaded and the old one has gone out, so the dialog and
        // the waiting display stay up during that time.
        co_await panel->ApplyFavoriteCharacter(characterId);
        GlobalMemoryData::Player().favoriteCharacter.character_id = characterId;
        FadeOut(DialogAnswer::Ok);
    } else {
        Log::Debug("お気に入り変更エラー");
    }
    // Both outcomes come through here, so a refusal also ends the waiting display and the player
    // can choose again.
    LayerController::HideWaiting();
}

} // namespace orvane
