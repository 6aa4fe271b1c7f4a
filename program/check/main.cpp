// Refuses content that does not fit the code. Every build for players runs it.

#include "engine/scene/World.h"
#include "program/check/ContentCheck.h"

#include <fmt/format.h>

int main() {
    orvane::World world;
    const auto problems = orvane::ProblemsInContent();
    for (const std::string& problem : problems) fmt::print(stderr, "error: {}\n", problem);
    return problems.empty() ? 0 : 1;
}
