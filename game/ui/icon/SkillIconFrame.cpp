/*
 * Fills one reusable square icon with the picture, level, border and highlight of a skill, special
 * attack or gear ability. The public functions find a sprite, through a master record where
 * needed, and hand it to a few private helpers. ShowIcon and ShowBulletTime clear the frame first,
 * so level, border, gear highlight and flash have to be set after them or they would be wiped.
 */
#include "game/ui/icon/SkillIconFrame.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/master/MasterContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/framework/tween/TweenKinds.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/PathConstant.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

using CommonConstant::BATTLE_MODE;
using PathConstant::Common::UI::IconFrame;

const auto skillIconFrameElement = ElementType::Behaviour<SkillIconFrame>("SkillIconFrame");
const auto skillIconFrameCheck = PartsCheck::Of<SkillIconFrame::Parts>(IconFrame::Path, IconFrame::AssetSkill);

// How the sprites of the dial's three modes spell them; empty for any other mode.
std::string_view GearWord(int mode) {
    // The words are pasted into sprite names, so a changed word needs sprites to match: "accel"
    // makes "cmnfrm_accel" for the border and "cmnicn_accel" for the mark.
    switch (mode) {
    case BATTLE_MODE::ACCEL: return "accel";
    case BATTLE_MODE::CHARGE: return "charge";
    case BATTLE_MODE::SHIELD: return "shield";
    default: return {};
    }
}

// For those whose frame can only be one of the dial's.
int GearModeOnly(int mode) {
    // Bullet time has no gear word, so it becomes 0 like any other mode outside the dial.
    return GearWord(mode).empty() ? 0 : mode;
}

template <class Master> SpritePtr IconOf(const Master& master) {
    // A missing record gives a null sprite, which ShowSprite answers by disabling the image.
    return master ? Sprite::Named(master->resource_path) : nullptr;
}

} // namespace

SkillIconFrame& SkillIconFrame::Create(Node& parent) {
    return Instantiate(IconFrame::AssetSkill, parent).GetOrAdd<SkillIconFrame>();
}

SkillIconFrame& SkillIconFrame::In(Node& holder) {
    const Handle<SkillIconFrame> frame = holder.GetBelow<SkillIconFrame>();
    return frame ? *frame : Create(holder);
}

void SkillIconFrame::Initialize(const CharacterData& character, bool on) {
    ShowIcon(IconOf(MasterContainer::GetLeaderSkillMaster(character.MasterData()->leader_skill_id)), on);
}

void SkillIconFrame::InitializeOther(const api::UserCharacter& character, bool on) {
    const auto master = MasterContainer::GetCharacterMaster(character.character_id);
    ShowIcon(IconOf(MasterContainer::GetLeaderSkillMaster(master->leader_skill_id)), on);
}

void SkillIconFrame::InitializeSupportAction(const CharacterData& character, bool on) {
    ShowIcon(IconOf(MasterContainer::GetSupportActionMaster(character.SupportActionId())), on);
}

// With a null skill only the flash and the border are hidden here: picture, level and highlight
// stay as they were, since ShowIcon and its Clear are not reached.
void SkillIconFrame::InitializeSkill(const CharacterSkillData* skill, bool on, bool levelUp) {
    parts.flash.SetActive(false);
    parts.frame.SetActive(false);
    if (skill) {
        ShowIcon(Sprite::Named(skill->ResourcePath()), on);
        ShowLevel(skill->Level());
    }
    // Has to follow ShowIcon, whose Clear switches the flash off.
    if (levelUp) Flash(parts.white);
}

void SkillIconFrame::InitializeOtherSkill(const api::UserSkill* skill, bool on) {
    // Called with null for its reset alone, which hides the flash and the border even when there
    // is no skill to show.
    InitializeSkill(nullptr, on);
    if (!skill) return;
    ShowIcon(IconOf(MasterContainer::GetSkillMaster(skill->skill_id)), on);
    ShowLevel(skill->level);
}

void SkillIconFrame::InitializeNonSkill(bool plusMark) {
    Clear();
    // The plus mark is a text somewhere below the empty slot. Clear has just disabled it, so it is
    // set afterwards; a slot without such a text is left alone.
    if (const Handle<Text> plus = parts.emptySlot->GetBelow<Text>()) plus->SetEnabled(plusMark);
}

void SkillIconFrame::InitializeSpecialAttack(const SpecialAttackData* attack, bool on, bool levelUp) {
    if (!attack) return;
    ShowSpecialAttack(attack->ResourcePath(), attack->Mode(), attack->Level(), on);
    if (levelUp) Flash(parts.white);
}

void SkillIconFrame::InitializeOtherSpecialAttack(const api::UserSpecialAttack* attack, bool on) {
    if (!attack) return;
    const auto master = MasterContainer::GetSpecialAttackMaster(attack->special_attack_id);
    // Another player's record has its mode filtered, so that a mode outside the dial gets no
    // border, while the player's own attack passes its mode on as it is.
    ShowSpecialAttack(master->resource_path, GearModeOnly(attack->mode), attack->level, on);
}

void SkillIconFrame::InitializeBulletTime(const SpecialAttackData* attack, bool on, bool levelUp) {
    if (!attack) return;
    ShowBulletTime(attack->ResourcePath(), attack->Level(), on);
    if (levelUp) Flash(parts.bulletWhite);
}

void SkillIconFrame::InitializeOtherBulletTime(const api::UserSpecialAttack* attack, bool on) {
    if (!attack) return;
    ShowBulletTime(MasterContainer::GetSpecialAttackMaster(attack->special_attack_id)->resource_path, attack->level,
                   on);
}

