/*
 * Shows what a choice would do to HP, attack and speed. Show hides the whole panel when nothing
 * changes; otherwise ShowRow hides the rows that stay equal.
 */
#include "game/screens/character/detail/ValuePreview.h"

namespace orvane {

// `texts` must come in the order HP, attack, speed, since Show addresses the rows by index.
ValuePreview::ValuePreview(Node& panel, std::array<std::string, 3> texts, Color higher, Color lower)
    : panel(panel),
      rows{Row{{panel, "ArrowHp"}, {panel, texts[0]}}, Row{{panel, "ArrowAtk"}, {panel, texts[1]}},
           Row{{panel, "ArrowSpd"}, {panel, texts[2]}}},
      higher(higher),
      lower(lower) {}

void ValuePreview::Show(const CharacterValues& now, const CharacterValues& coming) const {
    panel->SetActive(now != coming);
    ShowRow(rows[0], now.hp, coming.hp);
    ShowRow(rows[1], now.attack, coming.attack);
    ShowRow(rows[2], now.speed, coming.speed);
}

void ValuePreview::ShowRow(const Row& row, int now, int coming) const {
    row.value->SetText(std::to_string(coming));
    // From 100 to 120 both texts take `higher`, from 120 to 100 `lower`. At 100 to 100 they are
    // hidden, so the colour does not matter.
    for (const Part<Text>& text : {row.arrow, row.value}) {
        text.SetActive(coming != now);
        text->SetColor(coming > now ? higher : lower);
    }
}

} // namespace orvane
