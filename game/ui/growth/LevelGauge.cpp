/*
 * Draws level, experience and missing amount, either as they are or as a level up would leave
 * them. `Preview` builds on `Show` and then overwrites what differs.
 */
#include "game/ui/growth/LevelGauge.h"

#include "engine/scene/ElementType.h"
#include "game/media/assets/Archives.h"

namespace orvane {

namespace {

const auto levelGaugeElement = ElementType::Behaviour<LevelGauge>("LevelGauge");
const auto levelGaugeCheck = PartsCheck::Of<LevelGauge::Parts>(Archives::characterDetail, "DetailLevelGauge");

constexpr float barWidth = 360;
constexpr Color previewColor{0.2667f, 1, 0.18f};

} // namespace

void LevelGauge::Show(const ExperienceCurve& curve) {
    const LevelProgress now = curve.Now();
    parts.level->SetText(fmt::format("{}/{}", now.level, curve.LevelMax()));
    // Only the width follows the share: 0.25 gives 90 of 360.
    parts.bar->SetSize({now.share * barWidth, parts.bar->Size().y});
    parts.bar.SetActive(now.share > 0);
    parts.arrow.SetActive(false);
    parts.comingLevel.SetActive(false);
    ShowProgress(now, {});
}

void LevelGauge::Preview(const ExperienceCurve& curve, const LevelProgress& after) {
    // Clears what an earlier preview left, such as the arrow; it must come before `ShowProgress`,
    // whose values it would overwrite.
    Show(curve);
    ShowProgress(after, previewColor);
    if (after.level == curve.Level()) return;

    // The present share belongs to the old level and would mislead beside the share of the new
    // one.
    parts.bar.SetActive(false);
    parts.arrow.SetActive(true);
    parts.comingLevel.SetActive(true);
    parts.comingLevel->SetText(std::to_string(after.level));
}

void LevelGauge::ShowProgress(const LevelProgress& progress, Color color) {
    parts.comingBar->SetValue(progress.share * 100);
    // A dash stands for no amount at all; an amount of 0 is still written as "0".
    parts.missing->SetText(progress.missing ? std::to_string(*progress.missing) : "-");
    parts.missing->SetColor(color);
}

} // namespace orvane
