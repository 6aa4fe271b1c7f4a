#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "game/server/records/MapRecords.h"
#include "game/ui/view/DigitRow.h"

namespace orvane {

class CommonMapStageBadge;
class CommonMapUnit;
class Gesture;
class Template;

// One stage of a map: its picture and marks, the figures that stand on it, and the rules of where a party may go. Its
// record is the screen's own, so every rule sees a change of it at once.
//
// A party may rest on a *moveable* stage, the start or a cleared one. It may *enter* these and their neighbours.
class CommonMapStage : public Component {
public:
    using Stages = std::vector<Handle<CommonMapStage>>;

    // Places it and shows whether it is the start, cleared, or the boss.
    void Initialize(Shared<api::Stage> record);
    api::Stage& Info() const { return *stageInfo; }
    int Id() const { return stageInfo->stage_id; }
    Vec2 Position() const;
    // A long press is heard on the start stage only. Once for each stage.
    void SetStageEvent(Gesture& gesture, Callback<CommonMapStage&> onClick, Callback<CommonMapStage&> onLongPress = {});

    // Rules.
    bool IsStartStage() const;
    bool IsBossStage() const;
    bool IsClear() const { return stageInfo->clear_flag; }
    bool IsMoveableStage() const { return IsClear() || IsStartStage(); }
    bool IsBattleStartOrMoveStage() const;
    bool IsEnemyCaution() const;
    // In percent, rounded down, but 1 for as long as any enemy lives.
    int GetEnemyHpRateInt() const;
    // Only the first entry of each list counts.
    bool HasBuff() const;
    bool PvpMapEditHasBuffItem() const;
    bool PvpMapEditHasBuffBonus() const;

    // Its neighbours: where its routes lead, and where they come from.
    const Stages& NextStageList() const { return nextList; }
    const Stages& PrevStageList() const { return prevList; }
    void SetNextStage(CommonMapStage& stage) { nextList.emplace_back(stage); }
    void SetPrevStage(CommonMapStage& stage) { prevList.emplace_back(stage); }

    // Its figures, one of each side. One that is replaced leaves the map; `CommonMapUnit::MoveTo` sets them.
    Handle<CommonMapUnit> GetPlayer() const { return playerUnit; }
    Handle<CommonMapUnit> GetEnemy() const { return enemyUnit; }
    bool IsEnemyStage() const { return bool(enemyUnit); }
    void SetPlayer(CommonMapUnit& unit);
    void SetEnemy(CommonMapUnit& unit);
    void ClearPlayer();
    void ClearEnemy() { enemyUnit = nullptr; } // The figure stays where it is.
    Node& UnitTransform() const { return *parts.unit; }

    // Its look.
    const SpritePtr& VignetteSprite() const { return parts.vignette->GetSprite(); }
    void SetStageVignetteSprite(SpritePtr sprite);
    void SetDisableColor();
    void SetUnitSelect(bool isShown) { parts.unitSelect.SetActive(isShown); }
    void ShowStageSelectMark(bool isShown) { parts.stageSelect.SetActive(isShown); }
    void ShowStartStageFlag() { parts.startFlag.SetActive(true); }
    // Plays it for a second.
    void ShowBuffItemEffect(const Template& effect);

    // What awaits a party here. These leave a moveable stage as it is. Full HP is not shown.
    void SetHp(int rate);
    void SetAttribute(SpritePtr badge, SpritePtr picture);
    void SetCaution();
    void SetBuff(SpritePtr typeIcon, int count);

    // For the editor of defence maps. A badge is hidden when the record has no such item or bonus.
    void PvpMapEditSetAttribute(SpritePtr badge, SpritePtr picture) { SetAttribute(badge, picture); }
    void PvpMapEditSetBuff(SpritePtr typeIcon, int count);
    void PvpMapEditSetBuffBonus(int count);
    void PvpMapEditToggleBuffAll(bool isShown) { parts.buff.SetActive(isShown); }
    // From now on an item and a bonus take turns on the badge.
    void PvpBuffAnimStart(float fadeSec = 0.3f, float showSec = 0.5f, float pauseSec = 0.25f);

    // For the record of an attack: how many battles were fought here.
    void ShowPvpLogMapStage(int battleCount);

    // No caller yet.
    void SetStageClear() { stageInfo->clear_flag = true; }
    Node& GetBuffItemObject() const;

    struct Parts {
        Part<Node> stageSelect{"VignetteSel"};
        Part<Image> vignette{"Vignette"};
        Part<Node> unit{"Unit"};
        Part<Node> enemyHp{"EnemyHP"};
        Part<Image> enemyHpBar{"EnemyHP/EnemyHPbar"};
        Part<DigitRow> enemyHpNumber{"EnemyHP/Num"};
        Part<Node> start{"Start"};
        Part<Node> boss{"Boss"};
        Part<Node> cleared{"Cleared"};
        Part<Node> buff{"Buff"};
        Part<Image> attributeBadge{"Attr"};
        Part<Image> attributePicture{"AttrImg"};
        Part<Node> danger{"Danger"};
        Part<Node> effectPoint{"EfectPoint"};
        Part<Node> unitSelect{"UnitSelect"};
        Part<Node> startFlag{"StartTabMark"};
        Part<Node> log{"PvpLog", Presence::Optional};
        Part<DigitRow> logCount{"PvpLog/Count", Presence::Optional};
    };

private:
    void Stand(CommonMapUnit& unit, Handle<CommonMapUnit>& place);
    Routine RemoveEffect(Handle<Node> effect);

    Shared<api::Stage> stageInfo;
    Parts parts;
    Handle<CommonMapStageBadge> badge;
    Handle<CommonMapUnit> playerUnit;
    Handle<CommonMapUnit> enemyUnit;
    Stages prevList;
    Stages nextList;
};

} // namespace orvane
