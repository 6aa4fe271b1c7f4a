/*
 * Fetches the opponents and rebuilds the rows from the answer. Fetch serves both the entry to the
 * view and the reload button, while Reload adds the button's rest and OnUpdate ends it. reloadTime
 * ties these together: it holds the moment the rest began and is empty while none is running. A
 * tap on a row does no more here than fire Chosen with that row's opponent.
 */
#include "game/screens/arena/top/PvpMatchingList.h"

#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/screens/arena/Grades.h"
#include "game/screens/arena/top/Faces.h"
#include "game/server/Send.h"
#include "game/server/requests/PvpRequests.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

constexpr char rowTemplate[] = "PvpMatchingUserElement";

struct MatchingRowParts {
    Part<Node> face{"Icon"};
    Part<Image> emblem{"Rank"};
    Part<Text> name{"MapName"};
    Part<Text> power{"MapPower"};
    Part<Text> comment{"Comment/ScrollText/Text"};
    Part<Text> points{"Base/GetPt/PtText"};
};

const auto pvpMatchingListCheck = PartsCheck::Of<PvpMatchingList::Parts>(Archives::pvpTop, "Matching");
const auto pvpMatchingListRowCheck = PartsCheck::Of<MatchingRowParts>(Archives::pvpTop, rowTemplate);

} // namespace

void PvpMatchingList::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.reload->Clicked.Connect(this, [this] { Start(Reload()); });
}

void PvpMatchingList::OnUpdate() {
    // The comparison keeps the button resting at exactly 10 seconds; it comes back in the first
    // update after that.
    if (!reloadTime || Clock::Time() - *reloadTime <= reloadInterval) return;
    reloadTime.reset();
    parts.reload->SetInteractable(true);
}

Task<bool> PvpMatchingList::Fetch() {
    if (reloadTime) reloadTime = Clock::Time(); // At every entry its rest begins anew.
    // Lives as long as Fetch, so it covers the loading of the icons as well as the request.
    const WaitingIndicator waiting;
    const auto answer = co_await Send(api::PvpGetMatchingRequest{});
    if (answer) {
        std::vector<std::string> paths;
        for (const api::PvpMatching& opponent : answer->pvp_matching_list)
            paths.push_back(UserContainer::GetCharacterKeyIcon(opponent.character_id));
        // Awaited before the old rows are destroyed, so the list does not stand empty during the
        // load. The member keeps the result beyond this call.
        icons = co_await AppAssetManager::Load(std::move(paths));

        parts.rows->DestroyChildren();
        for (const api::PvpMatching& opponent : answer->pvp_matching_list) AddRow(opponent);
        parts.nobody.SetActive(answer->pvp_matching_list.empty());
        parts.area->SetVerticalPosition(1);
    }
    co_return bool(answer);
}

Routine PvpMatchingList::Reload() {
    // The result is not looked at, so the button also rests after a refusal.
    co_await Fetch();
    // Set after the wait, so the 10 seconds run from the end of the fetch and not from the tap.
    reloadTime = Clock::Time();
    parts.reload->SetInteractable(false);
}

void PvpMatchingList::AddRow(const api::PvpMatching& opponent) {
    // Read before the new row joins, so it is the number of rows already there: with two in place,
    // the next is called "Opponent2".
    const std::size_t index = parts.rows->Children().size();
    Node& node = Instantiate(rowTemplate, *parts.rows);
    node.SetName(fmt::format("Opponent{}", index));
    // The opponent is captured by value, because the answer it comes from is gone once Fetch has
    // ended, long before a tap.
    node.Get<Button>()->Clicked.Connect(this, [this, opponent] { Chosen.Fire(opponent); });

    const auto row = BindParts<MatchingRowParts>(node);
    ShowFace(*row.face, opponent.character_id);
    ShowGradeEmblem(row.emblem, opponent.grade);
    row.name->SetText(opponent.map_name);
    row.power->SetText(std::to_string(opponent.map_total_power));
    row.comment->SetText(opponent.comment);
    row.points->SetText(std::to_string(opponent.get_point));
}

} // namespace orvane
