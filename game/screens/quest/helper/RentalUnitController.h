#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/server/records/PartyRecords.h"
#include "game/ui/Button.h"

namespace orvane {

// One helper of the list, with marks for who follows whom.
class RentalUnitContent : public Component {
public:
    explicit RentalUnitContent(api::HelperUserCharacter helper) : info(std::move(helper)) {}

    Signal<> Clicked;
    Signal<> DetailClicked;

    const api::HelperUserCharacter& Info() const { return info; }
    // A `FOLLOW_STATUS`; any other value leaves the marks as they are.
    void UpdateInfo(int followCondition);

    void OnCreate() override;

private:
    api::HelperUserCharacter info;
};

// The list of helpers, sorted by their level or by their owner's rank.
class RentalUnitController : public Component {
public:
    enum class CharacterSortType { Lv, Rank };

    RentalUnitContent& MakeContent(const api::HelperUserCharacter& helper);
    // Sorts the rows and ends when the panel has slid in.
    Task<> ComeIn();

    void OnCreate() override;

    struct Parts {
        Part<Node> row{"QuestHelper"};
        Part<Text> info{"InfoText"};
        Part<Button> sortButton{"FilterButton"};
        Part<Text> sortName{"FilterButtonText"};
        Part<Node> tweens{"TweenContainer"};
    };

private:
    void SortBy(CharacterSortType type);

    Parts parts;
    CharacterSortType sortType = CharacterSortType::Lv;
    std::vector<Handle<RentalUnitContent>> rows;
};

} // namespace orvane
