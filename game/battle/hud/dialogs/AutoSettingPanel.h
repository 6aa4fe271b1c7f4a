#pragma once

#include "engine/scene/Component.h"

namespace orvane {

// How automatic play fights, as three rows of choices: `<AutoSettingPanel/>`. Each change is saved at once. The row of
// the special attacks is not offered, so that setting stays as it was stored.
class AutoSettingPanel : public Component {
public:
    void OnCreate() override;
};

} // namespace orvane
