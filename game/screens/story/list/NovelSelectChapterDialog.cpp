/*
 * Lists the main story's chapters in a dialog, one button each, and answers with the index of the
 * one tapped. `Create` opens it from its template, and `Initialize` fills it from the shared
 * `MainNovelData`, which must hold the stories by then.
 */
#include "game/screens/story/list/NovelSelectChapterDialog.h"

#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/screens/story/MainNovelData.h"
#include "game/screens/story/NovelUtility.h"
#include "game/screens/story/list/NovelSelectSceneController.h"

namespace orvane {

namespace {

constexpr char templateName[] = "NobleSelectChapterDialog";

struct DialogParts {
    Part<Node> cell{"Content/SectionContent"};
    Part<Button> close{"CloseButton"};
};

struct ChapterCellParts {
    Part<Text> number{"ChapterCellUpperText"};
    Part<Text> title{"ChapterCellLowerText"};
};

const auto dialogCheck = PartsCheck::Of<DialogParts>(Archives::novelSelect, templateName);
const auto novelSelectChapterDialogCellCheck =
    PartsCheck::Of<ChapterCellParts>(Archives::novelSelect, templateName, "SectionContent");

} // namespace

NovelSelectChapterDialog& NovelSelectChapterDialog::Create() {
    return OpenDialog<NovelSelectChapterDialog>(templateName, DialogSizeType::MEDIUM);
}

void NovelSelectChapterDialog::Initialize() {
    const auto parts = BindParts<DialogParts>(Front());
    SetText(Localization::GetText(Labels::KEY_NOVEL_004));
    SetAnswerButton(*parts.close, DialogAnswer::Closed);

    const auto& chapters = MainNovelData::Instance().Chapters();
    for (std::size_t index = 0; index < chapters.size(); ++index) {
        // The row in the template is only a pattern: it is copied for each chapter and never
        // filled itself. Each copy is switched on explicitly, whatever the state of the pattern.
        Node& cell = parts.cell->Copy();
        cell.SetActive(true);
        const auto texts = BindParts<ChapterCellParts>(cell);
        texts.number->SetText(NovelUtility::ChapterLabel(chapters[index].part, chapters[index].number));
        texts.title->SetText(chapters[index].title);
        // The index has the meaning that `MainNovelData::SetSelectChapterIndex` expects. It is
        // good only for the list it was taken from, which `InitializeStoryData` replaces.
        SetChoiceButton(cell.GetOrAdd<Button>(), index);
    }
}

} // namespace orvane
