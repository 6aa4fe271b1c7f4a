#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Part.h"
#include "game/battle/hud/Gauges.h"
#include "game/data/quest/MapShareData.h"
#include "game/ui/Button.h"
#include "game/ui/view/DigitRow.h"

#include <map>
#include <optional>
#include <span>

namespace orvane {

class CommonBattleLimitTime;
class GuardianGauge;

// The button that shows who chooses the next stage, and unfolds the three modes to choose from.
class QuestMapAutoSelect : public Component {
public:
    // The player wants to choose.
    Signal<> Clicked;

    // Unfolds, and ends when it has folded up again. A second tap on the button keeps the mode.
    Task<MapAutoType> Choose();

    void InitAutoSelect(MapAutoType mode);
    MapAutoType GetAutoSelect() const { return currentAutoType; }
    void SetButtonsInteractable(bool value);

    void OnCreate() override;

    struct Parts {
        Part<Button> current{"CurrentButton"};
        Part<Node> idle{"Idle"};
        Part<Node> running{"Running"};
        Part<Node> options{"Options"};
        Part<Button> manual{"ManualButton"};
        Part<Button> shortest{"AutoMinButton"};
        Part<Button> complete{"AutoAllButton"};
    };

private:
    Task<MapAutoType> AwaitChoice();
    void Pick(MapAutoType mode);

    Parts parts;
    std::map<MapAutoType, Part<Button>> modes;
    MapAutoType currentAutoType = MapAutoType::Manual;
    std::optional<Pending<MapAutoType>> choice; // While it stands open.
};

// What a run has gathered so far: its treasure, and the gauges of its battle items, which the template keeps hidden.
class QuestMapStatusInfo : public Component {
public:
    // Items of other types are passed over.
    void SetMapInfoBuffItem(std::span<const api::StageBuff> items);
    // Shows the first box, and beside a heap of wooden ones their number. Without a box it shows nothing.
    void SetTreasure(std::span<const api::TreasureBox> boxes);

    void OnCreate() override;

    struct Parts {
        Part<CommonBattleBuffItem> attack{"Attack"};
        Part<CommonBattleBuffItem> speed{"Speed"};
        Part<CommonBattleBuffItem> hp{"HP"};
        Part<Node> treasure{"Treasure"};
        Part<Image> box{"Treasure/BoxImage"};
        Part<Node> count{"Treasure/BoxNumSign"};
        Part<DigitRow> number{"Treasure/BoxNum"};
    };

private:
    Parts parts;
};

// What a map shows of the run, with the battle's own instruments: the invincible time, the gear and guardian gauges and
// the treasure. None of them can be used here. Beside them are the menu button and the choice of the mode.
class QuestMapBattleUIController : public Component {
public:
    Signal<> MenuClicked;

    // Slides in; until then it waits beyond the edges.
    void StartAnim();
    // Shows what `MapShareData` holds now.
    void ShowRun();
    QuestMapAutoSelect& AutoSelect() const { return *autoSelect; }
    // The menu's and those of the mode. The first tutorial keeps them shut.
    void SetButtonsInteractable(bool value);

    void OnCreate() override;

private:
    Handle<Button> menu;
    Handle<CommonBattleLimitTime> limitTime;
    Handle<GuardianGauge> guardian;
    Handle<QuestMapAutoSelect> autoSelect;
    Handle<QuestMapStatusInfo> statusInfo;
};

} // namespace orvane
