#pragma once

#include "game/ui/dialog/ChoiceDialog.h"

namespace orvane {

// The chapters of the main story, to choose one by its place in `MainNovelData::Chapters`: its number may come again in
// another part.
class NovelSelectChapterDialog : public ChoiceDialog<std::size_t> {
public:
    static NovelSelectChapterDialog& Create();

private:
    void Initialize() override;
};

} // namespace orvane
