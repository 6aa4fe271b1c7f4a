#include "tests/support/Gacha.h"

#include "engine/base/Random.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/screens/gacha/presentation/LotteryProductionStates.h"
#include "game/screens/gacha/top/LotteryBaseController.h"
#include "game/ui/layers/LayerController.h"
#include "sample/server/gacha/GachaOffer.h"

namespace orvane::test {

Start AtGachaTop(GachaMeans means, std::function<void(sample::Player&)> prepare) {
    return {.scene = "LotteryScene", .prepare = [=](sample::Player& player, sample::Possessions) {
                player.freeQuartz = means.freeQuartz;
                player.paidQuartz = means.paidQuartz;
                player.goods.at(0).number = means.tickets;
                player.Area<sample::GachaLog>().seed = 1;
                if (prepare) prepare(player);
            }};
}

Condition ScreenIsUncovered() {
    return {"the cover has gone", LayerController::IsSceneFadeInFinish};
}

void ChooseGroup(GachaGroup group) {
    const Handle<Node> list = World::Current().FindActive("GachaListScrollView/Content");
    const auto top = World::Current().Scene().GetBelow<LotteryBaseController>();
    const auto placeOf = [&](int number) { return list->Child(std::to_string(number))->SiblingIndex(); };
    const int wanted = placeOf(std::to_underlying(group));
    for (int place = placeOf(top->CurrentGachaGroup()); place != wanted;)
        Tap("Content/" + list->ChildAt(place += wanted > place ? 1 : -1).Name());
}

Start InShowOf(std::vector<api::GachaResult> results) {
    return {.scene = "LotteryProductionScene",
            .handOver =
                [results] {
                    UserGachaContainer::SetPlayGachaId(101);
                    for (const api::GachaResult& result : results) UserGachaContainer::SetGachaResult(result);
                },
            .waitsForPlayer = false};
}

void RollShow(std::vector<double> rolls) {
    RunUntil(ShowIsIn<LotteryProductionSoundState>());
    Random::SetSource([rolls, next = 0uz]() mutable { return rolls.at(next++); });
    RunUntil(ShowIsIn<LotteryProductionFadeInState>());
    Random::Seed(1);
}

Handle<LotteryProductionSceneController> Presentation() {
    return World::Current().Scene().GetBelow<LotteryProductionSceneController>();
}

Condition ShowAwaitsTheTap() {
    return {"the show awaits the tap", [] {
                return ShowIsIn<LotteryProductionTapState>() &&
                       Presentation()->Container().parts.frontPlayer->PartIndex() > 0;
            }};
}

void TapScreen() {
    Tap(Vec2{300, 100});
}

void HurryToResult() {
    RunUntil(Scene("LotteryProductionScene"));
    for (int taps = 0; taps < 200 && Scene("LotteryProductionScene"); ++taps) {
        TapScreen();
        Step(5);
    }
    RunUntil(Scene("LotteryResultScene"), 0);
    RunUntil(PlayerMayAct());
}

} // namespace orvane::test
