#pragma once

#include "engine/base/Routine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/data/text/Localization.h"
#include "game/screens/quest/list/QuestContent.h"
#include "game/server/records/ProgressRecords.h"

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

} // namespace orvane
