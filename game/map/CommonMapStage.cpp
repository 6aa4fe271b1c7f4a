/*
 * Shows one stage from its shared record and answers the rules on where a party may go. Initialize
 * must come first: it stores the record, binds the parts that the other methods draw on, and
 * empties the neighbour lists, which are linked afterwards. Rules are worked out from the record
 * at each call, whereas marks change only when a method sets them. The setters for HP, attribute,
 * caution and buff check first that the stage is not moveable. Figures are placed through Stand,
 * which ties the unit and the stage to each other.
 */
#include "game/map/CommonMapStage.h"

#include "engine/draw/Skeleton.h"
#include "engine/scene/Template.h"
#include "engine/ui/Collider.h"
#include "game/framework/input/Gesture.h"
#include "game/map/CommonMapStageBadge.h"
#include "game/map/CommonMapUnit.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

using CommonConstant::STAGE_TYPE;

constexpr Color outOfReach{0.5f, 0.5f, 0.5f};
constexpr float effectSeconds = 1;

const auto commonMapStageCheck = PartsCheck::Of<CommonMapStage::Parts>(Archives::questMap, "QuestMapStage");

template <class Entry> bool BeginsWithAny(const std::vector<Entry>& list, int Entry::* type) {
    // The member pointer lets one test serve three kinds of list, each with its own type field. An
    // entry counts only with a positive number and a type other than 0.
    return !list.empty() && list.front().number > 0 && list.front().*type != 0;
}

int HpRate(int hp, int hpMax) {
    // Also keeps a maximum of zero out of the division below.
    if (hp <= 0 || hpMax <= 0) return 0;
    // 250 of 300 gives 83, 1 of 1000 is lifted from 0 to 1, and 1200 of 1000 is held at 100.
    return std::max(1, int(float(std::min(hp, hpMax)) / float(hpMax) * 100));
}

} // namespace

void CommonMapStage::Initialize(Shared<api::Stage> record) {
    stageInfo = std::move(record);
    // Position and Id read the record, so it has to be stored before this.
    GetNode().SetLocalPosition(Position());
    GetNode().SetZ(float(Id()));
    parts = BindParts<Parts>(GetNode());
    badge = parts.buff->GetOrAdd<CommonMapStageBadge>();

    parts.enemyHp.SetActive(false);
    parts.attributeBadge.SetActive(false);
    parts.buff.SetActive(false);
    parts.danger.SetActive(false);
    // At most one of these three marks shows: a start stage never counts as cleared, and a boss
    // loses its mark for the cleared one once beaten.
    parts.start.SetActive(IsStartStage());
    parts.cleared.SetActive(IsClear() && !IsStartStage());
    parts.boss.SetActive(IsBossStage() && !IsClear());
    // Links made before this call are lost, so stages are linked only after they are initialized.
    prevList.clear();
    nextList.clear();
    GetNode().SetActive(true);
}

Vec2 CommonMapStage::Position() const {
    // A record at (120, 80) lies at (120, -80). The node takes this over only in Initialize, so a
    // later change of the record does not move it.
    return {float(stageInfo->position_x), -float(stageInfo->position_y)};
}

void CommonMapStage::SetStageEvent(Gesture& gesture, Callback<CommonMapStage&> onClick,
                                   Callback<CommonMapStage&> onLongPress) {
    Node& vignette = parts.vignette.GetNode();
    vignette.GetOrAdd<Collider>();
    const auto listen = [&](GestureEvent event, const Callback<CommonMapStage&>& callback) {
        // The callback is copied into the listener, because the reference passed in need not
        // outlive this call.
        gesture.AddEventListener(&vignette, event, {this, [this, callback](const TouchStatus&) { callback(*this); }});
    };
    listen(GestureEvent::OnClick, onClick);
    if (onLongPress && IsStartStage()) listen(GestureEvent::OnHold, onLongPress);
}

// Rules

bool CommonMapStage::IsStartStage() const {
    return stageInfo->stage_type == STAGE_TYPE::START;
}

bool CommonMapStage::IsBossStage() const {
    return stageInfo->stage_type == STAGE_TYPE::BOSS;
}

bool CommonMapStage::IsBattleStartOrMoveStage() const {
    const auto isMoveable = [](const Handle<CommonMapStage>& stage) { return stage && stage->IsMoveableStage(); };
    // Looks both ways along the routes, so a party may also enter a stage whose route leads back
    // to a cleared one.
    return IsMoveableStage() || std::ranges::any_of(prevList, isMoveable) || std::ranges::any_of(nextList, isMoveable);
}

bool CommonMapStage::IsEnemyCaution() const {
    return stageInfo->caution_type == CommonConstant::CAUTION_TYPE::LEVEL_1;
}

int CommonMapStage::GetEnemyHpRateInt() const {
    // A defending party counts only with a positive number; otherwise the stage's ordinary enemy
    // party is used.
    if (const auto& defenders = stageInfo->pvp_enemy_party; defenders && defenders->party_no > 0)
        return HpRate(defenders->hp_total, defenders->hp_max_total);
    return HpRate(stageInfo->enemy_party.hp_total, stageInfo->enemy_party.hp_max_total);
}

