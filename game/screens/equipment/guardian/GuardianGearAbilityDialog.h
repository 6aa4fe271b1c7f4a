#pragma once

#include "game/screens/equipment/guardian/GearAbilityOffer.h"
#include "game/ui/dialog/ChoiceDialog.h"

namespace orvane {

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
