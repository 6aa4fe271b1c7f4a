/*
 * Provides the fixture with which the menu tests put the real header over plain scenes, and short
 * ways to reach its parts. Enter has to come first: the accessors dereference the header and menu
 * instances, which don't exist before it. Tests then store data, tap or step, and read the outcome
 * by path.
 */
#pragma once

#include "engine/ui/Text.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/server/AppTime.h"
#include "game/shell/menu/CommandMenu.h"
#include "game/shell/menu/CommonHeader.h"
#include "tests/game/shell/ShellTest.h"
#include "tests/support/Content.h"
#include "tests/support/Journey.h"

namespace orvane::test {

// Goes nowhere, but remembers the last trigger.
class ListeningScene : public SceneBaseController {
public:
    // The result tells the caller whether the change was accepted. It is false until a test sets
    // leaves, so the current scene stays.
    bool ChangeScene(SceneFlow::Trigger trigger) override {
        asked = trigger;
        return leaves;
    }
    void SceneStart() override {}

    std::optional<SceneFlow::Trigger> asked;
    bool leaves = false;
};

// The real header over the shell's plain screens.
class HeaderTest : public ShellTest {
protected:
    // The archives must be mounted before the launch, because without them the scene runs with no
    // header. At home the dial and the column are started by hand, and the last second lets them
    // arrive.
    void Enter(std::string scene) {
        for (const char* path :
             {"ab/ui/common/button/badge.ab", "ab/ui/common/newicon.ab", "ab/ui/common/menu/header.ab"})
            MountArchive(path);
        LaunchInto(scene);
        AppTime::SetServerTime(now);
        if (scene == "MyPageScene") Header().VisibleLeftMenuAndSceneMenuStart();
        StepSeconds(1);
    }

    // From this call on the menus send their triggers to the returned scene and no longer to the
    // running one.
    static ListeningScene& ListenToTheMenus() {
        Node& idle = Node::Create("Idle");
        idle.SetActive(false); // So it never starts.
        auto& scene = idle.Add<ListeningScene>();
        Header().SetSceneController(scene);
        return scene;
    }

    static void OpenMenu() {
        Tap("MenuButton");
        StepSeconds(1);
    }

    // The base time lies 26 seconds back, so 154 of the 180 seconds to the next point remain.
    static api::HeaderUi Record() {
        return {.name = "ミナト",
                .rank = 28,
                .exp = 1240,
                .exp_max = 2000,
                .stamina = {.stamina = 64,
                            .stamina_max = 72,
                            .stamina_base_time = AppTime::GetNowTime() - 26,
                            .stamina_tick = 180},
                .coin = 128450,
                .quartz_charge = 300,
                .quartz_free = 950,
                .present_count = 12,
                .challenge_count = 3,
                .gacha_new_flag = 1,
                .defense_record_count = 2};
    }

    // Of 50 at most.
    static void SetStamina(int points, std::int64_t since = now, int secondsEach = 300) {
        GlobalMemoryData::Player().SetStamina(
            {.stamina = points, .stamina_max = 50, .stamina_base_time = since, .stamina_tick = secondsEach});
    }

    static CommonHeader& Header() { return *CommonHeader::Instance(); }
    static CommandMenu& Menu() { return *CommandMenu::Instance(); }
    // The search starts one level above the header, so that it also finds the parts of the command
    // menu. A path must exist even to check that it is hidden.
    static Node& PartOf(std::string_view path) { return *Header().GetNode().Parent()->Find(path); }
    static bool Shows(std::string_view path) { return PartOf(path).IsActiveInTree(); }
    static bool Offers(std::string_view path) { return IsWithinReach(PartOf(path)); }
    static std::string TextOf(std::string_view path) { return PartOf(path).Get<Text>()->GetText(); }

    static constexpr std::int64_t now = 1'800'000'000;
};

} // namespace orvane::test