// An empty slot in the border of its mode. ShowBulletTime also starts from here to get the
// clearing, the border and the bullet mark in one call.
void SkillIconFrame::InitializeNonSpecialAttack(int mode) {
    Clear();
    ShowFrame(mode);
    parts.bulletMark.SetActive(mode == BATTLE_MODE::BULLET_TIME);
}

void SkillIconFrame::InitializeSkillIcon(std::string_view spriteName) {
    ShowIcon(Sprite::Named(spriteName));
}

void SkillIconFrame::InitializeWeaponSkill(const WeaponSkillData& skill) {
    InitializeSkillIcon(skill.ResourcePath());
}

void SkillIconFrame::InitializeOtherWeaponSkill(const api::CacheMasterWeaponSkill& master) {
    InitializeSkillIcon(master.resource_path);
}

void SkillIconFrame::InitializeGearAbilityIcon(const GuardianData& guardian, const GearAbilityData& ability) {
    ShowIcon(AppAssetManager::GetAsset<Sprite>(guardian.ResourcePath(), ability.ResourcePath()));
    ShowFrame(GearModeOnly(ability.Mode()));
}

void SkillIconFrame::InitializeGearAbility(int mode, std::string_view spriteName) {
    // To keep the picture, the current sprite is handed back to ShowIcon, which clears the rest
    // around it. This works because Clear only hides the image and does not drop its sprite. If
    // there is no sprite yet, the image stays disabled.
    ShowIcon(spriteName.empty() || spriteName == "？" ? parts.icon->GetSprite() : Sprite::Named(spriteName));
    ShowFrame(GearModeOnly(mode));
    // Clear has already hidden the mark, so a mode outside the dial can stop here.
    if (!GearModeOnly(mode)) return;
    parts.gearMark.SetActive(true);
    parts.gearMark->SetSprite(fmt::format("cmnicn_{}", GearWord(mode)));
}

// Leaves the empty slot, so that nothing stays of what the frame showed before.
void SkillIconFrame::Clear() {
    // The two whites and the flash label are not reset here, because Flash sets them each time it
    // runs.
    for (const auto* image : {&parts.icon, &parts.bulletIcon, &parts.frame, &parts.gearMark}) image->SetActive(false);
    for (const auto* node : {&parts.highlight, &parts.gearHighlight, &parts.bulletMark, &parts.flash})
        node->SetActive(false);
    parts.level.SetActive(false);
    if (const Handle<Text> plus = parts.emptySlot->GetBelow<Text>()) plus->SetEnabled(false);
}

void SkillIconFrame::ShowIcon(SpritePtr sprite, bool on) {
    Clear();
    parts.icon.SetActive(true);
    ShowSprite(parts.icon, std::move(sprite));
    parts.highlight.SetActive(on);
}

void SkillIconFrame::ShowLevel(int level) {
    parts.level.SetActive(true);
    parts.level->SetText(fmt::format("Lv.{}", level));
}

// Whatever belongs to no mode of the dial, as a guardian's defence ability, keeps the slot's own plain border.
void SkillIconFrame::ShowFrame(int mode) {
    const std::string_view word = mode == BATTLE_MODE::BULLET_TIME ? "bullet" : GearWord(mode);
    parts.frame.SetActive(!word.empty());
    // The sprite is changed only when there is a word, so that no name without an ending is ever
    // asked for.
    if (!word.empty()) parts.frame->SetSprite(fmt::format("cmnfrm_{}", word));
}

void SkillIconFrame::ShowSpecialAttack(std::string_view spriteName, int mode, int level, bool on) {
    // `on` is not passed to ShowIcon: it belongs to the gear highlight below, and the plain one
    // stays off.
    ShowIcon(Sprite::Named(spriteName));
    ShowFrame(mode);
    ShowLevel(level);
    parts.gearHighlight.SetActive(on);
}

void SkillIconFrame::ShowBulletTime(std::string_view spriteName, int level, bool on) {
    InitializeNonSpecialAttack(BATTLE_MODE::BULLET_TIME);
    // The picture goes into the bullet icon, and the plain icon stays hidden from the clearing
    // above.
    parts.bulletIcon.SetActive(true);
    ShowSprite(parts.bulletIcon, spriteName);
    ShowLevel(level);
    parts.gearHighlight.SetActive(on);
}

// `white` must be this frame's own parts.white or parts.bulletWhite, not a copy: the two are told
// apart by address, and a copy would leave both hidden.
void SkillIconFrame::Flash(const Part<Node>& white) {
    parts.flash.SetActive(true);
    parts.flashLabel.SetActive(true);
    parts.white.SetActive(&white == &parts.white);
    parts.bulletWhite.SetActive(&white == &parts.bulletWhite);
    // Not `PlayNamed`, which gives up on hidden tweens: a page may fill its icons before it shows.
    for (const Node* part : {&*white, &*parts.flashLabel})
        for (const Handle<TweenValue>& tween : part->GetAll<TweenValue>()) tween->StartTween();
    // When the label's tween ends, the flash is hidden again. Without that tween it stays until
    // the frame is next filled. The callback holds its own copy of the part and does not use the
    // frame itself.
    if (const auto fade = FindTween<TweenImage>(*parts.flashLabel, ""))
        fade->Then({&*parts.flash, [flash = parts.flash] { flash.SetActive(false); }});
}

} // namespace orvane
