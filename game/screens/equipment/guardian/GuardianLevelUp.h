#pragma once

#include "game/screens/equipment/guardian/GuardianGearAbilityDialog.h"
#include "game/server/CommonConstant.h"
#include "game/ui/growth/LevelUpPanel.h"

namespace orvane {

// The level up of one of the player's guardians. It previews the shield, and tells of the gear abilities learned.
class GuardianLevelUp : public LevelUpPanel {
public:
    static constexpr int effectType = CommonConstant::MATERIAL_EFFECT_TYPE::GUARDIAN_EXP;

    static ExperienceCurve CurveOf(const GuardianData& guardian);

    // The store has the grown guardian.
    Signal<> Fed;

    explicit GuardianLevelUp(Node& detail);

    // Opens the panel.
    void Initialize(std::int64_t userGuardianId);

    struct PreviewParts {
        Part<Node> arrow{"ArrowSld"};
        Part<Text> shield{"SldUpText"};
    };

private:
    ExperienceCurve Eater() const override;
    void PreviewValues(std::optional<int> level) override;
    Task<bool> Feed(std::vector<api::RequestParamMaterial> materials) override;
    void OnFed(bool roseInLevel) override;

    PreviewParts preview;
    std::int64_t guardianId = 0;
    GearAbilityOffer::Abilities learned; // By the last meal.
};

} // namespace orvane
