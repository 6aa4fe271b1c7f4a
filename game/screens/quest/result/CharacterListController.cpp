/*
 * Shows the party of a finished quest and animates the experience it gained. `Initialize` filters
 * and sorts the members and gives each used slot a `CharaIconController`; `PlayExpPlus` starts
 * them all with one shared amount. From then on the icons advance by themselves in `OnUpdate`
 * until `End` puts them on their final values, and `CheckEndPlayAnimation` is there to be polled.
 * It cannot turn true before `PlayExpPlus` while there are icons, as they do not update until
 * then.
 */
#include "game/screens/quest/result/CharacterListController.h"

#include "engine/base/Clock.h"
#include "engine/ui/Slider.h"
#include "game/data/character/CharacterData.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/sound/Sound.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/DataSort.h"
#include "game/ui/icon/CharacterIconFrame.h"

namespace orvane {

// One character of the result: its icon, its level and a bar that fills with the experience gained. The more levels it
// gains, the faster the bar runs; each of them has a mark and a jingle, for which the music steps back.
class CharaIconController : public Component {
public:
    explicit CharaIconController(api::LevelUpCharacter change);

    void SetPlusExpAnimation(int total);
    // Also before the bar has started: it then ends at once.
    void SkipAnimation() { isSkipped = true; }
    bool HasEnded() const { return hasEnded; }

    void OnCreate() override;
    void OnUpdate() override;

    struct Parts {
        Part<Node> levelUpMark{"LvUp"};
        Part<Text> levelTitle{"LvTitle"};
        Part<Text> level{"Lv"};
        Part<Text> plusExp{"PlusText"};
        Part<Slider> bar{"Slider"};
        Part<Node> icon{"IconPosition"};
    };

private:
    bool IsAtLevelMax() const;
    float ExpInLevel(int total) const;
    void ShowLevel(float expInLevel);
    void ShowGain(float exp);
    void LevelUp();
    void End();

    api::LevelUpCharacter change;
    Shared<CharacterData> character;
    Parts parts;

    // Runs from the old level to the new one and never beyond it.
    int shownLevel = 1;
    float totalExp = 0; // To run through.
    float addedExp = 0; // Run through so far.
    bool isSkipped = false;
    bool hasEnded = false;
};

namespace {

constexpr float barsPerSecond = 0.3f; // Times one more than the levels gained.
constexpr float fullBar = 100;
constexpr float musicShareUnderJingle = 0.2f; // Of the volume that the player has chosen.
constexpr float musicDipSeconds = 0.1f;
constexpr float musicReturnSeconds = 3;

const auto charaIconCheck = PartsCheck::Of<CharaIconController::Parts>(Archives::questResult, "ResultCharacter");

} // namespace

// The character must exist, since it is dereferenced here; `Initialize` drops the members without
// one. With a highest level of 50, a level of 53 becomes 50 and a 0 becomes 1. The inner `max`
// keeps the bounds in order for `clamp`, should the highest level be below 1.
CharaIconController::CharaIconController(api::LevelUpCharacter change)
    : change(change), character(UserContainer::GetCharacter(change.user_character_id)) {
    // The growth table has no other levels.
    for (int* level : {&this->change.old_level, &this->change.level})
        *level = std::clamp(*level, 1, std::max(character->LevelMax(), 1));
    shownLevel = this->change.old_level;
}

void CharaIconController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    CharacterIconFrame::Create(*parts.icon).InitializeQuestResult(*character);
    parts.levelUpMark.SetActive(false);
    parts.levelTitle->SetText("Lv.");
    ShowLevel(ExpInLevel(change.old_exp));
    // Sleeps until `SetPlusExpAnimation`. A skip asked for before that is kept in the flag and
    // takes effect at the first update.
    SetUpdating(false);
}

void CharaIconController::SetPlusExpAnimation(int total) {
    totalExp = static_cast<float>(total);
    addedExp = 0;
    SetUpdating(true);
}

void CharaIconController::OnUpdate() {
    const float levelExp = parts.bar->MaxValue();
    // Two levels gained give 0.3 * 3 = 0.9 bars a second. On a bar of 1000 a frame of 0.02 seconds
    // then adds 18.
    const float speed = barsPerSecond * static_cast<float>(std::max(change.level - change.old_level, 0) + 1);
    const float step = static_cast<float>(Clock::DeltaTime()) * speed * levelExp;
    addedExp += step;
    if (isSkipped || addedExp >= totalExp || IsAtLevelMax()) return End();

    float expInLevel = parts.bar->Value() + step;
    if (expInLevel >= levelExp) {
        // A full bar at the final level ends the run, because the shared experience may exceed
        // what this member needs.
        if (shownLevel >= change.level) return End();
        // The surplus carries over: 990 + 18 on a bar of 1000 starts the next level at 8.
        expInLevel -= levelExp;
        LevelUp();
    }
    ShowLevel(expInLevel);
    ShowGain(addedExp);
}

