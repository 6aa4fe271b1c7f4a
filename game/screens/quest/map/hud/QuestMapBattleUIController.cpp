#include "game/screens/quest/map/hud/QuestMapBattleUIController.h"

#include "game/battle/field/clockbreak/GuardianGauge.h"
#include "game/battle/hud/CommonBattleLimitTime.h"
#include "game/data/quest/MapPartyData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/quest/map/hud/QuestMapStatusInfo.h"
#include "game/ui/Button.h"

namespace orvane {

namespace {

struct HudParts {
    Part<CommonBattleLimitTime> limitTime{"LimitTime"};
    Part<Button> bulletTime{"LimitTime"};
    Part<Node> gearAura{"LimitTime/BaseEffect"};
    Part<GuardianGauge> guardian{"Guardian"};
    Part<Node> autoSelect{"AutoBtn"};
    Part<Node> info{"Info"};
    Part<Button> menu{"MenuBtn"};
};

const auto questMapBattleUICheck = PartsCheck::Of<HudParts>(Archives::questMap, "QuestMapHud");

} // namespace

void QuestMapBattleUIController::OnCreate() {
    const auto parts = BindParts<HudParts>(GetNode());
    limitTime = parts.limitTime;
    guardian = parts.guardian;
    autoSelect = parts.autoSelect->Add<QuestMapAutoSelect>();
    statusInfo = parts.info->Add<QuestMapStatusInfo>();
    parts.bulletTime->SetEnabled(false);
    parts.gearAura.SetActive(false);
    menu = *parts.menu;
    menu->Clicked.Connect(this, [this] { MenuClicked.Fire(); });
    SetButtonsInteractable(true);
    ShowRun();
}

void QuestMapBattleUIController::StartAnim() {
    PlayNamed(GetNode(), "In");
}

void QuestMapBattleUIController::SetButtonsInteractable(bool value) {
    value = value && !IsInitialTutorialRunning();
    menu->SetInteractable(value);
    autoSelect->SetButtonsInteractable(value);
}

void QuestMapBattleUIController::ShowRun() {
    const api::GearGauge gear = MapPartyData::GetGearGauge();
    const float gearShare = gear.max > 0 ? float(gear.num) / float(gear.max) : 0;
    limitTime->SetLimitTime(std::ceil(MapPartyData::GetInvincibleTime() / 10.f) / 100);
    limitTime->SetGearGauge(gearShare);
    Part<Node>(limitTime->GetNode(), "gaugeBlink").SetActive(gearShare >= 1);

    guardian->SetGuardianExp(MapPartyData::GetGuardianExp(), MapPartyData::GetGuardianExpMax());
    statusInfo->SetMapInfoBuffItem(MapShareData::GetBuffItemList());
    statusInfo->SetTreasure(MapShareData::GetTreasureBoxList());
    autoSelect->InitAutoSelect(MapShareData::QuestMapAutoMode());
}

} // namespace orvane
