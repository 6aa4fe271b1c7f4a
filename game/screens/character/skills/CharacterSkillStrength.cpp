/*
 * Confirms a rise by one level for both skills and special attacks. OfferFor turns either into an
 * Offer with texts, size, level and cost, so the dialog itself need not know which it shows. Ask
 * opens it with that offer, and Initialize fills in the levels and one item per cost entry, then
 * decides whether OK can be pressed.
 */
#include "game/screens/character/skills/CharacterSkillStrength.h"

#include "engine/scene/Template.h"
#include "game/data/character/CharacterSkillData.h"
#include "game/data/items/Materials.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

struct StrengthParts {
    Part<Text> explanation{"Explanation"};
    Part<Text> levelBefore{"BeforeLevel"};
    Part<Text> levelAfter{"AfterLevel"};
    Part<Node> materials{"ItemContent"};
    Part<Button> cancel{"CancelButton"};
    Part<Button> ok{"OkButton"};
};

struct MaterialParts {
    Part<Image> icon{"Item"};
    Part<Text> cost{"ConsumptionSum"};
    Part<Text> held{"PossessionSum"};
};

constexpr char strengthContent[] = "CharacterSpecialAttackStrengthPanel";
constexpr char materialTemplate[] = "SpecialAttackStrengtItem";
const auto characterSkillStrengthCheck = PartsCheck::Of<StrengthParts>(Archives::characterDetail, strengthContent);
const auto materialCheck = PartsCheck::Of<MaterialParts>(Archives::characterDetail, materialTemplate);

constexpr Color shortColor = Color::FromHex(0xE6003E);

// Holding exactly the cost is enough. OK and the colour of the held number both use this test, so
// they cannot disagree about an item.
bool IsHeld(const api::RequestParamMaterial& material) {
    return CountMaterial(material.material_id) >= material.number;
}

// Works for any type with Enhances() and Level(). A row's level is the one it leads to: at level 3
// the rows with level 4 are the cost. No such row gives an empty cost. The sum is taken in 64
// bits, so the highest int cannot overflow.
std::vector<api::RequestParamMaterial> CostOfNextLevel(const auto& talent) {
    std::vector<api::RequestParamMaterial> cost;
    for (const auto& row : talent.Enhances())
        if (row->level == std::int64_t{talent.Level()} + 1) cost.push_back({row->material_id, row->number});
    return cost;
}

} // namespace

CharacterSkillStrength::Offer CharacterSkillStrength::OfferFor(const CharacterSkillData& skill) {
    return {.title = Localization::GetText(Labels::KEY_CHARA_175),
            .explanation = Localization::GetText(Labels::KEY_CHARA_176),
            .size = DialogSizeType::MEDIUM,
            .countFormat = Localization::GetText(Labels::KEY_PVP_006),
            .level = skill.Level(),
            .cost = CostOfNextLevel(skill)};
}

CharacterSkillStrength::Offer CharacterSkillStrength::OfferFor(const SpecialAttackData& attack) {
    return {.title = "必殺技強化確認",
            .explanation = "以下のアイテムを使用し、必殺技の強化をおこないます。",
            .size = DialogSizeType::SMALL,
            .countFormat = Markup("{0}"),
            .level = attack.Level(),
            .cost = CostOfNextLevel(attack)};
}

Task<bool> CharacterSkillStrength::Ask(Offer offer) {
    // Any answer but Ok gives false, so closing the dialog spends nothing.
    co_return co_await OpenDialog<CharacterSkillStrength>(strengthContent, offer.size, offer).Answer() ==
        DialogAnswer::Ok;
}

void CharacterSkillStrength::Initialize() {
    const auto parts = BindParts<StrengthParts>(Front());
    SetText(offer.title);
    SetAnswerButton(*parts.cancel, DialogAnswer::No);
    SetAnswerButton(*parts.ok, DialogAnswer::Ok);
    parts.explanation->SetText(offer.explanation);
    parts.levelBefore->SetText(fmt::format("Lv.{}", offer.level));
    parts.levelAfter->SetText(fmt::format("Lv.{}", std::int64_t{offer.level} + 1));
    for (const auto& material : offer.cost) AddMaterial(*parts.materials, material);
    // all_of is true for an empty cost, so OK would then be usable. The highest level is held back
    // earlier, by the level-up button of SkillExplanation.
    parts.ok->SetInteractable(std::ranges::all_of(offer.cost, IsHeld));
}

void CharacterSkillStrength::AddMaterial(Node& row, const api::RequestParamMaterial& material) const {
    const auto parts = BindParts<MaterialParts>(Instantiate(materialTemplate, row));
    // Needs a master row for every material in the cost, since the result is dereferenced
    // directly.
    ShowSprite(parts.icon, MasterContainer::GetMaterialMaster(material.material_id)->resource_path);
    parts.cost->SetText(Format(offer.countFormat, material.number));
    parts.held->SetText(std::to_string(CountMaterial(material.material_id)));
    // The colour is set only when too few are held; otherwise the template's own stays.
    if (!IsHeld(material)) parts.held->SetColor(shortColor);
}

} // namespace orvane
