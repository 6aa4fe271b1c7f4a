#include "game/server/requests/MultiRequests.h"
#include "game/server/room/BattleMaster.h"
#include "sample/server/coop/StandIn.h"

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::MULTI_CONTINUE_TYPE;

enum Stamp { Hello = 1, Cheer, Nice, LeaveItToMe, Thanks, Pinch, HealMe, HereWeGo, Hooray };

// In seconds.
constexpr double longestSync = 90;
constexpr double longestAbsence = 20;
constexpr double rejoinInterval = 2;
constexpr double farewellTime = 4;

constexpr double pinchPercent = 30;

std::vector<RoomFighter::Enemy> EnemiesOf(const MultiBattleStage& stage) {
    std::vector<RoomFighter::Enemy> enemies;
    for (const BattleEnemy& enemy : stage.enemy_party.enemy_list)
        enemies.push_back({enemy.hp_max, enemy.enemy_ai_pattern_id});
    return enemies;
}

// A stand-in in a battle. It runs no rules: it deals what a party of its rank would, and is worn down meanwhile. To
// the room it is a member like any other, and the master if it must be.
class StandInFighter final : public StandIn::Role {
public:
    StandInFighter(StandIn& self, const MultiBattleStage& stage)
        : self(self),
          battleId(stage.multi_battle_id),
          fighter(self.room, self.player.id, self.player.name, EnemiesOf(stage)),
          master(fighter, {self.backstage.tables.master.master_multi_battle_yell_benefit},
                 self.backstage.tables.master.master_multi_battle_enemy_ai_pattern),
          stageEnds(self.Time() + self.Roll(1, 2)),
          lastPresent(self.Time()) {}

    bool Update() override {
        // Absence doesn't matter in the farewell: the end has been reported by then, and `Leave`
        // would send it a second time.
        if (stage != Stage::Farewell && !StayInRoom()) return Leave({});
        switch (stage) {
        case Stage::Loading:
            if (self.Time() > stageEnds && fighter.Synchronise()) Enter(Stage::Opening, self.Roll(4, 6));
            // If `Enter` has just run, `stageEnds` lies ahead and this holds. Otherwise the wait
            // is given up 90 seconds after loading was due to end: at 91.5 if that was 1.5.
            return self.Time() < stageEnds + longestSync || Leave({});
        case Stage::Opening:
            if (self.Time() > stageEnds) BeginToFight();
            return true;
        case Stage::Fighting: Fight(); return true;
        case Stage::Farewell: fighter.Update(self.Time()); return self.Time() < stageEnds;
        }
        return false;
    }

    void Hear(const CoopRoom::Event& event) override {
        const auto* called = std::get_if<CoopRoom::Called>(&event);
        if (!called) return;
        if (master.Hear(called->call, called->sender)) ReportRoom();
        // This may pass 100, as 95 becomes 105; the next `PassASecond` takes its loss and clamps
        // the rest. A party at 0 stays there, for a yell doesn't revive it.
        if (std::holds_alternative<rpc::AddYellBuff>(called->call)) hpPercent = hpPercent > 0 ? hpPercent + 10 : 0;
    }

private:
    enum class Stage { Loading, Opening, Fighting, Farewell };

    void Enter(Stage next, double seconds) {
        stage = next;
        stageEnds = self.Time() + seconds;
    }

    // False when it has been out for too long.
    bool StayInRoom() {
        if (self.room.InRoom()) lastPresent = self.Time();
        if (!self.room.InRoom() && !self.room.IsBusy() && self.Time() > nextRejoin) {
            nextRejoin = self.Time() + rejoinInterval;
            self.room.Rejoin();
        }
        return self.Time() < lastPresent + longestAbsence;
    }

    void BeginToFight() {
        stage = Stage::Fighting;
        master.Begin(self.Time());
        fighter.Enter(self.backstage.now());
        nextStamp = self.Time() + self.Roll(1, 6);
    }

