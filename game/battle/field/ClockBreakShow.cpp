/*
 * Plays the Clock Break on the field, phase by phase. The gauge's tap asks the battle to begin it;
 * each phase signal then replaces the running show with that phase's own, and the show's end is
 * reported back so that the battle can go on. The phases lean on each other: Open makes the auras
 * and cards that selection and closing use, CountDown makes the counter that CloseInput stops, and
 * Clear removes them all. The attacks are built once and merely hidden between uses.
 */
#include "game/battle/field/ClockBreakShow.h"

#include "engine/draw/Camera.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Template.h"
#include "engine/ui/Animator.h"
#include "engine/ui/Image.h"
#include "game/battle/field/EffectManager.h"
#include "game/battle/field/FieldLooks.h"
#include "game/battle/field/units/FieldUnits.h"
#include "game/battle/field/units/UnitFigure.h"
#include "game/battle/hud/GuardianGauge.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/EnemyUnit.h"
#include "game/battle/rules/units/PlayerUnit.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {
namespace {

using enum AppSound::OverlapType;

// The cards and their numbers are named by place, from "CutIn_0" to "CutIn_2".
constexpr int places = 3;
constexpr const char* auraKinds[] = {"eff_115", "eff_116", "eff_117"}; // By rising strength.
constexpr const char* flashAura = "eff_120";

ElementLook LookOf(const UnitBase& unit) {
    return ElementLook::Of(unit.Element());
}

// A part that is not there is no fault here: its template has been reported, or the element has no show.
void ShowPart(const Node& root, const std::string& path, bool isShown = true) {
    if (const Handle<Node> part = root.Find(path)) part->SetActive(isShown);
}

} // namespace

void ClockBreakShow::OnCreate() {
    gauge = canvas.GetBelow<GuardianGauge>();
    // On a HUD without this gauge nothing offers the Clock Break here, but the phases can still be
    // shown.
    if (gauge) {
        gauge->Tapped.Connect(this, [this] { battle.run.ClockBreak(); });
        gauge->ShowGuardian(battle.party.HasGuardian());
        battle.view.Begun.Connect(this, [this] { gauge->SoundIfFull(); });
    }

    // All fifteen take too long to build in mid-battle. Each plays from its beginning whenever it is shown.
    attacks = Instantiate("ClockBreakAttacks", effects.LayerNode(EffectLayer::Canvas));
    SetViewPriority(*attacks, ViewPriorityType::FRONT_EFFECT);
    for (const Node* attack : attacks->Children())
        if (const auto animator = attack->Get<Animator>())
            animator->EventReached.Connect(this, [this](const std::string& event) { LandBlow(event); });

    battle.view.ClockBreakSelectionChanged.Connect(this, [this](bool wasChosen) { ShowSelection(wasChosen); });
    battle.view.ClockBreakPhaseBegan.Connect(this, [this](ClockBreakStatus phase) {
        // The old show is stopped first, so that it cannot go on to report the end of a phase that
        // has already been left.
        phaseShow.Stop();
        phaseShow = Start(Play(phase));
    });
}

void ClockBreakShow::Follow() {
    if (!gauge) return;
    const GuardianPoints& points = battle.guardianGauge;
    gauge->SetGuardianExp(points.CurrentExp(), points.Max());
    // The button needs all three at once: a guardian, enough points and a battle that is waiting
    // for input.
    gauge->SetButtonEnable(battle.party.HasGuardian() && points.IsReadyClockBreak() && battle.run.IsInput());
}

Routine ClockBreakShow::Play(ClockBreakStatus phase) {
    switch (phase) {
    case ClockBreakStatus::StartEffect: co_await Open(); break;
    case ClockBreakStatus::Input: co_await CountDown(); break;
    case ClockBreakStatus::InputEndEffect: co_await CloseInput(); break;
    case ClockBreakStatus::Action: co_await Attack(); break;
    case ClockBreakStatus::Wait:
    // Returns without a report: these phases have no show, so their end is not for this class to
    // tell.
    case ClockBreakStatus::Finish: co_return;
    // Also leaves without a report, since there is no phase to end.
    case ClockBreakStatus::None: co_return Clear();
    }
    // Reached after the show of a phase has run to its end, or at once if it had nothing to play.
    battle.clockBreak.EndPhase(phase);
}

// The phases

