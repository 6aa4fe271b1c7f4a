/*
 * Registers a push token three times: with no service set, with one that answers 404, and with one
 * that accepts it. The last request is compared as a whole, which fixes the order of its fields.
 */
#include "game/waiting/device/CloudPushController.h"

#include "game/data/settings/OperatorSettings.h"
#include "tests/support/ScriptedServer.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

TEST(CloudPushController, RegistersTheTokenWithoutSendingTheSecretKey) {
    auto& controller = CloudPushController::Create();
    // The answer comes through a callback while the world steps, so the result stays empty until
    // then.
    const auto registers = [&] {
        std::optional<bool> result;
        controller.SettingToken({&controller, [&](bool registered) { result = registered; }});
        EXPECT_TRUE(StepUntil([&] { return result.has_value(); }));
        return result.value_or(false);
    };
    EXPECT_FALSE(registers()) << "the sample names no service";

    ScriptedServer service;
    OperatorSettings::Get().pushToken = "a&b";
    OperatorSettings::Get().cloudPush = {service.Address() + "register", "east", "id", "secret", "app"};
    EXPECT_FALSE(registers()) << "the service answers 404";
    service.Answer("register", {});
    EXPECT_TRUE(registers());
    // The token "a&b" is escaped to "a%26b". The secret itself is not in the body, only a
    // signature.
    EXPECT_EQ(service.TakeCalls().back().body, "access_key=id&region=east&application=app&token=a%26b&signature="
                                               "b971f376957743a27458bbc2ab47affde61902b6226b5abd83ab478127893f28");
}

} // namespace
} // namespace orvane::test
