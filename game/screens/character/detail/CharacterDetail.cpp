/*
 * Shows one character out of a list and keeps the pieces around it in step. Each page goes through
 * ShowEntry, which hands the character to the pieces and then draws numbers and buttons with
 * ShowGrowth. Feeding, equipping, skill changes and limit breaks come back as signals or callbacks
 * that run ShowGrowth again. For the player's own characters Shown() asks the store each time, so
 * whatever a request has stored appears at the next redraw. The current view decides which panels
 * are visible and whether the player can browse.
 */
#include "game/screens/character/detail/CharacterDetail.h"

#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/growth/LimitBreakCost.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/CharacterVoice.h"
#include "game/screens/character/detail/CharacterBasicInfo.h"
#include "game/screens/character/detail/CharacterLevelUp.h"
#include "game/screens/character/detail/CharacterModelView.h"
#include "game/screens/character/detail/CharacterWeaponChange.h"
#include "game/screens/character/detail/LimitBreakSelect.h"
#include "game/screens/character/skills/CharacterSkill.h"
#include "game/server/Send.h"
#include "game/server/requests/QuestRequests.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/InputLock.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/button/ChangeButtonGroup.h"
#include "game/ui/growth/LevelGauge.h"
#include "game/ui/growth/LimitBreakExecute.h"
#include "game/ui/growth/LimitBreakView.h"
#include "game/ui/growth/ValueTexts.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/CharacterMarks.h"
#include "game/ui/icon/ShowSprite.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

// Only declared in the header, so that users of the class need not include the types of the parts.
struct CharacterDetail::Parts {
    Part<Text> name{"CharacterName"};
    Part<Text> nickname{"CharacterNickname"};
    Part<Image> attribute{"NamePlate/AttributeIcon"};
    Part<Image> weaponCategory{"NamePlate/WeaponTypeIcon"};
    Part<RarityImageController> stars{"NamePlate/Stars"};
    Part<Node> limitBreaks{"LimitMarks"};
    Part<Button> helper{"HelperButton"};
    Part<Node> isHelper{"HelperOn"};

    Part<LevelGauge> gauge{"LevelGauge"};
    ValueTexts values{"HpText", "AtkText", "SpdText"};
    Part<Button> levelUp{"ExpValueUpButton"};
    Part<Button> limitBreak{"LimitBreakButton"};

    Part<Node> weaponPanel{"WeaponEquipmentPanel"};
    Part<Node> levelUpPanel{"CharacterLevelUpPanel"};
    Part<Node> infoPanel{"CharacterInfoPanel"};
    Part<ChangeButtonGroup> tabs{"CharacterInfoTab"};
    Part<Node> skillPanel{"SkillPanel"};
    Part<Node> basicInfoPanel{"BasicInfoPanel"};
};

namespace {

using DetailTypes = CharacterDetail::DetailTypes;
using Situation = CommonConstant::CHARACTER_VOICE_SITUATION;

struct LimitBreakResultParts {
    ValueTexts before{"BeforeHPNum", "BeforeATKNum", "BeforeSPDNum"};
    ValueTexts after{"AfterHPNum", "AfterATKNum", "AfterSPDNum"};
};

constexpr char templateName[] = "CharacterDetailPanel";
constexpr char resultTemplate[] = "CharacterLimitBreakPanel";
const auto characterDetailCheck = PartsCheck::Of<CharacterDetail::Parts>(Archives::characterDetail, templateName);
const auto resultCheck = PartsCheck::Of<LimitBreakResultParts>(Archives::limitBreak, resultTemplate);

// Having no user record means nobody's character; otherwise the owner's id is compared with the
// player's.
DetailTypes TypeOf(const CharacterData& character) {
    if (!character.UserData()) return DetailTypes::Master;
    return character.UserData()->user_id == GlobalMemoryData::Player().userId ? DetailTypes::Mine : DetailTypes::Other;
}

void StoreHelper(const api::QuestHelperRegisterRequest::ResponseParam& answer) {
    UserContainer::SetCharacter(answer.user_character);
    // An id of 0 means that no other character was released; storing that record would put an
    // empty character in the store.
    if (answer.release_user_character.user_character_id != 0)
        UserContainer::SetCharacter(answer.release_user_character);
}

} // namespace

Task<LoadedAssets> CharacterDetail::LoadResources() {
    return LoadWith(Archives::weaponDialogs);
}

CharacterDetail& CharacterDetail::Open(Node& canvas, Characters characters, Callback<std::int64_t> closed) {
    auto& detail = Instantiate(templateName, canvas).Add<CharacterDetail>(std::move(characters));
    // Counts the detail's own list, because the argument has already been moved from.
    detail.Begin(std::ssize(detail.characters), std::move(closed));
    return detail;
}

// The type is judged from the member, since the parameter of the same name is empty after the
// move. This needs `characters` to be declared before `type` in the class. An empty list makes
// at(0) throw.
CharacterDetail::CharacterDetail(Characters characters)
    : characters(std::move(characters)), type(TypeOf(*this->characters.at(0))) {}

