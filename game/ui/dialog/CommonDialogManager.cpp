/*
 * Builds the node tree of a dialog: an instance of the common frame, sized by `DialogDefaultSize`,
 * with the content template put into it as the child "Front".
 */
#include "game/ui/dialog/CommonDialogManager.h"

#include "engine/base/Log.h"
#include "engine/data/AssetLibrary.h"
#include "engine/scene/Template.h"

namespace orvane {

DialogContent::DialogContent(std::shared_ptr<const Template> asset) : asset(std::move(asset)) {
    // The parameter shadows the member and has been moved from, hence `this->`.
    if (!this->asset) Log::Error("The content template of a dialog has not been loaded.");
}

void DialogContent::InstantiateIn(Node& frame) const {
    const bool isBare = !asset && name.empty();
    // An asset goes before a name; with neither, an empty node that fills the frame takes the
    // content's place.
    Node& front = isBare ? frame.AddChild("Front") : asset ? asset->Instantiate(frame) : Instantiate(name, frame);
    if (isBare)
        front.SetPlacement(Placement::Filling());
    else
        frame.SetName(asset ? asset->Name() : name);
    // `CommonDialogBase::Front` finds the content by this name.
    front.SetName("Front");
    front.SetActive(true);
}

Node& CommonDialogManager::InstanceDialogObject(const DialogContent& content, DialogSizeType size) {
    const auto look = AssetLibrary::Find<Template>("CommonDialogBase");
    if (!look)
        Log::Error("CommonDialogManager:InstanceDialogObject() 各種ダイアログのリソースが読み込まれていません。");
    // Without the template a plain node serves as the frame, so the caller still gets a reference.
    Node& frame = look ? look->Instantiate() : Node::Create("CommonDialogBase");
    frame.SetSize(DialogDefaultSize(size));
    content.InstantiateIn(frame);
    return frame;
}

Vec2 CommonDialogManager::DialogDefaultSize(DialogSizeType size) {
    switch (size) {
    case DialogSizeType::MEDIUM: return {1144, 604};
    case DialogSizeType::LARGE: return {1285, 705};
    default: return {880, 560};
    }
}

void CommonDialogManager::SwapLocalPositions(Node& a, Node& b) {
    const Vec2 ofA = a.LocalPosition();
    a.SetLocalPosition(b.LocalPosition());
    b.SetLocalPosition(ofA);
}

} // namespace orvane
