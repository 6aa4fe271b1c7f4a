/*
 * Runs the title's widgets. `OnCreate` binds them, hides the start button and starts the routine
 * that connects the clicks a little later. From then on `busy` is the gate that all handlers
 * share: it is set until `EnableUI(true)` and again while an option's dialog is open. A start tap
 * that passes the gate goes on to the scene controller.
 */
#include "game/screens/start/title/TitleUIController.h"

#include "engine/base/AtEnd.h"
#include "game/data/app/AppInfo.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/start/title/TitleDialogs.h"
#include "game/screens/start/title/TitleSceneController.h"
#include "game/screens/start/title/TitleTexts.h"

namespace orvane {

namespace {

using Title = PathConstant::BuiltIn::Title;

const auto titleUICheck = PartsCheck::Of<TitleUIController::Parts>(Title::Path, Title::AssetTop);

constexpr auto soundGroup = "Title";
// A tap that was meant to skip the logo must not start the game.
constexpr float secondsBeforeTouch = 0.5f;

// The option buttons have no click of their own, so that one that is busy stays silent.
void PlayTouchSe() {
    AppSound::Play({.sheet = AppSound::CueSheetNameBuiltinSe, .cue = AppSound::se_ui_kettei, .group = soundGroup});
}

} // namespace

TitleUIController::TitleUIController(TitleSceneController& sceneController, LoadedAssets assets)
    : sceneController(sceneController), assets(std::move(assets)) {}

void TitleUIController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.start->SetOnClickSeCueSheet(std::string(AppSound::CueSheetNameBuiltinSe));
    parts.migration->SetInteractable(false); // The hand-over is not offered to players yet.
    parts.version->SetText(Format(TitleTexts::AppVersion(), AppInfo::ClientVersion()));
    EnableUI(false);
    Start(ConnectButtons());
}

void TitleUIController::EnableUI(bool enable) {
    // The option buttons are neither hidden nor disabled here, so this flag alone holds them back.
    busy = !enable;
    parts.start->SetEnabled(enable);
    parts.start.SetActive(enable);
    if (enable) AppSound::PlayBgm(AppSound::bgm_title, soundGroup);
}

Routine TitleUIController::ConnectButtons() {
    using enum DialogSizeType;
    // `EnableUI(true)` may come before this wait is over. The start button is then visible
    // already, but a tap on it finds no handler.
    co_await Seconds(secondsBeforeTouch);
    parts.start->Clicked.Connect(this, [this] { OnTouchStart(); });
    parts.support->Clicked.Connect(
        this, [this] { Start(OpenTitleOptionDialog<TitleSupportDialog>(Title::AssetSupDialog, MEDIUM)); });
    parts.migration->Clicked.Connect(
        this, [this] { Start(OpenTitleOptionDialog<TitleMigrationDialog>(Title::AssetDataDialog, LARGE)); });
    parts.cacheClear->Clicked.Connect(
        this, [this] { Start(OpenTitleOptionDialog<TitleCacheClearDialog>(Title::AssetCacheDialog, MEDIUM)); });
}

void TitleUIController::OnTouchStart() {
    if (!busy) sceneController->OnTapStart(*parts.start);
}

template <class Dialog> Routine TitleUIController::OpenTitleOptionDialog(std::string content, DialogSizeType size) {
    if (busy) co_return;
    busy = true;
    // Opens the gate again when the routine ends, which is after the dialog's answer. The flag was
    // set before the first wait, so a second tap in the meantime returns at the check above and
    // cannot stack another dialog.
    const AtEnd free({this, [this] { busy = false; }});
    PlayTouchSe();
    co_await OpenDialog<Dialog>(content, size).Answer();
}

} // namespace orvane
