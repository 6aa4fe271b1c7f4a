#pragma once

#include "game/battle/field/FieldShow.h"

#include <map>

namespace orvane {

class DamageManager;
class SpecialCutInView;
class SupportActionMember;
class UnitBase;

// What goes with a turn besides the figure's motion: the circle in which a hero waits for a tap, the cut-in of a
// finishing blow, and a support member's entrance and exit.
class TurnShow : public FieldShow {
public:
    using FieldShow::FieldShow;

    void OnCreate() override;
    void Follow() override;

private:
    Handle<Node> AddAt(std::string_view effect, const UnitBase& unit, bool isBehind = false);
    void OpenCircle(const UnitBase& hero);
    void ShowFinisher(const UnitBase& unit);
    void ShowSupport(const SupportActionMember& member);

    std::map<int, Handle<Node>> circles; // By member id.
    Handle<SpecialCutInView> cutIns;
    Handle<DamageManager> numbers;
};

} // namespace orvane
