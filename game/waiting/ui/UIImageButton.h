#pragma once

#include "game/ui/Button.h"

namespace orvane {

// A button that is hit only where its image is not transparent: `<ImageButton>`. It is silent and neither dips nor
// dims.
class UIImageButton : public Button {
public:
    UIImageButton();

    void Read(const Attributes& attributes) override;
    void OnCreate() override;
    bool Contains(Vec2 point) const override;

private:
    Handle<Image> image;
};

} // namespace orvane
