#pragma once

#include "game/battle/hud/DrainingGauge.h"
#include "game/battle/hud/HpNum.h"

namespace orvane {

// A party's shared hit points and, if its template has one, the guardian's shield: `<StatusGauge/>`.
class StatusGauge : public Component {
public:
    void InitHp(int hp, int maximum);
    void SetHp(int hp, int maximum);
    // Shares of the full shield.
    void InitShield(float share);
    void SetShield(float share);

    void OnCreate() override;

    struct Parts {
        Part<DrainingGauge> hp{"Hp"};
        Part<HpNum> number{"HpNum"};
        Part<DrainingGauge> shield{"Shield", Presence::Optional};
    };

private:
    Parts parts;
};

} // namespace orvane
