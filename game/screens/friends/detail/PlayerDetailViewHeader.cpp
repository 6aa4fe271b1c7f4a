/*
 * Fills the head of another player's detail: it switches from the viewer's own node to the other
 * player's, then sets the name, the comment and the medal from the player's record.
 */
#include "game/screens/friends/detail/PlayerDetailViewHeader.h"

#include "game/media/assets/PathConstant.h"
#include "game/screens/friends/MakeUserComment.h"
#include "game/server/records/AccountRecords.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

using PathConstant::Common::Dialog::PlayerDetail;

static const auto playerDetailViewHeaderCheck =
    PartsCheck::Of<PlayerDetailViewHeader>(PlayerDetail::Path, PlayerDetail::AssetDialog, "HeaderInfo");

void PlayerDetailViewHeader::Show(const api::PlayerInformation& player) const {
    own.SetActive(false);
    other.SetActive(true);
    name->SetText(player.user_name);
    // The empty separator joins the words of the comment directly, where PlayerStanding puts a
    // space between them by default.
    comment->SetText(MakeUserComment::Create(player.comment_id1, player.comment_id2, player.comment_id3, ""));
    ShowSprite(medal, SpriteConstant::GetMedalResourcePath(player.medal_id));
}

} // namespace orvane