    void Fight() {
        // The fighter's `Update` stands first so that it runs in each step of the fight, also when
        // nothing can be reported.
        if (fighter.Update(self.Time()) && fighter.CanReport()) PassASecond();
        master.Announce(self.Time());
        for (const int type : master.TakeDueRequests(self.Time())) self.Ask(MultiSendSupportRequestRequest{{type}});
        if (master.TakeDuePoll(self.Time()))
            if (const auto answer = self.Ask(MultiGetYellRequest{})) master.TakeYells(answer->multi_yell_list);
        if (self.Time() > nextStamp) SendStamp();

        const RelayRoomData& data = self.room.Data();
        const bool isWon = fighter.TotalHp() == 0;
        // Both sides are on the server's clock. With a start of 1000 and a limit of 600, time is
        // up from 1600 on.
        const bool isTimeUp = self.backstage.now() >= data.GetStartTime() + data.GetLimitTime();
        if (!isWon && !isTimeUp && data.GetStatus() != RoomState::End) return;
        fighter.End();
        // The false is dropped here: the role lives on through the farewell, still connected, so
        // that the stamp after a win can go out. The change of stage keeps `Fight` from running
        // and reporting again.
        Leave(fighter.ClearMembers());
        if (isWon) self.room.Send(rpc::SendStampInBattle{Hooray});
        Enter(Stage::Farewell, farewellTime);
    }

    void PassASecond() {
        if (hpPercent > 0) {
            // Becomes the first enemy still standing, or the last one when all are down.
            int target = 0;
            while (target + 1 < std::ssize(fighter.Enemies()) && fighter.EnemyHp(target) == 0) ++target;
            // At rank 20 the base is 32 + 52 = 84, so a hit lies between about 25 and 143.
            fighter.AddDamage(target, std::llround((32 + 2.6 * self.player.rank) * self.Roll(0.3, 1.7)));
            // At rank 15 the loss is at most 60 / 30 = 2 percent, 1 on average, so a full party
            // lasts about a hundred passes. A higher rank lasts longer.
            hpPercent = std::clamp(hpPercent - self.Roll(0, 60) / (15 + self.player.rank), 0.0, 100.0);
        } else if (fighter.RetriesLeft() > 0) { // It would never pay Quartz.
            const auto answer = self.Ask(MultiContinueRequest{{MULTI_CONTINUE_TYPE::RETRY_RIGHT}});
            // A refusal counts as no rights left, so the question isn't repeated and the party
            // stays down.
            fighter.SetRetriesLeft(answer ? answer->multi_continue.retry_right_number : 0);
            if (answer) hpPercent = 100;
        }
        // Rounded up, so that 0.2 percent still shows as 1, and 0 means a party that is really
        // down.
        fighter.SetPartyHp(static_cast<int>(std::ceil(hpPercent)));
        self.room.UpdateRoomData();
    }

    void SendStamp() {
        constexpr Stamp cheers[] = {Cheer, Nice, LeaveItToMe, HereWeGo};
        // `exchange` makes the first stamp a greeting whatever the health. The remainder further
        // down keeps the index below 4 even if rounding lets the roll reach 4 itself.
        const Stamp stamp = !std::exchange(hasGreeted, true) ? Hello
                            : hpPercent == 0                 ? HealMe
                            : hpPercent < pinchPercent       ? Pinch
                                                             : cheers[static_cast<int>(self.Roll(0, 4)) % 4];
        self.room.Send(rpc::SendStampInBattle{stamp});
        nextStamp = self.Time() + self.Roll(15, 40);
    }

    void ReportRoom() {
        const RelayRoomData& data = self.room.Data();
        const RoomCondition condition = data.GetRoomCondition();
        self.Ask(MultiUpdateRoomInfoRequest{
            {.room_id = data.GetRoomId(),
             .multi_update_room_info = {.multi_room_conditions = {.id_flag = condition.id,
                                                                  .follower_flag = condition.follower,
                                                                  .ranker_flag = condition.ranker},
                                        .now_join_number = data.GetJoinMemberNum()}}});
    }

    // Always false: the role is over, as far as the server cares.
    bool Leave(std::vector<MultiClearMember> report) {
        self.Ask(MultiEndRequest{{battleId, std::move(report)}});
        return false;
    }

    StandIn& self;
    int battleId;
    RoomFighter fighter;
    // Built from `fighter`, so it has to be declared after it: members are initialised in the
    // order of declaration.
    BattleMaster master;

    Stage stage = Stage::Loading;
    double stageEnds;
    double lastPresent;
    double nextRejoin = 0;
    double nextStamp = 0;
    double hpPercent = 100;
    bool hasGreeted = false;
};

} // namespace

std::unique_ptr<StandIn::Role> FightIn(StandIn& standIn, MultiBattleStage stage) {
    return std::make_unique<StandInFighter>(standIn, stage);
}

} // namespace orvane::sample
