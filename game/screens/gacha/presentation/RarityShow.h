/*
 * Gives the films, sounds, shake and zoom that go with a character's rarity, as one of three fixed
 * sets.
 */
#pragma once

#include "game/screens/gacha/presentation/GachaConfig.h"
#include "game/screens/gacha/presentation/GachaCues.h"
#include "game/screens/gacha/presentation/GachaMovies.h"

namespace orvane {

// How a character of some rarity appears.
struct RarityShow {
    static constexpr RarityShow Of(int rarity) {
        using namespace GachaConfig;
        using namespace GachaCues;
        using namespace GachaMovies;
        // Everything below 4 shares the first set and everything above 4 the last, so no rarity is
        // left without one. The values are matched to the fields by position, so both orders must
        // change together.
        if (rarity < 4)
            return {ResultBgStar3IN,        ResultBgStar3LOOP, ResultEfStar3,
                    SE_GA_1013_emergence_s, JN_GA_0001_s,      ResultViveRange3};
        if (rarity == 4)
            return {ResultBgStar4IN,        ResultBgStar4LOOP, ResultEfStar4,
                    SE_GA_1014_emergence_m, JN_GA_0002_m,      ResultViveRange4};
        return {ResultBgStar5IN, ResultBgStar5LOOP, ResultEfStar5, SE_GA_1015_emergence_l,
                JN_GA_0003_l,    ResultViveRange5,  1.4f,          true};
    }

    std::string_view background;
    std::string_view backgroundLoop;
    std::string_view effect;
    std::string_view emergence;
    std::string_view jingle;
    float shake;
    // This and the next field come last because the two lower sets leave them out and take these
    // defaults.
    float zoom = 1.2f;
    bool vibrates = false;
};

} // namespace orvane
