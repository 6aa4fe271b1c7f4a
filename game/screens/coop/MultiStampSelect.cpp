/*
 * Builds a tray of stamp buttons once, then opens, closes and pages it. Create instantiates the
 * template and leaves the rest to Initialize, which fills the pages in the order of the ids and
 * connects stamps, tabs and handle. A press on a stamp goes straight to the caller's callback; the
 * tray does not close itself for it.
 */
#include "game/screens/coop/MultiStampSelect.h"

#include "engine/scene/Template.h"
#include "game/data/master/MasterContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/ui/Button.h"
#include "game/ui/button/CommonTabGroupController.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {
namespace {

constexpr char templateName[] = "StampSelect";
constexpr int pageCount = 3, stampsAPage = 6;

struct TrayParts {
    Part<Node> tray{"Main"};
    Part<Button> handle{"Tab"};
    Part<CommonTabGroupController> tabs{"PageTabs"};
};

const auto multiStampSelectCheck = PartsCheck::Of<TrayParts>(Archives::multiStamps, templateName);

// Pages count from 0 in the code but from 1 in the template: page 0 is "StampContent1".
Part<Node> PageOf(const Node& tray, int page) {
    return {tray, fmt::format("StampContent{}", page + 1)};
}

} // namespace

MultiStampSelect& MultiStampSelect::Create(Node& parent, const std::vector<int>& stampIds, Callback<int> onChosen) {
    auto& tray = Instantiate(templateName, parent).Add<MultiStampSelect>();
    tray.Initialize(stampIds, onChosen);
    return tray;
}

void MultiStampSelect::Initialize(const std::vector<int>& stampIds, const Callback<int>& onChosen) {
    const auto parts = BindParts<TrayParts>(GetNode());
    int placed = 0;
    for (const int stampId : stampIds) {
        const auto master = MasterContainer::GetStampMaster(stampId);
        if (!master || placed == pageCount * stampsAPage) continue;
        // A skipped id takes no place, so pages fill without gaps: the sixth accepted stamp has
        // index 5 and lands on page 0, the seventh has 6 and lands on page 1.
        Node& stamp = Instantiate("StampImage", *PageOf(GetNode(), placed++ / stampsAPage));
        stamp.SetName(fmt::format("Stamp{}", stampId));
        ShowSprite(Part<Image>(stamp, "Picture"), master->resource_path);
        stamp.Get<Button>()->Clicked.Connect(this, [onChosen, stampId] { onChosen(stampId); });
    }
    // With 6 stamps only the first tab shows, since 6 < 6 fails; a seventh brings the second. The
    // max keeps the first tab for an empty tray.
    for (int page = 0; const Handle<CommonTabButton>& tab : parts.tabs->TabList())
        tab->GetNode().SetActive(page++ * stampsAPage < std::max(placed, 1));
    parts.tabs->Changed.Connect(this, [this](int page) { ShowPage(page); });
    parts.handle->Clicked.Connect(this, [this] { Toggle(); });
    ShowPage(0);
}

void MultiStampSelect::Toggle() {
    if (isOpen) return Close();
    isOpen = true;
    GetNode().MoveToFront();
    PlayNamed(GetNode(), "Open");
    Opened.Fire();
}

void MultiStampSelect::Close() {
    // Closing a closed tray plays and fires nothing.
    if (!std::exchange(isOpen, false)) return;
    PlayNamed(GetNode(), "Close");
    Closed.Fire();
}

void MultiStampSelect::ShowPage(int shown) {
    for (int page = 0; page < pageCount; ++page) PageOf(GetNode(), page).SetActive(page == shown);
}

} // namespace orvane
