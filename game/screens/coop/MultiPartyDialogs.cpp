#include "game/screens/coop/MultiPartyDialogs.h"

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/data/character/CharacterData.h"
#include "game/data/character/CharacterGrowth.h"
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
#include "game/ui/layers/WaitingIndicator.h"
#include "game/ui/paging/PagedStrip.h"

namespace orvane {
namespace {

using Calculator = CharacterStatusCalculator;
using CommonConstant::FOLLOW_STATUS;

constexpr int groupSize = CommonConstant::PARTY_MAIN_CHARACTER_MAX;
constexpr int firstMainBox = 1, firstSupportBox = 4, guardianBox = 7;

struct HeadParts {
    Part<Text> name{"NameText"};
    Part<Text> attack{"Head/AttackValue"};
    Part<Text> hp{"Head/HpValue"};
    Part<Text> leaderSkill{"LeaderSkillText"};
};
struct BoxParts {
    Part<Node> icon{"Icon"};
    Part<Node> values{"Values"};
    Part<Text> level{"LevelValue"};
    Part<Text> attack{"AttackValue"};
    Part<Text> speed{"HpValue", Presence::Optional};
};

template <class T> std::span<const T> FirstOfGroup(const std::vector<T>& members) {
    return std::span(members).first(std::min<std::size_t>(members.size(), groupSize));
}

// The card of a party: its totals, its leader skill, and seven boxes for the main members, the supports and the
// guardian.
class MultiPartyContent : public Component {
public:
    static constexpr char templateName[] = "MultiPartyContent";

    void ShowOwn(const api::UserPartyQuest& party) {
        for (int box = firstMainBox; box <= guardianBox; ++box) FillBox(box, 0, 0, 0);
        const Sums main = ShowOwnMembers(party.main_member_list, firstMainBox);
        const Sums support = ShowOwnMembers(party.support_member_list, firstSupportBox);
        if (const auto guardian = UserContainer::GetGuardian(party.user_guardian_id);
            guardian && guardian->GuardianId() != 0)
            FillBox(guardianBox, guardian->GetLevel(), guardian->GetShield(), 0).InitializeGuardian(*guardian);

        const auto leader = party.main_member_list.empty()
                                ? nullptr
                                : MasterContainer::GetCharacterMaster(party.main_member_list.front().character_id);
        ShowHead(party.party_no, main.attack + main.members * SupportShare(support.attack),
                 main.hp + SupportShare(support.hp), leader ? leader->leader_skill_id : 0);
    }

    // As "player/get" has described it.
    void ShowOther(int partyNo, const api::PlayerParty& party, std::int64_t userId,
                   const std::vector<api::UserCharacter>& characters) {
        for (int box = firstMainBox; box <= guardianBox; ++box) FillBox(box, 0, 0, 0);
        const auto showGroup = [&](const std::vector<api::PlayerPartyCharacter>& members, int box) {
            for (const api::PlayerPartyCharacter& member : FirstOfGroup(members)) {
                CharacterIconFrame& icon =
                    FillBox(box++, member.character_level, Calculator::GetCharacterAttack(member, userId, characters),
                            Calculator::GetCharacterSpeed(member, userId, characters));
                if (const auto master = MasterContainer::GetCharacterMaster(member.character_id))
                    icon.Initialize(CharacterData(master));
            }
        };
        showGroup(party.main_character_list, firstMainBox);
        showGroup(party.support_character_list, firstSupportBox);
        for (const api::PlayerPartyGuardian& guardian : party.guardian_list) {
            const auto master = MasterContainer::GetGuardianMaster(guardian.guardian_id);
            const int shield = master ? GuardianData::ShieldAt(*master, guardian.guardian_level) : 0;
            CharacterIconFrame& icon = FillBox(guardianBox, guardian.guardian_level, shield, 0);
            if (master) icon.InitializeGuardian(GuardianData(api::UserGuardian{.guardian_id = guardian.guardian_id}));
        }
        ShowHead(partyNo, Calculator::CalcPartyAtk(party, userId, characters),
                 Calculator::CalcPartyHp(party, userId, characters), party.leader_skill_id);
    }

private:
    struct Sums {
        int members = 0, attack = 0, hp = 0;
    };

