#pragma once

#include "engine/scene/Component.h"

namespace orvane {

// Shows one picture of a character's icon archive, at its own size and in the middle of its parent. It lies on an
// image: `<Sprite name="CharaImage"><CharacterImageDisplayController/></Sprite>`.
class CharacterImageDisplayController : public Component {
public:
    // `resourcePath` is that of the character's main archive; an empty one changes nothing. `displayType` is one of
    // `SpriteConstant::CharIcon`.
    void SetCharacterImage(std::string resourcePath, std::string_view displayType);

    // The archives of the eighteen test characters are numbered from 1; any other id has the number 0.
    static int GetTestDataId(std::int64_t id);
    static std::string GetCharaImagePath(std::int64_t id);
};

} // namespace orvane
