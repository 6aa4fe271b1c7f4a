/*
 * Puts the present box screen into a common window and fills both of its lists with made-up
 * presents. `Create` must make the child "Front" before it adds the component, because
 * `Initialize` finds the screen's node by that name. `HttpConnectionOnce` in turn relies on the
 * `box` that `Initialize` has stored.
 */
#include "game/waiting/ui/PresentBoxWindow.h"

#include "game/data/text/Localization.h"
#include "game/screens/rewards/presents/PresentBoxController.h"
#include "game/server/AppTime.h"
#include "game/server/CommonConstant.h"

namespace orvane {

namespace {

constexpr int testPresentCount = 1000;
constexpr float boxScale = 0.84f; // The screen's layout, inside the window's panel.
constexpr Vec2 boxOffset{0, 10};

std::vector<api::UserPresent> MakeTestPresents() {
    constexpr std::int64_t hour = 60 * 60;
    const std::int64_t now = AppTime::ServerTime();
    std::vector<api::UserPresent> presents;
    // Each present differs from the one before in number, age and time left: the first has number
    // 0 and one hour left, the last has number 99900, is 999 seconds old and has 1000 hours left.
    for (int n = 0; n < testPresentCount; ++n)
        presents.push_back({.user_present_id = n,
                            .resource_type = CommonConstant::RESOURCE_TYPE::CURRENCY,
                            .resource_name = "課金石",
                            .number = 100 * n,
                            .get_time = now - n,
                            .description = fmt::format("テストでプレゼント_{}", n),
                            .limit_time = now + (n + 1) * hour,
                            .received_time = now - n});
    return presents;
}

} // namespace

PresentBoxWindow& PresentBoxWindow::Create(Node& parent) {
    Node& window = Instantiate("CommonWindowBase", parent);
    window.SetName("PresentBoxWindow");
    Node& front = Instantiate("PresentBox", window);
    front.SetName("Front");
    front.SetSize(parent.Size());
    front.SetScale(boxScale);
    front.SetPosition(boxOffset);
    return window.Add<PresentBoxWindow>();
}

void PresentBoxWindow::Initialize() {
    SetTitleText(Localization::GetText(Labels::KEY_PRESENT_BOX_TITLE));
    box = GetNode().Child("Front")->Add<PresentBoxController>();
    // No server answers here, so the tab completes the receipt by itself, and the id that comes
    // with the press is not needed.
    box->PresentTab().ReceivePressed.Connect(this, [this](std::int64_t) { box->PresentTab().CompleteLocally(); });
}

void PresentBoxWindow::HttpConnectionOnce() {
    box->UpdateScrollViewParam(MakeTestPresents(), MakeTestPresents());
    box->ChangeTab(true);
}

} // namespace orvane
