#include "game/battle/show/StartProduction.h"

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"

#include <fmt/format.h>

namespace orvane {

namespace {

constexpr std::size_t placeCount = 3;

struct DefenderPlace {
    Vec2 position;
    float scale;
};
constexpr DefenderPlace defenderPlaces[placeCount] = {{{53, -125}, 0.9f}, {{-86, -230}, 1}, {{-222, -96}, 0.87f}};

// By the number of enemies, then by their order.
constexpr float usualScales[placeCount][placeCount] = {{1, 1, 1}, {1, 0.9f, 1}, {0.87f, 0.9f, 1}};

// The placeholders' parent rests this much further to the left and higher in the normal opening than in the boss's.
// Records count from the first of the two, the defenders' places from the second.
constexpr Vec2 bossOffset{-248, 160};

constexpr float entranceDepth = -2035;

} // namespace

StartProduction::StartProduction(std::vector<Entrant> all, Kind kind) : enemies(std::move(all)), kind(kind) {
    if (enemies.size() > placeCount) enemies.resize(placeCount);
}

void StartProduction::OnCreate() {
    for (std::size_t index = 0; index < placeCount; ++index) {
        const Part<Node> plate(GetNode(), fmt::format("EnemyName_Base{:02}", index + 1), Presence::Optional);
        plate.SetActive(index < enemies.size());
        const Part<Node> placeholder(GetNode(), fmt::format("Enemy{:02}", index + 1), Presence::Optional);
        if (index >= enemies.size() || !placeholder) continue;

        if (plate) Part<Text>(*plate, "Text")->SetText(enemies[index].name);
        Place(*placeholder, index);
        placeholders.resize(index);
        placeholders.push_back(placeholder);
    }
    OnUpdate();
}

void StartProduction::Place(Node& placeholder, std::size_t index) const {
    if (kind.isPvP) {
        placeholder.SetLocalPosition(defenderPlaces[index].position - (kind.isBoss ? Vec2{} : bossOffset));
        placeholder.SetScale(defenderPlaces[index].scale);
        return;
    }
    const Entrant& enemy = enemies[index];
    placeholder.SetLocalPosition(enemy.position + (kind.isBoss ? bossOffset : Vec2{}));
    placeholder.SetScale(enemy.scale != 0 ? enemy.scale : usualScales[enemies.size() - 1][index]);
}

// Animators have run by now, so the enemies never lag a frame behind their names.
void StartProduction::OnUpdate() {
    for (std::size_t index = 0; index < placeholders.size(); ++index) {
        const Handle<Node>& placeholder = placeholders[index];
        const Handle<Node>& slot = enemies[index].slot;
        if (!placeholder || !slot) continue;
        slot->SetLocalPosition(placeholder->Parent()->LocalPosition() + placeholder->LocalPosition());
        slot->SetZ(placeholder->LocalPosition().y / 100 + entranceDepth);
        slot->SetScale(placeholder->Scale());
    }
}

void StartProduction::OnDestroy() {
    for (const Entrant& enemy : enemies)
        if (enemy.slot) enemy.slot->SetZ((enemy.slot->LocalPosition().y - 135) / 100);
}

} // namespace orvane
