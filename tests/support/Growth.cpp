#include "tests/support/Growth.h"
#include "game/data/equipment/WeaponData.h"
#include "game/data/user/UserContainer.h"
#include "game/screens/character/detail/CharacterDetail.h"
#include "game/server/CommonConstant.h"

namespace orvane::test {

namespace {

// Stands for a screen that opens the detail.
class Opener : public Component {
public:
    Routine Open(CharacterDetail::Characters characters) {
        assets = co_await CharacterDetail::LoadResources();
        CharacterDetail::Open(GetNode(), std::move(characters));
    }

private:
    LoadedAssets assets;
};

} // namespace

void PrepareForGrowth(sample::Player&, sample::Possessions owned) {
    using CommonConstant::RESOURCE_TYPE;
    owned.Receive({.type = RESOURCE_TYPE::CHARACTER, .id = 1051, .number = 1});
    owned.Receive({.type = RESOURCE_TYPE::WEAPON, .id = 8, .number = 1});
    for (const int material : {1003, 2001, 2003, 5001, 6001, 8001})
        owned.Receive({.type = RESOURCE_TYPE::MATERIAL, .id = material, .number = 20});
}

std::int64_t OwnId(int characterId) {
    return UserContainer::GetUserCharacterId(characterId);
}

void OpenDetail(std::initializer_list<int> characterIds) {
    CharacterDetail::Characters characters;
    for (const int id : characterIds) characters.push_back(UserContainer::GetCharacter(OwnId(id)));
    auto& opener = Build(R"(<Template name="Opener"/>)").Add<Opener>();
    opener.Start(opener.Open(std::move(characters)));
    RunUntil(Shown("CharacterDetailPanel"));
    RunUntil(PlayerMayAct());
}

void FeedSmallPhials(int count) {
    Tap("ExpValueUpButton");
    for (int piece = 0; piece < count; ++piece) Tap("PlusButton1");
    Tap("CharacterLevelUpPanel/OkButton");
    Tap("CharacterLevelUpPanel/CloseButton");
}

void BreakLimitOnce() {
    Tap("LimitBreakButton");
    Tap("ItemFrame1");
    Tap("LimitBreakExecutPanel/OkButton");
    Tap("CharacterLimitBreakPanel");
}

void TeachSpeedInSecondSlot() {
    Tap("SkillPanel2");
    Tap("CharacterSkillG_8003");
    Tap("CharacterSkillGivingCheckPanel/OkButton");
    RunUntil(Gone("CharacterSkillGivingCheckPanel"));
    RunUntil(PlayerMayAct());
}

void EnhanceAt(std::string_view icon) {
    Tap(icon);
    Tap("SkillUpButton");
    Tap("CharacterSpecialAttackStrengthPanel/OkButton");
    RunUntil(Gone("CharacterSpecialAttackStrengthPanel"));
    RunUntil(PlayerMayAct());
}

void PickWeapon(int weaponId) {
    if (!Shown("CharacterWeaponListPanel")) Tap("EquipmentChangeButton");
    for (const auto& weapon : UserContainer::GetWeaponList())
        if (weapon->WeaponId() == weaponId) return Tap(fmt::format("WeaponSimple_{}", weapon->UserWeaponId()));
}

} // namespace orvane::test
