/*
 * Puts floating numbers over units and keeps the newest ones legible. AddDamage drops numbers that
 * are gone or fading from its list, looks for a free height, tells those that are still covered to
 * give way, and then sets up a new number that destroys itself after its time. The list runs from
 * the oldest to the newest, and FindRoom relies on that order. KeepBelow registers calls, which
 * lower the ceiling for later numbers at their place.
 */
#include "game/battle/field/numbers/DamageManager.h"

#include "engine/base/Random.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Pace.h"
#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "engine/ui/Animator.h"
#include "engine/ui/Image.h"
#include "game/battle/field/numbers/Digits.h"
#include "game/framework/tween/TweenBase.h"
#include "game/media/assets/Archives.h"

namespace orvane {
namespace {

using enum DamageNum::DamageOption;

struct DamageParts {
    Part<Node> digit{"Num"};
    Part<Node> miss{"Miss"};
    Part<Node> critical{"Critical"};
    Part<Node> invincible{"Invinsible", Presence::Optional};
};
const auto damageNumCheck = PartsCheck::Of<DamageParts>(Archives::battleUi, "Damage");

constexpr float dispTime = 3;
constexpr float numWidth = 27;
constexpr float digitLag = 0.02f; // Seconds from one digit to the next lower one.
constexpr float invincibleLag = 0.15f;

// The first match wins: a critical blow on a weak element shows the critical digits.
std::string_view DigitSet(const DamageNum::Look& look) {
    if (look.option == Invincible) return "battle_num_invin_";
    if (look.option == Heal) return "battle_num_heal_";
    if (look.isCritical) return "battle_num_critical_";
    if (look.comp == DamageNum::ElementComp::Weak) return "battle_num_weak_";
    return look.comp == DamageNum::ElementComp::Resist ? "battle_num_resist_" : "battle_num_normal_";
}

const auto damageManagerElement = ElementType::Behaviour<DamageManager>("DamageManager");

constexpr int lowest = 50;
constexpr int highest = 249;
constexpr int highestBelowCall = 150;
constexpr int tries = 8;
constexpr Vec2 room{110, 76}; // Two numbers that are closer than this cannot both be read.

bool Covers(Vec2 place, const DamageNum& other) {
    const Vec2 apart = place - other.GetNode().LocalPosition();
    return std::abs(apart.x) < room.x && std::abs(apart.y) < room.y;
}

} // namespace

// The digits are hidden for a miss, for no effect and for a negative value. The pace is the
// inverse of the time scale: at 2 it is 0.5, so the three seconds in Vanish last six. A scale of
// zero or less leaves the pace alone.
void DamageNum::Initialize(const Look& look, float timeScale) {
    isInvincible = look.option == Invincible;
    const auto parts = BindParts<DamageParts>(GetNode());
    parts.critical.SetActive(look.isCritical && !isInvincible); // Both words stand in one place.
    parts.miss.SetActive(look.option == Miss);
    parts.invincible.SetActive(isInvincible);
    if (look.option == Miss || look.option == NoEffect || look.value < 0)
        parts.digit.SetActive(false);
    else
        SetValue(look);

    if (timeScale > 0 && timeScale != 1) Pace::Set(GetNode(), 1 / timeScale);
    Start(Vanish());
}

void DamageNum::SetValue(const Look& look) {
    const Part<Node> first(GetNode(), "Num");
    // Invincible shows a single 0, whatever value came with the blow.
    const std::vector<int> digits = DigitsOf(look.option == Invincible ? 0 : look.value);
    const float higherOnes = static_cast<float>(digits.size() - 1);
    for (int index = 0; index < std::ssize(digits); ++index) {
        Node& digit = index == 0 ? *first : first->Copy();
        // Centres the row: three digits stand at 27, 0 and -27, the ones on the right.
        digit.SetPosition({(higherOnes / 2 - index) * numWidth, 0});
        digit.GetBelow<Image>()->SetSprite(DigitSprite(DigitSet(look), digits[index]));
        const float lag = (higherOnes - index) * digitLag + (look.option == Invincible ? invincibleLag : 0);
        for (const auto& tween : digit.GetAllBelow<TweenBase>()) tween->SetDelay(tween->Delay() + lag);
    }
}

// IsFading is true from here on, so the next AddDamage forgets this number, though its node lives
// until Vanish ends.
void DamageNum::GiveWay() {
    GetNode().GetOrAdd<Animator>().SetFlag("isCovered", true);
}

bool DamageNum::IsFading() const {
    const Handle<Animator> animator = GetNode().Get<Animator>();
    return animator && (animator->Flag("isCovered") || animator->StateName() != "Float");
}

Routine DamageNum::Vanish() {
    co_await PacedSeconds(GetNode(), dispTime);
    GetNode().Destroy();
}

DamageNum& DamageManager::AddDamage(const DamageNum::Look& look, Vec2 position, float timeScale) {
    std::erase_if(readable, [](const Handle<DamageNum>& number) { return !number || number->IsFading(); });
    // FindRoom changes only the height, so an equal x means the same spot. The older mark is
    // returned as it is, without a second Initialize.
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

void DamageManager::KeepBelow(const Handle<Node>& call) {
    std::erase_if(calls, [](const Handle<Node>& older) { return !older; });
    if (!call) return;
    calls.push_back(call);
    for (const Handle<DamageNum>& number : readable) {
        // Only AddDamage clears the list, so numbers that are already destroyed can still be in it
        // here.
        if (!number) continue;
        const Vec2 apart = number->GetNode().LocalPosition() - call->WorldPosition();
        if (std::abs(apart.x) < room.x && apart.y > highestBelowCall) number->GiveWay();
    }
}

bool DamageManager::IsCalled(Vec2 position) const {
    return std::ranges::any_of(calls, [position](const Handle<Node>& call) {
        return call && std::abs(call->WorldPosition().x - position.x) < room.x / 2;
    });
}

// Of a few random heights, the one that covers no number, or only the oldest.
Vec2 DamageManager::FindRoom(Vec2 position) const {
    Vec2 best;
    const int top = IsCalled(position) ? highestBelowCall : highest;
    // One more than a place can score, so the first try is always taken.
    std::size_t bestNewest = readable.size() + 1;
    for (int round = 0; round < tries && bestNewest > 0; ++round) {
        const Vec2 place = position + Vec2{0, static_cast<float>(Random::Range(lowest, top + 1))};
        // A place scores the position of the newest number it covers; 0 means none and ends the
        // search. Of four numbers, a place over the first and third scores 3 and loses to one over
        // the second alone, which scores 2.
        std::size_t newest = readable.size(); // Counted from 1.
        while (newest > 0 && !Covers(place, *readable[newest - 1])) --newest;
        if (newest >= bestNewest) continue;
        best = place;
        bestNewest = newest;
    }
    return best;
}

} // namespace orvane
