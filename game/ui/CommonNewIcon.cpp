#include "game/ui/CommonNewIcon.h"

#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "game/ui/KeptTemplate.h"

namespace orvane {

namespace {

const auto element = ElementType::Part<CommonNewIcon>("NewIcon");

constexpr const char* templateName = "CommonNewIcon";

} // namespace

Task<> CommonNewIcon::LoadResource() {
    return KeptTemplate::Load("newIcon", "ab/ui/common/newicon.ab", templateName);
}

void CommonNewIcon::OnCreate() {
    if (const auto look = KeptTemplate::Find(templateName))
        look->Instantiate(GetNode());
    else
        Log::ErrorOnce("The template of the NEW mark has not been loaded.");
}

} // namespace orvane
