/*
 * Opens the new passages of two story chapters and skips through them, one after another.
 * ReadTheNews chooses a chapter, asks NewPassage for a button and gives it to OpenAndClose until
 * none is found. The trip begins and ends at home.
 */
#include "tests/journeys/playthrough/Reading.h"

#include "game/screens/story/list/PassagePanelController.h"
#include "tests/journeys/playthrough/Ways.h"
#include "tests/support/Road.h"

namespace orvane::test {

namespace {

// New takes both marks: the badge beside the button and the active ClearMark on it. Null tells the
// caller that the chapter is done.
Handle<Node> NewPassage() {
    const auto list = World::Current().Scene().GetBelow<PassageListController>(Search::ActiveOnly);
    for (const Handle<Node>& button : OfferedButtons())
        if (button->IsInside(list->GetNode()) && button->Parent()->Find("NewBadge")->IsActive() &&
            button->Find("ClearMark")->IsActive())
            return button;
    return nullptr;
}

void OpenAndClose(const Node& passage) {
    Tap(passage);
    ArriveAt("NovelScene");
    // The || chain presses at most one button per look, in this order of preference.
    RunUntil({"the book is closed", [] {
                  PressIfOffered("OkButton") || PressIfOffered("OptionMenu/BackButton") ||
                      PressIfOffered("UpperTapArea");
                  return bool(Scene("NovelSelectScene"));
              }});
    ArriveAt("NovelSelectScene");
    StepSeconds(0.4); // The list slides in.
}

} // namespace

int ReadTheNews() {
    Tap("MenuButton");
    GoTo("NovelSelectScene", "NovelButton");
    StepSeconds(0.4);
    int read = 0;
    for (const char* chapter : {"第一部 一章", "第一部 二章"}) {
        Tap("ChapterSelectButton");
        StepSeconds(0.4);
        TapLabel(chapter);
        RunUntil(Gone("SectionContent"));
        StepSeconds(0.4);
        // Searches afresh each time, because the novel scene came in between.
        for (Handle<Node> passage; (passage = NewPassage()); ++read) OpenAndClose(*passage);
    }
    GoHome();
    return read;
}

} // namespace orvane::test