// Defined here because unique_ptr can destroy Parts only where that type is complete.
CharacterDetail::~CharacterDetail() = default;

// Writes the made-up record into the passed object itself and then puts it in place of the entry
// on the current page. The type stays as the constructor judged it, so a page of nobody's
// character remains Master although it now has user data. That keeps its growth buttons greyed.
void CharacterDetail::SetCharacterDataMax(Shared<CharacterData> character) {
    character->SetUserData(MakeShared<api::UserCharacter>(api::UserCharacter{
        .character_id = character->CharacterId(),
        .level = character->LevelMax(),
        .upper_count = character->UpperLimit(),
        .leader_skill_id = character->LeaderSkillId(),
    }));
    characters.at(Index()) = std::move(character);
    showsGrowthButtons = true;
    ShowEntry();
}

void CharacterDetail::ShowStrengtheningButton() {
    showsGrowthButtons = true;
    ShowGrowth();
}

// Lasts only until the next ShowGrowth, which shows the values of the page's own character again.
void CharacterDetail::UpdateStatusPanel(const CharacterData& character) {
    parts->values.Show(CharacterValues::Of(character));
}

void CharacterDetail::OnCreate() {
    // The parts have to be bound first, as both the pieces and the button handlers are attached to
    // them.
    parts = std::make_unique<Parts>(BindParts<Parts>(GetNode()));
    AddPieces();
    BindButtons();

    const Handle<CommonHeader> header = CommonHeader::Instance();
    // Remembers whether this detail was the one to hide the header, so that OnClose does not bring
    // out a header that was not showing before.
    hidHeader = header && header->State() != SlidingPanel::Proc::None;
    if (hidHeader) header->HideAtOnce();
}

void CharacterDetail::AddPieces() {
    voice = GetNode().Add<CharacterVoice>();
    model = GetNode().Add<CharacterModelView>();
    basicInfo = parts->basicInfoPanel->Add<CharacterBasicInfo>();

    skills = parts->skillPanel->Add<CharacterSkill>();
    skills->Changed.Connect(this, [this] { ShowGrowth(); });
    skills->Enhanced.Connect(this, [this] { voice->Say(*Shown(), Situation::SP_ATTACK_LEVELUP); });

    levelUp = parts->levelUpPanel->Add<CharacterLevelUp>(GetNode());
    levelUp->Closed.Connect(this, [this] { SetView(View::Overview); });
    // The store is up to date before this signal, so Shown() is already the grown character. Gauge
    // and numbers are redrawn after each feeding, while the voice and the beam are kept for a
    // gained level.
    levelUp->Fed.Connect(this, [this](bool roseInLevel) {
        ShowGrowth();
        skills->Initialize(Shown(), true); // A new level may bring a better support action.
        if (!roseInLevel) return;
        voice->Say(*Shown(), Situation::LEVELUP);
        BeamIn(*Stage().picture, ShownArchive());
    });

    weapon = GetNode().Add<CharacterWeaponChange>();
    weapon->ListToggled.Connect(this, [this](bool isOpen) { SetView(isOpen ? View::WeaponList : View::Overview); });
    weapon->WeaponShown.Connect(this, [this](Shared<WeaponData> shown) { model->SetWeapon(std::move(shown)); });
    weapon->Equipped.Connect(this, [this] { ShowGrowth(); });
}

void CharacterDetail::BindButtons() {
    parts->levelUp->Clicked.Connect(this, [this] { OnClickLevelUp(); });
    parts->limitBreak->Clicked.Connect(this, [this] { Start(BreakLimit()); });
    parts->helper->Clicked.Connect(this, [this] { Start(RegisterHelper()); });
    parts->tabs->SetOnChangeCallBack({this, [this] {
                                          // Button 0 is the skills tab; any other index shows the
                                          // basic info.
                                          const bool wantsSkills = parts->tabs->NowSelectButtonIdx() == 0;
                                          parts->skillPanel.SetActive(wantsSkills);
                                          parts->basicInfoPanel.SetActive(!wantsSkills);
                                      }});
}

// The list holds the records as they were given to the detail, and growth goes into the store
// instead, so an own character is looked up there by id. An entry that the store lacks, and one
// that is not the player's, is shown as given.
Shared<CharacterData> CharacterDetail::Shown() const {
    const Shared<CharacterData>& entry = characters.at(Index());
    const auto latest = type == DetailTypes::Mine ? UserContainer::GetCharacter(entry->UserCharacterId()) : nullptr;
    return latest ? latest : entry;
}

std::int64_t CharacterDetail::ShownId() const {
    return Shown()->UserCharacterId();
}

std::string CharacterDetail::ShownArchive() const {
    return Shown()->ResourcePath();
}

void CharacterDetail::ShowEntry() {
    const Shared<CharacterData> character = Shown();
    const bool isMine = type == DetailTypes::Mine;
    // The model must come before the weapon: weapon->Initialize fires WeaponShown, which passes
    // the weapon to the model, and the model compares that weapon with the character it holds.
    model->Initialize(character);
    skills->Initialize(character, isMine);
    basicInfo->Initialize(*character);
    weapon->Initialize(character, isMine);
    // The voice speaks only when a character grows, which only the player's own can do here.
    if (isMine) voice->Prepare(*character);
    ShowName(*character);
    ShowGrowth();
}

