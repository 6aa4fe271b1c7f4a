#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace orvane {

namespace api {
struct Stage;
}

// What a stage's attribute, items and bonus power are worth, a row each.
class PvpMapMakeUIStageStatusController : public Component {
public:
    void SetStageInfo(const api::Stage& stage);

    void OnCreate() override;

    struct BuffInfo {
        void ShowValue(int each, int number) const;

        Part<Image> icon{"BuffIcon"};
        Part<Image> picture{"AttributeImg", Presence::Optional};
        Part<Text> name{"InfoNameText"};
        Part<Text> value{"ValueText"};
        Part<Node> arrow{"UpImage"};
    };

private:
    BuffInfo attributeRow;
    BuffInfo itemRow;
    BuffInfo bonusRow;
};

} // namespace orvane
