#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/data/growth/CharacterValues.h"

namespace orvane {

// Three texts for a character's HP, attack and speed. As a member of a struct of parts:
//
//     ValueTexts before{"BeforeHp", "BeforeAtk", "BeforeSpd"};
struct ValueTexts {
    ValueTexts(std::string hp, std::string attack, std::string speed)
        : hp(std::move(hp)), attack(std::move(attack)), speed(std::move(speed)) {}

    void Show(const CharacterValues& values) const {
        hp->SetText(std::to_string(values.hp));
        attack->SetText(std::to_string(values.attack));
        speed->SetText(std::to_string(values.speed));
    }

    Part<Text> hp;
    Part<Text> attack;
    Part<Text> speed;
};

} // namespace orvane
