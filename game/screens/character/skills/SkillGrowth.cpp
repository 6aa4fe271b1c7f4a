/*
 * Runs the dialogs and server requests by which a character's skill slot is filled, or a skill or
 * special attack rises by one level. The three coroutines at the end hold the input, await the
 * player's answer, send a request made from the same data that the dialog showed, and hand `Send`
 * a function that puts the response into the user's store. A dialog left without consent, or a
 * request without an answer, ends them with false. Raising uses one dialog for both kinds of
 * talent: `OfferFor` turns either into an `Offer`, whose cost is displayed, compared with what the
 * player holds, and finally sent.
 */
#include "game/screens/character/skills/SkillGrowth.h"

#include "engine/scene/Template.h"
#include "game/data/character/CharacterData.h"
#include "game/data/character/CharacterSkillData.h"
#include "game/data/items/Materials.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/server/Send.h"
#include "game/server/requests/CharacterRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/ChoiceDialog.h"
#include "game/ui/icon/ShowSprite.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

// Lists the held materials that teach a skill, to choose one by its id.
class CharacterSkillGivingSelect : public ChoiceDialog<int> {
public:
    static CharacterSkillGivingSelect& Create();

private:
    void Initialize() override;
    void AddRow(Node& list, const api::UserMaterial& material);
};

struct GivingSelectParts {
    Part<Node> list{"ScrollList"};
    Part<Node> rows{"Content"};
    Part<Node> empty{"Empty"};
    Part<Button> emptyOk{"EmptyOkButton"};
};

struct RowParts {
    Part<Image> icon{"SkillIcon"};
    Part<Text> name{"SkillName"};
    Part<Text> held{"PossessionSum"};
    Part<Text> description{"Explanation"};
};

constexpr char givingSelectContent[] = "CharacterSkillGivingSelectPanel";
constexpr char rowTemplate[] = "CharacterSkillGivingPanel";
// The check and `Create` use the same name constant, so a renamed panel has to be changed in one
// place only.
const auto characterSkillGivingSelectCheck =
    PartsCheck::Of<GivingSelectParts>(Archives::characterDetail, givingSelectContent);
const auto characterSkillGivingSelectRowCheck = PartsCheck::Of<RowParts>(Archives::characterDetail, rowTemplate);

CharacterSkillGivingSelect& CharacterSkillGivingSelect::Create() {
    return OpenDialog<CharacterSkillGivingSelect>(givingSelectContent, DialogSizeType::MEDIUM);
}

// Fills the list first and then decides by its rows whether the list or the note for an empty one
// is seen.
void CharacterSkillGivingSelect::Initialize() {
    const auto parts = BindParts<GivingSelectParts>(Front());
    SetText(Localization::GetText(Labels::KEY_CHARA_171));
    SetAnswerButton(*parts.emptyOk, DialogAnswer::Closed);

    using CommonConstant::MATERIAL_EFFECT_TYPE;
    // A record can remain with a count of 0 once its material is used up. Such records get no row,
    // so a material with number 0 cannot be chosen.
    for (const auto& material : UserContainer::GetUserMaterialSelectList(MATERIAL_EFFECT_TYPE::CHARACTER_SKILL_EQUIP))
        if (material->number > 0) AddRow(*parts.rows, *material);
    // The rows are counted, not the records: two records that both have number 0 leave no child,
    // and the empty panel appears. This needs `Content` to come without children of its own in the
    // template, since those would count as rows.
    parts.list.SetActive(parts.rows->ChildCount() > 0);
    parts.empty.SetActive(parts.rows->ChildCount() == 0);
}

