/*
 * Shows one guardian at a time out of a list, with its abilities, basic information and growth,
 * and starts feeding and limit breaks. Open creates the panel and hands over the list; ShowEntry
 * redraws everything for the current index. Feeding and limit breaks both end in ShowEntry, which
 * reads the guardian anew through Shown. While the feeding panel is open, browsing is off.
 */
#include "game/screens/equipment/guardian/GuardianDetail.h"

#include "engine/scene/Template.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/growth/LimitBreakCost.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/screens/equipment/guardian/GuardianGearAbility.h"
#include "game/screens/equipment/guardian/GuardianLevelUp.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/button/CommonTabGroupController.h"
#include "game/ui/growth/LevelGauge.h"
#include "game/ui/growth/LimitBreakExecute.h"
#include "game/ui/growth/LimitBreakView.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

struct GuardianDetail::Parts {
    Part<Node> figure{"Figure"};
    Part<Text> name{"GuardianName"};
    Part<Image> attribute{"NamePlate/AttributeIcon"};
    Part<Image> attributeSign{"NamePlate/AttributePictIcon"};

    Part<LevelGauge> gauge{"LevelGauge"};
    Part<Text> shield{"SldText"};
    Part<Text> limitBreaks{"LimitBreakText"};
    Part<Text> orbs{"OrbText"};
    Part<Image> orbIcon{"OrbIcon"};
    Part<Node> limitMarks{"LimitBreakIconPanel"};
    Part<Button> levelUp{"ExpValueUpButton"};
    Part<Button> limitBreak{"LimitBreakButton"};

    Part<Node> levelUpPanel{"GuardianLevelUpPanel"};
    Part<Node> infoPanel{"GuardianInfoPanel"};
    Part<CommonTabGroupController> tabs{"InfoTabs"};
    Part<Node> abilityPanel{"GearAbilityPanel"};
    Part<Node> basicInfoPanel{"BasicInfoPanel"};
    Part<Text> nickname{"NicknameName"};
    Part<Text> world{"WorldName"};
    Part<Text> flavor{"FlavorText"};
    Part<Text> voiceActor{"VoiceActor"};
    Part<Text> illustrator{"Illustrator"};
};

namespace {

// The "before" texts are filled from the values handed to CelebrateLimitBreak, the "after" texts
// from the guardian as it is by then.
struct LimitBreakResultParts {
    Part<Text> countBefore{"BeforeLimitBreakNum"};
    Part<Text> countAfter{"AfterLimitBreakNum"};
    Part<Text> levelMaxBefore{"BeforeLvMaxNum"};
    Part<Text> levelMaxAfter{"AfterLvMaxNum"};
};

constexpr char guardianDetailTemplate[] = "GuardianDetailPanel";
constexpr char resultTemplate[] = "GuardianLimitBreakPanel";
constexpr float figureScale = 0.82f; // The stage is cut for a character's half figure; a guardian is shown whole.

const auto guardianDetailCheck =
    PartsCheck::Of<GuardianDetail::Parts>(Archives::guardianDetail, guardianDetailTemplate);
const auto resultCheck = PartsCheck::Of<LimitBreakResultParts>(Archives::guardianDetail, resultTemplate);

// All its breaks are paid with the material of the first. 0 for a guardian that has none.
int OrbIdOf(const GuardianData& guardian) {
    const auto rows = MasterContainer::GetGuardianLimitBreakMasterList(guardian.GuardianId());
    return rows.empty() ? 0 : rows.front()->material_id;
}

// Both conditions must hold: at 4 breaks of 4 the answer is no, however many orbs there are, and
// below the limit a plan with a cost of 0 counts as no break.
bool CanBreakLimit(const GuardianData& guardian) {
    return guardian.UpperCount() < guardian.UpperLimit() && GuardianLimitBreakPlan(guardian, guardian.Orb()).cost > 0;
}

} // namespace

Task<LoadedAssets> GuardianDetail::LoadResources() {
    LoadedAssets assets = co_await LoadWith(Archives::guardianDetail);
    // The icons of a guardian's abilities lie in its own archive.
    std::vector<std::string> paths;
    // Takes in each guardian the user has, not just the one shown first, so this load grows with
    // the collection.
    for (const auto& guardian : UserContainer::GetGuardianList()) paths.push_back(guardian->ResourcePath());
    assets.Add(co_await AppAssetManager::Load(std::move(paths)));
    co_return assets;
}

GuardianDetail& GuardianDetail::Open(Node& canvas, Guardians guardians, Callback<std::int64_t> closed) {
    auto& detail = Instantiate(guardianDetailTemplate, canvas).Add<GuardianDetail>(std::move(guardians));
    // The count is read from the component's own list because the argument was moved into it on
    // the line before.
    detail.Begin(std::ssize(detail.guardians), std::move(closed));
    return detail;
}

GuardianDetail::GuardianDetail(Guardians guardians) : guardians(std::move(guardians)) {}

// Defined here because a unique_ptr can only delete Parts where the type is complete, and Parts is
// laid out in this file.
GuardianDetail::~GuardianDetail() = default;

