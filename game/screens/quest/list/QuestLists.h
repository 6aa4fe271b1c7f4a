#pragma once

#include "engine/base/Routine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/data/text/Localization.h"
#include "game/screens/quest/list/QuestContent.h"
#include "game/server/records/ProgressRecords.h"
#include "game/ui/Button.h"

namespace orvane {

class QuestSceneController;
class QuestUIController;

// The list behind one tab of the quest screen: it asks the server for its quests and makes a row for each.
class QuestBaseController : public Component {
public:
    // Each time its tab is shown. After a refusal the list is empty.
    virtual Task<> Create() = 0;
    // Its tab was left: it drops its rows and hides.
    virtual void TweenOutFinish();

    void OnCreate() override;

    struct Parts {
        Part<Node> content{"Content"};
        Part<Text> emptyText{"EmptyText"};
    };

protected:
    QuestBaseController(QuestUIController& ui, Labels emptyText);

    // Fills `quests` with those of a `QUEST_CATEGORY` that the master data knows. False after a refusal.
    Task<bool> Request(int category);
    // The same in their sort order, with the pictures of their rows.
    Task<> RequestWithPictures(int category);
    Task<> LoadPictures();

    template <class Row> Row& AddRow(std::string_view templateName, const api::UserQuest& quest) {
        Row& row = Instantiate(templateName, *parts.content).template Add<Row>(quest);
        Adopt(row);
        return row;
    }
    void DropRows();
    virtual void OnClickContent(QuestContent& row);

    QuestSceneController& SceneController() const;

    std::vector<api::UserQuest> quests;
    std::vector<Handle<QuestContent>> rows;

private:
    void Adopt(QuestContent& row);

    Handle<QuestUIController> ui;
    Labels emptyText;
    Parts parts;
};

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

// The events and the quest of the weekday, as far as they have time left. They are fetched at every showing, and when
// the first of them ends.
class QuestEventController : public QuestBaseController {
public:
    explicit QuestEventController(QuestUIController& ui) : QuestBaseController(ui, Labels::KEY_QUESTSELECTOR_36) {}

    Task<> Create() override;

private:
    Routine RenewAfter(api::UserQuest first);
};

// The quests that coins open for a while. They are fetched at every showing.
class QuestTimeLimitController : public QuestBaseController {
public:
    explicit QuestTimeLimitController(QuestUIController& ui) : QuestBaseController(ui, Labels::KEY_QUESTSELECTOR_37) {}

    Task<> Create() override;

private:
    void OnClickContent(QuestContent& row) override;
    void CheckRefreshAll();
};

} // namespace orvane
