/*
 * Explains one ground, vignette or buff in a single template that has a node for each kind. The
 * content's type picks the title and decides which of those nodes is used, while the description
 * is shown for every type.
 */
#include "game/screens/defence/dialogs/PvpMapMakeDetailDialog.h"

#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

constexpr char mapDetailTemplate[] = "PvpMapMakeDetailDialog";

// There is no default case, so a new DetailType needs its own line here. A value that matches none
// reaches std::unreachable, which is undefined behaviour.
Labels TitleOf(PvpMapMakeDetailDialog::DetailType type) {
    using enum PvpMapMakeDetailDialog::DetailType;
    switch (type) {
    case Bg: return Labels::KEY_DEFENSE_MAP_014;
    case Vignette: return Labels::KEY_DEFENSE_MAP_013;
    case Attr: return Labels::KEY_DEFENSE_MAP_038;
    case Item: return Labels::KEY_DEFENSE_MAP_040;
    case Bonus: return Labels::KEY_DEFENSE_MAP_042;
    }
    std::unreachable();
}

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
    auto& dialog = OpenDialog<PvpMapMakeDetailDialog>(mapDetailTemplate, DialogSizeType::MEDIUM);
    dialog.SetContent(content);
    return dialog;
}

void PvpMapMakeDetailDialog::SetContent(const Content& content) {
    using enum DetailType;
    const auto parts = BindParts<DetailParts>(Front());
    SetText(Localization::GetText(TitleOf(content.type)));
    parts.description->SetText(content.description);
    // At most one of the two images is given the picture; the other gets null. For a buff both get
    // null, even if a picture was passed.
    ShowSprite(parts.bg, content.type == Bg ? content.picture : nullptr);
    ShowSprite(parts.vignette, content.type == Vignette ? content.picture : nullptr);
    // At most one of these three is on. For Item it is `items`, and for Bg or Vignette there is
    // none.
    parts.attributes.SetActive(content.type == Attr);
    parts.items.SetActive(content.type == Item);
    parts.bonus.SetActive(content.type == Bonus);
}

} // namespace orvane
