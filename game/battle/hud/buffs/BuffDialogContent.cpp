/*
 * Lays out all icons of a list in one long row and shows it through a window, a page at a time.
 * `Create` places the icons and connects the arrows; after that `TurnTo` slides the strip, and
 * `ShowArrows` hides the arrow that leads nowhere.
 */
#include "game/battle/hud/buffs/BuffDialogContent.h"

#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "engine/ui/Image.h"
#include "game/battle/hud/buffs/BuffIcons.h"
#include "game/framework/tween/QuickTween.h"
#include "game/media/assets/Archives.h"

namespace orvane {

namespace {

const auto buffDialogContentElement = ElementType::Behaviour<BuffDialogContent>("BuffDialogContent");
const auto buffDialogContentCheck = PartsCheck::Of<BuffDialogContent::Parts>(Archives::battleUi, "BuffStrip");

// Turning moves by the window's width, so the pages line up if that equals six icons at a distance
// of 45, which is 270.
constexpr int iconsAPage = 6;
constexpr float iconDistance = 45;
constexpr float turnSeconds = 0.25f;

} // namespace

void BuffDialogContent::Create(const std::vector<int>& codes, int standIn) {
    parts = BindParts<Parts>(GetNode());
    Vec2 place = parts.iconTemplate->Position();
    for (const int code : codes) {
        const std::optional<std::string> sign = BuffIcons::Find(code);
        if (!sign) Log::Warn("{}種別のアイコンが存在しません。代替アイコンを表示します", code);

        Node& icon = parts.iconTemplate->Copy();
        // A code without a sign still takes its place in the row, with the sign of `standIn`.
        icon.Get<Image>()->SetSprite(sign.value_or(BuffIcons::GetBuffIcon(standIn)));
        icon.SetPosition(place);
        place.x += iconDistance;
    }
    parts.iconTemplate.SetActive(false);

    // Rounds up: 6 codes give 1 page and 7 give 2. An empty list still counts as one page, which
    // keeps the clamp in `TurnTo` valid.
    pageCount = std::max(1, (static_cast<int>(codes.size()) + iconsAPage - 1) / iconsAPage);
    parts.previous->Clicked.Connect(this, [this] { TurnTo(page - 1); });
    parts.next->Clicked.Connect(this, [this] { TurnTo(page + 1); });
    ShowArrows();
}

// The goal comes from the page, not from where the strip is: it may still be on its way.
void BuffDialogContent::TurnTo(int wanted) {
    page = std::clamp(wanted, 0, pageCount - 1);
    ShowArrows();
    // Quick taps would otherwise leave an earlier slide running against the new one.
    QuickTween::StopAll(*parts.strip);
    QuickTween::MoveTo(*parts.strip, {-parts.window->Size().x * static_cast<float>(page), 0}, turnSeconds,
                       Ease::Linear);
}

void BuffDialogContent::ShowArrows() {
    parts.previous.SetActive(page > 0);
    parts.next.SetActive(page + 1 < pageCount);
}

} // namespace orvane
