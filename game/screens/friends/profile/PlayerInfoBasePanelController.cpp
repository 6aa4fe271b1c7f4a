/*
 * Builds the view of the player's own profile and keeps it in step with what the editors change.
 * OnCreate puts the shared player detail into the main area, switches it to its own-profile form
 * and connects the three edit buttons. The profile record holds the accepted state, while
 * commentInfo is a working copy that the comment dialogs edit. The Apply methods write an accepted
 * change into the record and redraw what depends on it.
 */
#include "game/screens/friends/profile/PlayerInfoBasePanelController.h"

#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/friends/MakeUserComment.h"
#include "game/screens/friends/detail/PlayerDetailViewParty.h"
#include "game/screens/friends/detail/PlayerStanding.h"
#include "game/screens/friends/profile/NameChangeModalController.h"
#include "game/screens/friends/profile/ProfileDialogs.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ShowSprite.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {
namespace {

using PathConstant::Common::Dialog::PlayerDetail;
using Panel = PlayerInfoBasePanelController;

constexpr char playerInfoTemplate[] = "PlayerInfoTop";

const auto playerInfoBasePanelChecks = {
    PartsCheck::Of<Panel::Parts>(Archives::playerInfo, playerInfoTemplate),
    PartsCheck::Of<Panel::DetailParts>(PlayerDetail::Path, PlayerDetail::AssetDialog)};

} // namespace

Panel& PlayerInfoBasePanelController::Create(Node& parent, Shared<PlayerRecord> profile) {
    return Instantiate(playerInfoTemplate, parent).Add<Panel>(std::move(profile));
}

void PlayerInfoBasePanelController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    detail = BindParts<DetailParts>(Instantiate(PlayerDetail::AssetDialog, *parts.mainArea));
    // The detail and its parts must exist before the editors are connected, because two of the
    // three buttons belong to it.
    BindEditor(*detail.editName, &Panel::OpenNameChangeModal);
    BindEditor(*detail.editComment, &Panel::OpenCommentChangeModal);
    BindEditor(*parts.changeFavorite, &Panel::OpenFavoriteSelectModal);

    const api::PlayerInformation& player = profile->player_information;
    ShowOwnParts();
    parts.userKey->SetText(GlobalMemoryData::Player().header.user_key);
    ShowSprite(detail.medal, SpriteConstant::GetMedalResourcePath(player.medal_id));
    // The argument is the very string that ApplyUserName assigns to, which std::string allows. The
    // call is made for its other effects: the shown name and the global player data.
    ApplyUserName(player.user_name);
    // Fills the working copy, which starts as three zeros, before an editor can read it.
    ResetCommentIDs();
    ShowStanding();
    BindParts<PlayerDetailViewParty>(*detail.party).ShowOwn(profile->player_party, player.user_id);
    SetFavoriteCharacterImage();
}

void PlayerInfoBasePanelController::ShowOwnParts() {
    // The detail has parts for one's own profile and for that of another player. Each is set
    // explicitly, so the result does not depend on how the template was saved.
    detail.ownHeader.SetActive(true);
    detail.ownButtons.SetActive(true);
    detail.otherHeader.SetActive(false);
    detail.followButtons.SetActive(false);
    detail.favoriteButton.SetActive(false);
}

void PlayerInfoBasePanelController::ShowStanding() {
    // Takes the accepted ids rather than the working copy, so unsent edits never appear on the
    // profile.
    const auto [first, second, third] = AcceptedComment();
    detail.comment->SetText(MakeUserComment::Create(first, second, third, ""));
    BindParts<PlayerStanding>(*detail.standing).Show(profile->player_information, "");
}

void PlayerInfoBasePanelController::BindEditor(Button& button, void (Panel::*open)()) {
    // The member pointer is captured by value, so one helper serves all three editors.
    button.Clicked.Connect(this, [this, open] { (this->*open)(); });
}

void PlayerInfoBasePanelController::OpenNameChangeModal() {
    const auto apply = [this](const std::string& name) { ApplyUserName(name); };
    // The name is read when the dialog opens, so after a change the next dialog starts from the
    // new name.
    NameChangeModalController::CreateModal({this, apply}, profile->player_information.user_name).Show();
}

void PlayerInfoBasePanelController::OpenCommentChangeModal() {
    // The front dialog is hidden before the next one is shown. The edits survive the exchange
    // because they lie in commentInfo and not in a dialog.
    LayerController::HideDialogFront();
    CommentChangeModalController::CreateModal(*this).Show();
}

void PlayerInfoBasePanelController::OpenCommentSelectModal(int position) {
    LayerController::HideDialogFront();
    CommentSelectModalController::CreateModal(*this, position).Show();
}

void PlayerInfoBasePanelController::OpenFavoriteSelectModal() {
    FavoriteSelectModalController::CreateModal(*this).Show();
}

void PlayerInfoBasePanelController::ApplyUserName(const std::string& name) {
    profile->player_information.user_name = name;
    detail.name->SetText(name);
    GlobalMemoryData::Player().SetName(name);
}

Panel::CommentInfo PlayerInfoBasePanelController::AcceptedComment() const {
    const api::PlayerInformation& player = profile->player_information;
    return {player.comment_id1, player.comment_id2, player.comment_id3};
}

// Called after the server has accepted the working copy. From then on both states are equal and
// IsCommentChanged gives false until the next edit.
void PlayerInfoBasePanelController::ApplyCommentIDs() {
    api::PlayerInformation& player = profile->player_information;
    player.comment_id1 = commentInfo[0];
    player.comment_id2 = commentInfo[1];
    player.comment_id3 = commentInfo[2];
    ShowStanding();
}

Task<> PlayerInfoBasePanelController::ApplyFavoriteCharacter(int characterId) {
    // Must come before SetFavoriteCharacterImage, which takes the id from the profile and would
    // otherwise show the old character again.
    profile->player_information.character_id = characterId;
    // The new picture is loaded while the old one still shows, so there is no gap for loading
    // between going out and coming in.
    const LoadedAssets picture = co_await AppAssetManager::Load(UserContainer::GetCharacterKey(characterId));
    co_await PlayNamed(parts.favorite.GetNode(), "Out");
    SetFavoriteCharacterImage();
    StartInFavoriteCharacter();
}

void PlayerInfoBasePanelController::SetFavoriteCharacterImage() {
    const std::string archive = UserContainer::GetCharacterKey(profile->player_information.character_id);
    ShowSprite(parts.favorite, AppAssetManager::GetAsset<Sprite>(archive, SpriteConstant::CharImage::CutInCB));
}

void PlayerInfoBasePanelController::StartInFavoriteCharacter() {
    // Started without waiting for its end, which is why ApplyFavoriteCharacter finishes as the new
    // picture begins to move.
    PlayNamed(parts.favorite.GetNode(), "In");
}

} // namespace orvane
