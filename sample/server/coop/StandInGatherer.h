#pragma once

#include "game/server/room/Gathering.h"
#include "sample/server/coop/StandIn.h"

namespace orvane::sample {

// A stand-in from the lobby to the start of the battle. It greets with a stamp and answers those of players. As a guest
// it gets ready after a moment. As the host it starts once a player is ready or has waited a while, and breaks the room
// up when none comes.
class StandInGatherer final : public StandIn::Role {
public:
    static std::unique_ptr<Role> AsHost(StandIn& self, int multiBattleId);
    static std::unique_ptr<Role> AsGuest(StandIn& self, const CoopBattle& battle);
    StandInGatherer(StandIn& self, int multiBattleId, std::int64_t resultId);

    bool Update() override;
    void Hear(const CoopRoom::Event& event) override;

private:
    enum class Step { Connecting, Entering, Asking, Admitted, Waiting, Over };

    // Each is false when that was the end.
    bool Enter();
    bool Arrive();
    bool Sit();
    bool WaitAsHost();
    bool WaitAsGuest();
    bool SetOut();
    bool BreakUp();

    void HearCall(const rpc::Call& call, int sender);
    bool IsPlayer(const RoomMember& member) const;
    bool IsDue(std::optional<double>& time) const;

    StandIn& self;
    Gathering gathering{self.room};
    const int multiBattleId;
    std::int64_t resultId;
    const bool isHost = resultId == 0;
    Step step = Step::Connecting;
    double since = self.Time();
    std::optional<double> stampAt, readyAt, startAt;
    int stampId = 0;
};

} // namespace orvane::sample
