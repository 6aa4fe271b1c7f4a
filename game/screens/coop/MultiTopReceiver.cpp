/*
 * Keeps the one receiver of room calls in a hand-over slot and sorts what comes in. The
 * constructor subscribes to calls and departures; the gathering updates the member list, and the
 * remaining calls become signals or, for yells, are stored. EarlyYells reads the store through the
 * slot, so it has to be asked before Remove or ResetReceiver empties it.
 */
#include "game/screens/coop/MultiTopReceiver.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/app/HandOver.h"
#include "game/data/coop/RelayManager.h"
#include "game/data/user/PlayerInfo.h"

namespace orvane {
namespace {

std::unique_ptr<MultiTopReceiver>& TheOne() {
    return HandOver<std::unique_ptr<MultiTopReceiver>>();
}

} // namespace

MultiTopReceiver& MultiTopReceiver::Add() {
    // The new receiver is constructed before the assignment destroys the old one; references to
    // the old one dangle afterwards.
    return *(TheOne() = std::make_unique<MultiTopReceiver>());
}

void MultiTopReceiver::Remove() {
    TheOne().reset();
}

std::vector<rpc::AddYellBuff> MultiTopReceiver::EarlyYells() {
    // Returns a copy, empty when there is no receiver.
    return TheOne() ? TheOne()->earlyYells : std::vector<rpc::AddYellBuff>{};
}

MultiTopReceiver::MultiTopReceiver() : gathering(RelayManager::Room()) {
    RelayManager::Called().Connect(this, [this](const rpc::Call& call, int sender) { Hear(call, sender); });
    RelayManager::ActorLeft().Connect(this, [this](int actor) {
        // An actor who was not on the list leaves without a signal.
        if (gathering.Remove(actor)) MembersChanged.Fire();
    });
}

void MultiTopReceiver::ResetReceiver() {
    gathering.Reset();
    earlyYells.clear();
}

void MultiTopReceiver::SetMyPlayerInfo(int partyNo, int leaderCharacterId) {
    const PlayerInfo& player = GlobalMemoryData::Player();
    gathering.Announce({.userId = player.userId,
                        .characterId = player.favoriteCharacter.character_id,
                        .userName = player.Name(),
                        .rank = player.header.rank,
                        .partyNo = partyNo,
                        .leaderCharacterId = leaderCharacterId});
}

// The order matters: start, yells and join answers are handled before the sender is looked up, so
// they count even from someone not on the list.
void MultiTopReceiver::Hear(const rpc::Call& call, int sender) {
    if (gathering.Hear(call, sender)) return MembersChanged.Fire();
    if (std::holds_alternative<rpc::MultiStart>(call)) return BattleStarted.Fire();
    if (const auto* yells = std::get_if<rpc::AddYellBuff>(&call)) return earlyYells.push_back(*yells);
    if (const auto* answer = std::get_if<rpc::ReceiveJoinRoom>(&call)) {
        // Answers meant for other guests arrive here too and are dropped.
        if (answer->userId == GlobalMemoryData::Player().userId) JoinAnswered.Fire(answer->isOk);
        return;
    }
    const RoomMember* member = gathering.Find(sender);
    if (!member) return;
    if (const auto* ready = std::get_if<rpc::SetReady>(&call)) return ReadyChanged.Fire(ready->isOk, member->userId);
    if (const auto* stamp = std::get_if<rpc::SendStampInRoom>(&call))
        StampReceived.Fire(stamp->stampId, member->userId);
}

} // namespace orvane
