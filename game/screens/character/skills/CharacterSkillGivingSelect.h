#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

namespace api {
struct UserMaterial;
}

// Lists the held materials that teach a skill.
class CharacterSkillGivingSelect : public CommonDialogBase {
public:
    // The id of the material that the player taps.
    static Task<std::optional<int>> Choose();

private:
    void Initialize() override;
    void AddRow(Node& list, const api::UserMaterial& material);

    Pending<int> chosen;
};

} // namespace orvane
