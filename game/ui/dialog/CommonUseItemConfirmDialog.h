#pragma once

#include "engine/ui/Image.h"
#include "game/ui/dialog/CommonDialogYesNo.h"

namespace orvane {

// Asks whether to use an item: a description, and the item's icon, name and count.
class CommonUseItemConfirmDialog : public CommonDialogYesNo {
public:
    // On no layer until `Show`. The caller has loaded the content, which lies in `Dialog::Confirm::Path`.
    static CommonUseItemConfirmDialog& Create(const DialogContent& content = "CommonUseItemConfirmDialog");

    void SetText(const Caption& header, const Caption& description);
    void SetItemInfo(int itemId, int count);

    struct Parts {
        Part<Text> description{"DescLabel"};
        Part<Image> icon{"Icon"};
        Part<Text> name{"NameText"};
        Part<Text> count{"NumText"};
    };

protected:
    void Initialize() override;

private:
    Parts parts;
};

} // namespace orvane
