#pragma once

#include "game/battle/field/FieldShow.h"

namespace orvane {

class DropBoxView;
class UnitFigure;

// From the fall of the last enemy to the won battle: the defenders' end, and the treasure that flies into the party's
// box.
class VictoryShow : public FieldShow {
public:
    using FieldShow::FieldShow;

    void OnCreate() override;

private:
    void ShowHeldTreasure();
    Routine Celebrate();
    Routine BossDefeat(Handle<UnitFigure> boss);
    Task<> DropItem();

    Handle<DropBoxView> dropBox; // A co-op HUD has none.
};

} // namespace orvane
