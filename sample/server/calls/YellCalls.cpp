/*
 * Lists the open pleas for support and lets a player answer one with a yell, which adds power to
 * the player's yell box and counts as a deed for challenges.
 */
#include "game/server/requests/MultiRequests.h"
#include "sample/server/Call.h"
#include "sample/server/coop/YellBoard.h"
#include "sample/server/coop/YellBox.h"
#include "sample/server/rewards/Deeds.h"

namespace orvane::sample {
namespace {

using namespace api;

Reply<MultiGetSupportRequestRequest> GetPleas(Call& call, const MultiGetSupportRequestRequest&) {
    return {.multi_support_request_list = YellBoard(call).OpenPleas()};
}

Reply<MultiGetYellTreasureRequest> GetBox(Call& call, const MultiGetYellTreasureRequest&) {
    return {.multi_yell_treasure = YellBox::Of(call).Report(call)};
}

Reply<MultiSendYellRequest> SendYell(Call& call, const MultiSendYellRequest& request) {
    YellBoard(call).Answer(request.param.multi_battle_result_id, request.param.yell_type);
    YellBox& box = YellBox::Of(call);
    // `box` is a reference, so the power stays with the box. The report comes last so that it can
    // take this yell into account.
    box.power += YellBox::powerOfASentYell;
    NoteDeed(call, {CHALLENGE_TYPE::YELL_COUNT});
    return {.multi_yell_treasure = box.Report(call)};
}

const Routes yellRoutes{Reads(GetPleas), GetBox, SendYell};

} // namespace
} // namespace orvane::sample
