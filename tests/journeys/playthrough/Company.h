#pragma once

#include <string>

namespace orvane::test {

class Journey;

// What one does with others, each from home and back. They say how it went.

// Recruits for the normal co-op quest, sets out with the first who comes, and lets the party fight by itself.
std::string FightWithOthers(Journey& journey);
// Attacks the first opponent's map, and sends a yell for a win.
std::string AttackSomebodysMap();
// Takes the defence map that the game proposes, and names it.
void BuildTheOwnMap();

} // namespace orvane::test
