#include "game/waiting/ui/CommonWindowBase.h"

#include "game/media/assets/PathConstant.h"

namespace orvane {

namespace {
const auto commonWindowBaseCheck =
    PartsCheck::Of<CommonWindowBase::HeaderParts>(PathConstant::BuiltIn::Dialog::Path, "CommonWindowBase");
} // namespace

bool CommonWindowBase::Open() {
    if (State() != Proc::None) return false;
    SlideFromBelow();
    SlidingPanel::Open();
    HttpConnectionOnce();
    return true;
}

void CommonWindowBase::OnCreate() {
    header = BindParts<HeaderParts>(GetNode());
    header.back->Clicked.Connect(this, [this] { Close(); });
    Initialize();
    HideAtOnce();
}

} // namespace orvane
