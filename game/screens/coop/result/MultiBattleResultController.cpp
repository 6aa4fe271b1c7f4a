/*
 * Shows the outcome of a co-op battle in two stages that both read `result`. OnCreate fills the
 * panels and adds the rewards to the player's balances held in memory. Play then runs the
 * animations and notices, waits for OK, and offers to follow the other members. Play uses the
 * value window that ShowRewards makes, so OnCreate must have run before it.
 */
#include "game/screens/coop/result/MultiBattleResultController.h"

#include "engine/base/Numbers.h"
#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/result/MultiResultDialogs.h"
#include "game/screens/coop/result/ResultMembers.h"
#include "game/screens/friends/CommonPlayerInfo.h"
#include "game/screens/quest/result/GetValueWindowController.h"
#include "game/screens/quest/result/ResultRewards.h"
#include "game/screens/quest/result/TreasureListBoxController.h"
#include "game/server/Send.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

using namespace CommonConstant;

const auto multiBattleResultCheck =
    PartsCheck::Of<MultiBattleResultController::Parts>(Archives::multiTop, "MultiBattleResult");

// Works on an original panel or a copy of one, as it looks up the parts by name under the panel it
// is given.
void FillPlate(Node& panel, const api::MultiResultMember& member) {
    Part<Text>(panel, "Rank")->SetText(std::to_string(member.rank));
    Part<Text>(panel, "NameText")->SetText(member.user_name);
    ShowMemberIcon(*Part<Node>(panel, "IconPosition"), member);
}

} // namespace

void MultiBattleResultController::OnCreate() {
    ResultStage::OnCreate();
    parts = BindParts<Parts>(GetNode());
    ShowTitle();
    ShowAwardedPlayers();
    ShowRewards();
    parts.detail->Clicked.Connect(this, [this] { MultiResultDetailDialogController::Open(result->result_member); });
}

void MultiBattleResultController::ShowTitle() {
    const bool isNormal = result->multi_battle.multi_battle_type == MULTI_BATTLE_TYPE::NORMAL;
    parts.titleNormal.SetActive(isNormal);
    parts.titleLimited.SetActive(!isNormal);
    parts.questName->SetText(result->multi_battle.name);
    parts.win.SetActive(result->result == MULTI_BATTLE_RESULT::WIN);
    // Any result other than a win shows the losing mark.
    parts.lose.SetActive(result->result != MULTI_BATTLE_RESULT::WIN);
}

void MultiBattleResultController::ShowAwardedPlayers() {
    const std::vector<api::MultiResultMember> best = MostValuableOf(result->result_member);
    // The copies are made while the original is still unfilled, so they carry nothing over from
    // the first member. With three best players, two copies take the second and third, and the
    // original takes the first.
    for (std::size_t index = 1; index < best.size(); ++index) FillPlate(parts.mvp->Copy(*parts.mvps), best[index]);
    if (!best.empty()) FillPlate(*parts.mvp, best.front());
    parts.mvp.SetActive(!best.empty());

    // Points into the result's own list, which isn't changed here. If nobody carries the flag it
    // stays null and the panel is hidden.
    const api::MultiResultMember* initiator = nullptr;
    for (const api::MultiResultMember& member : result->result_member)
        if (member.generation_flag == 1) initiator = &member;
    if (initiator) FillPlate(*parts.initiator, *initiator);
    parts.initiator.SetActive(initiator != nullptr);
}

void MultiBattleResultController::ShowRewards() {
    // The two lists run in step: `types[i]` is the type of the group that `rewards[i]` came from.
    std::vector<api::RewardArray> rewards;
    std::vector<int> types;
    // Summed in 64 bits and cut to the int range only when stored, so many large rewards can't
    // overflow on the way.
    std::int64_t coins = 0, quartz = 0;
    for (const api::MultiRewardArray& group : result->multi_reward) {
        for (const api::RewardArray& reward : group.reward_list) {
            rewards.push_back(reward);
            types.push_back(group.type);
            // A negative number counts as 0: rewards of 500, -20 and 300 coins add 800.
            if (reward.type == RESOURCE_TYPE::MONEY) coins += std::max(reward.number, 0);
            if (reward.type == RESOURCE_TYPE::CURRENCY) quartz += std::max(reward.number, 0);
        }
    }
    Instantiate("TreasureListBox", *parts.treasures).Add<TreasureListBoxController>().Initialize(rewards, types);

    PlayerInfo& player = GlobalMemoryData::Player();
    // Must be read before SetCoin, because the value window needs the balance from before the
    // rewards. With 1000 coins and 800 won, it gets 1000 while the player now has 1800.
    const int coinsBefore = player.header.coin;
    player.SetCoin(ClampToInt(coinsBefore + coins));
    // Won quartz goes to the free balance; the charged one is passed back unchanged.
    player.SetQuartz(ClampToInt(player.header.quartz_free + quartz), player.header.quartz_charge);
    // Comes after the sums above, so that they can't overwrite what is stored from the server's
    // record.
    if (result->levelup_user) StoreRankAndBalances(*result->levelup_user, nullptr, nullptr);

    valueWindow = Instantiate("GetValueWindow", *parts.values).Add<GetValueWindowController>();
    // Without a level-up record, an empty one stands in, so the window still has something to
    // read.
    valueWindow->Initialize(result->levelup_user ? *result->levelup_user : api::LevelUpUser{}, coinsBefore);
}

Task<> MultiBattleResultController::Play() {
    co_await PlayNamed(GetNode(), "Begin", nullptr, TweenScope::Node);
    // Not awaited, so it runs on beside the value window's animation and the notices.
    PlayNamed(GetNode(), "Arrived");
    valueWindow->PlayGetPlayerData();
    const Shared<api::LevelUpUser>& user = result->levelup_user;
    // Passes the new level only if it has risen: from 5 to 6 gives 6, while 6 to 6 or no record
    // gives 0.
    co_await ShowNotices(user && user->old_level < user->level ? user->level : 0);
    co_await AwaitOk(parts.ok);
    const InputHold hold;
    valueWindow->Skip();
    co_await OfferFollows();
}

// A member whom the server will not show is left out.
Task<> MultiBattleResultController::OfferFollows() {
    // All at once, since a slow line takes its time for each.
    std::vector<std::pair<api::MultiResultMember, SentCall<PlayerRecord>>> calls;
    // The player's own entry is passed over, as they can't follow themselves.
    for (const api::MultiResultMember& member : result->result_member)
        if (!IsThePlayer(member))
            calls.emplace_back(member,
                               Send(api::PlayerGetRequest{{.user_id = member.user_id}}, {.handlesRefusals = true}));

    std::vector<MultiResultFollowApplyDialog::Candidate> candidates;
    // Held in an optional so that it can be taken down before the dialog opens, and not only at
    // the end of the routine.
    std::optional<WaitingIndicator> waiting(std::in_place);
    // Awaited in order, but the calls are already under way: three that take 1, 3 and 2 seconds
    // cost about 3 seconds, not 6.
    for (auto& [member, call] : calls) {
        const auto profile = co_await call;
        // Drops members whose request failed and those whom the player already follows.
        if (profile && !CommonPlayerInfo::IsFollow(*profile))
            candidates.push_back({member, profile->player_information});
    }
    waiting.reset();
    // With no one left to follow there is no dialog. Otherwise Play goes on only once it has been
    // answered.
    if (!candidates.empty()) co_await MultiResultFollowApplyDialog::Open(std::move(candidates)).Answer();
}

} // namespace orvane
