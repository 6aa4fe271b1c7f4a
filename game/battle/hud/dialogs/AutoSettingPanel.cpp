/*
 * Fills the panel from a table in which each row ties a node name to a setting and its labels.
 * `OnCreate` walks the table once, writes the labels, selects the stored choice and connects a
 * callback that stores and saves a new one. The index of a button is itself the stored value.
 */
#include "engine/scene/Component.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/data/settings/OptionSetting.h"
#include "game/data/text/Localization.h"
#include "game/ui/button/ChangeButtonGroup.h"

namespace orvane {
namespace {

// How automatic play fights, as three rows of choices: `<AutoSettingPanel/>`. Each change is saved at once. The row of
// the special attacks is not offered, so that setting stays as it was stored.
class AutoSettingPanel : public Component {
public:
    void OnCreate() override;
};

const auto autoSettingPanelElement = ElementType::Behaviour<AutoSettingPanel>("AutoSettingPanel");

using Settings = OptionSetting::GameOptionParamBattleAutoSetting;

struct Row {
    std::string name;
    // A pointer to the member, so the same loop can read and write whichever setting the row
    // stands for.
    int Settings::* setting;
    Labels label;
    std::vector<Labels> choices;
};

// The order of the choices matters, since their index is what gets saved: the third button of
// "GearSpeed" stores 2. Reordering them would change the meaning of settings already stored.
std::vector<Row> Rows() {
    using enum Localization::Labels;
    return {
        {"GearSpeed",
         &Settings::gearSpeedType,
         KEY_BATTLE_141,
         {KEY_BATTLE_142, KEY_BATTLE_143, KEY_BATTLE_144, KEY_BATTLE_145}},
        {"Special", &Settings::specialFrequencyType, KEY_BATTLE_146, {KEY_BATTLE_147, KEY_BATTLE_148, KEY_BATTLE_149}},
        {"ClockBreak", &Settings::clockBreakTargetType, KEY_BATTLE_150, {KEY_BATTLE_151, KEY_BATTLE_152}},
    };
}

} // namespace

void AutoSettingPanel::OnCreate() {
    for (const Row& row : Rows()) {
        Part<Text>(GetNode(), row.name + "/LabelText")->SetText(Localization::GetText(row.label));

        const Handle<ChangeButtonGroup> group = *Part<ChangeButtonGroup>(GetNode(), row.name + "/Buttons");
        group->Initialize();
        // Stops at the shorter of the two, so a template with fewer or more buttons than labels is
        // not read past its end.
        for (std::size_t index = 0; index < std::min(row.choices.size(), group->Group().size()); ++index) {
            const Markup& label = Localization::GetText(row.choices[index]);
            group->Group()[index]->SetLabelText(label, label);
        }
        // Selected before the callback is set, so restoring the stored choice cannot cause a save.
        group->SetSelectButton(OptionSetting::GetBattleAutoSetting().*row.setting);
        // Copies the member pointer out of the row, because the table is gone by the time a button
        // is pressed.
        group->SetOnChangeCallBack({this, [group, setting = row.setting] {
                                        OptionSetting::GetBattleAutoSetting().*setting = group->NowSelectButtonIdx();
                                        OptionSetting::Save();
                                    }});
    }
    Part<Node>(GetNode(), "Special").SetActive(false);
}

} // namespace orvane
