#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"

namespace orvane {

// A row of presents or missions: an icon, a name, a description, dates, progress and a button. Subclasses fill it.
class WindowListItemBase : public Component {
public:
    using OnClickCallBack = Callback<WindowListItemBase&>;

    void SetOnClick(OnClickCallBack callback) { onClick = std::move(callback); }
    // The image shows from then on.
    void SetIcon(SpritePtr sprite);

    // No caller yet.
    void SetLoadingIcon(SpritePtr sprite);

    void OnCreate() override;

    struct Parts {
        Part<Image> icon{"Icon/Image"};
        Part<Image> loadingIcon{"Icon/LoadingImage"};
        Part<Image> iconBackground{"Icon/Bg"};
        Part<Node> newMark{"Icon/NewMark"};
        Part<Text> name{"NameTextArea/Text"};
        Part<Text> description{"DescriptionTextArea/Text"};
        Part<Text> shortDate{"DateTimeTextShortArea/Text"};
        Part<Text> longDate{"DateTimeTextLongArea/Text"};
        Part<Node> progress{"ProcessTextArea"};
        Part<Text> progressLabel{"ProcessTextArea/LabelText"};
        Part<Text> progressNumber{"ProcessTextArea/NumText"};
        Part<Button> button{"Button"};
    };

protected:
    Parts parts;

private:
    OnClickCallBack onClick;
};

} // namespace orvane
