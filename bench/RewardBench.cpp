/*
 * Times the opening and the scrolling of two reward lists with a thousand rows each. `Presents`
 * and `Missions` supply the scene, the type of the answer, a way to add a row and a way to open
 * the screen; the templates do the rest for either. `RewardScreen` writes the answer as JSON once
 * and reads it again at every opening, so the reading belongs to the time of `OpenThousand`.
 */
#include "bench/Steps.h"
#include "bench/Target.h"
#include "engine/data/Json.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/screens/rewards/missions/ChallengeUIController.h"
#include "game/screens/rewards/presents/PresentBoxController.h"
#include "game/server/CommonConstant.h"
#include "tests/support/Journey.h"
#include "tests/support/TestDate.h"

#include <benchmark/benchmark.h>

namespace orvane::bench {

namespace {

using CommonConstant::RESOURCE_TYPE;

// The rows' `row * 7 % 1000` relies on this count: 7 and 1000 share no factor, so a thousand rows
// get a thousand different values, out of order. Row 142 gives 994 and row 143 gives 1.
constexpr int rowCount = 1000;
// Dealt out in turn by row number, so that neighbouring rows differ: row 9 takes index 2, the
// material.
constexpr sample::Gift gifts[] = {{.type = RESOURCE_TYPE::MONEY, .number = 500},
                                  {.type = RESOURCE_TYPE::WEAPON, .id = 3, .number = 1},
                                  {.type = RESOURCE_TYPE::MATERIAL, .id = 1002, .number = 4},
                                  {.type = RESOURCE_TYPE::CHARACTER, .id = 1051, .number = 1},
                                  {.type = RESOURCE_TYPE::CURRENCY, .number = 10},
                                  {.type = RESOURCE_TYPE::GUARDIAN, .id = 2, .number = 1},
                                  {.type = RESOURCE_TYPE::WEAPON, .id = 8, .number = 1}};

// Each screen is opened from the text of the server's answer.
struct Presents {
    static constexpr auto scene = "PresentBoxScene";
    using Answer = api::PresentGetRequest::ResponseParam;

    // Ids start at 1, while the row itself starts at 0. The limits lie 3600 apart, beginning at
    // the test date itself.
    static void AddRow(Answer& answer, int row, const sample::Gift& gift) {
        answer.user_present.push_back({.user_present_id = row + 1,
                                       .resource_type = gift.type,
                                       .resource_id = gift.id,
                                       .resource_name = "贈り物",
                                       .number = gift.number,
                                       .get_time = test::testDate - row * 7 % 1000,
                                       .description = fmt::format("{}日目のログインボーナスです。", row),
                                       .limit_time = test::testDate + row * 3600});
    }
    static void Open(Node& canvas, const Answer& answer) {
        Instantiate("PresentBox", canvas).Add<PresentBoxController>().UpdateScrollViewParam(answer.user_present, {});
    }
};

struct Missions {
    static constexpr auto scene = "ChallengeScene";
    using Answer = api::ChallengeGetRequest::ResponseParam;

    // One mission is spread over three lists that share `challenge_id`, so all three must get the
    // same row number. Progress is half the norm, as 5 of 10 in row 10, and every ninth row has
    // status 2.
    static void AddRow(Answer& answer, int row, const sample::Gift& gift) {
        answer.user_challenge.push_back(
            {.challenge_id = row, .sort_order = row * 7 % 1000, .progress = row / 2, .status = row % 9 == 0 ? 2 : 1});
        answer.master_challenge.push_back(
            {.challenge_id = row, .category = 1, .name = fmt::format("クエストを{}回クリアしよう", row), .norm = row});
        answer.master_reward_challenge.push_back({.reward_challenge_id = row,
                                                  .challenge_id = row,
                                                  .resource_type = gift.type,
                                                  .resource_id = gift.id,
                                                  .name = "報酬",
                                                  .number = gift.number});
    }
    static void Open(Node& canvas, const Answer& answer) {
        Node& screen = Instantiate("Challenge", canvas);
        screen.Add<ChallengeUIController>().SetData(ChallengeDataContainer::Of(answer));
        for (const Handle<TweenValue>& entry : FindTweens(screen, "Begin")) entry->ValueInitialize = false;
    }
};

template <class Kind> class RewardScreen {
public:
    // The first opening and the second after it take place here, before either benchmark starts
    // its timing loop.
    RewardScreen() {
        typename Kind::Answer answer;
        for (int row = 0; row < rowCount; ++row) Kind::AddRow(answer, row, gifts[row % std::size(gifts)]);
        json = ToJson(answer);
        Open();
        test::StepSeconds(1);
    }

    void Open() {
        Node& canvas = *World::Current().FindActive("Canvas");
        // The last child is the screen to replace: at first the one that came with the scene,
        // later the one from the previous call. Without this, screens would pile up in the canvas.
        // The canvas must have a child, as an empty one would give the index -1.
        canvas.ChildAt(canvas.ChildCount() - 1).Destroy();
        // The parsed answer lives only until the end of this statement, so a screen must not keep
        // references into it.
        Kind::Open(canvas, FromJson<typename Kind::Answer>(json).value());
    }

    void Step() { StepToBatch(batch); }

private:
    // Its initialiser brings up the scene before the constructor's body looks for the canvas. As
    // the first member it is also destroyed last, after the batch.
    test::Journey journey{test::Start{.scene = Kind::scene}};
    std::string json;
    Batch batch;
};

template <class Kind> void OpenThousand(benchmark::State& state) {
    RewardScreen<Kind> screen;
    for (auto _ : state) {
        // Destroys the previous screen as well, so that is part of the time.
        screen.Open();
        screen.Step();
    }
    TargetMilliseconds(state, 50);
}

template <class Kind> void ScrollThousand(benchmark::State& state) {
    RewardScreen<Kind> screen;
    const auto list = World::Current().Scene().GetBelow<ScrollViewBase>(Search::ActiveOnly);
    Node& content = *list->CachedScrollRect()->Content();
    TimeScrolling(state, content);
    // Guards against timing a list whose rows stand still. With the content at 4000 and rows 100
    // high, a first row at -3950 is 50 from the edge and passes; one left at 0 is 4000 away and
    // fails.
    if (const auto first = list->Cells().front(); std::abs(first->Top() + content.Position().y) > 2 * first->Height())
        state.SkipWithError("The rows have not followed the list.");
    TargetMilliseconds(state, 0.5);
}

BENCHMARK(OpenThousand<Presents>);
BENCHMARK(OpenThousand<Missions>);
BENCHMARK(ScrollThousand<Presents>);
BENCHMARK(ScrollThousand<Missions>);

} // namespace

} // namespace orvane::bench
