/*
 * Lets the player choose experience materials and sends them to be eaten. The state lies in
 * `meal`: buttons change it, and `ShowChoice` then redraws counts, buttons and gauge from it.
 * `Reset` builds a new meal from the stored state on opening, after feeding and on closing. The
 * subclass supplies the eater, the request and the preview of values.
 */
#include "game/ui/growth/LevelUpPanel.h"

#include "engine/scene/Template.h"
#include "game/data/master/MasterContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/ui/InputLock.h"
#include "game/ui/growth/LevelGauge.h"
#include "game/ui/icon/ShowSprite.h"
#include "game/ui/view/CompleteEvents.h"

namespace orvane {

namespace {

struct StageParts {
    Part<Node> effects{"CanvasEffect"};
    Part<Node> badge{"LevelUpIcon"};
};

const auto levelUpPanelCheck = PartsCheck::Of<LevelUpPanel::Parts>(Archives::characterDetail, "DetailLevelUpPanel");
const auto stageCheck = PartsCheck::Of<StageParts>(Archives::characterDetail, "DetailStage");

constexpr float unheldOpacity = 0.4f;

// Also one that the player has never had, so that every row shows what it is for.
MasterRow<api::CacheMasterMaterial> MaterialOfRow(const ExperienceMeal& meal, int row, int effectType) {
    // An id of 0 means that the meal knows no material for this row. The rarity then decides: row
    // 0 looks for rarity 1.
    if (const int id = meal.RowAt(row).materialId) return MasterContainer::GetMaterialMaster(id);
    for (const auto& material : MasterContainer::GetMaterialMasterList(effectType))
        if (material->rarity == row + 1) return material;
    return nullptr;
}

} // namespace

void LevelUpPanel::Open() {
    GetNode().SetActive(true);
    // Played after the node is active, and `Reset` then drops whatever choice was left.
    PlayNamed(GetNode(), "Begin");
    Reset();
}

void LevelUpPanel::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    // The gauge lies on the detail and not below this panel, so it stays visible when the panel
    // hides.
    gauge = detail->GetBelow<LevelGauge>();
    for (int index = 0; index < ExperienceMeal::rowCount; ++index) BindRow(index);

    parts.reset->Clicked.Connect(this, [this] { Reset(); });
    parts.selectAll->Clicked.Connect(this, [this] {
        meal.SelectAll();
        ShowChoice();
    });
    parts.ok->Clicked.Connect(this, [this] { Start(SendChoice()); });
    parts.close->Clicked.Connect(this, [this] { Close(); });
}

void LevelUpPanel::BindRow(int index) {
    const Node& root = GetNode();
    // Rows count from 0 and nodes from 1: index 0 gives "Material1/Icon" and "NumberMaX1". The
    // spelling must match the nodes exactly.
    const auto numbered = [index](std::string_view name) { return fmt::format("{}{}", name, index + 1); };
    rows[index] = {.icon{root, numbered("Material") + "/Icon"},
                   .name{root, numbered("Material") + "/Name"},
                   .effect{root, numbered("Material") + "/Effect"},
                   .held{root, numbered("NumberMaX")},
                   .chosen{root, numbered("SelectSum")},
                   .minus{root, numbered("MinusButton")},
                   .plus{root, numbered("PlusButton")}};
    BindStep(*rows[index].minus, index, -1);
    BindStep(*rows[index].plus, index, 1);
}

void LevelUpPanel::BindStep(Button& button, int row, int by) {
    // Makes the same handler for either method of the meal: `Step` for a click, `StepHeld` for a
    // long press.
    const auto stepBy = [this, row, by](void (ExperienceMeal::*step)(int, int)) {
        return Button::ClickCallBack(this, [this, row, by, step](Button&) {
            (meal.*step)(row, by);
            ShowChoice();
            if (by > 0) OnMaterialAdded();
        });
    };
    button.SetOnClickEvent(stepBy(&ExperienceMeal::Step));
    button.SetOnLongClickLoopEvent(stepBy(&ExperienceMeal::StepHeld));
}

void LevelUpPanel::Reset() {
    // Asks the subclass again, so level and held amounts come from the store and nothing is
    // chosen.
    meal = ExperienceMeal(Eater(), effectType);
    ShowMaterials();
    ShowChoice();
}

void LevelUpPanel::ShowMaterials() {
    for (int index = 0; const Row& row : rows) {
        const auto material = MaterialOfRow(meal, index, effectType);
        // The index moves on here, after `MaterialOfRow` has used it for the same row.
        const int held = meal.RowAt(index++).held;
        ShowSprite(row.icon, material ? material->resource_path : "");
        row.icon.GetNode().SetOpacity(held > 0 ? 1 : unheldOpacity);
        row.name->SetText(material ? material->name : "---");
        row.effect->SetText(material ? fmt::format("EXP +{}", material->effect) : "");
        row.held->SetText(std::to_string(held));
    }
}

// Must follow each change of `meal`, since the buttons' limits and the preview are set only here.
void LevelUpPanel::ShowChoice() {
    for (int index = 0; const Row& row : rows) {
        const int chosen = meal.RowAt(index).chosen;
        row.chosen->SetText(std::to_string(chosen));
        row.minus->SetInteractable(chosen > 0);
        row.plus->SetInteractable(meal.CanAdd(index++));
    }
    parts.selectAll->SetInteractable(meal.CanAddAny());
    parts.reset->SetInteractable(!meal.IsEmpty());
    parts.ok->SetInteractable(!meal.IsEmpty());

    const LevelProgress outcome = meal.Outcome();
    if (meal.IsEmpty())
        gauge->Show(meal.Eater());
    else
        gauge->Preview(meal.Eater(), outcome);
    // Values are previewed only for a higher level: from 10 to 12 passes 12, while staying at 10
    // passes none and hides them.
    const bool rises = !meal.IsEmpty() && outcome.level > meal.Eater().Level();
    PreviewValues(rises ? std::optional(outcome.level) : std::nullopt);
}

Routine LevelUpPanel::SendChoice() {
    const InputHold hold;
    // Read before feeding, because `Reset` replaces the meal and with it the old level.
    const int levelBefore = meal.Eater().Level();
    // After a refusal the choice stays as it was, and nothing is celebrated.
    if (!co_await Feed(meal.Materials())) co_return;

    Reset();
    const bool roseInLevel = meal.Eater().Level() > levelBefore;
    Celebrate(roseInLevel);
    OnFed(roseInLevel);
}

void LevelUpPanel::Celebrate(bool roseInLevel) {
    const auto stage = BindParts<StageParts>(*detail);
    Node& effect = Instantiate("eff_strength_LevelUp", *stage.effects);
    effect.MoveToBack();
    // The effect removes itself when its particles have finished, so each feeding can add a new
    // one.
    effect.Add<ParticleSystemCompleteEvent>().SetAnimationFinishFunction({&effect, [&effect] { effect.Destroy(); }});
    if (!roseInLevel) return;

    stage.badge.SetActive(true);
    PlayNamed(*stage.badge, "LevelUpTween");
}

void LevelUpPanel::Close() {
    // Returns the gauge and the values to the present state before hiding, since they belong to
    // the detail and would keep the preview.
    Reset();
    GetNode().SetActive(false);
    // Fired last, so listeners already find `IsOpen` false.
    Closed.Fire();
}

} // namespace orvane
