#pragma once

#include <string_view>

namespace orvane::api {
struct MasterPack;
struct Tutorial;
} // namespace orvane::api

namespace orvane::sample {

struct Player;

// Whether a player is to meet the tutorials. For everybody else they count as cleared.
struct Schooling {
    static constexpr std::string_view area = "schooling";

    bool isPupil = false;
};

// What a login says of the tutorials.
api::Tutorial TutorialOf(const Player& player, const api::MasterPack& master);

} // namespace orvane::sample
