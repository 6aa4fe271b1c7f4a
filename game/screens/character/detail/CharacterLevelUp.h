#pragma once

#include "game/screens/character/detail/ValuePreview.h"
#include "game/server/CommonConstant.h"
#include "game/ui/growth/LevelUpPanel.h"

namespace orvane {

// The level up of one of the player's characters.
class CharacterLevelUp : public LevelUpPanel {
public:
    static constexpr int effectType = CommonConstant::MATERIAL_EFFECT_TYPE::CHARACTER_EXP;
    static ExperienceCurve CurveOf(const CharacterData& character);

    // The store has the grown character; true when it has gained a level.
    Signal<bool> Fed;

    explicit CharacterLevelUp(Node& detail);

    // Opens the panel.
    void Initialize(std::int64_t userCharacterId);

private:
    ExperienceCurve Eater() const override;
    void PreviewValues(std::optional<int> level) override;
    Task<bool> Feed(std::vector<api::RequestParamMaterial> materials) override;
    void OnFed(bool roseInLevel) override;
    void OnMaterialAdded() override;

    ValuePreview preview;
    std::int64_t characterId = 0;
};

} // namespace orvane
