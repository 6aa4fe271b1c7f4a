#include "game/screens/defence/dialogs/PvpMapMakeDetailDialog.h"

#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/ui/InputLock.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

constexpr char mapDetailTemplate[] = "PvpMapMakeDetailDialog";

// By `DetailType`.
constexpr Labels titles[] = {Labels::KEY_DEFENSE_MAP_014, Labels::KEY_DEFENSE_MAP_013, Labels::KEY_DEFENSE_MAP_038,
                             Labels::KEY_DEFENSE_MAP_040, Labels::KEY_DEFENSE_MAP_042};

struct DetailParts {
    Part<Text> description{"InformationText"};
    Part<Image> bg{"Bg"};
    Part<Image> vignette{"Vignette"};
    Part<Node> attributes{"BuffAttr"};
    Part<Node> items{"BuffItem"};
    Part<Node> bonus{"BuffBonus"};
};

const auto pvpMapMakeDetailDialogCheck = PartsCheck::Of<DetailParts>(Archives::pvpMapEdit, mapDetailTemplate);

} // namespace

PvpMapMakeDetailDialog& PvpMapMakeDetailDialog::Create(const Content& content) {
    InputLock::Lock();
    auto& dialog = OpenDialog<PvpMapMakeDetailDialog>(mapDetailTemplate, DialogSizeType::MEDIUM);
    dialog.SetContent(content);
    return dialog;
}

void PvpMapMakeDetailDialog::SetContent(const Content& content) {
    using enum DetailType;
    const auto parts = BindParts<DetailParts>(Front());
    SetText(Localization::GetText(titles[std::to_underlying(content.type)]));
    parts.description->SetText(content.description);
    ShowSprite(parts.bg, content.type == Bg ? content.picture : nullptr);
    ShowSprite(parts.vignette, content.type == Vignette ? content.picture : nullptr);
    parts.attributes.SetActive(content.type == Attr);
    parts.items.SetActive(content.type == Item);
    parts.bonus.SetActive(content.type == Bonus);
}

} // namespace orvane