void CharacterDetail::OnPictureShown() {
    ReportToInitialTutorial(Tutorial::Step::StrengthShowCharacterDetail);
}

void CharacterDetail::OnClose() {
    if (const Handle<CommonHeader> header = CommonHeader::Instance(); header && hidHeader) header->ShowAtOnce();
}

// Browsing is allowed in the overview alone, because the level-up panel keeps the id it was opened
// with, and paging beneath it would leave the two on different characters. The weapon list hides
// the info panel but keeps the weapon panel; the level up hides both.
void CharacterDetail::SetView(View wanted) {
    view = wanted;
    SetBrowsing(view == View::Overview);
    parts->infoPanel.SetActive(view == View::Overview);
    parts->weaponPanel.SetActive(view != View::LevelUp);
    ShowGrowth();
}

void CharacterDetail::ShowName(const CharacterData& character) {
    parts->name->SetText(character.Name());
    parts->nickname->SetText(character.NickName());
    parts->stars->Initialize(character.Rarity());
    ShowSprite(parts->attribute, SpriteConstant::GetAttrBaseSpriteName(character.Attribute()));
    ShowSprite(parts->weaponCategory, SpriteConstant::GetWeaponSpriteName(character.WeaponCategory()));
}

void CharacterDetail::ShowGrowth() {
    const Shared<CharacterData> character = Shown();
    const ExperienceCurve curve = CharacterLevelUp::CurveOf(*character);
    parts->gauge->Show(curve);
    UpdateStatusPanel(*character);
    ShowLimitBreakMarks(*parts->limitBreaks, character->UpperCount(), character->UpperLimit());

    const bool isMine = type == DetailTypes::Mine;
    const bool isOverview = view == View::Overview;
    // Visible and usable are decided separately, and only the player's own characters get usable
    // buttons. Another player's character in the overview, with showsGrowthButtons unset, has no
    // level-up button and a greyed limit-break button; nobody's character has neither.
    parts->levelUp.SetActive(isOverview && (isMine || showsGrowthButtons));
    parts->levelUp->SetInteractable(isMine && ExperienceMeal(curve, CharacterLevelUp::effectType).IsPossible());
    parts->limitBreak.SetActive(isOverview && (type != DetailTypes::Master || showsGrowthButtons));
    parts->limitBreak->SetInteractable(isMine && CanBreakLimit(*character));

    // An own character shows either the button or the helper mark, never both. The others show
    // neither.
    const bool isHelper = isMine && character->HelperFlag() == 1;
    parts->helper.SetActive(isMine && !isHelper);
    parts->isHelper.SetActive(isHelper);
}

void CharacterDetail::OnClickLevelUp() {
    SetView(View::LevelUp);
    levelUp->Initialize(ShownId());
    ReportToInitialTutorial(Tutorial::Step::StrengthButtonTap);
}

Routine CharacterDetail::BreakLimit() {
    // Taken once before the wait, so that the choice and the limit break concern the same
    // character. Without a chosen material the routine simply ends.
    const Shared<CharacterData> character = Shown();
    const auto celebrate = [this](const CharacterValues& before) { CelebrateLimitBreak(before); };
    if (const std::optional<int> materialId = co_await LimitBreakSelect::Create(character).Choose())
        LimitBreakExecute::Open(character, *materialId, {this, celebrate});
}

void CharacterDetail::CelebrateLimitBreak(const CharacterValues& before) {
    // Redraws the page behind the result first. `before` has to come from the caller, since
    // Shown() gives only the present values.
    ShowGrowth();
    const Shared<CharacterData> character = Shown();
    // The count is read as the one after the break, so 3 is shown as a step from 2 to 3. The
    // minimum of 1 keeps the starting count from falling below 0: a count of 0 is shown as a step
    // from 0 to 1.
    const int breaks = std::max(character->UpperCount(), 1);
    const auto result = BindParts<LimitBreakResultParts>(
        LimitBreakView::Open(resultTemplate, GetNode(), character->ResourcePath(), breaks - 1, breaks));
    result.before.Show(before);
    result.after.Show(CharacterValues::Of(*character));
    voice->Say(*character, Situation::LIMIT_BREAK);
}

Routine CharacterDetail::RegisterHelper() {
    // Held until the routine ends, on failure too, so that the page cannot be changed by the
    // player while the request is under way.
    const InputHold hold;
    const api::QuestHelperRegisterRequest request{{.user_character_id = ShownId()}};
    if (!co_await ShowWaitingFor(Send(request, StoreHelper))) co_return;

    // Swapping these two is enough, as nothing else on the page depends on the helper flag. Later
    // redraws read the flag from the stored record. After a failed request the button stays.
    parts->helper.SetActive(false);
    parts->isHelper.SetActive(true);
}

} // namespace orvane
