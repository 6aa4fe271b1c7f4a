/*
 * Builds the dial from a loaded template, wires its buttons to scene triggers, and switches
 * badges, balloon and locked buttons on request. Create adds the component, OnCreate binds the
 * parts and leaves the menu hidden, and Open slides it in. The setters for badges and locks reach
 * through the bound parts, so they may be called only after OnCreate has run.
 */
#include "game/shell/menu/SceneMenu.h"

#include "engine/base/Log.h"
#include "engine/data/AssetLibrary.h"
#include "engine/scene/Template.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/media/assets/PathConstant.h"

namespace orvane {

namespace {

using Assets = PathConstant::Common::UI::Header;

const auto sceneMenuCheck = PartsCheck::Of<SceneMenu::Parts>(Assets::Path, Assets::AssetSceneMenu);

} // namespace

Handle<SceneMenu> SceneMenu::Create(Node& parent) {
    const auto look = AssetLibrary::Find<Template>(Assets::AssetSceneMenu);
    if (!look) {
        Log::Error("SceneMenu::Create() - メニューリソースが読み込まれていません。");
        return nullptr;
    }
    Node& node = look->Instantiate(parent);
    node.SetName("sceneMenu");
    return node.Add<SceneMenu>();
}

void SceneMenu::OnCreate() {
    using enum SceneFlow::Trigger;
    parts = BindParts<Parts>(GetNode());
    SetSlidingPart(*parts.base);

    SetSceneButton(*parts.quest, Quest);
    SetSceneButton(*parts.party, Party);
    // The tap is reported to the tutorial before the scene change is tried, so the report does not
    // depend on whether the change is accepted.
    SetButtonEvent(*parts.characterStrength, [this] {
        ReportToInitialTutorial(orvane::Tutorial::Step::MenuStrengthButtonTap);
        OnClickSceneButton(Strength);
    });
    SetSceneButton(*parts.lottery, Lottery);
    SetSceneButton(*parts.shop, Shop);
    SetSceneButton(*parts.pvp, Pvp);
    SetSceneButton(*parts.multi, MultiTop);
    // Both yell buttons lead to the same scene. SetMultiBalloon decides which of them is active.
    SetSceneButton(*parts.sendYell, MultiYellTreasureBox);
    SetSceneButton(*parts.presentYell, MultiYellTreasureBox);

    parts.balloon.SetActive(false);
    SetLockButtonMultiAndPvp(false);
    HideAtOnce();
}

bool SceneMenu::Open() {
    if (State() != Proc::None) return false;
    SetBodyVisible(true);
    SlideIn(isStartMyPageTypeAnimation ? "BeginMyPage" : "Begin");
    return true;
}

void SceneMenu::SetPvpBadgeText(std::string_view text) {
    parts.pvp->SetBadgeText(text);
}

// The badge goes to sendYell alone. "3" without `present` shows the balloon with sendYell and its
// badge; with `present` it shows presentYell, and the badge sits on the inactive button.
void SceneMenu::SetMultiBalloon(std::string_view badgeText, bool present) {
    parts.balloon.SetActive(!badgeText.empty());
    parts.presentYell.SetActive(present);
    parts.sendYell.SetActive(!present);
    parts.sendYell->SetBadgeText(badgeText);
}

void SceneMenu::SetViewLotteryNewText(bool shown) {
    parts.lotteryNew.SetActive(shown);
}

// The balloon is a child of the multi button, so locking hides it as well, whatever
// SetMultiBalloon has set.
void SceneMenu::SetLockButtonMultiAndPvp(bool locked) {
    parts.pvp.SetActive(!locked);
    parts.multi.SetActive(!locked);
    parts.typeFull.SetActive(!locked);
    parts.typeStart.SetActive(locked);
}

} // namespace orvane
