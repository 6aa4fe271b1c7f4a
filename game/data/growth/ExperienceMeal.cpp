/*
 * Keeps how many pieces of each rarity's experience material are chosen, and works out the
 * experience they give. The constructor fills the rows; `Step`, `StepHeld` and `SelectAll` change
 * `chosen`, and the checks and the outcome are worked out anew from it and the `eater` curve.
 */
#include "game/data/growth/ExperienceMeal.h"

#include "engine/base/Numbers.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"

#include <algorithm>
#include <ranges>

namespace orvane {

ExperienceMeal::ExperienceMeal(ExperienceCurve eater, int effectType) : eater(std::move(eater)) {
    for (const auto& material : UserContainer::GetUserMaterialSelectList(effectType)) {
        const auto master = MasterContainer::GetMaterialMaster(material->material_id);
        if (master->rarity < 1 || master->rarity > rowCount) continue;
        rows[master->rarity - 1] = {master->material_id, master->effect, material->number};
        materialIds.push_back(master->material_id);
    }
}

bool ExperienceMeal::IsPossible() const {
    return !eater.IsAtMax() && std::ranges::any_of(rows, [](const Row& row) { return row.held > 0; });
}

bool ExperienceMeal::IsEmpty() const {
    return std::ranges::all_of(rows, [](const Row& row) { return row.chosen == 0; });
}

bool ExperienceMeal::CanAdd(int row) const {
    return RowAt(row).chosen < RowAt(row).held && Outcome().level < eater.LevelMax();
}

bool ExperienceMeal::CanAddAny() const {
    return std::ranges::any_of(std::views::iota(0, rowCount), [this](int row) { return CanAdd(row); });
}

void ExperienceMeal::Step(int row, int by) {
    Row& stepped = rows.at(row);
    const std::int64_t wanted = std::int64_t{stepped.chosen} + by;
    // 64 bits keep the sum from overflowing, and a held count below 0 is read as 0 because
    // `std::clamp` needs its bounds in order.
    stepped.chosen = static_cast<int>(std::clamp<std::int64_t>(wanted, 0, std::max(stepped.held, 0)));
}

void ExperienceMeal::StepHeld(int row, int by) {
    Step(row, by);
    rows[row].chosen = std::min(rows[row].chosen, GetMaterialUseMax(row));
}

void ExperienceMeal::SelectAll() {
    std::int64_t room = eater.Room();
    for (Row& row : rows) {
        // Rounds up, so the last piece may overshoot. With a room of 250, an effect of 100 and 2
        // held, 3 are needed and 2 taken; the next row, of effect 500, then needs 1 for the 50
        // left.
        const std::int64_t needed = room <= 0 ? 0 : row.effect > 0 ? (room + row.effect - 1) / row.effect : row.held;
        row.chosen = static_cast<int>(std::min<std::int64_t>(needed, row.held));
        room -= std::int64_t{row.chosen} * row.effect;
    }
}

int ExperienceMeal::GetMaterialUseMax(int row) const {
    const Row& asked = RowAt(row);
    // Takes this row's own choice out of the gain, so the limit does not depend on it. At an
    // effect of 100, a room of 250 gives 3, and one of 200 also 3.
    const std::int64_t room = eater.Room() - (Gain() - std::int64_t{asked.chosen} * asked.effect);
    return asked.effect <= 0 || room <= 0 ? 0 : ClampToInt(room / asked.effect + 1);
}

std::vector<api::RequestParamMaterial> ExperienceMeal::Materials() const {
    std::vector<api::RequestParamMaterial> materials;
    for (const int id : materialIds) {
        const auto row = std::ranges::find(rows, id, &Row::materialId);
        // A material whose row went to another of its rarity is sent with 0.
        materials.push_back({id, row == rows.end() ? 0 : row->chosen});
    }
    return materials;
}

std::int64_t ExperienceMeal::Gain() const {
    std::int64_t gain = 0;
    for (const Row& row : rows) gain += std::int64_t{row.chosen} * row.effect;
    return gain;
}

} // namespace orvane
