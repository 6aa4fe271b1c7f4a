#pragma once

#include <algorithm>
#include <cstdint>
#include <map>
#include <optional>

namespace orvane {

// How far experience has brought a character or a guardian.
struct LevelProgress {
    int level = 1;
    float share = 0;            // Of the way to the next level; 1 at the highest.
    std::optional<int> missing; // Experience to the next level; none at the highest.
};

// The levels that a character or a guardian can reach, and where on them it stands.
class ExperienceCurve {
public:
    ExperienceCurve() = default;
    // `growth` holds the rows of its growth group; those above `levelMax` do not count.
    template <class Rows>
    ExperienceCurve(const Rows& growth, int level, int exp, int levelMax)
        : level(level), exp(std::max(exp, 0)), levelMax(levelMax) {
        for (const auto& row : growth)
            if (row->level <= levelMax) required.emplace(row->level, row->required_exp);
    }

    int Level() const { return level; }
    int LevelMax() const { return levelMax; }
    bool IsAtMax() const { return level >= levelMax; }
    // What it can still gain before experience is lost.
    std::int64_t Room() const { return required.empty() ? 0 : std::int64_t{required.rbegin()->second} - exp; }

    LevelProgress Now() const { return At(level, exp); }
    LevelProgress After(std::int64_t gain) const;

private:
    LevelProgress At(int reached, int total) const;

    std::map<int, int> required; // By level: the total at which it is reached.
    int level = 1;
    int exp = 0;
    int levelMax = 1;
};

} // namespace orvane
