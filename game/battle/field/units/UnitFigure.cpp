#include "game/battle/field/units/UnitFigure.h"

#include "engine/base/Easing.h"
#include "engine/base/Log.h"
#include "engine/data/AssetLibrary.h"
#include "engine/draw/Skeleton.h"
#include "engine/scene/Pace.h"
#include "engine/scene/Template.h"
#include "game/battle/field/units/BoneChaser.h"
#include "game/battle/field/units/SkeletonEventLinkerParam.h"
#include "game/battle/rules/units/UnitBase.h"
#include "game/battle/rules/units/UnitMotion.h"
#include "game/data/character/CharacterData.h"

#include <ranges>

namespace orvane {
namespace {

constexpr float flightTime = 0.27f;
constexpr float landsBefore = 0.05f; // Seconds before the first strike.
constexpr float staysAfter = 0.26f;  // And after the last.
constexpr float outHeight = 26;
constexpr float backHeight = 44;
constexpr float sidestep = 50;  // Towards the player: a hero passes before the enemies who stand on the way.
constexpr float nearest = -250; // So that nobody runs below the HUD.

float Progress(Vec2 span, float time) {
    return span.y > span.x ? std::clamp((time - span.x) / (span.y - span.x), 0.f, 1.f) : time >= span.y;
}

float Arc(float progress) {
    return 4 * progress * (1 - progress);
}

constexpr float fadeTime = 1;
constexpr float shadowGoneAt = 350; // The height at which a figure casts none.
constexpr float knockBack = 16;
constexpr float flinchKept = 0.55f; // These three: from frame to frame.
constexpr float strayKept = 0.6f;
constexpr float aimKept = 0.6f;
constexpr float laneShare = 0.6f; // Of its distance in depth, which a leaper keeps, so that several have room.
constexpr float rankGap = 140;
constexpr float elbowRoom = 82;   // How far apart two bodies must be to be told from each other.
constexpr float lean = 30;        // Who strikes has the body that far before the feet.
constexpr float breathLag = 0.9f; // Seconds between the idle motions of neighbours.

} // namespace

FigureLeap::FigureLeap(const Motion& motion) {
    auto strikes = motion.events | std::views::filter([](const auto& event) { return event.text == "attack"; });
    out.y = strikes.front().time - landsBefore;
    out.x = std::max(out.y - flightTime, 0.f);
    back.y = std::min(strikes.back().time + staysAfter + flightTime, motion.duration);
    back.x = std::max(back.y - flightTime, strikes.back().time);
}

float FigureLeap::ShareAt(float time) const {
    return EaseCurve(Ease::EaseInOutQuad, Progress(out, time)) - EaseCurve(Ease::EaseInOutQuad, Progress(back, time));
}

float FigureLeap::HeightAt(float time) const {
    return outHeight * Arc(Progress(out, time)) + backHeight * Arc(Progress(back, time));
}

Skeleton& UnitFigure::BuildModel(const CharacterData& character, Node& parent) {
    const auto archive = AssetLibrary::FindArchive(character.ResourcePath());
    const auto model = archive ? archive->Get<Template>("SkeletonModel") : nullptr;
    if (!model) Log::ErrorOnce(fmt::format("{} has no SkeletonModel", character.ResourcePath()));
    return (model ? model->Instantiate(parent) : parent.AddChild("SkeletonModel")).GetOrAdd<Skeleton>();
}

void UnitFigure::OnCreate() {
    skeleton = BuildModel(unit.Character(), GetNode());
    links = Model().GetOrAdd<SkeletonEventLinkerParam>();
    chaser = Model().Add<BoneChaser>();
    // All are drawn looking right, and the party stands on the right.
    Model().SetScale({unit.IsEnemy() ? links->scale : -links->scale, links->scale});
    ChooseSkin();
    PlayMotion();
    restBounds = Model().LocalTransform().Bounds(skeleton->Bounds());
    if (restBounds.IsEmpty()) restBounds = {{-80, 0}, {80, 260}};
    AddShadow();
}

Node& UnitFigure::Model() const {
    return skeleton->GetNode();
}

Vec2 UnitFigure::Middle() const {
    return Model().WorldTransform().Apply(chaser->GetBonePos("target"));
}

// A hero shows the weapon that was made for them, and otherwise their everyday one.
void UnitFigure::ChooseSkin() {
    const SkeletonData& data = skeleton->Data();
    if (data.skins.size() < 2) return;
    const Shared<WeaponData> weapon = unit.Character().GetWeapons(0);
    const auto row = weapon ? weapon->MasterData() : nullptr;
    const bool isOwn = row && row->character_id == unit.Character().CharacterId() && row->skin_no > 0;
    skeleton->SetSkin(isOwn ? fmt::format("weapon_{}", row->skin_no) : data.skins[1].name);
}

void UnitFigure::AddShadow() {
    Node& shadow = Instantiate("shadow", GetNode());
    const float width = restBounds.Width() * 0.7f / std::max(shadow.Size().x, 1.f);
    chaser->AddChaser(shadow, "target", [this, width](Node& follower, Vec2 bone, Vec2 base) {
        const float height = (bone.y - base.y) * Model().Scale().y + Model().LocalPosition().y;
        follower.SetLocalPosition({bone.x * Model().Scale().x, 0});
        follower.SetScale(chaser->GetBoneScale("target") * width);
        follower.SetOpacity(std::clamp(1 - height / shadowGoneAt, 0.f, 1.f));
    });
}

void UnitFigure::PlayMotion(Handle<UnitFigure> target, int rank, std::span<const float> taken) {
    const std::string_view name = unit.motion.Name();
    if (skeleton->HasAnimation(name)) skeleton->Play(name, unit.motion.Loops() || name == "wait");
    if (name == "wait" && !skeleton->HasStarted()) skeleton->SetTrackTime(breathLag * unit.MemberId());

    leap.reset();
    const Motion* motion = unit.motion.Motions().Find(name);
    if (!target || links->reach <= 0 || !motion || motion->AttackCount() == 0) return;
    leap.emplace(*motion);
    leapTarget = target;
    const float reach = links->reach * Slot().Scale().x + target->RestBounds().Width() * target->Slot().Scale().x / 4;
    leapGap = FreeGap(reach + rankGap * rank, taken);
    way = WayToTarget();
}

// The distance from the target at which nobody stands in the way: the wished one, or the nearest to it, rather closer.
float UnitFigure::FreeGap(float wished, std::span<const float> taken) const {
    const float goal = leapTarget->Slot().WorldPosition().x;
    const auto gapOf = [&](float x) { return unit.IsEnemy() ? goal - x : x - goal; };
    const auto isFree = [&](float gap) {
        return gap >= elbowRoom &&
               std::ranges::none_of(taken, [&](float x) { return std::abs(gapOf(x) + lean - gap) < elbowRoom - 1; });
    };
    if (isFree(wished)) return wished;

    float best = wished;
    float least = std::numeric_limits<float>::max();
    for (const float x : taken)
        for (const float gap : {gapOf(x) + lean - elbowRoom, gapOf(x) + lean + elbowRoom}) {
            const float detour = gap > wished ? gap - wished + elbowRoom : wished - gap;
            if (detour >= least || !isFree(gap)) continue;
            best = gap;
            least = detour;
        }
    return best;
}

// A hero goes after an enemy that is on the move; an enemy aims at the hero's place, or the two would chase each other.
Vec2 UnitFigure::WayToTarget() const {
    const Vec2 home = Slot().WorldPosition();
    const Vec2 goal = unit.IsEnemy() ? leapTarget->Slot().WorldPosition() : leapTarget->Feet();
    const float x = unit.IsEnemy() ? std::max(goal.x - leapGap, home.x) : std::min(goal.x + leapGap, home.x);
    return Slot().WorldTransform().Inverse().Apply({x, Lerp(goal.y, home.y, laneShare)});
}

void UnitFigure::Flinch(float strength) {
    flinch = std::max(flinch, strength);
}

void UnitFigure::SetOpacity(float value) {
    opacityGoal = value;
    GetNode().SetOpacity(value);
}

void UnitFigure::Follow() {
    const float seconds = Pace::DeltaTime(GetNode());
    const float opacity = GetNode().Opacity();
    GetNode().SetOpacity(opacity + std::clamp(opacityGoal - opacity, -seconds / fadeTime, seconds / fadeTime));
    if (opacity == 0 && !IsShown()) return;

    FollowMotion();
    if (seconds <= 0) return;
    Move();
    const float blink = warning.Advance(unit.motion.IsPaused() ? 0 : seconds, *skeleton);
    const float tint = std::max({white, blink, std::min(flinch, 1.f) * 0.8f});
    skeleton->SetDarkTint({tint, tint, tint});
    flinch = flinch < 0.05f ? 0 : flinch * flinchKept;
    chaser->Follow();
}

// Waiting has no events, so it may run by itself: the party goes on breathing while a Clock Break holds the battle.
void UnitFigure::FollowMotion() {
    const UnitMotion& motion = unit.motion;
    const bool isIdle = motion.Name() == "wait";
    skeleton->SetSpeed(isIdle && motion.IsPaused() && !unit.IsEnemy() ? 1 : motion.Speed());
    if (!isIdle) skeleton->SetTrackTime(motion.Time());
}

void UnitFigure::Move() {
    const float time = unit.motion.Time();
    if (leap && leapTarget) way = Lerp(WayToTarget(), way, aimKept);
    // One whose action was cut short slides home; one that has fallen stays where it fell.
    if (leap) {
        const float share = leap->ShareAt(time);
        away = way * share;
        const float room = Slot().LocalPosition().y + away.y - nearest;
        if (!unit.IsEnemy()) away.y -= std::clamp(room, 0.f, sidestep * Arc(share));
    } else if (IsShown())
        away = away.Length() < 1 ? Vec2{} : away * strayKept;

    GetNode().SetLocalPosition(away + Vec2{flinch * (unit.IsEnemy() ? -knockBack : knockBack), 0});
    Model().SetLocalPosition({0, leap ? leap->HeightAt(time) : 0});
}

} // namespace orvane