// Needs a master record for the material, which supplies the icon, name and description. Only the
// count comes from the player's own record.
void CharacterSkillGivingSelect::AddRow(Node& list, const api::UserMaterial& material) {
    const auto master = MasterContainer::GetMaterialMaster(material.material_id);
    Node& row = Instantiate(rowTemplate, list);
    row.SetName(fmt::format("CharacterSkillG_{}", material.material_id));

    const auto parts = BindParts<RowParts>(row);
    ShowSprite(parts.icon, master->resource_path);
    parts.name->SetText(master->name);
    parts.held->SetText(std::to_string(material.number));
    parts.description->SetText(master->description);
    // The whole row is the button, so its root node must carry a `Button`. The material's id is
    // the value that `Choose` hands to `GiveSkill`.
    SetChoiceButton(*row.Get<Button>(), material.material_id);
}

// Shows the skill in a slot beside the one that a material would put there, and asks.
class CharacterSkillGivingCheck : public CommonDialogBase {
public:
    // `present` is absent for an empty slot.
    static Task<bool> Ask(Shared<const CharacterSkillData> present, int materialId);

    CharacterSkillGivingCheck(Shared<const CharacterSkillData> present, int materialId)
        : present(std::move(present)), materialId(materialId) {}

private:
    void Initialize() override;

    // Null for an empty slot, which `Initialize` tests in each place where the two cases differ.
    Shared<const CharacterSkillData> present;
    int materialId;
};

// One side of the comparison. Both sides have the same three children apart from a prefix:
// "Before" binds "BeforeSkillIcon", "After" binds "AfterSkillIcon", and so on. A child renamed in
// the panel must keep this pattern on both sides.
struct SkillParts {
    explicit SkillParts(const std::string& side)
        : icon(side + "SkillIcon"), name(side + "SkillName"), text(side + "SkillExplanation") {}

    void Show(const CharacterSkillData& skill) const {
        ShowSprite(icon, skill.ResourcePath());
        name->SetText(skill.Name());
        text->SetText(skill.FlavorText());
    }

    Part<Image> icon;
    Part<Text> name;
    Part<Text> text;
};

struct GivingCheckParts {
    Part<Text> explanation{"Explanation"};
    Part<Node> skills{"SKillFramePanel"};
    SkillParts before{"Before"};
    SkillParts after{"After"};
    Part<Node> emptyNote{"BeforeSkillExplanationEmpty"};
    Part<Button> cancel{"CancelButton"};
    Part<Button> ok{"OkButton"};
};

constexpr char givingCheckContent[] = "CharacterSkillGivingCheckPanel";
const auto characterSkillGivingCheckCheck =
    PartsCheck::Of<GivingCheckParts>(Archives::characterDetail, givingCheckContent);

constexpr float liftUnderOneLine = 20;

// Suspends until the dialog is answered. Anything other than Ok counts as a refusal, so a new kind
// of answer would not spend the material by accident.
Task<bool> CharacterSkillGivingCheck::Ask(Shared<const CharacterSkillData> present, int materialId) {
    co_return co_await OpenDialog<CharacterSkillGivingCheck>(givingCheckContent, DialogSizeType::MEDIUM, present,
                                                             materialId)
            .Answer() == DialogAnswer::Ok;
}

// Whether the slot is filled selects the title, the explanation, the height of the skill frames
// and the note in place of the old skill.
void CharacterSkillGivingCheck::Initialize() {
    const auto parts = BindParts<GivingCheckParts>(Front());
    SetAnswerButton(*parts.cancel, DialogAnswer::No);
    SetAnswerButton(*parts.ok, DialogAnswer::Ok);

    SetText(Localization::GetText(present ? Labels::KEY_CHARA_173 : Labels::KEY_CHARA_171));
    parts.explanation->SetText(Localization::GetText(present ? Labels::KEY_CHARA_174 : Labels::KEY_CHARA_172));
    // An empty slot moves the frames to y = 20, a filled one to y = 0. The position is set in both
    // cases, so it does not depend on where the template has them.
    parts.skills->SetLocalPosition({0, present ? 0 : liftUnderOneLine});
    parts.emptyNote.SetActive(!present);
    // Without a present skill the parts of this side are left as the template has them, and the
    // note enabled above stands for it.
    if (present) parts.before.Show(*present);
    // The material's `effect` identifies the skill it teaches. The `CharacterSkillData` made from
    // it serves only to show the result, as the player does not own that skill yet.
    parts.after.Show(CharacterSkillData(MasterContainer::GetMaterialMaster(materialId)->effect));
}

