// Both sides of the hand-over to another device.

#include "game/ui/Button.h"
#include "tests/support/Road.h"
#include "tests/support/Touch.h"
#include "tests/sweep/Errand.h"

#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

namespace orvane::test {
namespace {

// Used both to issue the code and to take the account over, so the two entries match.
constexpr auto password = "clockwork7";

// Puts the text straight into the component instead of typing it. The field must be active by
// then, so callers fill it in after its dialog has opened.
void Fill(std::string_view field, std::string_view text) {
    World::Current().FindActive(field)->Get<InputField>()->SetText(std::string(text));
}

// Ends only when "Check" is shown, because FillInOnANewDevice reads the code from that dialog
// next.
void Issue(Journey&) {
    Fill("MigrationPassword", password);
    Tap("SetButton");
    RunUntil(Shown("Check"));
}

// No button leads to the title's dialog yet.
void FillInOnANewDevice(Journey& journey) {
    Issue(journey);
    // The code stands on the first device's screen, so it is copied into a string before the
    // switch to the tablet.
    const std::string code = World::Current().FindActive("MigrationIdCheckText")->Get<Text>()->GetText();
    journey.SwitchTo("tablet", "TitleScene");
    journey.WarmDevice();
    PlayToTitle();
    World::Current().FindActive("btn_Data")->Get<Button>()->SetInteractable(true);
    Tap("btn_Data");
    // Gives the dialog time to open before its fields are looked up.
    StepSeconds(0.5);
    Fill("Input_UserID", code);
    Fill("Input_Password", password);
}

void TakeOver(Journey&) {
    // Two dialogs in a row have a "YesButton"; the parent in the path tells them apart.
    Tap("Inheriting/YesButton");
    RunUntil(Shown("Confirmation/YesButton"));
    Tap("Confirmation/YesButton");
    RunUntil(PlayerMayAct());
}

// Issue is the walk of the first errand but only part of the set-out of the second, whose walk is
// left with the take-over itself.
const Errands handOverErrands{{.name = "IssueAHandOverCode",
                               .start = {.scene = "MigrationScene"},
                               .walk = Issue,
                               .asks = {"account/migration/issue"}},
                              {.name = "TakeAnAccountOver",
                               .start = {.scene = "MigrationScene"},
                               .setOut = FillInOnANewDevice,
                               .walk = TakeOver,
                               .asks = {"account/migration/enforce"},
                               .disturbs = Only("account/migration/enforce"),
                               .wayHome = {.buttons = {"NoButton"}}}};

} // namespace
} // namespace orvane::test
