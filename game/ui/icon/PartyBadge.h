#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace orvane {

// The badge of the parties in which a character or a guardian stands. It lies on an image, which it hides when there
// is none. With both a quest and a PvP party the two take turns.
class PartyBadge : public Component {
public:
    // Party numbers count from 1, and 0 is none. Those equal to `edited` are shown lit.
    void Show(int questPartyNo, int pvpPartyNo, int edited = 0);
    void Hide() { Show(0, 0); }

    // `kind` is "PT" or "PvP". Empty for a number that no party has.
    static std::string SpriteName(std::string_view kind, int partyNo, int edited = 0);

    void OnUpdate() override;

private:
    std::string questSprite;
    std::string pvpSprite;
    bool questComesNext = true;
    float sinceFlip = 0; // Runs on when a list fills the icon anew, so that all its badges flip together.
};

} // namespace orvane
