#include "tests/journeys/friends/Friends.h"

#include "engine/scene/World.h"
#include "engine/ui/InputField.h"
#include "game/ui/layers/LayerController.h"

namespace orvane::test {

void FillIn(std::string_view field, std::string_view text) {
    Tap(field);
    World::Current().FindActive(field)->Get<InputField>()->SetText("");
    if (!text.empty()) Type(text);
    HitKey(Key::Enter);
}

void AwaitNoDialog() {
    RunUntil({"no dialog is open", [] { return LayerController::DialogCount() == 0 && PlayerMayAct(); }});
}

void SearchFor(Journey& journey, std::int64_t userId) {
    Tap("TabPanel/Search/OffButton");
    FillIn("IdInputField", journey.Server().PlayerWith(userId).key);
    Tap("SearchButton");
}

void GainFollowers(Journey& journey, int count) {
    const std::int64_t followed = journey.OnServer().id;
    for (int id = 1; id <= count; ++id)
        journey.Server().Change(id, [&](sample::Player& other, sample::Possessions) { other.follows = {followed}; });
}

} // namespace orvane::test
