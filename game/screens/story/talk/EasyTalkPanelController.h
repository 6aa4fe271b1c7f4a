#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"

namespace orvane {

// Plays a conversation, a line for each tap; the last one stays. No story feeds it yet, so it begins with ten test
// lines, and it shows no speakers' pictures.
class EasyTalkPanelController : public Component {
public:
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
    std::size_t paragraphNo = 0; // Of the next line.
};

} // namespace orvane
