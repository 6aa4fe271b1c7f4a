/*
 * Builds the dialog in which the player picks a quest party for a room, and the one that shows
 * another member's profile and party. The first reads the player's own parties from
 * `UserContainer` and reports the page in view through `Confirmed`. The second fetches everything
 * with one request before it opens. Both draw parties on the same card template, but the player's
 * own goes through `PartyCard::Show`, while the fetched one is put together by `ShowParty`.
 */
#include "game/screens/coop/MultiPartyDialogs.h"

#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/growth/CharacterStatusCalculator.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/friends/MakeUserComment.h"
#include "game/server/Send.h"
#include "game/server/records/AccountRecords.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/ui/Button.h"
#include "game/ui/InputLock.h"
#include "game/ui/icon/CharacterIconFrame.h"
#include "game/ui/icon/PartyCard.h"
#include "game/ui/layers/WaitingIndicator.h"
#include "game/ui/paging/PagedStrip.h"

namespace orvane {
namespace {

using Calculator = CharacterStatusCalculator;
using CommonConstant::FOLLOW_STATUS;

constexpr char partyTemplate[] = "MultiPartyContent";

const auto multiPartyContentCheck = PartsCheck::Of<PartyCard>(Archives::multiTop, partyTemplate);

// As "player/get" has described it.
void ShowParty(const PartyCard& card, int partyNo, const api::PlayerGetRequest::ResponseParam& player) {
    const api::PlayerParty& party = player.player_party;
    const std::int64_t userId = player.player_information.user_id;
    const auto skill = MasterContainer::GetLeaderSkillMaster(party.leader_skill_id);
    // Attack and health are calculated from the fetched characters, not the local player's. A
    // party without a known leader skill gets an empty text.
    card.ShowHead(partyNo, Calculator::CalcPartyAtk(party, userId, player.characters),
                  Calculator::CalcPartyHp(party, userId, player.characters), skill ? skill->flavor_text : "");

    // Generic in `boxes`, so the main and support rows need not have the same type or length.
    const auto showGroup = [&](const std::vector<api::PlayerPartyCharacter>& members, const auto& boxes) {
        // Stops at the shorter of the two: 3 members for 4 boxes fill the first 3 and leave the
        // last untouched, and members beyond the boxes are not shown.
        for (std::size_t slot = 0; slot < std::min(members.size(), boxes.size()); ++slot) {
            const api::PlayerPartyCharacter& member = members[slot];
            CharacterIconFrame& icon = boxes[slot].Show(
                member.character_level, Calculator::GetCharacterAttack(member, userId, player.characters),
                Calculator::GetCharacterSpeed(member, userId, player.characters));
            // Without a master record the level, attack and speed still appear, only the
            // character's picture is not set.
            if (const auto master = MasterContainer::GetCharacterMaster(member.character_id))
                icon.Initialize(CharacterData(master));
        }
    };
    showGroup(party.main_character_list, card.mainBoxes);
    showGroup(party.support_character_list, card.supportBoxes);
    for (const api::PlayerPartyGuardian& guardian : party.guardian_list) {
        const auto master = MasterContainer::GetGuardianMaster(guardian.guardian_id);
        // A guardian unknown to the master data shows a shield of 0.
        const int shield = master ? GuardianData::ShieldAt(*master, guardian.guardian_level) : 0;
        CharacterIconFrame& icon = card.guardianBox.Show(guardian.guardian_level, shield);
        // The temporary record carries just the id, which is what picks the picture. The level and
        // shield have already gone to `Show`.
        if (master) icon.InitializeGuardian(GuardianData(api::UserGuardian{.guardian_id = guardian.guardian_id}));
    }
}

constexpr char partySelectTemplate[] = "MultiPartySelectDialog";

struct SelectParts {
    Part<PagedStrip> strip{"Pages"};
    Part<Node> row{"Content"};
    Part<Button> yes{"YesButton"};
    Part<Button> cancel{"CancelButton"};
};

const auto multiPartySelectDialogCheck = PartsCheck::Of<SelectParts>(Archives::multiTop, partySelectTemplate);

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
    // The condition is a set of bits, so both marks are on when the two players follow each other.
    parts.follow.SetActive(player.follow_condition & FOLLOW_STATUS::FOLLOW);
    parts.follower.SetActive(player.follow_condition & FOLLOW_STATUS::FOLLOWER);
    CharacterIconFrame& icon = CharacterIconFrame::Create(*parts.favorite);
    // Set first, so the frame stays an empty one if the favourite character has no master record.
    icon.InitializeEmpty();
    if (const auto master = MasterContainer::GetCharacterMaster(player.character_id))
        icon.Initialize(CharacterData(master));
}

} // namespace

