#include "game/screens/arena/result/Yells.h"

#include "game/screens/arena/result/YellRewardGetModalController.h"
#include "game/screens/arena/result/YellSendModalController.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/PvpRequests.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

using namespace CommonConstant;

std::int64_t YellsUsed(const std::vector<api::YellPoint>& yells) {
    std::int64_t used = 0;
    for (const api::YellPoint& yell : yells) used += std::int64_t(yell.point_max) - yell.point;
    return used;
}

Task<> OfferYell(std::vector<api::YellPoint> yells) {
    if (YellsUsed(yells) >= SEND_YELL_POINT_PER_DAY_MAX) co_return;
    const DialogAnswer choice = co_await YellSendModalController::Open(yells).Answer();
    if (choice == DialogAnswer::Closed) co_return;

    api::PvpSendYellRequest request;
    request.param.yell_list = {
        {.yell_type = choice == YellSendModalController::nice ? YELL_TYPE::NICE : YELL_TYPE::STRONG, .point = 1}};
    LayerController::ShowWaiting();
    const auto answer = co_await Send(request);
    LayerController::HideWaiting();
    if (!answer) co_return;

    const std::int64_t untilReward = SEND_YELL_BONUS_COUNT_PER_DAY_MAX - YellsUsed(answer->yell_result.yell_point_list);
    if (untilReward >= 0)
        co_await YellRewardGetModalController::Open(untilReward, answer->yell_result.reward_list).Answer();
}

} // namespace orvane
