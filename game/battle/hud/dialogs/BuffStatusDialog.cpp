/*
 * Loads the icons of both sides, opens the dialog and copies one row for each unit shown, with a
 * strip for its buffs and another for its debuffs. A strip copies its template once for each code
 * and then turns pages by sliding as a whole behind its window. The icons must be in the dialog
 * before `Fill` runs, because the rows take their faces from there.
 */
#include "game/battle/hud/dialogs/BuffStatusDialog.h"

#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "engine/ui/Image.h"
#include "game/battle/hud/BuffIcons.h"
#include "game/data/text/Localization.h"
#include "game/framework/tween/QuickTween.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"
#include "game/ui/SpriteConstant.h"

#include <ranges>

namespace orvane {
namespace {

const auto buffDialogContentElement = ElementType::Behaviour<BuffDialogContent>("BuffDialogContent");
const auto buffDialogContentCheck = PartsCheck::Of<BuffDialogContent::Parts>(Archives::battleUi, "BuffStrip");

constexpr int iconsAPage = 6;
constexpr float iconDistance = 45;
constexpr float turnSeconds = 0.25f;

struct RowParts {
    Part<Image> ground{"IconBg"};
    Part<Image> icon{"CharacterIcon"};
    Part<Image> frame{"IconFrame"};
    Part<BuffDialogContent> buffs{"Buff"};
    Part<BuffDialogContent> debuffs{"Debuff"};
};

const auto buffStatusDialogCheck = PartsCheck::Of<RowParts>(Archives::battleUi, "BuffList", "unitOrigin");

constexpr int rowsASide = 3;
constexpr float rowDistance = 126;

} // namespace

// Meant for one call on each strip: a second would lay new signs over the old ones and connect the
// arrows twice.
void BuffDialogContent::Create(const std::vector<int>& codes, int standIn) {
    parts = BindParts<Parts>(GetNode());
    Vec2 place = parts.iconTemplate->Position();
    for (const int code : codes) {
        const std::optional<std::string> sign = BuffIcons::Find(code);
        if (!sign) Log::Warn("{}種別のアイコンが存在しません。代替アイコンを表示します", code);

        Node& icon = parts.iconTemplate->Copy();
        icon.Get<Image>()->SetSprite(sign.value_or(BuffIcons::GetBuffIcon(standIn)));
        icon.SetPosition(place);
        place.x += iconDistance;
    }
    // Hidden only after the loop, so that no copy is taken from a hidden template.
    parts.iconTemplate.SetActive(false);

    // Rounds up: 6 codes give 11 / 6 = 1 page, 7 give 12 / 6 = 2. No codes give 0, which is raised
    // to 1 so that the upper bound in `TurnTo` never falls below its lower one.
    pageCount = std::max(1, (static_cast<int>(codes.size()) + iconsAPage - 1) / iconsAPage);
    parts.previous->Clicked.Connect(this, [this] { TurnTo(page - 1); });
    parts.next->Clicked.Connect(this, [this] { TurnTo(page + 1); });
    ShowArrows();
}

// The goal comes from the page, not from where the strip is: it may still be on its way.
void BuffDialogContent::TurnTo(int wanted) {
    page = std::clamp(wanted, 0, pageCount - 1);
    ShowArrows();
    // A quick second tap finds the last slide still running; without this stop both would move the
    // strip at once.
    QuickTween::StopAll(*parts.strip);
    // A page is as far as the window is wide, so pages begin on a sign only while that width is
    // six icon distances, 6 * 45 = 270. Page 2 then lies at x = -540.
    QuickTween::MoveTo(*parts.strip, {-parts.window->Size().x * static_cast<float>(page), 0}, turnSeconds,
                       Ease::Linear);
}

void BuffDialogContent::ShowArrows() {
    parts.previous.SetActive(page > 0);
    parts.next.SetActive(page + 1 < pageCount);
}

// The units are taken by value because the coroutine still reads them after it has waited for the
// icons.
Task<Handle<BuffStatusDialog>> BuffStatusDialog::Create(Units party, Units enemies) {
    std::vector<std::string> archives;
    for (const Units* side : {&party, &enemies})
        for (const CommonBuffDialogData& unit : *side) archives.push_back(unit.iconArchive);
    LoadedAssets icons = co_await AppAssetManager::Load(std::move(archives));

    auto& dialog = OpenDialog<BuffStatusDialog>("BuffStatusDialog", DialogSizeType::MEDIUM);
    dialog.icons = std::move(icons);
    dialog.SetText(Localization::GetText(Labels::KEY_BATTLE_60));
    dialog.Fill("party", party);
    dialog.Fill("enemy", enemies);
    co_return dialog;
}

void BuffStatusDialog::Fill(std::string listName, const Units& units) {
    const Part<Node> origin(Front(), listName + "/unitOrigin");
    Vec2 place = origin->Position();
    // Rows go down from the template's place, at 0, -126 and -252; units after the third get none.
    for (const CommonBuffDialogData& unit : units | std::views::take(rowsASide)) {
        Node& row = origin->Copy();
        row.SetName("unit");
        row.SetPosition(place);
        place.y -= rowDistance;

        const auto parts = BindParts<RowParts>(row);
        const auto archive = icons.Archive(unit.iconArchive);
        parts.icon->SetSprite(archive ? archive->Get<Sprite>(SpriteConstant::CharIcon::Square) : nullptr);
        // A unit whose archive or sprite is not found keeps its ground and frame, and only the
        // face is hidden.
        parts.icon.SetActive(parts.icon->GetSprite() != nullptr);
        parts.ground->SetSprite(SpriteConstant::GetCharacterIconBgSpriteName(unit.attribute));
        parts.frame->SetSprite(SpriteConstant::GetCharacterIconFrameThinBorder());
        parts.buffs->Create(unit.buffs, CommonConstant::BUFF_TYPE::UP_VALUE_ATK);
        parts.debuffs->Create(unit.debuffs, CommonConstant::DEBUFF_TYPE::DOWN_PERCENT_ATK);
    }
    origin.SetActive(false);
}

} // namespace orvane
