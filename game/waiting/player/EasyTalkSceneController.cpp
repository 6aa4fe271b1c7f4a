/*
 * Shows a panel that steps through a list of conversation lines. The scene loads the archive,
 * creates the panel, uncovers the screen and only then adds the controller. On creation the
 * controller fills its list and starts a short delay, after which the first line appears. The
 * delay and the taps both go through NextDisplayText, which alone moves the position in the list.
 */
#include "game/waiting/player/EasyTalkSceneController.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/ui/Button.h"

namespace orvane {

namespace {

// Plays a conversation, a line for each tap; the last one stays. No story feeds it yet, so it begins with ten test
// lines, and it shows no speakers' pictures.
class EasyTalkPanelController : public Component {
public:
    // One step of the conversation: the speaker's name and the words, shown together.
    struct DisplayData {
        std::string name;
        std::string talkText;
    };

    // Adds the test lines to those that are still to come.
    void SetTestData();
    void NextDisplayText();

    void OnCreate() override;

    struct Parts {
        Part<Button> screen{"ScreenButton"};
        Part<Text> name{"TalkWindow/NameAria"};
        Part<Text> line{"TalkWindow/TextAria"};
    };

private:
    Routine WaitShowTalkText();

    Parts parts;
    std::vector<DisplayData> lines;
    // Runs from 0 to lines.size(). At 0 nothing has been shown, and at the size there is nothing
    // left to show.
    std::size_t paragraphNo = 0; // Of the next line.
};

// The node names in Parts have to agree with this template, which StartUp instantiates.
const auto easyTalkPanelCheck = PartsCheck::Of<EasyTalkPanelController::Parts>(Archives::easyTalk, "EasyTalkPanel");

// In seconds, counted from the creation of the controller.
constexpr double firstLineDelay = 0.8;

void EasyTalkPanelController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.screen->Clicked.Connect(this, [this] { NextDisplayText(); });
    // Comes before the delay starts, so that there is a line to show when it ends.
    SetTestData();
    Start(WaitShowTalkText());
}

void EasyTalkPanelController::SetTestData() {
    const std::string a = "testNameA";
    const std::string b = "testNameB";
    // Appending leaves the shown lines in place. The position is an index, so it stays right even
    // when the vector moves its storage.
    lines.insert(lines.end(), {{a, "あああ"},
                               {a, "いいい"},
                               {b, "ううう"},
                               {a, "えええ"},
                               {b, "おおお"},
                               {a, "かかか"},
                               {b, "ききき"},
                               {a, "くくく"},
                               {a, "けけけ"},
                               {b, "こここ"}});
}

void EasyTalkPanelController::NextDisplayText() {
    // With ten lines, the tenth call raises the position to 10, and later calls return here,
    // leaving the tenth line on the screen.
    if (paragraphNo == lines.size()) return;
    const DisplayData& next = lines[paragraphNo++];
    parts.name->SetText(next.name);
    parts.line->SetText(next.talkText);
}

Routine EasyTalkPanelController::WaitShowTalkText() {
    co_await Seconds(firstLineDelay);
    NextDisplayText();
}

const auto easyTalkSceneElement = ElementType::Behaviour<EasyTalkSceneController>("EasyTalkSceneController");

} // namespace

Routine EasyTalkSceneController::StartUp() {
    // Stored in the scene, so the loaded archive is held beyond this routine.
    assets = co_await AppAssetManager::Load(Archives::easyTalk);
    // Created while the screen is still covered, so the player does not see it being built.
    const Handle<Node> panel = Instantiate("EasyTalkPanel", *Part<Node>(GetNode(), "Canvas"));
    co_await UncoverScreen();
    // Adding the controller starts the delay, so it is done after uncovering; otherwise part of
    // the delay would pass behind the cover.
    panel->Add<EasyTalkPanelController>();
}

} // namespace orvane
