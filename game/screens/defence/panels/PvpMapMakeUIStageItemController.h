#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/server/records/MapRecords.h"
#include "game/ui/Button.h"

namespace orvane {

// The three editors of a stage's buffs: one attribute, a count of one type of item, and a count of bonus power. Each
// choice goes straight into the stage's record; one beyond a limit of the stage or of the map is ignored.
class PvpMapMakeUIStageItemController : public Component {
public:
    Signal<> Changed;

    // Shows that stage, and edits it from now on.
    void SetStageInfo(Shared<api::Stage> record);

    void OnCreate() override;

    // One attribute or one type of item.
    struct Kind {
        Part<Text> remaining{"NumText"};
        Part<Node> mark{"On"};
        int code = 0;
    };
    struct Counter {
        Part<Button> minus{"MinusButton"};
        Part<Button> plus{"PlusButton"};
        Part<Text> now{"NumNowText"};
        Part<Text> most{"NumMaxText"};
    };

private:
    void SetUpAttributes(Node& editor);
    void SetUpItems(Node& editor);
    void SetUpBonus(Node& editor);
    Counter BindCounter(Node& editor, int most, void (PvpMapMakeUIStageItemController::*step)(int));

    void ChooseAttribute(int attribute);
    void ChooseItemType(int type);
    void StepItems(int step);
    void StepBonus(int step);
    void Step(int& count, int step, int most, int remaining);

    Shared<api::Stage> stage;
    std::vector<Kind> attributes;
    std::vector<Kind> itemTypes;
    Part<Image> chosenItem;
    Counter items;
    Counter bonus;
};

} // namespace orvane
