#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// The chapters of the main story, to choose one.
class NovelSelectChapterDialog : public CommonDialogBase {
public:
    // `onSelect` gets the chapter's place in `MainNovelData::Chapters`: its number may come again in another part.
    static void Open(Callback<std::size_t> onSelect);

    explicit NovelSelectChapterDialog(Callback<std::size_t> onSelect) : onSelect(std::move(onSelect)) {}

private:
    void Initialize() override;

    Callback<std::size_t> onSelect;
};

} // namespace orvane
