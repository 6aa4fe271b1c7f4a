/*
 * Lets one of the player's characters eat materials, by supplying the steps that the general
 * level-up panel leaves to its subclasses. It keeps only the character's id and looks the record
 * up at each use, so once StoreGrowth has run, the curve and the preview start from the grown
 * character. Fed then passes the result on to the detail.
 */
#include "game/screens/character/detail/CharacterLevelUp.h"

#include "game/data/character/CharacterData.h"
#include "game/data/items/Materials.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/data/user/UserContainer.h"
#include "game/media/sound/AppSound.h"
#include "game/server/Send.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

constexpr Color gainColor{0.2667f, 1, 0.18f};

void StoreGrowth(const api::CharacterAddExpRequest::ResponseParam& answer) {
    UserContainer::SetCharacter(answer.character);
    StoreMaterials(answer.user_material);
}

} // namespace

ExperienceCurve CharacterLevelUp::CurveOf(const CharacterData& character) {
    return {character.GrowthGroup(), character.Level(), character.Exp(), character.LevelMax()};
}

CharacterLevelUp::CharacterLevelUp(Node& detail)
    : LevelUpPanel(detail, effectType),
      preview(*Part<Node>(detail, "ExpLevelUpPanel"), {"HpUpText", "AtkUpText", "SpdUpText"}, gainColor, {}) {}

void CharacterLevelUp::Initialize(std::int64_t userCharacterId) {
    // Must be set before the panel opens, because Eater and PreviewValues find the character by
    // this id and expect the store to have it.
    characterId = userCharacterId;
    Open();
}

ExperienceCurve CharacterLevelUp::Eater() const {
    return CurveOf(*UserContainer::GetCharacter(characterId));
}

void CharacterLevelUp::PreviewValues(std::optional<int> level) {
    // No level means that there is nothing to compare.
    if (!level) return preview.Hide();
    const auto character = UserContainer::GetCharacter(characterId);
    preview.Show(CharacterValues::Of(*character), CharacterValues::AtLevel(*character, *level));
}

Task<bool> CharacterLevelUp::Feed(std::vector<api::RequestParamMaterial> materials) {
    auto call = Send(api::CharacterAddExpRequest{{characterId, std::move(materials)}}, StoreGrowth);
    // Reported before the answer is awaited, so the tutorial counts the tap even if the request
    // fails.
    ReportToInitialTutorial(Tutorial::Step::StrengthExecuteButtonTap);
    co_return bool(co_await ShowWaitingFor(std::move(call)));
}

void CharacterLevelUp::OnFed(bool roseInLevel) {
    if (roseInLevel) {
        AppSound::Stop(AppSound::Sound::se);
        AppSound::Play({.sheet = AppSound::bgm_lebelup,
                        .cue = AppSound::bgm_lebelup,
                        .group = "Chara",
                        .overlap = AppSound::OverlapType::EARLIER,
                        .channelOverlap = AppSound::OverlapType::AFTER});
    }
    // Fires without a gained level too, since the experience has still changed.
    Fed.Fire(roseInLevel);
}

void CharacterLevelUp::OnMaterialAdded() {
    ReportToInitialTutorial(Tutorial::Step::StrengthMaterialTap);
}

} // namespace orvane
