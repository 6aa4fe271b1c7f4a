#pragma once

#include "game/screens/equipment/guardian/GearAbilityOffer.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// Lists gear abilities of a guardian: to choose one for a slot, to see what there is to learn, or to tell of new ones.
class GuardianGearAbilityDialog : public CommonDialogBase {
public:
    enum class ViewType { ChangeAbility, CheckAbility, GetAbility };

    // `chosen` gets the ability's master id, once the dialog has gone out of sight. One that is not learned yet cannot
    // be chosen.
    static void OpenToChange(const GuardianData& guardian, int mode, Callback<int> chosen);
    static void OpenToCheck(const GuardianData& guardian);
    static void OpenToTell(const GuardianData& guardian, GearAbilityOffer::Abilities learned);

    GuardianGearAbilityDialog(ViewType view, const GuardianData& guardian, GearAbilityOffer::Abilities abilities,
                              Callback<int> chosen);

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
    Callback<int> chosen;
};

} // namespace orvane
