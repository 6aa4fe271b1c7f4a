#include "game/screens/friends/detail/CommonPlayerDetailDialog.h"

#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/friends/detail/PlayerDetailViewHeader.h"
#include "game/screens/friends/detail/PlayerDetailViewParty.h"
#include "game/screens/friends/detail/PlayerDetailViewUser.h"

namespace orvane {
namespace {

using PathConstant::Common::Dialog::PlayerDetail;

struct PlayerDetailView {
    Part<Node> user{"UserInfo"};
    Part<Node> header{"HeaderInfo"};
    Part<Node> party{"PartyInfo"};
};

const auto commonPlayerDetailDialogCheck =
    PartsCheck::Of<PlayerDetailView>(PlayerDetail::Path, PlayerDetail::AssetDialog);

} // namespace

std::vector<std::string> CommonPlayerDetailDialog::ArchivesFor(const PlayerRecord& player) {
    std::vector<std::string> paths{PlayerDetail::Path, PathConstant::Common::UI::IconFrame::Path};
    const api::PlayerParty& party = player.player_party;
    for (const auto* members : {&party.main_character_list, &party.support_character_list})
        for (const api::PlayerPartyCharacter& member : *members) {
            if (MasterContainer::GetCharacterMaster(member.character_id))
                paths.push_back(UserContainer::GetCharacterKeyIcon(member.character_id));
            if (const auto weapon = MasterContainer::GetWeaponMaster(member.weapon_id))
                paths.push_back(weapon->resource_path);
        }
    if (const auto guardian = PlayerDetailViewParty::GuardianOf(party)) paths.push_back(guardian->resource_path);
    return paths;
}

CommonPlayerDetailDialog& CommonPlayerDetailDialog::Open(Shared<PlayerRecord> player) {
    return OpenDialog<CommonPlayerDetailDialog>(PlayerDetail::AssetDialog, DialogSizeType::LARGE, std::move(player));
}

void CommonPlayerDetailDialog::Initialize() {
    GetNode().SetName("FriendDetailDialog");
    SetVisibleHeaderTextArea(false);
    const auto view = BindParts<PlayerDetailView>(Front());
    view.user->Add<PlayerDetailViewUser>(player);
    BindParts<PlayerDetailViewHeader>(*view.header).Show(player->player_information);
    BindParts<PlayerDetailViewParty>(*view.party).Show(player->player_party);
}

} // namespace orvane
