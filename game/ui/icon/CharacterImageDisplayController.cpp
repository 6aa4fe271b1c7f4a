#include "game/ui/icon/CharacterImageDisplayController.h"

#include "engine/scene/ElementType.h"
#include "engine/ui/Image.h"
#include "game/ui/icon/ArchivePicture.h"

namespace orvane {

namespace {
const auto element = ElementType::Behaviour<CharacterImageDisplayController>("CharacterImageDisplayController");
} // namespace

void CharacterImageDisplayController::SetCharacterImage(std::string resourcePath, std::string_view displayType) {
    if (resourcePath.empty()) return;
    if (const auto ending = resourcePath.rfind(".ab"); ending != std::string::npos)
        resourcePath.insert(ending, "_icon");

    const Handle<Image> image = GetNode().Get<Image>();
    const auto place = [this, image] {
        image->SetNativeSize();
        GetNode().SetLocalPosition({});
    };
    ArchivePicture::Show(*image, std::move(resourcePath), displayType, {this, place});
}

} // namespace orvane
