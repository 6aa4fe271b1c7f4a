#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace orvane {

// The attribute and the highest level of a newly obtained guardian, from its master record.
class GuardianParamWindowController : public Component {
public:
    // Fills it and gives the guardian's name.
    std::string Initialize(int guardianId);
    // The slide-in.
    void StartAnimation();

    void SetAttributeIconImage(int attribute);
    void SetLVValue(int value) { parts.level->SetText(std::to_string(value)); }

    // For a template without titles of its own.
    void SetElementTitle() { parts.elementTitle->SetText("属性"); }
    void SetLVTitle() { parts.levelTitle->SetText("最大ＬＶ"); }

    void OnCreate() override { parts = BindParts<Parts>(GetNode()); }

    struct Parts {
        Part<Text> elementTitle{"ElementTitle"};
        Part<Image> attribute{"AttributeIcon"};
        Part<Image> pictogram{"AttributePictoIcon"};
        Part<Text> levelTitle{"LvTitle"};
        Part<Text> level{"Value"};
    };

private:
    Parts parts;
};

} // namespace orvane
