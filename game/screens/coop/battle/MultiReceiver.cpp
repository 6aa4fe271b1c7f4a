/*
 * Ties the running battle to its room. From OnCreate on it hears the room's calls, and a routine
 * watches the connection; once the fighter has entered, updates also pass on this member's damage,
 * take over the enemies' HP and let the master make its announcements. For yells, SeekYells
 * collects the types that the battle master wants, routines ask the server and poll it, and
 * AddYellBuff turns the numbers heard from the room into buffs. `knownYells` holds the numbers
 * last taken in, so that a return to the room adds only what was missed.
 */
#include "game/screens/coop/battle/MultiReceiver.h"

#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "game/battle/hud/BattleHud.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/BattleEnhancer.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/coop/RelayManager.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/PlayerInfo.h"
#include "game/screens/coop/MultiTopReceiver.h"
#include "game/screens/coop/battle/MultiBattleSceneController.h"
#include "game/screens/coop/battle/MultiBattleSocial.h"
#include "game/screens/coop/battle/MultiEnemyParty.h"
#include "game/server/AppTime.h"
#include "game/server/Send.h"
#include "game/server/requests/MultiRequests.h"

namespace orvane {
namespace {

using CommonConstant::MULTI_YELL_TYPE;

constexpr double lastReport = 1; // Seconds after the end of the room's time.
constexpr double untilAskedAgain = 20;
// These are the types that AddYellBuff turns into an effect, and so the ones to compare after an
// absence.
constexpr int buffTypes[] = {MULTI_YELL_TYPE::START, MULTI_YELL_TYPE::GOOD_FIGHT, MULTI_YELL_TYPE::PINCH};

constexpr double rejoinInterval = 2;
constexpr double longestAbsence = 20;

YellBenefits ReadBenefits() {
    YellBenefits benefits;
    for (int type = MULTI_YELL_TYPE::START; type <= MULTI_YELL_TYPE::ANNIHILATION; ++type)
        for (const auto& row : MasterContainer::GetMultiBattleYellBenefit(type)) benefits.rows.push_back(*row);
    return benefits;
}

BattleMaster::AiBands ReadBands(const std::vector<RoomFighter::Enemy>& enemies) {
    BattleMaster::AiBands bands;
    for (const RoomFighter::Enemy& enemy : enemies)
        for (const auto& row : MasterContainer::GetMultiBattleEnemyAiPatternMasters(enemy.aiPatternId))
            bands.push_back(*row);
    return bands;
}

} // namespace

// The enemies must have joined the party before this runs, since Describe() takes them now.
// `fighter` must also stay declared ahead of `master`, which is built from it.
MultiReceiver::MultiReceiver(MultiBattleSceneController& scene, MultiEnemyParty& enemies)
    : scene(scene),
      enemies(enemies),
      fighter(RelayManager::Room(), GlobalMemoryData::Player().userId, GlobalMemoryData::Player().Name(),
              enemies.Describe()),
      master(fighter, ReadBenefits(), ReadBands(fighter.Enemies())) {}

void MultiReceiver::OnCreate() {
    info = Instantiate("MultiBattleUI", GetNode()).Add<MultiBattleInfo>();
    info->GetNode().SetActive(false);
    log = Instantiate("MultiLog", GetNode()).Add<MultiLog>();
    MultiStampManager& stamps = GetNode().Add<MultiStampManager>();
    scene.Battle().view.StampReceived.Connect(&stamps, [&stamps](int stampId) { stamps.AddStamp(stampId); });
    for (const char* name : {"Stamp", "StampYellReceive"}) // The first copy would hold up a frame of the fight.
        Instantiate(name, GetNode()).Destroy();
    // The numbers already in the table are only the starting point for CatchUpOnYells and give no
    // buff here; the early calls are then applied on top.
    for (const int type : buffTypes) knownYells[type] = fighter.room.Data().GetYell(type);
    for (const rpc::AddYellBuff& yells : MultiTopReceiver::EarlyYells()) AddYellBuff(yells);
    RelayManager::Called().Connect(this, [this](const rpc::Call& call, int sender) { Hear(call, sender); });
    Start(StayInRoom());
}

void MultiReceiver::SyncStart() {
    info->GetNode().SetActive(true);
    master.Begin(Clock::RealTime());
    fighter.Enter(AppTime::GetNowTime());
}

// What a Clock Break still hits when the others have counted would be a victory for this member alone.
void MultiReceiver::UpdateDamage() {
    // With -0.5 seconds left the pools still go out, at -1 they no longer do. The HP follows the
    // room in both cases.
    if (scene.Battle().limitTime.MultiTimeLeft() > -lastReport) enemies.Report(fighter);
    enemies.Follow(fighter.room);
}

// The master writes the start time anew when its fight begins, so the clock follows the room's table.
void MultiReceiver::OnUpdate() {
    const RelayRoomData& data = fighter.room.Data();
    scene.Battle().limitTime.SetMultiLimitTime(data.GetLimitTime(), data.GetStartTime());
    if (!fighter.HasEntered()) return;
    if (fighter.Update(Clock::RealTime())) UpdateDamage();
    master.Announce(Clock::RealTime());

    info->SetMemberNum(data.GetJoinMemberNum(), fighter.room.MaxPlayers());
    info->SetYellNum(data.GetYellTotal());
    scene.Hud().RoomSettings().GetNode().SetActive(fighter.room.IsMaster());
}

void MultiReceiver::Hear(const rpc::Call& call, int sender) {
    const RelayRoomData& data = fighter.room.Data();
    if (master.Hear(call, sender)) reports.Report(data.GetRoomId(), data.GetRoomCondition(), data.GetJoinMemberNum());

    if (const auto* line = std::get_if<rpc::SendLog>(&call)) log->AddLog(line->msg, line->type);
    if (const auto* yells = std::get_if<rpc::AddYellBuff>(&call)) AddYellBuff(*yells); // During the opening too.
    if (!fighter.HasEntered()) return;
    if (std::holds_alternative<rpc::YellStampReceive>(call) && IsInPace(call, sender))
        info->YellStampView(data.GetYellTotal());
    if (const auto* stamp = std::get_if<rpc::SendStampInBattle>(&call))
        if (stamp->stampId <= MultiStampManager::stampCount && IsInPace(call, sender))
            BattleEnhancer(scene.Battle()).AddStampBuff(stamp->stampId);
}

// Each client leaves a second between its stamps, of which the line may take something.
bool MultiReceiver::IsInPace(const rpc::Call& call, int sender) {
    // Times are kept apart by kind and sender, so nobody's stamp holds up another's. A first call
    // passes; with an interval of 1 second, one that comes 0.4 seconds after the last accepted
    // call is refused and one after 0.6 passes. A refusal leaves the time alone, so steady calls
    // cannot shut a sender out.
    const auto [last, isFirst] = lastStamps.try_emplace({call.index(), sender}, Clock::RealTime());
    if (!isFirst && Clock::RealTime() - last->second < RelayManager::SendIntervalTime / 2) return false;
    last->second = Clock::RealTime();
    return true;
}

void MultiReceiver::AddYellBuff(const rpc::AddYellBuff& yells) {
    using enum EnhanceParameter::ParameterType;
    knownYells[yells.yellType] = yells.value;
    const int benefit = master.benefits.GetYellBenefit(yells.yellType, yells.value);
    if (yells.yellType == MULTI_YELL_TYPE::START) BattleEnhancer(scene.Battle()).AddYellBuff(DamageRatio, benefit);
    if (yells.yellType == MULTI_YELL_TYPE::GOOD_FIGHT) BattleEnhancer(scene.Battle()).AddYellBuff(SpeedAdd, benefit);
    if (yells.yellType == MULTI_YELL_TYPE::PINCH) scene.Hud().Items().SetMultiBuff(yells.yellType, benefit);
}

// The buffs that came while this client was out of the room. The table tells of them, and the calls went to the others.
void MultiReceiver::CatchUpOnYells() {
    for (const int type : buffTypes) {
        const int yells = fighter.room.Data().GetYell(type);
        // Tiers count, not numbers: if tiers began at 10 and 20, going from 12 to 18 would add
        // nothing, but going from 12 to 21 would pass on 21.
        if (master.benefits.TierOf(type, knownYells[type]) < master.benefits.TierOf(type, yells))
            AddYellBuff({type, yells});
    }
}

void MultiReceiver::SeekYells() {
    std::ranges::copy(master.TakeDueRequests(Clock::RealTime()), std::back_inserter(wantedYells));
    // One routine at a time empties the queue; while it runs, new types simply join the end.
    if (!wantedYells.empty() && !asking.IsRunning()) asking = Start(AskForYells());
    if (master.TakeDuePoll(Clock::RealTime())) Start(PollYells());
}

// One after the other, in the order in which the battle called for them.
Routine MultiReceiver::AskForYells() {
    while (!wantedYells.empty()) {
        const api::MultiSendSupportRequestRequest request{{wantedYells.front()}};
        // A lost request keeps its type at the front and is sent again after the wait; any other
        // outcome removes it.
        if ((co_await Send(request, {.isQuiet = true})).WasLost())
            co_await Seconds(untilAskedAgain);
        else
            wantedYells.pop_front();
    }
}

Routine MultiReceiver::PollYells() {
    if (const auto answer = co_await Send(api::MultiGetYellRequest{}, {.isQuiet = true}))
        master.TakeYells(answer->multi_yell_list);
}

Routine MultiReceiver::StayInRoom() {
    while (!isLost) {
        co_await Until([this] { return !fighter.room.InRoom(); });
        const double latest = Clock::RealTime() + longestAbsence;
        // Only a failed attempt can set `isLost`, so at least one is made. If the loss is noticed
        // at 100, `latest` is 120: a failure at 119 still waits and tries again at 121, and a
        // failure there gives up for good.
        while (!co_await RelayManager::Rejoin() && !(isLost = Clock::RealTime() > latest))
            co_await Seconds(rejoinInterval);
        if (!isLost) CatchUpOnYells();
    }
}

} // namespace orvane
