#pragma once

// What the pictures of the guide share. tools/film_game.py turns them into those of docs/pictures.

#include "tests/support/Journey.h"

namespace orvane::test {

// Somebody who has played for some weeks: six heroes in two parties, raised and armed, and halfway through the story.
void BeAtHomeInTheGame(sample::Player& player, sample::Possessions owned);

// Saves the screen as build/pictures/guide/<name>.png, with the numbers 1, 2, 3 ... on the upper left corners of these
// parts. The guide explains them by these numbers.
void Shoot(std::string_view name, const std::vector<std::string>& parts = {});

} // namespace orvane::test
