#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "game/ui/view/DigitRow.h"

#include <optional>

namespace orvane {

// A bar that makes a loss felt: it shakes, and the piece that was lost stays for a second before it drains away.
// Its part has the images "Fill" and, behind that, "FillDamage": `<DrainingGauge/>`.
class DrainingGauge : public Component {
public:
    // 0 when there is no maximum.
    static float ShareOf(int value, int maximum);

    // Without any show.
    void Reset(float share);
    void Set(float share);

    void OnCreate() override;
    void OnUpdate() override;

private:
    void Shake();
    void Drain(float secondsSinceDrop);

    Part<Image> value;
    Part<Image> damage;
    Vec2 restPosition;
    double dropTime = 0;
    float shakePower = 0;      // Its sign is the side of the next jolt.
    std::optional<float> lost; // The share that is draining away.
};

// Hit points in digits, alone or before their maximum: `<HpNum viewMax="true">` with all that a `<DigitRow>` takes.
// The value has as many places as the maximum, so that the row keeps its width while it falls.
class HpNum : public DigitRow {
public:
    void Initialize(int value, int maximum);
    void SetNum(int value);

    void Read(const Attributes& attributes) override;

private:
    std::string maximumText; // Empty for a maximum below 1.
    bool showsMaximum = false;
};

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

// The bar under an enemy, with its hit points and its level. The template "Hpbar" carries it, and is unseen until
// `StartHp`.
class EnemyHPBar : public StatusGauge {
public:
    // Fades in under the place where the enemy stands.
    void StartHp(Vec2 feet);
    void SetLevel(int level);
};

// The count of one kind of battle item, as a ring that five items fill, and five lamps on the ring that light while an
// item works. The template "BuffItem" carries it.
class CommonBattleBuffItem : public Component {
public:
    static constexpr int lampCount = 5;

    void SetItem(int count);
    int Count() const { return itemCount; }

    // Lights a lamp, counted from 0; one beyond the row is its last. Lamps that blink do so in step.
    void LightLamp(int index, bool blinks);

    void OnCreate() override;

private:
    Part<Image> gauge;
    int itemCount = 0;
};

} // namespace orvane
