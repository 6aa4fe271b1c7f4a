#pragma once

#include "game/framework/scene/SceneSwitcher.h"
#include "game/shell/Client.h"
#include "game/ui/layers/LayerController.h"
#include "tests/support/Content.h"
#include "tests/support/Road.h"
#include "tests/support/TestDate.h"

#include <gtest/gtest.h>

namespace orvane::test {

// A new player on the real home screen. The screens around it are plain ones, so that its tests depend on none of them.
class HomeTest : public testing::Test {
protected:
    // Up to the login bonus screen, which takes no bonus here.
    void SetUp() override {
        server.SetTime(testDate);
        const std::string plain = "<Template name=\"Scene\"><PlainSceneController/></Template>";
        MountFiles({{"TitleScene.xml", plain},
                    {"LoginBonusScene.xml", plain},
                    {"LeaveBonusScene.xml", plain},
                    {"QuestScene.xml", plain},
                    {"LotteryScene.xml", plain}});
        ASSERT_TRUE(Client::Launch({server.ApiAddress(), server.AssetAddress(), "InitLoadScene"}));
        Journey::WarmDevice();
        ArriveAt("LoginBonusScene");
    }

    // `amendments` replace members of the server's answer. Unless they say otherwise, no login bonus is waiting.
    void SetOutForHome(std::string_view amendments = {}) {
        server.AmendNext("mypage/get", fmt::format(R"({{"login_bonus_flag": false{}{}}})",
                                                   amendments.empty() ? "" : ",", amendments));
        LayerController::SceneFadeOut(true);
        SceneSwitcher::ChangeScene("MyPageScene");
        Step(2);
    }
    // Until all has come in.
    void GoHome(std::string_view amendments = {}) {
        SetOutForHome(amendments);
        ArriveAt("MyPageScene");
        StepSeconds(1);
    }

    static Node& HomePart(const std::string& path) { return *World::Current().Scene().Find("Mypage/" + path); }
    int CallsOf(std::string_view path) const { return std::ranges::count(server.Calls(), path); }

    TestServer server{{}};
};

} // namespace orvane::test