// Asks whether a skill or a special attack shall rise by one level. OK works only when the player holds all of the
// cost.
class CharacterSkillStrength : public CommonDialogBase {
public:
    // Holds what differs between raising a skill and raising a special attack, so that the dialog
    // itself needs no case for either. A further kind of talent needs only another `OfferFor`.
    struct Offer {
        Caption title;
        Caption explanation;
        DialogSizeType size;
        Markup countFormat;
        int level; // The present one.
        std::vector<api::RequestParamMaterial> cost;
    };

    static Offer OfferFor(const CharacterSkillData& skill);
    static Offer OfferFor(const SpecialAttackData& attack);
    static Task<bool> Ask(Offer offer);

    explicit CharacterSkillStrength(Offer offer) : offer(std::move(offer)) {}

private:
    void Initialize() override;
    void AddMaterial(Node& row, const api::RequestParamMaterial& material) const;

    Offer offer;
};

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

// Holding exactly the cost is enough: 5 held for a cost of 5 passes, 4 held does not.
bool IsHeld(const api::RequestParamMaterial& material) {
    return CountMaterial(material.material_id) >= material.number;
}

// Rows are keyed by the level they lead to, not the one they start from: a talent at level 3
// collects the rows with level 4. There may be several, one for each material. At the highest
// level no row matches and the cost is empty. The sum is made in 64 bits, so the largest `int`
// does not overflow.
std::vector<api::RequestParamMaterial> CostOfNextLevel(const auto& talent) {
    std::vector<api::RequestParamMaterial> cost;
    for (const auto& row : talent.Enhances())
        if (row->level == std::int64_t{talent.Level()} + 1) cost.push_back({row->material_id, row->number});
    return cost;
}

CharacterSkillStrength::Offer CharacterSkillStrength::OfferFor(const CharacterSkillData& skill) {
    return {.title = Localization::GetText(Labels::KEY_CHARA_175),
            .explanation = Localization::GetText(Labels::KEY_CHARA_176),
            .size = DialogSizeType::MEDIUM,
            .countFormat = Localization::GetText(Labels::KEY_PVP_006),
            .level = skill.Level(),
            .cost = CostOfNextLevel(skill)};
}

// Here the count format is the bare "{0}", so a cost of 5 reads "5", while a skill takes its
// format from the localized texts.
CharacterSkillStrength::Offer CharacterSkillStrength::OfferFor(const SpecialAttackData& attack) {
    return {.title = "必殺技強化確認",
            .explanation = "以下のアイテムを使用し、必殺技の強化をおこないます。",
            .size = DialogSizeType::SMALL,
            .countFormat = Markup("{0}"),
            .level = attack.Level(),
            .cost = CostOfNextLevel(attack)};
}

// `offer` is passed on as a copy that the dialog keeps. The caller still has its own, from which
// it builds the request afterwards.
Task<bool> CharacterSkillStrength::Ask(Offer offer) {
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
    // `all_of` is true for an empty range, so an offer without cost leaves OK enabled.
    parts.ok->SetInteractable(std::ranges::all_of(offer.cost, IsHeld));
}

// Uses the same `IsHeld` as the OK button, so a disabled OK goes together with at least one count
// in the warning colour.
void CharacterSkillStrength::AddMaterial(Node& row, const api::RequestParamMaterial& material) const {
    const auto parts = BindParts<MaterialParts>(Instantiate(materialTemplate, row));
    ShowSprite(parts.icon, MasterContainer::GetMaterialMaster(material.material_id)->resource_path);
    parts.cost->SetText(Format(offer.countFormat, material.number));
    parts.held->SetText(std::to_string(CountMaterial(material.material_id)));
    if (!IsHeld(material)) parts.held->SetColor(shortColor);
}

