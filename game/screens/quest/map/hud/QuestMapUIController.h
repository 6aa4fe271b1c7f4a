#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"

namespace orvane {

class QuestMapBattleStartConfirm;

// The sortie bar of a map: the button that sends a party out and counts those that are, the line that tells the player
// what to tap next, and in that line's place the question before a battle.
class QuestMapUIController : public Component {
public:
    enum class SortieDesc { SelectParty, SelectPlayer, SelectTarget };

    Signal<> SortieClicked;

    // Slides in; until then it waits beyond the edges.
    void StartAnim();
    void SetSortie(int current, int max);
    void SetSortieButtonEnable(bool isEnabled);
    void SetSortieDescText(SortieDesc desc);
    // See `QuestMapBattleStartConfirm::Ask`.
    Task<bool> ShowBattleStartConfirm();

    void OnCreate() override;

    struct Parts {
        Part<Button> sortie{"Header/partyNum"};
        Part<Text> current{"CurrentText"};
        Part<Text> max{"MaxText"};
        Part<Node> guide{"Sortie"};
        Part<Text> guideText{"SortieText"};
        Part<Node> confirm{"BattleStartConfirm"};
    };

private:
    Parts parts;
    Handle<QuestMapBattleStartConfirm> battleStartConfirm;
};

} // namespace orvane