    Sums ShowOwnMembers(const std::vector<api::UserPartyMember>& members, int firstBox) {
        Sums sums;
        for (int box = firstBox; const api::UserPartyMember& member : FirstOfGroup(members)) {
            if (const Shared<CharacterData> character = UserContainer::GetCharacter(member.user_character_id)) {
                const int attack = Calculator::GetCharacterAttack(*character);
                FillBox(box, character->Level(), attack, Calculator::GetCharacterSpeed(*character))
                    .Initialize(*character);
                sums = {sums.members + 1, sums.attack + attack, sums.hp + Calculator::GetCharacterHp(*character)};
            }
            ++box;
        }
        return sums;
    }

    void ShowHead(int partyNo, int attack, int hp, int leaderSkillId) {
        const auto parts = BindParts<HeadParts>(GetNode());
        const auto skill = MasterContainer::GetLeaderSkillMaster(leaderSkillId);
        parts.name->SetText(Format(Localization::GetText(Labels::KEY_PARTY_TXT_01), partyNo));
        parts.attack->SetText(std::to_string(attack));
        parts.hp->SetText(std::to_string(hp));
        parts.leaderSkill->SetText(skill ? skill->flavor_text : "");
    }

    // Boxes count from 1. A guardian's `attack` is its shield, and it has no speed. The icon is left empty.
    CharacterIconFrame& FillBox(int box, int level, int attack, int speed) {
        const auto parts = BindParts<BoxParts>(*Part<Node>(GetNode(), fmt::format("UnitInfo{}", box)));
        parts.values.SetActive(level > 0);
        parts.level->SetText(std::to_string(level));
        parts.attack->SetText(std::to_string(attack));
        parts.speed->SetText(std::to_string(speed));
        if (parts.icon->Children().empty()) CharacterIconFrame::Create(*parts.icon);
        CharacterIconFrame& icon = *parts.icon->Children().front()->Get<CharacterIconFrame>();
        icon.InitializeEmpty();
        return icon;
    }
};

const auto headCheck = PartsCheck::Of<HeadParts>(Archives::multiTop, MultiPartyContent::templateName);
const auto boxCheck = PartsCheck::Of<BoxParts>(Archives::multiTop, MultiPartyContent::templateName, "UnitInfo1");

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
    parts.follow.SetActive(player.follow_condition & FOLLOW_STATUS::FOLLOW);
    parts.follower.SetActive(player.follow_condition & FOLLOW_STATUS::FOLLOWER);
    CharacterIconFrame& icon = CharacterIconFrame::Create(*parts.favorite);
    icon.InitializeEmpty();
    if (const auto master = MasterContainer::GetCharacterMaster(player.character_id))
        icon.Initialize(CharacterData(master));
}

} // namespace

MultiPartySelectDialog& MultiPartySelectDialog::Create(bool isOwner) {
    return OpenDialog<MultiPartySelectDialog>(partySelectTemplate, DialogSizeType::LARGE, isOwner);
}

void MultiPartySelectDialog::Initialize() {
    const auto parts = BindParts<SelectParts>(Front());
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
    SetButtonEvent(*parts.yes, {this, [this, strip = parts.strip] {
                                    Confirmed.Fire(pages.empty() ? PartyChoice() : pages[strip->CurrentPage()]);
                                }});
}

void MultiPartySelectDialog::AddPages(Node& row) {
    for (const int partyNo : UserContainer::GetUserQuestPartyNoList()) {
        const Shared<api::UserPartyQuest> party = UserContainer::GetUserPartyQuest(partyNo);
        if (party->main_member_list.empty() || party->main_member_list.front().character_id == 0) continue;
        pages.push_back({partyNo, party->main_member_list.front().character_id});
        Node& page = Instantiate(MultiPartyContent::templateName, row);
        page.SetName(fmt::format("PartyContent_{}", pages.size()));
        page.Add<MultiPartyContent>().ShowOwn(*party);
    }
}

Task<> MultiPartyDetailDialog::Open(std::int64_t userId, int partyNo) {
    const InputHold hold;
    const api::PlayerGetRequest request{{.user_id = userId, .party_no = partyNo}};
    const auto answer = co_await ShowWaitingFor(Send(request));
    if (!answer) co_return;
    CommonDialogBase& dialog = OpenDialog(partyDetailTemplate, DialogSizeType::LARGE);
    dialog.SetText("パーティー詳細");
    const auto parts = BindParts<DetailParts>(dialog.Front());
    ShowPlayer(parts, answer->player_information);
    parts.party->Add<MultiPartyContent>().ShowOther(partyNo, answer->player_party, answer->player_information.user_id,
                                                    answer->characters);
}

} // namespace orvane
