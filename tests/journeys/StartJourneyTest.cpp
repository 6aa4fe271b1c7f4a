#include "game/app/AppInfo.h"
#include "game/app/flow/GlobalMemoryData.h"
#include "game/app/settings/AppLocalSettings.h"
#include "game/server/user/PlayerInfo.h"
#include "tests/support/Road.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

TEST(StartJourney, FirstStart) {
    Journey journey;
    RunUntil(Reads("規約を確認"));
    StepSeconds(1);
    Picture("title_terms");
    PlayToTitle();
    StepSeconds(2);
    Picture("title");
    StartFromTitle();
}

} // namespace
} // namespace orvane::test
