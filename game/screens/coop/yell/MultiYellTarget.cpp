/*
 * Shows one call for yells as a row and sends the yell when the row is tapped. OnCreate writes the
 * age, count, picture and message from the request; Yell then sends it, removes the call from the
 * container and fires Sent, through which the owner updates its screen.
 */
#include "game/screens/coop/yell/MultiYellTarget.h"

#include "engine/base/Log.h"
#include "game/data/coop/MultiYellTreasureBoxContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/yell/MultiYellTreasureBoxController.h"
#include "game/screens/coop/yell/YellRequests.h"
#include "game/server/AppTime.h"
#include "game/ui/InputLock.h"

namespace orvane {
namespace {

const auto multiYellTargetCheck = PartsCheck::Of<MultiYellTarget::Parts>(Archives::multiTop, "MultiYellTarget");

struct Look {
    const char* background;
    const char* message;
};

// By the yell's type, which counts from 1.
constexpr Look looks[] = {
    {"multi_clm_begin", "{0}が\nマルチバトルを始めたよ！気合いを届けよう！"},
    {"multi_clm_well", "{0}が\n必死に戦っているぜ！俺たちで応援してやるか！"},
    {"multi_clm_pinch", "{0}が\nピンチみたい！癒しのエールを届けて！"},
    {"multi_clm_fall", "{0}が\n全滅しちまった！立ち上がれ！って応援だ！"},
};

} // namespace

void MultiYellTarget::OnCreate() {
    const Parts parts = BindParts<Parts>(GetNode());
    // Whole minutes, rounded down: 59 seconds give 0 and read as just now, 125 seconds give 2.
    const std::int64_t minutes = (AppTime::GetNowTime() - request.support_request_time) / 60;
    parts.age->SetText(minutes < 1 ? "直前" : fmt::format("{}分前", minutes));
    parts.number->SetText(std::to_string(request.yell_number));
    // Type 3 takes looks[2]. A type outside the table leaves the template's background and
    // message.
    if (request.yell_type >= 1 && request.yell_type <= std::ssize(looks)) {
        const Look& look = looks[request.yell_type - 1];
        parts.background->SetSprite(look.background);
        parts.message->SetText(Format(Markup(look.message), request.user_name));
    }
    parts.body->Clicked.Connect(this, [this] { Start(Yell()); });
}

Routine MultiYellTarget::Yell() {
    const InputHold hold;
    if (!co_await SendYell(request.multi_battle_result_id, request.yell_type))
        co_return Log::Warn("エール送信に失敗しました。");
    // The call leaves the container before Sent fires, because the listener asks the container
    // whether any calls remain.
    MultiYellTreasureBoxContainer::DeleteMultiSupportRequest(request.multi_battle_result_id, request.yell_type);
    Sent.Fire();
}

} // namespace orvane
