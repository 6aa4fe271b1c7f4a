/*
 * Looks up the master row of the current quest and fills the panel from it, or hides the panel
 * when there is none. The tap is passed on to the home controller.
 */
#include "game/screens/home/parts/MyPageQuestController.h"

#include "engine/ui/Text.h"
#include "game/data/master/MasterContainer.h"
#include "game/screens/home/MyPageSceneController.h"
#include "game/ui/Button.h"

namespace orvane {

namespace {

struct QuestParts {
    Part<Button> base{"Base"};
    Part<Text> header{"Text"};
    Part<Text> place{"CityName"};
};

const auto myPageQuestCheck = MyPagePart::Check<QuestParts>("Quest");

} // namespace

void MyPageQuestController::Initialize(MyPageSceneController& home) {
    // No current quest and a quest id of 0 are treated alike: nothing is looked up and the panel
    // is hidden.
    const int questId = home.CurrentQuest() ? home.CurrentQuest()->quest_id : 0;
    const auto quest = questId != 0 ? MasterContainer::GetQuestMaster(questId) : nullptr;
    GetNode().SetActive(bool(quest));
    // The parts are bound and filled only past this point, where the master row is known to exist.
    if (!quest) return;

    const auto parts = BindParts<QuestParts>(GetNode());
    parts.header->SetText(quest->quest_header);
    parts.place->SetText(quest->mypage_place_name);
    parts.base->SetOnClickEvent(&home, [&home] { home.OnClickQuest(); });
    parts.base->SetEnableButtonAnimation(false);
}

} // namespace orvane