MultiPartySelectDialog& MultiPartySelectDialog::Create(bool isOwner) {
    return OpenDialog<MultiPartySelectDialog>(partySelectTemplate, DialogSizeType::LARGE, isOwner);
}

// The pages must be added before the strip is told their number and before yes can use them.
void MultiPartySelectDialog::Initialize() {
    const auto parts = BindParts<SelectParts>(Front());
    // The owner keeps the button labels of the template; a guest gets other texts for all three.
    if (isOwner) {
        SetText("パーティー選択");
    } else {
        SetText(Localization::GetText(Labels::KEY_ROUTE_MAP_28));
        parts.yes->SetLabelText(Localization::GetText(Labels::KEY_ROUTE_MAP_50));
        parts.cancel->SetLabelText(Localization::GetText(Labels::KEY_ROUTE_MAP_49));
    }
    AddPages(*parts.row);
    parts.strip->SetPages(int(pages.size()));
    SetAnswerButton(*parts.cancel, DialogAnswer::No);
    // `parts` ends with this method, so the handler captures its own copy of `strip`. The page is
    // read at the press, not now. With no pages at all it fires the default choice, party 1 with
    // leader 0.
    SetButtonEvent(*parts.yes, {this, [this, strip = parts.strip] {
                                    Confirmed.Fire(pages.empty() ? PartyChoice() : pages[strip->CurrentPage()]);
                                }});
}

// Adds one entry to `pages` for each page node, in the same order. The yes button relies on this
// when it uses the strip's page as an index.
void MultiPartySelectDialog::AddPages(Node& row) {
    for (const int partyNo : UserContainer::GetUserQuestPartyNoList()) {
        const Shared<api::UserPartyQuest> party = UserContainer::GetUserPartyQuest(partyNo);
        // Parties without a leader are left out, so a page's index is not its party number: if
        // only parties 1 and 3 have leaders, page 1 is party 3.
        if (party->main_member_list.empty() || party->main_member_list.front().character_id == 0) continue;
        pages.push_back({partyNo, party->main_member_list.front().character_id});
        Node& page = Instantiate(partyTemplate, row);
        // The entry is already in `pages`, so the names begin with 1.
        page.SetName(fmt::format("PartyContent_{}", pages.size()));
        BindParts<PartyCard>(page).Show(*UserContainer::GetParty(partyNo));
    }
}

// The hold covers only the request and the building of the dialog. The routine does not wait for
// the dialog to close.
Task<> MultiPartyDetailDialog::Open(std::int64_t userId, int partyNo) {
    const InputHold hold;
    const api::PlayerGetRequest request{{.user_id = userId, .party_no = partyNo}};
    const auto answer = co_await ShowWaitingFor(Send(request));
    if (!answer) co_return;
    CommonDialogBase& dialog = OpenDialog(partyDetailTemplate, DialogSizeType::LARGE);
    dialog.SetText("パーティー詳細");
    const auto parts = BindParts<DetailParts>(dialog.Front());
    ShowPlayer(parts, answer->player_information);
    ShowParty(BindParts<PartyCard>(*parts.party), partyNo, *answer);
}

} // namespace orvane
