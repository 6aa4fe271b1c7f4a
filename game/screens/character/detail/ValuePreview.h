#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/data/growth/CharacterValues.h"

#include <array>

namespace orvane {

// Beside a character's HP, attack and speed: an arrow and the coming value, for each that a choice would change.
class ValuePreview {
public:
    ValuePreview() = default;
    // `texts` names the three values below `panel`. Each is coloured by whether it would rise or fall.
    ValuePreview(Node& panel, std::array<std::string, 3> texts, Color higher, Color lower);

    void Show(const CharacterValues& now, const CharacterValues& coming) const;
    void Hide() const { panel->SetActive(false); }

private:
    struct Row {
        Part<Text> arrow;
        Part<Text> value;
    };

    void ShowRow(const Row& row, int now, int coming) const;

    Handle<Node> panel;
    std::array<Row, 3> rows;
    Color higher;
    Color lower;
};

} // namespace orvane
