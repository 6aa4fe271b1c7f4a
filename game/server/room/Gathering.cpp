/*
 * Keeps each client's list of who is in the waiting room, and the seats that the master gives out.
 * A newcomer first asks the master, whose `Admit` reserves a seat, and then calls `Announce`;
 * every client that has announced itself lists the newcomer in `Add` and sends its own details
 * back. `Reset` has to come before the next room, as old members and seats would count against it.
 */
#include "game/server/room/Gathering.h"

#include "engine/base/FindOrNull.h"

#include <algorithm>

namespace orvane {
namespace {

// The newcomer's mark asks for an answer. Answers go out without it, or two clients would reply to
// each other for ever.
rpc::ReceivePlayerInfo InfoOf(const RoomMember& member, bool isNewcomer) {
    return {.userId = member.userId,
            .charaId = member.characterId,
            .playerName = member.userName,
            .rank = member.rank,
            .partyNo = member.partyNo,
            .leaderCharacterId = member.leaderCharacterId,
            .isReceive = isNewcomer};
}

} // namespace

void Gathering::Reset() {
    members.clear();
    seated.clear();
}

void Gathering::Announce(RoomMember self) {
    if (!room.InRoom() || Find(room.MyActor())) return;
    // Whatever actor the caller has filled in is replaced by the room's.
    self.actor = room.MyActor();
    seated.insert(self.actor);
    members.push_back(self);
    room.Send(InfoOf(self, true));
}

bool Gathering::Hear(const rpc::Call& call, int sender) {
    if (const auto* info = std::get_if<rpc::ReceivePlayerInfo>(&call)) return Add(sender, *info);
    if (const auto* check = std::get_if<rpc::JoinRoomCheck>(&call)) Admit(sender, check->userId);
    if (const auto* ready = std::get_if<rpc::SetReady>(&call))
        for (RoomMember& member : members)
            if (member.actor == sender) member.isReady = ready->isOk;
    // Only a new member gives true; a seat or a ready mark gives false.
    return false;
}

bool Gathering::Remove(int actor) {
    // A seat is freed even if its actor never announced itself, though the result is then false.
    seated.erase(actor);
    return std::erase_if(members, [actor](const RoomMember& member) { return member.actor == actor; }) > 0;
}

const RoomMember* Gathering::Find(int actor) const {
    return FindOrNull(members, actor, &RoomMember::actor);
}

void Gathering::Admit(int actor, std::int64_t userId) {
    if (!room.IsMaster()) return;
    // The master may not have announced itself yet, so its own seat is counted first, which leaves
    // three for others.
    seated.insert(room.MyActor());
    if (std::ssize(seated) < CoopRoom::MaxGathering) seated.insert(actor);
    // An actor that already has a seat gets yes again even when all four are taken; a fifth gets
    // no.
    room.AnswerJoin(actor, userId, seated.contains(actor));
}

// A client that has not announced itself keeps no list: those who are there will answer it when it does.
bool Gathering::Add(int actor, const rpc::ReceivePlayerInfo& info) {
    const RoomMember* self = Find(room.MyActor());
    if (!self || Find(actor) || std::ssize(members) >= CoopRoom::MaxGathering) return false;
    if (info.isReceive) room.SendTo(actor, InfoOf(*self, false));
    // Every client records seats, not just the master, so that whoever becomes master next knows
    // those who have announced themselves.
    seated.insert(actor);
    members.push_back({.actor = actor,
                       .userId = info.userId,
                       .characterId = info.charaId,
                       .userName = info.playerName,
                       .rank = info.rank,
                       .partyNo = info.partyNo,
                       .leaderCharacterId = info.leaderCharacterId});
    return true;
}

} // namespace orvane