bool CommonMapStage::HasBuff() const {
    return BeginsWithAny(stageInfo->buff_list, &api::StageBuff::buff_type);
}

bool CommonMapStage::PvpMapEditHasBuffItem() const {
    return BeginsWithAny(stageInfo->buff_item_list, &api::SetBuffItem::buff_item_type);
}

bool CommonMapStage::PvpMapEditHasBuffBonus() const {
    return BeginsWithAny(stageInfo->buff_bonus_list, &api::SetBuffBonus::buff_bonus_type);
}

// Figures

void CommonMapStage::SetPlayer(CommonMapUnit& unit) {
    Stand(unit, playerUnit);
}

void CommonMapStage::SetEnemy(CommonMapUnit& unit) {
    Stand(unit, enemyUnit);
}

void CommonMapStage::Stand(CommonMapUnit& unit, Handle<CommonMapUnit>& place) {
    // The earlier figure has to leave before its handle is overwritten. The stage that `unit`
    // comes from is not told here, so whoever moves it must see to that.
    if (place) place->LeaveStage();
    place = unit;
    unit.parentStage = this;
    unit.GetNode().SetParent(UnitTransform());
}

void CommonMapStage::ClearPlayer() {
    // The place is emptied before the figure leaves, so anything that looks at this stage
    // meanwhile finds no player.
    if (const Handle<CommonMapUnit> unit = std::exchange(playerUnit, nullptr)) unit->LeaveStage();
}

// Its look

void CommonMapStage::SetStageVignetteSprite(SpritePtr sprite) {
    ShowSprite(parts.vignette, std::move(sprite));
}

void CommonMapStage::SetDisableColor() {
    // Only a figure already standing here is greyed, so enemies have to be placed first. It keeps
    // its alpha, and so stays as transparent as it was.
    if (const Handle<Skeleton> figure = enemyUnit ? enemyUnit->GetSkeleton() : nullptr)
        figure->SetColor(outOfReach.WithAlpha(figure->Alpha()));
    parts.vignette->SetColor(outOfReach);
}

void CommonMapStage::ShowBuffItemEffect(const Template& effect) {
    parts.effectPoint.SetActive(true);
    Start(RemoveEffect(effect.Instantiate(*parts.effectPoint)));
}

Routine CommonMapStage::RemoveEffect(Handle<Node> effect) {
    co_await Seconds(effectSeconds);
    // The effect may have gone by itself during the wait.
    if (effect) effect->Destroy();
    // Effects can overlap, so the point is switched off only once none is left under it.
    parts.effectPoint.SetActive(parts.effectPoint->ChildCount() > 0);
}

void CommonMapStage::SetHp(int rate) {
    if (IsMoveableStage()) return;
    // At 40 the bar is filled to 0.4 beside the number 40; at 0 the empty bar stays without a
    // number; at 100 all of it is hidden.
    parts.enemyHp.SetActive(rate < 100);
    parts.enemyHpBar->SetFillAmount(rate / 100.f);
    parts.enemyHpNumber.SetActive(rate > 0);
    parts.enemyHpNumber->SetNumber(rate);
}

void CommonMapStage::SetAttribute(SpritePtr attributeBadge, SpritePtr picture) {
    if (IsMoveableStage()) return;
    parts.attributeBadge.SetActive(true);
    ShowSprite(parts.attributeBadge, std::move(attributeBadge));
    ShowSprite(parts.attributePicture, std::move(picture));
}

void CommonMapStage::SetCaution() {
    if (!IsMoveableStage() && IsEnemyCaution()) parts.danger.SetActive(true);
}

void CommonMapStage::SetBuff(SpritePtr typeIcon, int count) {
    if (!IsMoveableStage()) badge->ShowItem(std::move(typeIcon), count);
}

// Defence maps

void CommonMapStage::PvpMapEditSetBuff(SpritePtr typeIcon, int count) {
    // Hiding in the other case matters in an editor, where an item shown earlier may since have
    // been taken out of the record.
    if (!IsMoveableStage() && PvpMapEditHasBuffItem())
        badge->ShowItem(std::move(typeIcon), count);
    else
        badge->HideItem();
}

void CommonMapStage::PvpMapEditSetBuffBonus(int count) {
    if (!IsMoveableStage() && PvpMapEditHasBuffBonus())
        badge->ShowBonus(count);
    else
        badge->HideBonus();
}

void CommonMapStage::PvpBuffAnimStart(float fadeSec, float showSec, float pauseSec) {
    badge->Alternate({fadeSec, showSec, pauseSec});
}

Node& CommonMapStage::GetBuffItemObject() const {
    return badge->Item();
}

void CommonMapStage::ShowPvpLogMapStage(int battleCount) {
    parts.cleared.SetActive(false);
    // Unlike in Initialize, a boss keeps its mark here even when the stage is cleared.
    parts.boss.SetActive(IsBossStage());
    parts.log.SetActive(battleCount > 0);
    // The count is held between 0 and 99, so 120 battles show as 99.
    parts.logCount->SetNumber(std::clamp(battleCount, 0, 99));
}

} // namespace orvane
