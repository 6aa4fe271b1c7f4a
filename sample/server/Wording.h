#pragma once

// What players may say where others can read it.

#include "sample/server/Player.h"
#include "sample/server/Tables.h"

namespace orvane::sample {

// Rejects the call when a typed name holds a word of the table "banned_word".
void RequireDecent(const Tables& tables, std::string_view name);

// The words of which the player may make comments.
std::vector<api::UserComment> WordsOf(const Player& player, const api::MasterPack& master);

} // namespace orvane::sample
