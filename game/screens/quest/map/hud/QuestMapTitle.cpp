/*
 * Builds the board that names a quest and lists its missions, then takes it away again. `Create`
 * makes the node and has `Fill` write the texts and centre the rows; `Leave` is run separately and
 * ends with the node destroyed, so the handle must not be used after it.
 */
#include "game/screens/quest/map/hud/QuestMapTitle.h"

#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "engine/ui/Animator.h"
#include "engine/ui/Text.h"
#include "game/data/master/MasterContainer.h"
#include "game/media/assets/Archives.h"
#include "game/server/records/ProgressRecords.h"

namespace orvane {

namespace {

constexpr float readingSeconds = 2;
constexpr std::size_t rowCount = 3;

struct TitleParts {
    Part<Text> header{"TitleHeader"};
    Part<Text> name{"TitleContent"};
    Part<Text> conditionHeader{"ConditionHeader"};
    Part<Node> conditions{"content"};
};

const auto questMapTitleCheck = PartsCheck::Of<TitleParts>(Archives::questMap, "QuestTitle");

// Gives the right edge of its text.
float FillRow(const Node& rows, std::size_t index, const api::UserQuestMission& mission) {
    // An unknown mission leaves its row as the template has it, and its 0 cannot widen the block.
    const auto master = MasterContainer::GetQuestMissionMaster(mission.quest_mission_id);
    if (!master) return 0;
    const Part<Node> flag(rows, fmt::format("ConditionFlag_{}", index));
    flag.SetActive(true);
    Part<Node>(*flag, "On").SetActive(mission.clear_flag > 0);

    const Part<Text> text(rows, fmt::format("ConditionText_{}", index));
    text->SetText(master->name);
    return text.GetNode().Position().x + text->PreferredSize().x;
}

} // namespace

Handle<QuestMapTitle> QuestMapTitle::Create(Node& canvas, std::span<const api::UserQuestMission> missions) {
    // `Fill` reads the first mission unasked and relies on this check.
    if (missions.empty()) return nullptr;
    auto& title = Instantiate("QuestTitle", canvas).Add<QuestMapTitle>();
    title.Fill(missions);
    return title;
}

void QuestMapTitle::Fill(std::span<const api::UserQuestMission> missions) {
    const auto parts = BindParts<TitleParts>(GetNode());
    if (const auto quest = MasterContainer::GetQuestMaster(missions.front().quest_id)) {
        parts.header->SetText(quest->quest_header);
        parts.name->SetText(quest->name);
        parts.conditionHeader->SetText("クエストミッションクリア条件");
    }

    float width = 0;
    // Five missions still fill just rows 0 to 2, as the template's names are numbered that far.
    for (std::size_t index = 0; index < std::min(missions.size(), rowCount); ++index)
        width = std::max(width, FillRow(*parts.conditions, index, missions[index]));
    // Centres the block by its widest row: in a container of 800 with a right edge at 500, it
    // moves to x = 150.
    parts.conditions->SetPosition({(parts.conditions->Size().x - width) / 2, parts.conditions->Position().y});
}

Routine QuestMapTitle::Leave() {
    co_await Seconds(readingSeconds);
    // Without an animator the board vanishes as soon as the reading time is over.
    if (const Handle<Animator> animator = GetNode().Get<Animator>()) {
        animator->SetFlag("IsLoadFinish", true);
        co_await animator->Ended("questtitle_ed");
    }
    GetNode().Destroy();
}

} // namespace orvane
