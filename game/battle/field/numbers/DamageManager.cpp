#include "game/battle/field/numbers/DamageManager.h"

#include "engine/base/Random.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"

namespace orvane {
namespace {

const auto damageManagerElement = ElementType::Behaviour<DamageManager>("DamageManager");

constexpr int lowest = 50;
constexpr int highest = 249;
constexpr int tries = 8;
constexpr Vec2 room{110, 76}; // Two numbers that are closer than this cannot both be read.

bool Covers(Vec2 place, const DamageNum& other) {
    const Vec2 apart = place - other.GetNode().LocalPosition();
    return std::abs(apart.x) < room.x && std::abs(apart.y) < room.y;
}

} // namespace

DamageNum& DamageManager::AddDamage(const DamageNum::Look& look, Vec2 position, float timeScale) {
    std::erase_if(readable, [](const Handle<DamageNum>& number) { return !number || number->IsFading(); });
    if (look.option == DamageNum::DamageOption::Invincible)
        for (const Handle<DamageNum>& older : readable)
            if (older->IsInvincible() && older->GetNode().LocalPosition().x == position.x) return *older;

    const Vec2 place = FindRoom(position);
    for (const Handle<DamageNum>& older : readable)
        if (Covers(place, *older)) older->GiveWay();

    Node& node = Instantiate("Damage", GetNode());
    node.SetLocalPosition(place);
    DamageNum& number = *readable.emplace_back(node.Add<DamageNum>());
    number.Initialize(look, timeScale);
    return number;
}

// Of a few random heights, the one that covers no number, or only the oldest.
Vec2 DamageManager::FindRoom(Vec2 position) const {
    Vec2 best;
    std::size_t bestNewest = readable.size() + 1;
    for (int round = 0; round < tries && bestNewest > 0; ++round) {
        const Vec2 place = position + Vec2{0, static_cast<float>(Random::Range(lowest, highest + 1))};
        std::size_t newest = readable.size(); // Counted from 1.
        while (newest > 0 && !Covers(place, *readable[newest - 1])) --newest;
        if (newest >= bestNewest) continue;
        best = place;
        bestNewest = newest;
    }
    return best;
}

} // namespace orvane
