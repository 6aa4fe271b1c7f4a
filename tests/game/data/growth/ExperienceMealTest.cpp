/*
 * Feeds materials to a character through ExperienceMeal and checks the level reached, the progress
 * within it and the pieces spent. Hold puts a material into both the master and the user
 * container, and MealAt then builds the meal on a small curve capped at level 4. The stock has to
 * be set before MealAt is called, because the tests choose rows from what is held by then.
 */
#include "game/data/growth/ExperienceMeal.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"

#include <gtest/gtest.h>

namespace orvane::test {

namespace {

// Ties the held materials to the meal, which is built for this type.
constexpr int effectType = 1;

void Hold(int id, int rarity, int effect, int number) {
    MasterContainer::SetMaterialMaster(
        {.material_id = id, .rarity = rarity, .effect_type = effectType, .effect = effect});
    UserContainer::SetUserMaterial({.user_material_id = id, .material_id = id, .number = number});
}

// Levels 1 to 4, and a fifth that is out of reach.
ExperienceMeal MealAt(int level, int exp) {
    std::vector<std::optional<api::CacheMasterCharacterGrowth>> growth;
    for (int reached = 1; const int required : {0, 100, 250, 450, 700})
        growth.push_back(api::CacheMasterCharacterGrowth{.level = reached++, .required_exp = required});
    return {ExperienceCurve(growth, level, exp, 4), effectType};
}

class ExperienceMeals : public testing::Test {
protected:
    void SetUp() override {
        Hold(1, 1, 50, 10);
        Hold(2, 2, 200, 5);
    }
};

TEST_F(ExperienceMeals, TellTheLevelTheShareAndWhatIsMissing) {
    struct Case {
        int row, pieces, level;
        float share;
        std::optional<int> missing;
    };
    // Six pieces of 50 make 300, which is 50 of the 200 between levels 3 and 4, so the share is
    // 0.25 and 150 are missing. At the cap the share is 1 and nothing is missing.
    for (const Case& c :
         {Case{0, 1, 1, 0.5f, 50}, {0, 2, 2, 0, 150}, {0, 6, 3, 0.25f, 150}, {0, 9, 4, 1, {}}, {1, 5, 4, 1, {}}}) {
        ExperienceMeal meal = MealAt(1, 0);
        meal.Step(c.row, c.pieces);
        const LevelProgress outcome = meal.Outcome();
        EXPECT_EQ(std::tie(outcome.level, outcome.share, outcome.missing), std::tie(c.level, c.share, c.missing));
        EXPECT_EQ(meal.CanAddAny(), c.level < 4);
    }
    EXPECT_FALSE(MealAt(4, 450).IsPossible());
}

TEST_F(ExperienceMeals, AHeldButtonStopsAtTheUseMax) {
    ExperienceMeal meal = MealAt(1, 0);
    // The use max is not the smallest number that suffices: nine pieces of 50 already make the
    // 450.
    EXPECT_EQ(meal.GetMaterialUseMax(0), 10);
    meal.Step(0, 3);
    // Three pieces of 50 leave 300 to go, which two of 200 cover, so the later repeats change
    // nothing.
    for (int repeat = 0; repeat < 5; ++repeat) meal.StepHeld(1, 1);
    EXPECT_EQ(meal.RowAt(1).chosen, 2);
}

TEST_F(ExperienceMeals, SelectAllSpendsTheLowestRarityFirstAndNoMoreThanNeeded) {
    // In the last row two small pieces leave 350, and two big ones cover that with 50 to spare.
    for (const auto [small, big, takenSmall, takenBig] : {std::array{10, 5, 9, 0}, {3, 0, 3, 0}, {2, 5, 2, 2}}) {
        Hold(1, 1, 50, small);
        Hold(2, 2, 200, big);
        ExperienceMeal meal = MealAt(1, 0);
        meal.SelectAll();
        EXPECT_EQ(std::pair(meal.RowAt(0).chosen, meal.RowAt(1).chosen), std::pair(takenSmall, takenBig));
    }
}

TEST_F(ExperienceMeals, OfTwoMaterialsOfOneRarityOnlyTheShownOneIsSpent) {
    Hold(3, 1, 70, 4);
    ExperienceMeal meal = MealAt(1, 0);
    // Row 0 shows material 3, and asking for nine takes the four that are held: 4 * 70 = 280,
    // which leaves 170 to level 4.
    meal.Step(0, 9);
    std::string sent;
    for (const auto& material : meal.Materials()) sent += std::to_string(material.number);
    EXPECT_EQ(sent, "004");
    EXPECT_EQ(meal.Outcome().missing, 170);
}

} // namespace

} // namespace orvane::test
