#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "game/server/records/MultiRecords.h"
#include "game/ui/button/CommonTabGroupController.h"

namespace orvane {

// One row of the co-op quest list. A quest above the player's rank is locked.
class QuestSelectItemController : public Component {
public:
    static constexpr char templateName[] = "MultiContent";

    // In its largest unit, and never less than a minute.
    static std::string RemainingTimeText(std::int64_t endTime);

    void Initialize(const api::MultiBattleList& quest, Callback<> onSelect);
};

// The quests for which the player may recruit, on two tabs. It opens on the limited ones, if there are any.
class MultiSelectController : public Component {
public:
    explicit MultiSelectController(std::vector<api::MultiBattleList> quests) : quests(std::move(quests)) {}

    Signal<const api::MultiBattleList&> Chosen;

    void OnCreate() override;
    void OnEnable() override;

    struct Parts {
        Part<CommonTabGroupController> tabs{"QuestTab"};
        Part<Node> normal{"NormalMulti"};
        Part<Node> limited{"LimitedMulti"};
    };

private:
    // Gives the number of rows.
    int Fill(Node& list, int multiBattleType);
    void ShowTab(int index);

    std::vector<api::MultiBattleList> quests;
    Parts parts;
};

} // namespace orvane
