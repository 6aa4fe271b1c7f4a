#include "game/battle/hud/dialogs/BuffStatusDialog.h"

#include "engine/ui/Image.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"
#include "game/ui/SpriteConstant.h"

#include <ranges>

namespace orvane {

namespace {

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
    for (const CommonBuffDialogData& unit : units | std::views::take(rowsASide)) {
        Node& row = origin->Copy();
        row.SetName("unit");
        row.SetPosition(place);
        place.y -= rowDistance;

        const auto parts = BindParts<RowParts>(row);
        const auto archive = icons.Archive(unit.iconArchive);
        parts.icon->SetSprite(archive ? archive->Get<Sprite>(SpriteConstant::CharIcon::Square) : nullptr);
        parts.icon.SetActive(parts.icon->GetSprite() != nullptr);
        parts.ground->SetSprite(SpriteConstant::GetCharacterIconBgSpriteName(unit.attribute));
        parts.frame->SetSprite(SpriteConstant::GetCharacterIconFrameThinBorder());
        parts.buffs->Create(unit.buffs, CommonConstant::BUFF_TYPE::UP_VALUE_ATK);
        parts.debuffs->Create(unit.debuffs, CommonConstant::DEBUFF_TYPE::DOWN_PERCENT_ATK);
    }
    origin.SetActive(false);
}

} // namespace orvane
