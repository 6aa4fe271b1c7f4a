#pragma once

// The gacha's calls of the server, and what their answers change in the stores.

#include "engine/base/Routine.h"

#include <cstdint>

namespace orvane {

class SceneBaseController;

// While it runs, the screens offer its one draw and nothing else.
bool IsInInitialTutorial();

// Replaces the offers, and the player's side of them. A refusal leaves the stores as they were.
Task<> FetchGachas();

// Both store the draw and leave the scene for the presentation. A refusal shows nothing.
void PlayGacha(SceneBaseController& scene, std::int64_t gachaId, int paymentType);
void SelectGachaCharacter(SceneBaseController& scene, std::int64_t gachaId, std::int64_t characterId);

// Puts the number of presents that the last draw reported on the header's badges.
void ShowGachaPresentCount();

} // namespace orvane
