/*
 * Passes a party's hit points to a bar and a number, and the guardian's shield to a second bar
 * that a template may lack.
 */
#include "game/battle/hud/StatusGauge.h"

#include "engine/scene/ElementType.h"

namespace orvane {

namespace {

const auto statusGaugeElement = ElementType::Behaviour<StatusGauge>("StatusGauge");

} // namespace

void StatusGauge::OnCreate() {
    parts = BindParts<Parts>(GetNode());
}

void StatusGauge::InitHp(int hp, int maximum) {
    // The number gets its maximum here; `SetHp` hands it the current value alone.
    parts.hp->Reset(DrainingGauge::ShareOf(hp, maximum));
    parts.number->Initialize(hp, maximum);
}

void StatusGauge::SetHp(int hp, int maximum) {
    parts.hp->Set(DrainingGauge::ShareOf(hp, maximum));
    parts.number->SetNum(hp);
}

void StatusGauge::InitShield(float share) {
    if (parts.shield) parts.shield->Reset(share);
}

void StatusGauge::SetShield(float share) {
    if (parts.shield) parts.shield->Set(share);
}

} // namespace orvane
