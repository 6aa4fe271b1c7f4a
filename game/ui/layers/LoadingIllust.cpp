/*
 * Fills the panels that are read on the loading cover and decides how long they hold it. Each
 * setter goes through Show, which clears everything, reveals one panel and starts the minimum
 * wait. The stop and load buttons change the stopped flag, and StopChanged passes it on to the
 * cover. The cover asks IsReady before it fades, and then calls BeginFadeOut, after which the
 * buttons do nothing.
 */
#include "game/ui/layers/LoadingIllust.h"

#include "game/media/assets/PathConstant.h"

namespace orvane {

namespace {

// Counted from when a panel is shown, not from when the cover is asked to open: a request after
// five seconds need not wait.
constexpr double minimumSeconds = 2;

const auto loadingIllustChecks = {
    PartsCheck::Of<LoadingIllust::Parts>(PathConstant::BuiltIn::Loading::Path, "LoadIllustPanel"),
    PartsCheck::Of<LoadingIllust::ReadingParts>(PathConstant::BuiltIn::Loading::Path, "LoadIllustPanel",
                                                "SummaryPanel"),
    PartsCheck::Of<LoadingIllust::ReadingParts>(PathConstant::BuiltIn::Loading::Path, "LoadIllustPanel", "TipsPanel"),
};

} // namespace

void LoadingIllust::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    readingPanels = {
        BindReadingPanel(*parts.summary, "前回までのあらすじ",
                         "※あらすじを読み終わるまでロードを止めたいときは一時停止を、"
                         "読み終わったらロード再開を押してください。"),
        BindReadingPanel(*parts.tips, "Tips",
                         "※Tipsを読み終わるまでロードを止めたいときは一時停止を、"
                         "読み終わったらロード再開を押してください。"),
    };
    parts.adsHeader->SetText("最新のおしらせ");
}

LoadingIllust::ReadingParts LoadingIllust::BindReadingPanel(const Node& panel, std::string_view header,
                                                            std::string_view info) {
    // The names are relative to the panel, so one struct binds both the summary and the tips.
    const auto reading = BindParts<ReadingParts>(panel);
    reading.header->SetText(header);
    reading.info->SetText(info);
    // The scenes on either side of the cover hold the input, and wait for these.
    for (const auto& button : {reading.stop, reading.load}) button->SetActsWhileHeld(true);
    reading.stop->Clicked.Connect(this, [this] {
        // The flag is tested at the click, so a button that is still visible during the fade has
        // no effect.
        if (!fadingOut) SetStopped(true);
    });
    reading.load->Clicked.Connect(this, [this] {
        if (!fadingOut) SetStopped(false);
    });
    return reading;
}

void LoadingIllust::SetNone() {
    for (const auto& panel : {parts.summary, parts.tips, parts.ads}) panel.SetActive(false);
    parts.summaryPicture->SetSprite(nullptr);
    parts.summaryText->SetText("");
    parts.tipsText->SetText("");
    parts.banner->SetSprite(nullptr);

    minimumWait.Stop();
    // Also fires StopChanged, which sets the cover's status text back to loading.
    SetStopped(false);
    fadingOut = true;
}

void LoadingIllust::SetSummary(SpritePtr picture, const Markup& text) {
    // First, because Show empties every panel and would wipe a picture or text set before it.
    Show(*parts.summary);
    // Must read the pointer before the next line moves it away.
    parts.summaryPicture->SetEnabled(picture != nullptr);
    parts.summaryPicture->SetSprite(std::move(picture));
    parts.summaryText->SetText(text);
}

void LoadingIllust::SetTips(const Markup& text) {
    Show(*parts.tips);
    parts.tipsText->SetText(text);
}

void LoadingIllust::SetAds(SpritePtr picture) {
    Show(*parts.ads);
    parts.banner->SetSprite(std::move(picture));
}

void LoadingIllust::Show(Node& panel) {
    SetNone();
    panel.SetActive(true);
    // After SetNone, which sets it to true; otherwise the buttons would stay locked on the new
    // panel.
    fadingOut = false;
    minimumWait = Start(WaitMinimumTime());
}

Routine LoadingIllust::WaitMinimumTime() {
    // Does nothing when it ends: IsReady only asks whether this routine is still running.
    co_await Seconds(minimumSeconds);
}

void LoadingIllust::SetStopped(bool value) {
    stopped = value;
    // Both panels are switched, though at most one is visible, so their buttons agree with the
    // flag whichever is shown next.
    for (const ReadingParts& panel : readingPanels) {
        panel.stop.SetActive(!stopped);
        panel.load.SetActive(stopped);
    }
    StopChanged.Fire(stopped);
}

} // namespace orvane
