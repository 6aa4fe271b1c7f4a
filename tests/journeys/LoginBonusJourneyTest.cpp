#include "tests/support/Road.h"
#include <gmock/gmock.h>
namespace orvane::test {
TEST(LoginBonusJourney, First) {
    Journey journey;
    journey.Server().SetTime(1'901'232'000);
    PlayThroughFirstLoad();
    RunUntil(Shown("normal"));
    StepSeconds(1);
    Picture("login_bonus");
    Tap("OkButton");
    RunUntil(Scene("LeaveBonusScene"));
}
} // namespace orvane::test
