/*
 * Tells the player why the title cannot go on and then has the server asked again. Inform picks
 * the maintenance notice or the connection error, waits for the answer and ends in DelayRetry,
 * which reports "Back" after a pause. The waiting display is switched on for that pause and stays
 * on when the state is left; the next Inform hides it before it shows a notice.
 */
#include "game/screens/start/title/TitleInformState.h"

#include "game/data/app/AppInfo.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/screens/start/title/TitleTexts.h"
#include "game/server/AppTime.h"
#include "game/server/records/Envelope.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogWebView.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

constexpr int emergency = 1;
constexpr float secondsAfterMaintenance = 2;
constexpr float secondsAfterFailure = 5;

// Month, day and hour have no leading zero, but the minutes have two digits, as in "2024 3/5
// 9:07".
std::string TimeText(std::int64_t unixTime) {
    return (AppTime::GetServerTimeToDateTime(unixTime) + AppTime::GetUtcOffset()).ToString("yyyy M/d H:mm");
}

} // namespace

Markup TitleInformState::MaintenanceText(const api::Maintenance& maintenance) {
    if (maintenance.type == emergency) return Localization::GetText(Labels::KEY_TITLE_WARNING_005);

    Markup text = Localization::GetText(Labels::KEY_TITLE_WARNING_004);
    // A time of 0 counts as not announced and its line is left out. With a start but no end, the
    // text gets the start line alone.
    if (maintenance.start_time != 0)
        text = Format(Markup("{0}\n開始時刻：{1}"), text, TimeText(maintenance.start_time));
    if (maintenance.end_time != 0) text = Format(Markup("{0}\n終了時刻：{1}"), text, TimeText(maintenance.end_time));
    return text;
}

Routine TitleInformState::Inform() {
    LayerController::HideWaiting();
    co_await EndOfFrame();
    // This test has to come before TellOfMaintenance, which dereferences the maintenance data
    // without a check of its own.
    if (GlobalMemoryData::IsMaintenance()) {
        co_await TellOfMaintenance();
        co_await DelayRetry(secondsAfterMaintenance);
    } else {
        co_await Tell({.title = Localization::GetText(Labels::KEY_TITLE_WARNING_006),
                       .text = TitleTexts::ConnectionError(),
                       .closeButton = false,
                       .isError = true});
        co_await DelayRetry(secondsAfterFailure);
    }
}

Routine TitleInformState::TellOfMaintenance() {
    const bool isOk = co_await Ask({.title = Localization::GetText(Labels::KEY_TITLE_WARNING_003),
                                    .text = MaintenanceText(*GlobalMemoryData::MaintenanceData()),
                                    .yes = "OK",
                                    .no = TitleTexts::News(),
                                    .closeButton = false});
    if (isOk) co_return;

    // The other answer opens the news. The routine waits until that page is answered too, so the
    // pause before the retry does not run while the player is reading.
    auto& news = CommonDialogWebView::Create(AppInfo::InformationUrl(), Localization::GetText(Labels::KEY_SUPPORT_09));
    news.Show();
    co_await news.Answer();
}

Routine TitleInformState::DelayRetry(float seconds) {
    LayerController::ShowWaiting();
    co_await Seconds(seconds);
    SetResult("Back");
}

} // namespace orvane
