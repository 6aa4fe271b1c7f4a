#pragma once

#include "game/data/equipment/GuardianData.h"
#include "game/ui/dialog/ChoiceDialog.h"

#include <vector>

namespace orvane {

// Which gear abilities a dialog lists, and in which order. The `Level()` of each is that at which the guardian learns
// it; one that no level teaches counts as known from level 1.
class GearAbilityOffer {
public:
    using Abilities = std::vector<GearAbilityData>;

    // For the slot of a `CommonConstant::BATTLE_MODE`: those of that mode, also the ones still to be learned, by
    // level. The defence slot takes any that is learned, by mode.
    static Abilities ForSlot(const GuardianData& guardian, int mode);
    // All that it knows or will learn, by level.
    static Abilities All(const GuardianData& guardian);
    // These, the latest first.
    static Abilities JustLearned(const GuardianData& guardian, Abilities learned);
};

// Lists gear abilities of a guardian: to choose one for a slot, to see what there is to learn, or to tell of new ones.
class GuardianGearAbilityDialog : public ChoiceDialog<int> {
public:
    enum class ViewType { ChangeAbility, CheckAbility, GetAbility };

    // Gives the ability's master id. One that is not learned yet cannot be chosen.
    static Task<std::optional<int>> OpenToChange(const GuardianData& guardian, int mode);
    static void OpenToCheck(const GuardianData& guardian);
    static void OpenToTell(const GuardianData& guardian, GearAbilityOffer::Abilities learned);

    GuardianGearAbilityDialog(ViewType view, const GuardianData& guardian, GearAbilityOffer::Abilities abilities);

    struct Parts {
        Part<Text> explanation{"ExplanationText"};
        Part<Button> ok{"OkButton"};
        Part<Node> list{"ScrollView"};
        Part<Node> listOverButton{"ScrollViewGet"};
    };

private:
    void Initialize() override;
    void SetTexts(Text& explanation);
    void Fill(int index, Node& row) const;

    ViewType view;
    std::string guardianName;
    int guardianLevel;
    GearAbilityOffer::Abilities abilities;
};

} // namespace orvane
