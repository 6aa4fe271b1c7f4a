/*
 * Shows rewards in slots that can be filled again. ItemsController finds its slots by name and
 * hands each a reward or empties it. ItemNumController clears what the slot held and then goes one
 * of two ways: a counted resource gets a named sprite, while a unit or weapon gets its own picture
 * or a whole icon frame placed under the image. A refill has to start with ClearIcon, or the old
 * frame would stay.
 */
#include "game/ui/icon/ItemNumController.h"

#include "engine/scene/ElementType.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/server/records/CommonRecords.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/CharacterIconFrame.h"
#include "game/ui/icon/WeaponIconFrame.h"

namespace orvane {
namespace {

using CommonConstant::RESOURCE_TYPE;

const auto itemNumElement = ElementType::Behaviour<ItemNumController>("ItemNumController");
const auto itemsElement = ElementType::Behaviour<ItemsController>("ItemsController");

constexpr float frameScale = 0.78125f;

bool HasOwnPicture(int type) {
    return type == RESOURCE_TYPE::CHARACTER || type == RESOURCE_TYPE::GUARDIAN || type == RESOURCE_TYPE::WEAPON;
}

// Victory and defeat share a label where only the outcome differs. A type not listed gives no
// value, on which SetRewardText hides the label.
std::optional<Labels> LabelOf(int rewardType) {
    using enum CommonConstant::MULTI_BATTLE_REWARD_TYPE;
    switch (rewardType) {
    case VICTORY_GENERATOR:
    case DEFEAT_GENERATOR: return Labels::KEY_MULTI_RESULT_REWARD_TYPE_01;
    case VICTORY: return Labels::KEY_MULTI_RESULT_REWARD_TYPE_02;
    case VICTORY_ENTRY:
    case DEFEAT_ENTRY: return Labels::KEY_MULTI_RESULT_REWARD_TYPE_03;
    case MVP_ATTACK: return Labels::KEY_MULTI_RESULT_REWARD_TYPE_04;
    case VICTORY_ENTRY_MAX:
    case DEFEAT_ENTRY_MAX: return Labels::KEY_MULTI_RESULT_REWARD_TYPE_05;
    default: return std::nullopt;
    }
}

} // namespace

void ItemNumController::Initialize(const api::RewardArray& item, int rewardType) {
    if (item.number == 0) return SetInactiveIcon();

    ClearIcon();
    // An earlier SetInactiveIcon may have switched this node off.
    icon->GetNode().SetActive(true);
    const bool isCounted = !HasOwnPicture(item.type);
    // A counted reward never gets as far as ShowOwnPicture; the unknown icon is left for units and
    // weapons that have no master record.
    if (isCounted || !ShowOwnPicture(item)) {
        icon->SetSprite(isCounted ? SpriteConstant::GetResourceTypeIconName(item.type, item.id)
                                  : std::string(SpriteConstant::UnknownIconName));
        // Turns the image back on after a frame had it off, and keeps it off when there is no
        // sprite to draw.
        icon->SetEnabled(icon->GetSprite() != nullptr);
    }
    num.SetActive(isCounted);
    num->SetText(fmt::format("x{}", item.number));
    SetRewardText(rewardType);
}

void ItemNumController::SetInactiveIcon() {
    ClearIcon();
    num.SetActive(false);
    icon->GetNode().SetActive(false);
    SetRewardText(0);
}

void ItemNumController::SetRewardText(int type) {
    if (!label) return;
    const std::optional<Labels> text = LabelOf(type);
    label.SetActive(text.has_value());
    if (text) label->SetText(Localization::GetText(*text));
}

void ItemNumController::OnCreate() {
    num = Part<Text>(GetNode(), "Num");
    label = Part<Text>(GetNode(), "RewardName/InitiateReward", Presence::Optional);
    // A child named "icon" is preferred; without one, an image found below the node serves.
    icon = GetNode().Child("icon") ? GetNode().Child("icon")->Get<Image>() : GetNode().GetBelow<Image>();
}

// Each branch looks up the master record before it shows or builds anything, so on false the icon
// is still bare and Initialize can give it the unknown sprite. The last branch takes whatever
// HasOwnPicture admits besides the first two, which is the weapon; a type added there needs a
// branch here.
bool ItemNumController::ShowOwnPicture(const api::RewardArray& item) {
    if (item.type == RESOURCE_TYPE::GUARDIAN) {
        const auto master = MasterContainer::GetGuardianMaster(item.id);
        if (!master) return false;
        ArchivePicture::Show(*icon, master->resource_path, SpriteConstant::GuardianIcon::Square);
    } else if (item.type == RESOURCE_TYPE::CHARACTER) {
        const auto master = MasterContainer::GetCharacterMaster(item.id);
        if (!master) return false;
        auto& character = CharacterIconFrame::Create(icon->GetNode());
        character.Initialize(CharacterData(master));
        UseFrame(character.GetNode());
    } else {
        if (!MasterContainer::GetWeaponMaster(item.id)) return false;
        auto& weapon = WeaponIconFrame::Create(icon->GetNode());
        weapon.InitializeList(WeaponData(item.id));
        UseFrame(weapon.GetNode());
    }
    return true;
}

// Remembers the frame so that ClearIcon can destroy it. Only the image is disabled, not its node,
// because the frame hangs below that node and would vanish with it.
void ItemNumController::UseFrame(Node& node) {
    frame = node;
    node.SetScale(frameScale);
    icon->SetEnabled(false);
}

void ItemNumController::ClearIcon() {
    if (frame) frame->Destroy();
    // A picture still awaited for the previous reward must not turn up in the refilled slot.
    ArchivePicture::Cancel(*icon);
    icon->SetSprite(nullptr);
}

// With three rewards and one type, "Item1" gets types[0], "Item2" and "Item3" get 0 and so no
// label, and the slots from "Item4" on are emptied. A slot that the row lacks is skipped along
// with its reward.
void ItemsController::Initialize(std::span<const api::RewardArray> itemData, std::span<const int> types) {
    for (std::size_t index = 0; index < slotCount; ++index) {
        const Part<ItemNumController> slot(GetNode(), fmt::format("Item{}", index + 1));
        if (!slot) continue;
        if (index < itemData.size())
            slot->Initialize(itemData[index], index < types.size() ? types[index] : 0);
        else
            slot->SetInactiveIcon();
    }
}

} // namespace orvane