// The answer carries the whole character, which replaces the stored one. The two enhancing
// requests return only the talent that changed.
void StoreGivenSkill(const api::CharacterEditSkillRequest::ResponseParam& answer) {
    UserContainer::SetCharacter(answer.character);
    StoreMaterials(answer.user_material);
}

void StoreSpecialAttack(const api::CharacterEnhanceSpecialAttackRequest::ResponseParam& answer) {
    // The owner is looked up by the id in the answer. If the store lacks that character, the
    // talent is skipped but the materials are still updated.
    if (const auto character = UserContainer::GetCharacter(answer.user_special_attack.user_character_id))
        character->SetSpecialAttack(answer.user_special_attack);
    StoreMaterials(answer.user_material);
}

} // namespace

// `hold` lives in the coroutine's frame, so it spans both dialogs and the request and ends on
// every path out.
Task<bool> GiveSkill(Shared<CharacterData> character, int slot) {
    const InputHold hold;
    const std::optional<int> material = co_await CharacterSkillGivingSelect::Create().Choose();
    // The second dialog opens only if a material was chosen, as `||` stops at the first true
    // operand. Declining there ends the whole course; it does not lead back to the list.
    if (!material || !co_await CharacterSkillGivingCheck::Ask(character->GetCharacterSkill(slot), *material))
        co_return false;

    // The server counts slots from 1, the game from 0: slot 0 is sent as 1.
    const api::CharacterEditSkillRequest request{
        {.user_character_id = character->UserCharacterId(), .slot_number = slot + 1, .material_id = *material}};
    if (!co_await ShowWaitingFor(Send(request, &StoreGivenSkill))) co_return false;
    // Reached only after the server has answered, so a failed request stays without the sound.
    AppSound::PlaySe(AppSound::se_chara_skillset, "Strength");
    co_return true;
}

// The slot must hold a skill, as `OfferFor` is given the dereferenced pointer. `GiveSkill` is the
// one that accepts an empty slot.
Task<bool> EnhanceSkill(Shared<CharacterData> character, int slot) {
    const InputHold hold;
    const auto skill = character->GetCharacterSkill(slot);
    const auto offer = CharacterSkillStrength::OfferFor(*skill);
    if (!co_await CharacterSkillStrength::Ask(offer)) co_return false;

    // The slot is captured from the call and passed on beside the returned skill, which is why
    // this is a lambda and not a plain function like the other two.
    const auto store = [slot](const api::CharacterEnhanceSkillRequest::ResponseParam& answer) {
        if (const auto owner = UserContainer::GetCharacter(answer.user_skill.user_character_id))
            owner->SetCharacterSkill(answer.user_skill, slot);
        StoreMaterials(answer.user_material);
    };
    // Sends the very cost that the player agreed to, without working it out again after the
    // dialog.
    const api::CharacterEnhanceSkillRequest request{{skill->UserSkillId(), offer.cost}};
    co_return bool(co_await ShowWaitingFor(Send(request, store)));
}

// The battle mode selects which special attack is raised, and that attack must exist. Storing
// needs no mode, because `SetSpecialAttack` takes the returned record alone.
Task<bool> EnhanceSpecialAttack(Shared<CharacterData> character, CommonConstant::BATTLE_MODE mode) {
    const InputHold hold;
    const auto attack = character->GetSpecialAttack(mode);
    const auto offer = CharacterSkillStrength::OfferFor(*attack);
    if (!co_await CharacterSkillStrength::Ask(offer)) co_return false;

    const api::CharacterEnhanceSpecialAttackRequest request{{attack->UserSpecialAttackId(), offer.cost}};
    co_return bool(co_await ShowWaitingFor(Send(request, &StoreSpecialAttack)));
}

} // namespace orvane
