/*
 * Keeps support requests and one treasure in a single store that all the static methods reach
 * through HandOver. Requests are filed under a text key made from battle result id and yell type,
 * so adding, finding and deleting must agree on both.
 */
#include "game/data/coop/MultiYellTreasureBoxContainer.h"

#include "engine/base/OrderedMap.h"
#include "game/data/app/HandOver.h"

#include <fmt/format.h>

#include <algorithm>

namespace orvane {
namespace {

using Container = MultiYellTreasureBoxContainer;

struct YellStore {
    void Add(const Container::Request& request) {
        requests.Set(Container::GetManagementKey(request->multi_battle_result_id, request->yell_type), request);
    }

    OrderedMap<const api::MultiSupportRequest, std::string> requests;
    Shared<const api::MultiYellTreasure> treasure;
};

YellStore& Store() {
    return HandOver<YellStore>();
}

} // namespace

// Result 12 with type 3 gives "12_3"; the separator keeps it apart from result 1 with type 23.
std::string Container::GetManagementKey(std::int64_t multiBattleResultId, int yellType) {
    return fmt::format("{}_{}", multiBattleResultId, yellType);
}

void Container::SetMultiSupportRequest(api::MultiSupportRequest request) {
    Store().Add(MakeShared<const api::MultiSupportRequest>(std::move(request)));
}

Container::Request Container::GetMultiSupportRequest(std::int64_t multiBattleResultId, int yellType) {
    return Store().requests.Find(GetManagementKey(multiBattleResultId, yellType));
}

std::vector<Container::Request> Container::GetAllMultiSupportRequest() {
    return Store().requests.Values();
}

void Container::DeleteMultiSupportRequest(std::int64_t multiBattleResultId, int yellType) {
    Store().requests.Erase(GetManagementKey(multiBattleResultId, yellType));
}

void Container::DeleteAllMultiSupportRequest() {
    Store().requests.Clear();
}

void Container::OrderByDescending() {
    std::vector<Request> sorted = GetAllMultiSupportRequest();
    // Highest yell number first, then latest request time: (2, 50), (3, 10), (2, 80) become (3,
    // 10), (2, 80), (2, 50). Full ties keep their former order.
    std::ranges::stable_sort(sorted, std::greater(), [](const Request& request) {
        return std::pair(request->yell_number, request->support_request_time);
    });
    // The map is emptied and refilled so that its order follows the sorted list, which holds the
    // requests meanwhile.
    DeleteAllMultiSupportRequest();
    for (const Request& request : sorted) Store().Add(request);
}

Shared<const api::MultiYellTreasure> Container::MultiYellTreasure() {
    return Store().treasure;
}

void Container::SetMultiYellTreasure(api::MultiYellTreasure treasure) {
    // Replaces the former treasure as a whole; nothing is merged.
    Store().treasure = MakeShared<const api::MultiYellTreasure>(std::move(treasure));
}

} // namespace orvane
