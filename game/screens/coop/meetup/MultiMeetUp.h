#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/screens/coop/RoomReport.h"
#include "game/server/records/MultiRecords.h"
#include "game/ui/Button.h"

namespace orvane {

class MultiPlayerInfoContent;
class MultiTopReceiver;

// The waiting room, in which up to four gather. The host starts the battle, whoever is ready or not, or breaks the room
// up; when the time runs out it starts by itself. A guest gets ready or pulls out, follows the host into the battle,
// and is sent back when the host has gone. The header is hidden meanwhile.
class MultiMeetUp : public Component {
public:
    struct Setup {
        bool isHost = false;
        int multiBattleId = 0;
        std::string name;
        std::vector<api::MultiBattleGoods> lostGoods; // The host's.
        int partyNo = 0;
    };

    // The client is in the room, and the receiver knows its member.
    MultiMeetUp(Setup setup, MultiTopReceiver& receiver);

    bool IsSettingOut() const { return phase == Phase::SettingOut; }
    // Ends its questions and requests, and does nothing more by itself.
    void Halt();

    // The room has been left, and this is gone.
    Signal<> Closed;
    // The battle has been paid for.
    Signal<> Departed;

    void OnCreate() override;
    void OnUpdate() override;

    struct Parts {
        Part<Text> roomId{"RoomIdNum"};
        Part<Text> title{"MultiTitleText"};
        Part<Text> timeLimit{"TimeLimitNum"};
        Part<Button> leave{"BreakupPullOutButton"};
        Part<Button> go{"StartReadyButton"};
        Part<Node> members{"MainPanel"};
        Part<Node> stampPanel{"StampPanel"};
    };

private:
    enum class Phase { Waiting, SettingOut, Halted };

    void AddStamps();
    void BindButtons();
    void Listen();
    void ShowMembers();
    Handle<MultiPlayerInfoContent> PanelOf(std::int64_t userId) const;
    void ToggleReady();

    Routine AskToStart();
    Routine AskToLeave();
    void BeginBattle();
    Routine SetOutForBattle();
    Routine BreakUp();
    Routine SeekHost();
    void Disband();
    void Close();

    Setup setup;
    Handle<MultiTopReceiver> receiver;
    Parts parts;
    std::vector<Handle<MultiPlayerInfoContent>> panels; // The player's own is the first.
    RoomReporter reports;
    Phase phase = Phase::Waiting;
    bool isReady = false;
    int secondsShown = -1;
};

} // namespace orvane
