#pragma once

#include "game/ui/dialog/ChoiceDialog.h"

namespace orvane {

namespace api {
struct UserMaterial;
}

// Lists the held materials that teach a skill, to choose one by its id.
class CharacterSkillGivingSelect : public ChoiceDialog<int> {
public:
    static CharacterSkillGivingSelect& Create();

private:
    void Initialize() override;
    void AddRow(Node& list, const api::UserMaterial& material);
};

} // namespace orvane
