#pragma once

#include "engine/scene/Part.h"
#include "game/battle/hud/dialogs/BattleMenuDialog.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/ui/Button.h"

namespace orvane {

// A unit as the list of buffs shows it.
struct CommonBuffDialogData {
    std::string iconArchive;
    int attribute = 0;
    std::vector<int> buffs; // Their codes, in the unit's order.
    std::vector<int> debuffs;
};

// One line of the list of buffs: a strip of signs that shows six at a time, between two arrows. `<BuffDialogContent/>`.
class BuffDialogContent : public Component {
public:
    // `standIn` is the code whose sign is shown for one that has none.
    void Create(const std::vector<int>& codes, int standIn);

    struct Parts {
        Part<Node> window{"ScrollRect"};
        Part<Node> strip{"Strip"};
        Part<Node> iconTemplate{"IconOrigin"};
        Part<Button> previous{"PrevButton"};
        Part<Button> next{"NextButton"};
    };

private:
    void TurnTo(int wanted);
    void ShowArrows();

    Parts parts;
    int page = 0;
    int pageCount = 1;
};

// The first page of a battle's pause menu: the buffs and debuffs of up to three units on each side.
class BuffStatusDialog : public BattleMenuDialog {
public:
    using Units = std::vector<CommonBuffDialogData>;

    // Loads the units' icons first.
    static Task<Handle<BuffStatusDialog>> Create(Units party, Units enemies);

private:
    void Fill(std::string listName, const Units& units);

    LoadedAssets icons;
};

} // namespace orvane