void GuardianDetail::OnCreate() {
    parts = std::make_unique<Parts>(BindParts<Parts>(GetNode()));
    parts->figure->SetScale(figureScale);

    abilities = parts->abilityPanel->Add<GuardianGearAbility>();
    // Shown is called again when the signal fires, so the panel gets the guardian of that moment
    // and not the one from creation.
    abilities->Equipped.Connect(this, [this] { abilities->Show(Shown()); });
    parts->tabs->Changed.Connect(this, [this](int tab) {
        parts->abilityPanel.SetActive(tab == 0);
        parts->basicInfoPanel.SetActive(tab == 1);
    });

    levelUp = parts->levelUpPanel->Add<GuardianLevelUp>(GetNode());
    // Feeding can change more than the gauge, so the whole entry is redrawn.
    levelUp->Fed.Connect(this, [this] { ShowEntry(); });
    levelUp->Closed.Connect(this, [this] { SetLevellingUp(false); });
    // Browsing is switched off before the panel is given its id, so the guardian shown stays the
    // one being fed.
    parts->levelUp->Clicked.Connect(this, [this] {
        SetLevellingUp(true);
        levelUp->Initialize(ShownId());
    });
    parts->limitBreak->Clicked.Connect(this, [this] { OnClickLimitBreak(); });

    // The header is hidden for as long as this panel is open; OnClose brings it back. There may be
    // no header, hence the test in both places.
    if (const Handle<CommonHeader> header = CommonHeader::Instance()) header->HideAtOnce();
}

// The user's stored record comes first, as it carries the current growth. A guardian the user
// doesn't have falls back to the entry passed to Open. Callers fetch it again after a change
// instead of keeping the pointer.
Shared<GuardianData> GuardianDetail::Shown() const {
    const Shared<GuardianData> stored = UserContainer::GetGuardian(ShownId());
    return stored ? stored : guardians.at(Index());
}

std::int64_t GuardianDetail::ShownId() const {
    return guardians.at(Index())->UserGuardianId();
}

std::string GuardianDetail::ShownArchive() const {
    return Shown()->ResourcePath();
}

void GuardianDetail::ShowEntry() {
    const Shared<GuardianData> guardian = Shown();
    parts->name->SetText(guardian->MasterData()->name);
    ShowSprite(parts->attribute, SpriteConstant::GetAttrBaseSpriteName(guardian->Attribute()));
    ShowSprite(parts->attributeSign, SpriteConstant::GetAttrPictSpriteName(guardian->Attribute()));
    abilities->Show(guardian);
    ShowBasicInfo(*guardian);
    // Draws the values that growth changes, and decides whether the two growth buttons can be
    // pressed.
    ShowGrowth();
}

void GuardianDetail::OnClose() {
    if (const Handle<CommonHeader> header = CommonHeader::Instance()) header->ShowAtOnce();
}

void GuardianDetail::ShowBasicInfo(const GuardianData& guardian) {
    const auto& master = guardian.MasterData();
    parts->nickname->SetText(master->nickname);
    parts->world->SetText(guardian.WorldName());
    parts->flavor->SetText(master->flavor_text);
    // An empty voice actor is shown as a dash, so the line is never blank.
    parts->voiceActor->SetText(master->voice_actor.empty() ? "－" : master->voice_actor);
    parts->illustrator->SetText(master->illustrator);
}

void GuardianDetail::ShowGrowth() {
    const Shared<GuardianData> guardian = Shown();
    // One curve serves both the gauge and the test for the level-up button, so the two can't
    // disagree.
    const ExperienceCurve curve = GuardianLevelUp::CurveOf(*guardian);
    parts->gauge->Show(curve);
    parts->shield->SetText(std::to_string(guardian->GetShield()));
    parts->limitBreaks->SetText(std::to_string(guardian->UpperCount()));
    parts->orbs->SetText(std::to_string(guardian->Orb()));
    const auto orb = MasterContainer::GetMaterialMaster(OrbIdOf(*guardian));
    // The material may not be found, for instance for a guardian without limit breaks, whose orb
    // id is 0, so it is tested before its path is read.
    ShowSprite(parts->orbIcon, orb ? orb->resource_path : "");
    ShowLimitBreakMarks(*parts->limitMarks, guardian->UpperCount(), guardian->UpperLimit());
    parts->levelUp->SetInteractable(ExperienceMeal(curve, GuardianLevelUp::effectType).IsPossible());
    parts->limitBreak->SetInteractable(CanBreakLimit(*guardian));
}

// Takes away the information and both growth buttons together with browsing, and gives all of them
// back when the feeding panel closes.
void GuardianDetail::SetLevellingUp(bool value) {
    SetBrowsing(!value);
    parts->infoPanel.SetActive(!value);
    parts->levelUp.SetActive(!value);
    parts->limitBreak.SetActive(!value);
}

void GuardianDetail::OnClickLimitBreak() {
    // The two numbers passed back are the break count and the level cap from before the break; the
    // new ones are read from the guardian later.
    const auto celebrate = [this](int count, int levelMax) { CelebrateLimitBreak(count, levelMax); };
    LimitBreakExecute::Open(Shown(), OrbIdOf(*Shown()), {this, celebrate});
}

void GuardianDetail::CelebrateLimitBreak(int countBefore, int levelMaxBefore) {
    // Redrawn first, so that the detail behind the result already shows the new state.
    ShowEntry();
    const Shared<GuardianData> guardian = Shown();
    // The inner max keeps the upper bound from falling below 0, as std::clamp is undefined when
    // its bounds are reversed. A count of 5 with a limit of 4 becomes 4; with a limit of -1 the
    // bound is 0 and so is the count.
    const int count = std::clamp(guardian->UpperCount(), 0, std::max(guardian->UpperLimit(), 0));
    const auto result = BindParts<LimitBreakResultParts>(
        LimitBreakView::Open(resultTemplate, GetNode(), guardian->ResourcePath(), countBefore, count));
    result.countBefore->SetText(std::to_string(countBefore));
    result.countAfter->SetText(std::to_string(count));
    result.levelMaxBefore->SetText(std::to_string(levelMaxBefore));
    // The new cap comes from the guardian itself, not from the clamped count.
    result.levelMaxAfter->SetText(std::to_string(guardian->LimitBreakLevelMax()));
}

} // namespace orvane
