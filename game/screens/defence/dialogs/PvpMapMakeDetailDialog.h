#pragma once

#include "engine/draw/Sprite.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// Explains one thing that can be put on a defence map.
class PvpMapMakeDetailDialog : public CommonDialogBase {
public:
    enum class DetailType { Bg, Vignette, Attr, Item, Bonus };

    struct Content {
        DetailType type = DetailType::Bg;
        Caption description;
        SpritePtr picture; // Of a ground or a vignette; the buffs have theirs in the template.
    };

    static PvpMapMakeDetailDialog& Create(const Content& content);

private:
    void SetContent(const Content& content);
};

} // namespace orvane
