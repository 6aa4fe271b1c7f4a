/*
 * Runs the weapon area of the detail and the list from which another weapon is picked. `character`
 * is the record last fetched and `weapon` the one on display, which may be merely picked. Pick
 * changes only the display, and CloseList drops it by showing the held weapon again. Equip sends
 * the pick to the server, and only after the answer is stored does it fetch the character anew and
 * redraw. Each change of display goes through ShowWeapon, which also tells the figure.
 */
#include "game/screens/character/detail/CharacterWeaponChange.h"

#include "game/data/character/CharacterData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/equipment/weapon/CharacterWeaponList.h"
#include "game/screens/equipment/weapon/WeaponDetail.h"
#include "game/server/Send.h"
#include "game/server/requests/CharacterRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/CharacterIconFrame.h"
#include "game/ui/icon/ShowSprite.h"
#include "game/ui/icon/WeaponIconFrame.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

// Asks whether a weapon may be taken from the character who holds it.
class CharacterWeaponChangeCheck : public CommonDialogBase {
public:
    // A holder that the store does not have is shown as an empty frame.
    static Task<bool> Ask(Shared<CharacterData> holder);

    explicit CharacterWeaponChangeCheck(Shared<CharacterData> holder) : holder(std::move(holder)) {}

private:
    void Initialize() override;

    Shared<CharacterData> holder;
};

struct TakeOverParts {
    Part<Node> icon{"CharacterIconPanel"};
    Part<Text> name{"CharacterName"};
    Part<Button> cancel{"CancelButton"};
    Part<Button> ok{"OkButton"};
};

constexpr char takeOverContent[] = "CharacterWeaponChangeCheckPanel";
const auto takeOverCheck = PartsCheck::Of<TakeOverParts>(Archives::characterDetail, takeOverContent);

Task<bool> CharacterWeaponChangeCheck::Ask(Shared<CharacterData> holder) {
    // Every answer other than Ok counts as a refusal.
    co_return co_await OpenDialog<CharacterWeaponChangeCheck>(takeOverContent, DialogSizeType::MEDIUM, holder)
            .Answer() == DialogAnswer::Ok;
}

void CharacterWeaponChangeCheck::Initialize() {
    const auto parts = BindParts<TakeOverParts>(Front());
    SetText(Localization::GetText(Labels::KEY_CHARA_181));
    SetAnswerButton(*parts.cancel, DialogAnswer::No);
    SetAnswerButton(*parts.ok, DialogAnswer::Ok);

    CharacterIconFrame& icon = CharacterIconFrame::Create(*parts.icon);
    if (!holder) return icon.InitializeEmpty();
    icon.Initialize(*holder);
    parts.name->SetText(holder->Name());
}

const auto weaponAreaCheck =
    PartsCheck::Of<CharacterWeaponChange::Parts>(Archives::characterDetail, "CharacterDetailPanel");

constexpr Color higherColor = Color::FromBytes(255, 46, 74);
constexpr Color lowerColor = Color::FromBytes(0, 180, 255);

// 0 stands for no weapon, both when two weapons are compared and in the request that takes one
// off.
std::int64_t IdOf(const Shared<WeaponData>& weapon) {
    return weapon ? weapon->UserWeaponId() : 0;
}

// Takes the character by value, so the weapon is swapped on a copy and the shown record keeps the
// one it holds. A null weapon gives the values without any.
CharacterValues ValuesWith(CharacterData character, const Shared<WeaponData>& weapon) {
    character.SetWeapons(0, weapon ? MakeShared<WeaponData>(weapon->WeaponId()) : nullptr);
    return CharacterValues::Of(character);
}

// Besides the equipped character, the answer has room for two weapons and a second character. An
// id of 0 marks a place that is not filled, and storing it would add an empty record.
void StoreEquipment(const api::CharacterEquipWeaponRequest::ResponseParam& answer) {
    for (const api::UserWeapon& weapon : {answer.user_weapon, answer.detached_user_weapon})
        if (weapon.user_weapon_id != 0) UserContainer::SetWeapon(weapon);
    if (answer.detached_user_character.user_character_id != 0)
        UserContainer::SetCharacter(answer.detached_user_character);
    UserContainer::SetCharacter(answer.user_character);
}

} // namespace

void CharacterWeaponChange::Initialize(Shared<CharacterData> shown, bool mayChange) {
    character = std::move(shown);
    isMine = mayChange;
    parts.change.SetActive(isMine);
    ShowSprite(parts.category, SpriteConstant::GetWeaponSpriteName(character->WeaponCategory()));
    ShowWeapon(character->GetWeapons(0));
}

void CharacterWeaponChange::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    preview = ValuePreview(*parts.preview, {"EqHpText", "EqAtkText", "EqSpdText"}, higherColor, lowerColor);
    icon = WeaponIconFrame::Create(*parts.iconHolder);
    parts.area->Clicked.Connect(this, [this] { OpenWeaponDetail(); });
    parts.change->Clicked.Connect(this, [this] {
        // One button does two jobs: it opens the list, and while the list is open it equips what
        // was picked.
        if (parts.listPanel->IsActive())
            Start(Equip());
        else
            OpenList();
    });
}

