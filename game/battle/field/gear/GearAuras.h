#pragma once

#include "game/battle/field/FieldShow.h"
#include "game/battle/rules/BattleTypes.h"

#include <optional>

namespace orvane {

// The gear's mode as the field shows it: wind round each hero in Accel, a gear underfoot in Charge, and in Shield the
// guardian's dome for as long as it holds. A defending party's shield is the same dome, mirrored.
class GearAuras : public FieldShow {
public:
    using FieldShow::FieldShow;

    void OnCreate() override;
    void Follow() override;

private:
    struct Dome {
        bool isFlip = false;
        bool isUp = false;
        Handle<Node> effect;
    };

    void ShowAuras(std::optional<GearMode> mode);
    void SetDome(Dome& dome, bool isUp);
    void EndDome(Dome& dome, std::string_view effect);

    std::optional<GearMode> shownMode; // None while the battle does not run.
    std::vector<Handle<Node>> auras;
    Dome partyDome;
    Dome enemyDome{.isFlip = true};
};

} // namespace orvane
