#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Toggle.h"
#include "game/screens/quest/list/QuestBaseController.h"
#include "game/ui/Button.h"

namespace orvane {

// The main quests, of one difficulty at a time, beside the player's favourite character. They are fetched once a visit.
class QuestMainController : public QuestBaseController {
public:
    explicit QuestMainController(QuestUIController& ui) : QuestBaseController(ui, Labels::KEY_QUESTSELECTOR_35) {}

    Task<> Create() override;
    // It keeps its rows.
    void TweenOutFinish() override { GetNode().SetActive(false); }

    void OnCreate() override;

    struct MainParts {
        Part<Node> normalBg{"NormalBg"};
        Part<Node> treasureBg{"TreasureBg"};
        Part<Toggle> normalToggle{"NormalToggle"};
        Part<Toggle> treasureToggle{"TreasureToggle"};
        Part<Button> chapterButton{"ChapterButton"};
        Part<Image> character{"BackGroundCharacter"};
    };

private:
    Task<> ShowFavorite();
    void OnChangeDifficulty(int difficulty, bool isOn);
    void ShowDifficulty();
    Routine ChooseChapter();

    MainParts mainParts;
    bool isReloadQuest = true;
};

} // namespace orvane
