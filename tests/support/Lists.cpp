/*
 * Reads and drives the list screens through the active nodes of the current world. What the
 * questions return, such as cell ids, texts or sounding cues, holds only for the moment of the
 * call, while the actions press and then let steps run until the screen should have followed.
 * Several helpers use what FindActive gives without a check, so the part must already be there.
 */
#include "tests/support/Lists.h"

#include "engine/base/Parsing.h"
#include "engine/ui/Text.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/ui/Button.h"
#include "sample/server/Rows.h"

#include <map>

namespace orvane::test {

namespace {

// While the dialog is open only its own buttons count, so that cells of the list behind it do not
// mix with those in front.
std::vector<Handle<Button>> ButtonsInFront() {
    const Handle<Node> dialog = World::Current().FindActive("GuardianGearAbilityDialog");
    return (dialog ? *dialog : World::Current().Scene()).GetAllBelow<Button>(Search::ActiveOnly);
}

} // namespace

Start OnTab(StrengthType tab, Prepare prepare) {
    return {.scene = "StrengthScene", .prepare = std::move(prepare), .handOver = [tab] {
                SceneSwitcher::GetCurrentState()->sceneParam = tab;
            }};
}

StrengthMainController& ReplacePanel() {
    Node& canvas = *World::Current().FindActive("Canvas");
    canvas.DestroyChildren();
    return StrengthMainController::Create(canvas);
}

IdList CellIds(std::string_view prefix) {
    // Sorted by the negated y, since y grows upwards, and then by x. Cells at (0, 50), (100, 50)
    // and (0, -50) get the keys (-50, 0), (-50, 100) and (50, 0), so the upper row comes first.
    // Cells of one row need exactly the same y, and of two at one place the later replaces the
    // earlier.
    std::map<std::pair<float, float>, std::int64_t> byPlace;
    for (const Handle<Button>& button : ButtonsInFront()) {
        const Node& cell = button->GetNode();
        if (!cell.Name().starts_with(prefix)) continue;
        // With the prefix "WeaponSimple_" the name "WeaponSimple_12" gives 12; a cell whose rest
        // is no number is left out.
        if (const auto id = ParseNumber<std::int64_t>(cell.Name().substr(prefix.size())))
            byPlace[{-cell.Position().y, cell.Position().x}] = *id;
    }
    IdList ids;
    for (const auto& [place, id] : byPlace) ids.push_back(id);
    return ids;
}

std::string TextOf(std::string_view path) {
    // The part may still be on its way, so this waits for it before reading.
    RunUntil(Shown(std::string(path)));
    return World::Current().FindActive(path)->Get<Text>()->GetText();
}

bool Works(std::string_view button) {
    return World::Current().FindActive(button)->Get<Button>()->IsInteractable();
}

bool IsSounding(const char* channel, std::string_view cue) {
    return std::ranges::any_of(CueSoundDriver::Get().Manager().PhrasesOfChannel(channel),
                               [&](const auto& phrase) { return phrase->GetOrder().key.ends_with(cue); });
}

int Held(const Journey& journey, int materialId) {
    const sample::Player player = journey.OnServer();
    return sample::RequireRow(player.materials, &api::UserMaterial::material_id, materialId).number;
}

void Hold(std::string_view path) {
    RunUntil(PlayerMayAct());
    Press(*World::Current().FindActive(path));
    StepSeconds(0.7);
    Release();
}

void CalmPicture(std::string_view name) {
    StepSeconds(0.8);
    Picture(name);
}

void SetFilter(std::initializer_list<std::string_view> buttons) {
    Tap("SqueezeButton");
    for (const std::string_view button : buttons) Tap(button);
    TapLabel("OK");
    // The reset button belongs to the filter, so its going shows that the filter has closed and
    // the list can be touched again.
    RunUntil(Gone("ResetButton"));
}

} // namespace orvane::test