void CharacterWeaponChange::ShowWeapon(Shared<WeaponData> shown) {
    // Has to look at the old `weapon` before the next line replaces it: only a step from no weapon
    // to some weapon clears the frame.
    if (shown && !weapon) icon->ClearWeaponIcon();
    weapon = std::move(shown);
    parts.iconHolder.SetActive(weapon != nullptr);
    if (weapon) icon->Initialize(*weapon);
    parts.area->SetInteractable(weapon != nullptr);
    parts.name->SetText(weapon ? weapon->Name() : "NO WEAPON");
    parts.attack->SetText(weapon ? std::to_string(weapon->Attack()) : "---");
    for (int index = 0; const Part<Image>& mark : parts.skills) {
        // Marks beyond the weapon's skills get type 0, so a weapon with one skill fills the first
        // mark and resets the others. Without a weapon all are reset.
        const int type = weapon && index < weapon->SkillCount() ? weapon->Skills()[index].SkillType() : 0;
        mark->SetSprite(SpriteConstant::GetWeaponSkillTypeSpriteName(type));
        ++index;
    }
    // Also fired with null, so that the figure goes back to its everyday skin.
    WeaponShown.Fire(weapon);
}

void CharacterWeaponChange::SetButton(std::string_view label, bool isInteractable) {
    parts.change->SetLabelText(label);
    parts.change->SetInteractable(isInteractable);
}

void CharacterWeaponChange::OpenList() {
    // The character may have changed in the store since the page was shown, and the list has to
    // start from the present record.
    Refetch();
    parts.listPanel.SetActive(true);
    if (!list) list = CharacterWeaponList::Create(*parts.listPanel);
    list->Initialize(character, {this, [this](Shared<WeaponData> picked) { Pick(std::move(picked)); }},
                     {this, [this] { CloseList(); }});
    // Disabled until Pick finds a weapon that differs from the held one.
    SetButton("装備", false);
    ListToggled.Fire(true);
}

void CharacterWeaponChange::CloseList() {
    Refetch();
    parts.listPanel.SetActive(false);
    preview.Hide();
    // Shows what the character really holds, which discards a pick that was not equipped.
    ShowWeapon(character->GetWeapons(0));
    SetButton("装備変更", true);
    ListToggled.Fire(false);
}

void CharacterWeaponChange::Pick(Shared<WeaponData> picked) {
    ShowWeapon(std::move(picked));
    const Shared<WeaponData> held = character->GetWeapons(0);
    // Compared by id, as the same weapon can be present as two separate objects. With 7 held,
    // picking 9 enables the button and picking 7 disables it.
    const bool isChange = IdOf(weapon) != IdOf(held);
    // A picked weapon is to be equipped, an empty pick takes off the held one, and with neither
    // the last label appears on a disabled button.
    SetButton(weapon ? "装備" : held ? "はずす" : "決定", isChange);
    if (isChange)
        preview.Show(CharacterValues::Of(*character), ValuesWith(*character, weapon));
    else
        preview.Hide();
}

Routine CharacterWeaponChange::Equip() {
    const InputHold hold;
    const std::int64_t holderId = weapon ? weapon->UserCharacterId() : 0;
    // Asks only when somebody else holds the weapon. A holder id of 0 means that it is free, and
    // the character's own weapon needs no question.
    if (holderId != 0 && holderId != character->UserCharacterId() &&
        !co_await CharacterWeaponChangeCheck::Ask(UserContainer::GetCharacter(holderId)))
        co_return;

    const api::CharacterEquipWeaponRequest request{{character->UserCharacterId(), IdOf(weapon)}};
    // On failure the pick stays on display and the button stays enabled, so the player can try
    // again.
    if (!co_await ShowWaitingFor(Send(request, StoreEquipment))) co_return;

    // The answer has replaced the records in the store, and the old `character` would still give
    // the previous weapon.
    Refetch();
    ShowWeapon(character->GetWeapons(0));
    preview.Hide();
    SetButton("装備", false);
    list->SetCharacter(character);
    AppSound::PlaySe(AppSound::se_chara_eqipset, "Strength");
    Equipped.Fire();
}

void CharacterWeaponChange::OpenWeaponDetail() {
    const auto lockChanged = [this](Shared<WeaponData> changed) {
        // Only the weapon on display is replaced, so a later look at it starts from the new lock
        // state. The list is sorted again only while it is open.
        if (IdOf(changed) == IdOf(weapon)) weapon = std::move(changed);
        if (parts.listPanel->IsActive()) list->ResortWeapons();
    };
    // The weapon inside a character's record knows nothing of a lock that was set since.
    const Shared<WeaponData> stored = isMine ? UserContainer::GetWeapon(*weapon) : nullptr;
    // Falls back to the displayed weapon for other people's characters and for a weapon that the
    // store does not have.
    WeaponDetail::Open(stored ? stored : weapon, {this, lockChanged});
}

// Works only for the player's own characters, because it reads the user's store. Its callers are
// reached through the change button, which Initialize hides for all others.
void CharacterWeaponChange::Refetch() {
    character = UserContainer::GetCharacter(character->UserCharacterId());
}

} // namespace orvane