Task<> ClockBreakShow::Open() {
    SetDimmed(true);
    for (const PlayerUnit* hero : battle.units.GetPlayerUnits()) {
        Node& set = Instantiate("ClockBreakAura", units.FigureOf(*hero).GetNode());
        set.SetZ(-20);
        // The set must be in the map before ShowAura is called, which looks it up there. It is
        // kept in `props` as well, so that Clear destroys it.
        auras[hero] = props.emplace_back(set);
        // The empty kind matches no aura's name, so the set starts with all of them hidden.
        ShowAura(*hero, {});
    }
    cards = props.emplace_back(Instantiate("ClockBreakCutInPosition", effects.LayerNode(EffectLayer::EffectCanvas)));

    const Handle<Node> title =
        props.emplace_back(Instantiate("ClockBreakStart", effects.LayerNode(EffectLayer::Canvas)));
    SetViewPriority(*title, ViewPriorityType::FRONT_EFFECT);
    co_await PlayNamed(*title, "Start", nullptr, TweenScope::Node);
    // Its handle stays behind in `props`; Clear tests each handle before it destroys the node.
    title->Destroy();
}

Task<> ClockBreakShow::CountDown() {
    ShowPart(*cards, "Hint");
    count = props.emplace_back(Instantiate("ClockBreakCount", effects.LayerNode(EffectLayer::EffectCanvas)));
    // The counter sits on the gauge where there is one, and otherwise stays where its template
    // puts it.
    if (gauge) count->SetWorldPosition(LocalToCanvas(gauge->GetNode()));
    // The input phase lasts as long as this animation: when it ends, Play reports the phase as
    // over.
    co_await count->GetOrAdd<Animator>().Ended("CBcountdown0");
}

Task<> ClockBreakShow::CloseInput() {
    ShowPart(*cards, "Hint", false);
    // Needs the counter from CountDown, so the input phase must have come before.
    count->GetOrAdd<Animator>().SetFlag("isTap", true);
    for (const auto& [hero, set] : auras) ShowAura(*hero, flashAura);
    // The flashes start together, so the first hero's stands for all. This needs at least one hero
    // in `auras`; a set without that particle system ends the wait at once.
    const Handle<ParticleSystem> flash = auras.begin()->second->Find<ParticleSystem>(flashAura);
    co_await Until([flash] { return !flash || !flash->IsAlive(); });

    // Sends off just the cards that were filled, one for each chosen member.
    for (int place = 0; place < std::ssize(battle.clockBreak.SelectedMembers()); ++place) {
        if (const auto card = cards->Find<Animator>(fmt::format("CutIn_{}", place))) card->SetFlag("out", true);
        ShowPart(*cards, fmt::format("NumText_{}", place), false);
    }
    if (const auto first = cards->Find<Animator>("CutIn_0")) co_await first->Ended("Out");
    cards->SetActive(false);
}

Task<> ClockBreakShow::Attack() {
    const std::string_view word = ElementLook::Of(battle.clockBreak.Element()).word;
    // The name of both the attack's node and its animation: the element's word, "Lv" and the
    // level, so level 2 ends in "Lv2".
    const std::string key = fmt::format("{}Lv{}", word, battle.clockBreak.Level());
    // The loop from the last choice may still be sounding and would run on under the music.
    if (ticking) ticking->Stop();
    AppSound::Play({.sheet = AppSound::bgm_clockbreak,
                    .cue = AppSound::bgm_clockbreak,
                    .group = "QuestBattle",
                    .overlap = OTHER,
                    .channelOverlap = AFTER});
    // An element without a word has no attack to show. The music has started by then, and Play
    // reports the phase as over at once.
    if (word.empty()) co_return;
    ShowAttackName(word, key);

    // Switching the node on starts the attack from its beginning; it stays on until Clear hides
    // it.
    ShowPart(*attacks, key);
    co_await PlayNamed(*attacks, key, nullptr, TweenScope::Node);
}

void ClockBreakShow::Clear() {
    if (ticking) ticking->Stop();
    // The list is emptied before the nodes go. With them goes the cards' node, after which
    // ShowSelection has nothing to change and returns.
    for (const Handle<Node>& prop : std::exchange(props, {}))
        if (prop) prop->Destroy();
    auras.clear();
    // Not among the props: the attacks are kept for the next Clock Break.
    for (Node* attack : attacks->Children()) attack->SetActive(false);
    SetDimmed(false);
}

// What they show

