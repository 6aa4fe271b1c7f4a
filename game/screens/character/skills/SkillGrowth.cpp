#include "game/screens/character/skills/SkillGrowth.h"

#include "game/data/character/CharacterData.h"
#include "game/data/items/Materials.h"
#include "game/data/user/UserContainer.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/character/skills/CharacterSkillGivingCheck.h"
#include "game/screens/character/skills/CharacterSkillGivingSelect.h"
#include "game/screens/character/skills/CharacterSkillStrength.h"
#include "game/server/Send.h"
#include "game/server/requests/CharacterRequests.h"
#include "game/ui/InputLock.h"

namespace orvane {

namespace {

void StoreGivenSkill(const api::CharacterEditSkillRequest::ResponseParam& answer) {
    UserContainer::SetCharacter(answer.character);
    StoreMaterials(answer.user_material);
}

void StoreSpecialAttack(const api::CharacterEnhanceSpecialAttackRequest::ResponseParam& answer) {
    if (const auto character = UserContainer::GetCharacter(answer.user_special_attack.user_character_id))
        character->SetSpecialAttack(answer.user_special_attack);
    StoreMaterials(answer.user_material);
}

} // namespace

Task<bool> GiveSkill(Shared<CharacterData> character, int slot) {
    const InputHold hold;
    const std::optional<int> material = co_await CharacterSkillGivingSelect::Create().Choose();
    if (!material || !co_await CharacterSkillGivingCheck::Ask(character->GetCharacterSkill(slot), *material))
        co_return false;

    const api::CharacterEditSkillRequest request{{character->UserCharacterId(), slot + 1, *material}};
    if (!co_await Send(request, &StoreGivenSkill)) co_return false;
    AppSound::PlaySe(AppSound::se_chara_skillset, "Strength");
    co_return true;
}

Task<bool> EnhanceSkill(Shared<CharacterData> character, int slot) {
    const InputHold hold;
    const auto skill = character->GetCharacterSkill(slot);
    const auto offer = CharacterSkillStrength::OfferFor(*skill);
    if (!co_await CharacterSkillStrength::Ask(offer)) co_return false;

    const auto store = [slot](const api::CharacterEnhanceSkillRequest::ResponseParam& answer) {
        if (const auto owner = UserContainer::GetCharacter(answer.user_skill.user_character_id))
            owner->SetCharacterSkill(answer.user_skill, slot);
        StoreMaterials(answer.user_material);
    };
    co_return bool(co_await Send(api::CharacterEnhanceSkillRequest{{skill->UserSkillId(), offer.cost}}, store));
}

Task<bool> EnhanceSpecialAttack(Shared<CharacterData> character, CommonConstant::BATTLE_MODE mode) {
    const InputHold hold;
    const auto attack = character->GetSpecialAttack(mode);
    const auto offer = CharacterSkillStrength::OfferFor(*attack);
    if (!co_await CharacterSkillStrength::Ask(offer)) co_return false;

    const api::CharacterEnhanceSpecialAttackRequest request{{attack->UserSpecialAttackId(), offer.cost}};
    co_return bool(co_await Send(request, &StoreSpecialAttack));
}

} // namespace orvane
