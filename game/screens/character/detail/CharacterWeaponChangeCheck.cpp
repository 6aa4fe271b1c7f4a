/*
 * Asks for a yes or no before a weapon is taken from its holder, and gives the caller a plain
 * bool. Ask opens the dialog and waits, while Initialize fills in the holder and ties the two
 * buttons to the answers.
 */
#include "game/screens/character/detail/CharacterWeaponChangeCheck.h"

#include "game/data/character/CharacterData.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/ui/icon/CharacterIconFrame.h"

namespace orvane {

namespace {

struct WeaponChangeParts {
    Part<Node> icon{"CharacterIconPanel"};
    Part<Text> name{"CharacterName"};
    Part<Button> cancel{"CancelButton"};
    Part<Button> ok{"OkButton"};
};

constexpr char weaponChangeContent[] = "CharacterWeaponChangeCheckPanel";
const auto characterWeaponChangeCheckCheck =
    PartsCheck::Of<WeaponChangeParts>(Archives::characterDetail, weaponChangeContent);

} // namespace

// Anything but Ok counts as a refusal.
Task<bool> CharacterWeaponChangeCheck::Ask(Shared<CharacterData> holder) {
    co_return co_await OpenDialog<CharacterWeaponChangeCheck>(weaponChangeContent, DialogSizeType::MEDIUM, holder)
            .Answer() == DialogAnswer::Ok;
}

void CharacterWeaponChangeCheck::Initialize() {
    const auto parts = BindParts<WeaponChangeParts>(Front());
    SetText(Localization::GetText(Labels::KEY_CHARA_181));
    SetAnswerButton(*parts.cancel, DialogAnswer::No);
    SetAnswerButton(*parts.ok, DialogAnswer::Ok);

    CharacterIconFrame& icon = CharacterIconFrame::Create(*parts.icon);
    // The buttons are already set here, so the dialog can be answered without a holder too; the
    // name is then left untouched.
    if (!holder) return icon.InitializeEmpty();
    icon.Initialize(*holder);
    parts.name->SetText(holder->Name());
}

} // namespace orvane
