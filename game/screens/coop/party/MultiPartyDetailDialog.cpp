/*
 * Asks the server for a player together with one of their parties, and opens the dialog only once
 * the answer is there. The profile and the party card are filled from that same answer, so they
 * belong together. If the request fails, nothing is opened.
 */
#include "game/screens/coop/party/MultiPartyDetailDialog.h"

#include "engine/ui/Text.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/party/MultiPartyContent.h"
#include "game/screens/friends/MakeUserComment.h"
#include "game/server/Send.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/CommonDialogBase.h"
#include "game/ui/icon/CharacterIconFrame.h"

namespace orvane {
namespace {

using CommonConstant::FOLLOW_STATUS;

constexpr char partyDetailTemplate[] = "MultiPartyDetailDialog";

struct DetailParts {
    Part<Node> favorite{"PlayerInfoContent/HelperImage"};
    Part<Text> name{"PlayerInfoContent/NameText"};
    Part<Text> rank{"RankText"};
    Part<Text> comment{"CommentText"};
    Part<Node> follow{"Follow"};
    Part<Node> follower{"Follower"};
    Part<Node> party{"PartyInfoContent"};
};
const auto multiPartyDetailDialogCheck = PartsCheck::Of<DetailParts>(Archives::multiTop, partyDetailTemplate);

void ShowPlayer(const DetailParts& parts, const api::PlayerInformation& player) {
    parts.name->SetText(player.user_name);
    parts.rank->SetText(std::to_string(player.rank));
    parts.comment->SetText(MakeUserComment::Create(player.comment_id1, player.comment_id2, player.comment_id3));
    // The condition is a set of bits tested one by one, so both marks can show at once when the
    // two players follow each other.
    parts.follow.SetActive(player.follow_condition & FOLLOW_STATUS::FOLLOW);
    parts.follower.SetActive(player.follow_condition & FOLLOW_STATUS::FOLLOWER);
    CharacterIconFrame& icon = CharacterIconFrame::Create(*parts.favorite);
    // Blanked first, so that a character without a master record leaves an empty frame.
    icon.InitializeEmpty();
    if (const auto master = MasterContainer::GetCharacterMaster(player.character_id))
        icon.Initialize(CharacterData(master));
}

} // namespace

Task<> MultiPartyDetailDialog::Open(std::int64_t userId, int partyNo) {
    // Lives as long as the coroutine, so the input stays held across the wait for the server and
    // is released on either way out.
    const InputHold hold;
    const auto answer = co_await Send(api::PlayerGetRequest{{.user_id = userId, .party_no = partyNo}});
    if (!answer) co_return;
    CommonDialogBase& dialog = OpenDialog(partyDetailTemplate, DialogSizeType::LARGE);
    dialog.SetText("パーティー詳細");
    const auto parts = BindParts<DetailParts>(dialog.Front());
    ShowPlayer(parts, answer->player_information);
    // The card is added to a node of this dialog's own template, so the texts and boxes that
    // MultiPartyContent looks for must lie under PartyInfoContent.
    parts.party->Add<MultiPartyContent>().ShowOther(partyNo, answer->player_party, answer->player_information.user_id,
                                                    answer->characters);
}

} // namespace orvane
