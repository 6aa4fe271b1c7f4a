/*
 * Measures the strengthening screen with a large hoard: opening it, rearranging its list and
 * scrolling, each for characters and for weapons. Every benchmark makes a ListScreen, which starts
 * a journey with the hoard, opens the wanted tab and lets a second pass before anything is timed.
 */
#include "bench/Steps.h"
#include "bench/Target.h"
#include "engine/ui/ScrollArea.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/screens/character/list/StrengthMainController.h"
#include "game/ui/list/SortedList.h"
#include "tests/support/Journey.h"

#include <benchmark/benchmark.h>

namespace orvane::bench {

namespace {

using enum StrengthType;

// 500 characters at mixed levels, and 1,000 weapons.
void Hoard(sample::Player& player, sample::Possessions owned) {
    using CommonConstant::RESOURCE_TYPE;
    // These come first because the loop below copies from the records already there.
    for (const int id : {1012, 1022, 1032, 1042, 1051, 1052, 1061, 1062})
        owned.Receive({.type = RESOURCE_TYPE::CHARACTER, .id = id, .number = 1});
    for (int index = 0; player.characters.size() < 500; ++index) {
        api::UserCharacter copy = player.characters[index];
        copy.user_character_id = player.NewId();
        // Index 3 gives 1 + 21 % 20 = 2. Any twenty copies in a row cover the levels 1 to 20.
        copy.level = 1 + index * 7 % 20;
        player.characters.push_back(copy);
    }
    // Raised before the weapons are received, for the loop ends only when 1,000 are held.
    player.weaponLimit = 1000;
    for (int index = 0; player.weapons.size() < 1000; ++index)
        owned.Receive({.type = RESOURCE_TYPE::WEAPON, .id = 1 + index % 11, .number = 1});
}

// The strengthening screen of a player with that hoard, sorted by the dearest key.
class ListScreen {
public:
    explicit ListScreen(StrengthType tab) : tab(tab) {
        // Set before Open, so that the first list is already built with this key.
        AppLocalSettings::SetCharacterSortCondition("Atk");
        Open();
        test::StepSeconds(1);
    }

    void Open() {
        Node& canvas = *World::Current().FindActive("Canvas");
        // Clears the screen opened before, or each iteration of OpenList would add another.
        canvas.DestroyChildren();
        StrengthMainController::Create(canvas).Initialize(canvas, tab);
    }

    void Step() { StepToBatch(batch); }

    template <class T> T& Find() const { return *World::Current().Scene().GetBelow<T>(Search::ActiveOnly); }

private:
    // Declared first, so the world exists before the constructor's body uses it and outlives the
    // batch.
    test::Journey journey{test::Start{.scene = "StrengthScene", .prepare = Hoard}};
    StrengthType tab;
    Batch batch;
};

void OpenList(benchmark::State& state, StrengthType tab) {
    ListScreen screen(tab);
    // The constructor has opened the screen once already, so what only a first opening loads is
    // not counted.
    for (auto _ : state) {
        screen.Open();
        screen.Step();
    }
    bench::TargetMilliseconds(state, 50);
}

// Filtering and sorting are one pass, which reads the saved filter, ranks every record and fills the cells.
void RearrangeList(benchmark::State& state, StrengthType tab) {
    ListScreen screen(tab);
    // Looked up once, outside the timing. The reference holds because this loop never reopens the
    // screen.
    Button& order = *screen.Find<SortBar>().GetNode().Find<Button>("OrderButton");
    for (auto _ : state) {
        order.OnPointerClick({});
        screen.Step();
    }
    bench::TargetMilliseconds(state, 10);
}

void ScrollCells(benchmark::State& state, StrengthType tab) {
    ListScreen screen(tab);
    TimeScrolling(state, *screen.Find<ScrollArea>().Content());
    bench::TargetMilliseconds(state, 0.5);
}

BENCHMARK_CAPTURE(OpenList, Characters500, Character);
BENCHMARK_CAPTURE(OpenList, Weapons1000, Weapon);
BENCHMARK_CAPTURE(RearrangeList, Characters500, Character);
BENCHMARK_CAPTURE(RearrangeList, Weapons1000, Weapon);
BENCHMARK_CAPTURE(ScrollCells, Characters500, Character);
BENCHMARK_CAPTURE(ScrollCells, Weapons1000, Weapon);

} // namespace

} // namespace orvane::bench