// The units come before the dimmed field and its HUD.
void ClockBreakShow::SetDimmed(bool isDimmed) {
    Part<Node>(field, "Effect/Overray").SetActive(isDimmed);
    // Moves the units from 2000 to -2000, in front of the HUD at -1000, and back again afterwards.
    SetViewPriority(*Part<Node>(field, "Unit"), isDimmed ? ViewPriorityType::UI_EFFECT : ViewPriorityType::UNIT);
}

void ClockBreakShow::ShowSelection(bool wasChosen) {
    // A selection may change while no cards are up, before Open has made them or after Clear.
    if (!cards) return;
    const std::vector<const UnitBase*>& chosen = battle.clockBreak.SelectedMembers();
    if (ticking) ticking->Stop();
    // A new choice starts the loop afresh; when a choice is taken back it stays silent.
    if (wasChosen)
        ticking = AppSound::Play({.sheet = AppSound::CueSheetNameCommonSe,
                                  .cue = AppSound::se_battle_cb_ci,
                                  .group = "system",
                                  .loops = true});

    for (const auto& [hero, set] : auras) {
        // For a hero who is not chosen the search ends at the list's end, so the place equals its
        // size and fails the next test: with two chosen, a third hero gets 2.
        const int place = static_cast<int>(std::ranges::find(chosen, hero) - chosen.begin());
        const bool isChosen = place < std::ssize(chosen);
        // A count of 1 gives "eff_115", 2 gives "eff_116", and 3 or more "eff_117"; the clamp
        // keeps other counts inside the table.
        ShowAura(*hero, isChosen ? auraKinds[std::clamp(battle.clockBreak.CombinationCount(place) - 1, 0, 2)] : "");
    }
    // Goes through all places, so that those past the last chosen member are emptied.
    for (int place = 0; place < places; ++place) ShowCard(place, place < std::ssize(chosen) ? chosen[place] : nullptr);
}

void ClockBreakShow::ShowCard(int place, const UnitBase* member) {
    ShowPart(*cards, fmt::format("NumText_{}", place), member != nullptr);
    const Handle<Node> card = cards->Find(fmt::format("CutIn_{}", place));
    if (!card) return;
    card->GetOrAdd<Animator>().SetFlag("in", member != nullptr);
    // A card that leaves keeps its picture and colours while it moves out.
    if (!member) return;

    Part<Image>(*card, "Bg")->SetColor(LookOf(*member).color);
    const Part<Image> picture(*card, "Character");
    picture->SetSprite(Portrait(member->Character(), SpriteConstant::CharImage::CutInCB));
    // Without a portrait the image is switched off rather than drawn empty.
    picture->SetEnabled(picture->GetSprite() != nullptr);
    // The frames tell the element of the whole attack, which is that of the first member.
    const Color lead = LookOf(*battle.clockBreak.SelectedMembers().front()).color;
    for (const char* frame : {"FrameLeft", "FrameRight"}) Part<Image>(*card, frame)->SetColor(lead);
}

// One kind at a time; none for the empty name.
void ClockBreakShow::ShowAura(const UnitBase& hero, std::string_view kind) {
    // The hero must have a set; callers pass heroes taken from `auras` or just added to it.
    const Node& set = *auras.at(&hero);
    ChangeColorParticleSystemInChildren(set, LookOf(hero).color);
    for (Node* aura : set.Children()) aura->SetActive(aura->Name() == kind);
}

void ClockBreakShow::ShowAttackName(std::string_view word, std::string_view key) {
    // Goes into the props, so the plate stays up through the attack until Clear takes it away.
    const Node& plate =
        *props.emplace_back(Instantiate("ClockBreakAttackName", effects.LayerNode(EffectLayer::EffectCanvas)));
    ShowPart(plate, fmt::format("LineTop/{}", word));
    ShowPart(plate, fmt::format("LineBot/{}", word));
    ShowPart(plate, fmt::format("Text/{}", key));
}

// The damage comes when the show is over; its blows are felt as they fall.
void ClockBreakShow::LandBlow(std::string_view event) {
    // The shatter is a sound alone; no enemy flinches from it.
    if (event == "Shatter") return PlaySe("se_2180_010_battle_cb_shatter");
    const bool isHeavy = event == "HeavyBlow";
    PlaySe(isHeavy ? "se_2070_010_battle_at_w05_1_004" : "se_2000_010_battle_at_w01_01_01_01_01");
    // A blow shakes all enemies at once, with 3 for a heavy one and 1.5 for any other event.
    for (const EnemyUnit* enemy : battle.units.GetEnemyUnit()) units.FigureOf(*enemy).Flinch(isHeavy ? 3 : 1.5f);
}

} // namespace orvane
