#pragma once

#include "engine/scene/Node.h"

namespace orvane {

// Which button ended a dialog.
enum class DialogAnswer { Closed, Ok, Yes, No, Other };

// 880 x 560, 1144 x 604 and 1285 x 705 units.
enum class DialogSizeType { SMALL, MEDIUM, LARGE };

// Error dialogs lie above the loading cover.
enum class DialogLayer { Ordinary, Error };

class Template;

// The template of what lies inside a dialog's frame: by its name in the open archives, or as an asset.
class DialogContent {
public:
    DialogContent() = default; // The bare frame.
    DialogContent(std::string_view templateName) : name(templateName) {}
    DialogContent(const char* templateName) : name(templateName) {}
    DialogContent(const std::string& templateName) : name(templateName) {}
    DialogContent(std::shared_ptr<const Template> asset);

    // Builds it as the child "Front" of `frame`, and names the frame after it.
    void InstantiateIn(Node& frame) const;

private:
    std::string name;
    std::shared_ptr<const Template> asset;
};

// Puts dialogs together from the common frame and a content template.
class CommonDialogManager {
public:
    // The frame at that size, with the content inside. It has no dialog component yet and is on no layer.
    static Node& InstanceDialogObject(const DialogContent& content, DialogSizeType size);
    static Vec2 DialogDefaultSize(DialogSizeType size);

    // No caller yet.
    static void SwapLocalPositions(Node& a, Node& b);
};

} // namespace orvane
