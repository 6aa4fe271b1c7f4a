#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Node.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/screens/story/MainNovelData.h"
#include "game/server/records/ProgressRecords.h"
#include "game/ui/Button.h"

namespace orvane {

// An icon for each character who has a story, or the words that there is none: `<CharacterIconListController/>`.
class CharacterIconListController : public Component {
public:
    Signal<std::int64_t> Chosen; // With the character's id.

    // Their icon archives must be loaded.
    void Show(const std::vector<api::CharacterNovel>& stories);
};

// The passages of a chapter or a character, a row each: `<PassageListController/>` on a part with an `InfiniteScroll`
// below it. The last row, where the story begins, is named "FirstPassage" for the tutorial to point at.
class PassageListController : public Component {
public:
    static constexpr int NoScrollItemNum = 4;

    Signal<const api::UserNovel&> Chosen;

    // The newest passage that can be read is in view.
    void Show(const MainNovelData::Passages& passages);

private:
    void Fill(Node& row, const api::UserNovel& passage);
};

// The body of the story list: a large picture of a character at the left and, under two tabs, either the passages of
// one chapter of the main story, or the characters and then the passages of one of them.
class PassagePanelController : public Component {
public:
    Signal<const api::UserNovel&> PassageChosen;

    // It is hidden until then.
    void SlideIn();
    // From a character's passages to the characters. False anywhere else.
    bool GoBack();

    void OnCreate() override;

    struct Parts {
        Part<Button> mainTab{"MainNovelTab"};
        Part<Button> characterTab{"CharaNovelTab"};
        Part<Node> leftSide{"LeftSide"};
        Part<Image> portrait{"CharaImage"};
        Part<Button> chapterSelect{"ChapterSelectButton"};
        Part<Text> heading{"Heading"};
        Part<PassageListController> passages{"PassagelList"};
        Part<CharacterIconListController> characters{"CharacterIconlList"};
    };

private:
    enum class View { MainStory, Characters, CharacterStory };

    void ShowMainStory();
    void ShowCharacters();
    void ShowCharacterStory(std::int64_t characterId);
    void Switch(View to, std::int64_t portraitId);
    Routine ChooseChapter();

    Parts parts;
    View view = View::MainStory;
};

} // namespace orvane
