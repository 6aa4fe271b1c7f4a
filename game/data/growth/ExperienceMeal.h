#pragma once

#include "game/data/character/ExperienceCurve.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/CharacterRequests.h"

#include <array>

namespace orvane {

// The experience materials that a player picks for a character or a guardian: one row for each rarity from 1 to 4,
// counted from 0. Of two materials of one rarity, the row stands for the one that was stored last.
class ExperienceMeal {
public:
    static constexpr int rowCount = 4;

    struct Row {
        int materialId = 0; // 0 when the player has never had one of this rarity.
        int effect = 0;     // Experience a piece.
        int held = 0;
        int chosen = 0;
    };

    ExperienceMeal() = default;
    // With the held materials of that `MATERIAL_EFFECT_TYPE`, and nothing chosen.
    ExperienceMeal(ExperienceCurve eater, int effectType);

    // Whether a level up can be offered at all.
    bool IsPossible() const;
    const ExperienceCurve& Eater() const { return eater; }
    const Row& RowAt(int row) const { return rows.at(row); }

    bool IsEmpty() const;
    LevelProgress Outcome() const { return eater.After(Gain()); }
    // There is a piece left, and the highest level is not reached yet.
    bool CanAdd(int row) const;
    bool CanAddAny() const;

    // One piece more or fewer.
    void Step(int row, int by);
    // The same for a held button, which also never leaves more than `GetMaterialUseMax`.
    void StepHeld(int row, int by);
    // Just enough for the highest level, the lowest rarities first; or everything, if that is not enough.
    void SelectAll();
    // The pieces that carry the eater past the highest level's experience, given the other rows. Where they would land
    // on it exactly, that is one more.
    int GetMaterialUseMax(int row) const;

    // For the request: every held material, also those of which none is chosen.
    std::vector<api::RequestParamMaterial> Materials() const;

private:
    std::int64_t Gain() const;

    ExperienceCurve eater;
    std::array<Row, rowCount> rows{};
    std::vector<int> materialIds;
};

} // namespace orvane
