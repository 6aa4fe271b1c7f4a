#pragma once

// What the journeys, the errands and the benchmarks of the gacha share.

#include "game/screens/gacha/presentation/LotteryProductionSceneController.h"
#include "game/server/records/GachaRecords.h"
#include "tests/support/Journey.h"

namespace orvane::test {

// The groups of the sample's offers, which name the small banners in the list.
enum class GachaGroup { Normal = 1, Limited, Daily, Step, Select, Start };

struct GachaMeans {
    int freeQuartz = 0;
    int paidQuartz = 0;
    int tickets = 0;
};

// With seeded draws. `prepare` comes on top.
Start AtGachaTop(GachaMeans means, std::function<void(sample::Player&)> prepare = {});
// The cover has gone altogether, with its illustration.
Condition ScreenIsUncovered();
// Taps its way along the list to that group.
void ChooseGroup(GachaGroup group);

// Begins in the presentation of these results, as after a draw of the normal offer.
Start InShowOf(std::vector<api::GachaResult> results);
// Has the show chosen by these rolls, each a share of its table's weights: scenario, verse, gates, perhaps their
// timing, reversal, cut-in. Runs until it is chosen.
void RollShow(std::vector<double> rolls);

// Empty in any other scene.
Handle<LotteryProductionSceneController> Presentation();
template <class State> Condition ShowIsIn() {
    return {"the show is in its " + TypeName(typeid(State)),
            [] { return Presentation() && Presentation()->StateMachine().IsIn<State>(); }};
}
Condition ShowAwaitsTheTap();
void TapScreen();
// Taps as an impatient player does, until the result can be used.
void HurryToResult();

} // namespace orvane::test
