/*
 * Derives the path of a character's icon archive from that of the main one, and has ArchivePicture
 * put a sprite from it on this node's image. The static methods turn a fixed list of ids into
 * archive numbers and paths.
 */
#include "game/ui/icon/CharacterImageDisplayController.h"

#include "engine/scene/ElementType.h"
#include "engine/ui/Image.h"
#include "game/data/character/FigureArchive.h"
#include "game/media/assets/Archives.h"
#include "game/ui/icon/ArchivePicture.h"

#include <fmt/format.h>

namespace orvane {

namespace {
const auto characterImageDisplayElement =
    ElementType::Behaviour<CharacterImageDisplayController>("CharacterImageDisplayController");
} // namespace

void CharacterImageDisplayController::SetCharacterImage(std::string resourcePath, std::string_view displayType) {
    if (resourcePath.empty()) return;
    const Handle<Image> image = GetNode().Get<Image>();
    // Passed as the callback, because an image takes its native size from its sprite, which may
    // arrive later.
    const auto place = [this, image] {
        image->SetNativeSize();
        GetNode().SetLocalPosition({});
    };
    ArchivePicture::Show(*image, ArchiveBeside(std::move(resourcePath), "_icon"), displayType, {this, place});
}

int CharacterImageDisplayController::GetTestDataId(std::int64_t id) {
    static constexpr std::array ids{3001, 4001, 4002, 3101, 4101, 4102, 3201, 4201, 4202,
                                    3301, 4301, 4302, 3011, 4011, 4012, 3021, 4021, 4022};
    const auto found = std::ranges::find(ids, id);
    return found == ids.end() ? 0 : static_cast<int>(found - ids.begin()) + 1;
}

std::string CharacterImageDisplayController::GetCharaImagePath(std::int64_t id) {
    // The id 3101 is fourth in the list and asks for 2000004; an id that isn't listed asks for
    // 2000000.
    return Archives::Character(2000000 + GetTestDataId(id));
}

} // namespace orvane
