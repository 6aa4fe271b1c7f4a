/*
 * Presents a character or guardian that was won as a reward. `FindUnit` picks the one to show from
 * the rewards, and `StartDisplay` takes it, switches to the popup of its kind and lets `Present`
 * fill the window, the caption and the picture from the master data. The caller's callback is tied
 * to the next button.
 */
#include "game/screens/quest/result/GetCharaDisplayController.h"

#include "engine/base/FindOrNull.h"
#include "game/data/master/MasterContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"
#include "game/ui/Button.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/ParameterWindowController.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {
namespace {

using CommonConstant::RESOURCE_TYPE;

struct DisplayParts {
    Part<Image> picture{"CharaImage"};
    Part<ParameterWindowController> characterWindow{"CharaParameterWindow"};
    Part<GuardianParamWindowController> guardianWindow{"GuardianParameterWindow"};
    Part<Node> characterPopup{"PopupObject_Chara"};
    Part<Node> guardianPopup{"PopupObject_Guard"};
    Part<Text> caption{"GetText "}; // With its blank.
    Part<Button> next{"NextButton"};
};

const auto getCharaDisplayCheck = PartsCheck::Of<DisplayParts>(Archives::questResult, "GetCharaImageDisplay");

template <class Window, class Master>
void Present(const DisplayParts& parts, const Part<Window>& window, int id, const Master& master) {
    // Without master data the window is hidden, the picture emptied and the caption left alone.
    window.SetActive(bool(master));
    if (!master) return ShowSprite(parts.picture, SpritePtr());
    // One call does two things: it sets the window up for the id and gives the text that replaces
    // {0}.
    parts.caption->SetText(Format(Markup("<color=#ff0000>{0}</color>を獲得！"), window->Initialize(id)));
    const std::string& archive = master->resource_path;
    ShowSprite(parts.picture, AppAssetManager::GetAsset<Sprite>(archive, GladPictureIn(archive)));
    window->StartAnimation();
}

} // namespace

const api::RewardArray* GetCharaDisplayController::FindUnit(const std::vector<api::RewardArray>& rewards) {
    // The order of the types decides, not that of the rewards: a character listed after a guardian
    // is still the one found.
    for (const int type : {RESOURCE_TYPE::CHARACTER, RESOURCE_TYPE::GUARDIAN})
        if (const api::RewardArray* unit = FindOrNull(rewards, type, &api::RewardArray::type)) return unit;
    return nullptr;
}

void GetCharaDisplayController::StartDisplay(const api::RewardArray& unit, Callback<> onNext) {
    const auto parts = BindParts<DisplayParts>(GetNode());
    // Whatever is not a character is treated as a guardian, so pass a unit that `FindUnit` gave,
    // after checking it for null.
    const bool isCharacter = unit.type == RESOURCE_TYPE::CHARACTER;
    GetNode().SetActive(true);
    parts.characterPopup.SetActive(isCharacter);
    parts.guardianPopup.SetActive(!isCharacter);
    if (isCharacter)
        Present(parts, parts.characterWindow, unit.id, MasterContainer::GetCharacterMaster(unit.id));
    else
        Present(parts, parts.guardianWindow, unit.id, MasterContainer::GetGuardianMaster(unit.id));

    // The callback is captured by copy, since the tap comes after this method has returned.
    parts.next->Clicked.Connect(this, [onNext] { onNext(); });
    PlayNamed(parts.picture.GetNode(), "");
    PlayNamed(parts.next.GetNode(), "");
}

} // namespace orvane