bool CharaIconController::IsAtLevelMax() const {
    return shownLevel >= character->LevelMax();
}

// The table holds totals, so the start of the shown level is taken off: 1250 in a level that
// begins at 1000 gives 250. `shownLevel` must be right before the call, and the wider type keeps
// the subtraction from overflowing.
float CharaIconController::ExpInLevel(int total) const {
    return static_cast<float>(std::int64_t{total} - character->GetLevelUpNeedExp(shownLevel));
}

void CharaIconController::ShowLevel(float expInLevel) {
    parts.level->SetText(std::to_string(shownLevel));
    // Must come before the lookup below, which asks for the level after the shown one. The bar is
    // simply drawn full.
    if (IsAtLevelMax()) {
        parts.bar->SetRange(0, fullBar);
        return parts.bar->SetValue(fullBar);
    }
    const std::int64_t levelExp =
        std::int64_t{character->GetLevelUpNeedExp(shownLevel + 1)} - character->GetLevelUpNeedExp(shownLevel);
    parts.bar->SetRange(0, static_cast<float>(levelExp));
    parts.bar->SetValue(expInLevel);
}

// Who stood at the highest level before gains nothing.
void CharaIconController::ShowGain(float exp) {
    // Judged by the old level, so a member who reaches the top during the run still sees a number.
    const bool isFull = change.old_level >= character->LevelMax();
    parts.plusExp->SetText(isFull ? "MAX" : fmt::format("＋{}", static_cast<std::int64_t>(exp)));
}

void CharaIconController::LevelUp() {
    using enum AppSound::OverlapType;
    ++shownLevel;
    parts.levelUpMark.SetActive(true);
    PlayNamed(*parts.levelUpMark, "Begin");
    // The music stays low until `End` brings it back.
    kernel::Sound::Channel("bgm")->SetFade(musicDipSeconds, musicShareUnderJingle);
    AppSound::Play(
        {.sheet = AppSound::bgm_lebelup, .cue = AppSound::bgm_lebelup, .group = "QuestResult", .overlap = EARLIER});
}

// One mark and one jingle stand for all the levels that were skipped.
void CharaIconController::End() {
    if (shownLevel < change.level) LevelUp();
    // `LevelUp` adds one level only: shown 11 of 14 becomes 12 there and 14 here. This has to
    // precede `ExpInLevel`, which reads it.
    shownLevel = change.level;
    ShowLevel(ExpInLevel(change.exp));
    ShowGain(totalExp);
    hasEnded = true;
    // Also keeps `End` from running a second time.
    SetUpdating(false);
    kernel::Sound::Channel("bgm")->SetFade(musicReturnSeconds, 1);
}

void CharacterListController::Initialize(std::vector<api::LevelUpCharacter> members) {
    using Member = api::LevelUpCharacter;
    // Comes first, as both the amount below and the icons need members whose character is known.
    std::erase_if(members, [](const Member& member) { return !UserContainer::GetCharacter(member.user_character_id); });
    // Read before sorting, which may put another member in front.
    gainedExp = members.empty() ? 0 : members.front().get_exp;
    const auto levelsGained = [](const Member& member) { return std::int64_t{member.level} - member.old_level; };
    DataSort::Sort(members, DataSort::Descending(levelsGained));

    for (int index = 0; index < partyMaxNum; ++index) {
        // The template counts from 1, so index 0 is `CharaIcon1`.
        const Part<Node> slot(GetNode(), fmt::format("CharaIcon{}", index + 1));
        if (!slot) continue;
        const bool isUsed = index < std::ssize(members);
        slot.SetActive(isUsed);
        // The first slot of a row decides for the whole row. With four members, index 3 turns the
        // second row on and index 6 turns the third off.
        if (index % listIconHorizontalNum == 0) slot->Parent()->SetActive(isUsed);
        if (isUsed) icons.emplace_back(slot->Add<CharaIconController>(members[index]));
    }
}

void CharacterListController::PlayExpPlus() {
    for (const auto& icon : icons) icon->SetPlusExpAnimation(gainedExp);
}

void CharacterListController::SkipPlayAddExp() {
    for (const auto& icon : icons) icon->SkipAnimation();
}

// An empty list counts as ended, so a party without icons holds nobody up.
bool CharacterListController::CheckEndPlayAnimation() const {
    return std::ranges::all_of(icons, [](const auto& icon) { return icon->HasEnded(); });
}

} // namespace orvane
