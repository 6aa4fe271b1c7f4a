/*
 * Shows who did best in the opened record, as parties or as characters of one category, for either
 * side. The scene controller loads the archives, puts up the ranking template and adds
 * PvpMvpUIController, which in turn adds a list component to each of its two list nodes. A change
 * of either tab group runs DisplayData: it copies the record's list for the category, keeps one
 * side's entries, ranks them and passes them to the matching list. The record is only read here,
 * so it has to be in PvpRecordMapShareData beforehand.
 */
#include "engine/scene/Component.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/arena/Grades.h"
#include "game/screens/arena/history/MvpRanks.h"
#include "game/screens/arena/history/PvpRecordMapShareData.h"
#include "game/screens/arena/history/RecordWidgets.h"
#include "game/server/records/PvpRecords.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/Button.h"
#include "game/ui/InputLock.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/button/CommonTabGroupController.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/ShowSprite.h"

#include <array>

namespace orvane {
namespace {

using namespace SpriteConstant;

enum class PvpMvpDisplayType { party, attacker, support, healer };
using enum PvpMvpDisplayType;

struct Category {
    PvpMvpDisplayType type;
    const char* title;
    const char* scoreTitle = "";
    // Null for `party`, whose entries are of another type, so the type must be tested before this
    // pointer is used on a record.
    std::vector<api::MvpCharacter> api::PvpRecordMap::* characters = nullptr;
};

// In the order of their tabs.
constexpr Category categories[] = {
    {party, "Party"},
    {attacker, "Attacker", "総ダメージ：", &api::PvpRecordMap::mvp_attack_character_list},
    {support, "Supporter", "総サポート回数：", &api::PvpRecordMap::mvp_buff_character_list},
    {healer, "Healer", "総回復回数：", &api::PvpRecordMap::mvp_heal_character_list},
};

// Shows the medal of a rank from 1 to 5 on a "PvpLogMedal"; none for another.
void ShowMedal(const Node& medals, int rank) {
    // The counter is raised before the comparison, so the images count from 1: rank 2 lights only
    // "2ndImage" and rank 6 lights nothing. Each image is switched on or off, so a medal shown
    // earlier goes out.
    int place = 0;
    for (const char* name : {"1stImage", "2ndImage", "3rdImage", "4thImage", "5thImage"})
        Part<Node>(medals, name).SetActive(++place == rank);
}

struct Place {
    const char* part;
    std::string_view sprite;
};

// Ordered by position in the ranked list. The medal comes from the entry's own rank instead, so
// entries that share a rank still take separate places here.
constexpr Place places[] = {{"CharaInfo1st", CharImage::PvpLogRank1},
                            {"CharaInfo2nd", CharImage::CutIn},
                            {"CharaInfo3rd", CharImage::CutIn},
                            {"CharaInfo4th", CharIcon::Square},
                            {"CharaInfo5th", CharIcon::Square}};

// One place of the character list. The same nodes are filled again at each tab change, so both
// methods must set everything that an earlier entry may have left behind.
struct CharaInfo {
    void ShowNobody(int rank) const {
        // Cancelled before the sprite is cleared, so that a picture still on its way for an
        // earlier entry does not turn up in the emptied place.
        ArchivePicture::Cancel(*picture);
        ShowSprite(picture, SpritePtr());
        ShowSprite(ground, SpritePtr());
        ShowMedal(*medal, rank);
        score.SetActive(false);
        notApplicable.SetActive(true);
    }

    void Show(const Category& category, const api::MvpCharacter& entry, std::string_view sprite) const {
        // Clears the place first, so the early return below, or an empty archive name, leaves no
        // picture of the entry shown before. The next two lines then undo the "not applicable"
        // state.
        ShowNobody(entry.rank);
        notApplicable.SetActive(false);
        score.SetActive(true);
        scoreTitle->SetText(category.scoreTitle);
        // Attack scores are damage totals and get separators; support and healing scores are
        // counts and are written plainly.
        scoreNumber->SetText(category.type == attacker ? WithSeparators(entry.mvp_score)
                                                       : std::to_string(entry.mvp_score));

        const auto* unit = PvpRecordMapShareData::GetUserCharacter(entry.user_id, entry.user_character_id);
        // The medal and the score are already set and stay; only the picture and its ground remain
        // empty when the record does not list this character.
        if (!unit) return;
        // The archive follows the sprite: places 4 and 5 ask for the square icon and use the icon
        // archive, places 1 to 3 use the character's key archive. StartUp's list names the icon
        // archives but not the key archives.
        const std::string archive = sprite == CharIcon::Square ? UserContainer::GetCharacterKeyIcon(unit->character_id)
                                                               : UserContainer::GetCharacterKey(unit->character_id);
        if (!archive.empty()) ArchivePicture::Show(*picture, archive, sprite);
        if (const auto master = MasterContainer::GetCharacterMaster(unit->character_id))
            ShowSprite(ground, GetCharacterIconBgSpriteName(master->attribute));
    }

    Part<Image> picture{"CharaImage"};
    Part<Image> ground{"Ground", Presence::Optional}; // In the colour of the attribute.
    Part<Node> medal{"Medal"};
    Part<Node> notApplicable{"NotApplicable"};
    Part<Node> score{"Score"};
    Part<Text> scoreTitle{"Score/TitleText"};
    Part<Text> scoreNumber{"Score/NumText"};
};

const auto characterRankingScreenCheck =
    PartsCheck::Of<CharaInfo>(Archives::pvpLogMvp, "PvpLogRanking", "CharaInfo1st");

// The five best characters of one category, the first three with a large picture. Places that nobody took show the
// next rank's medal.
class CharacterRankingScreenController : public Component {
public:
    // They are ranked, and there is at least one.
    void SetDisplayData(const Category& category, const std::vector<api::MvpCharacter>& entries) {
        for (std::size_t index = 0; index < std::size(places); ++index) {
            const auto row = BindParts<CharaInfo>(*Part<Node>(GetNode(), places[index].part));
            if (index < entries.size())
                row.Show(category, entries[index], places[index].sprite);
            else
                row.ShowNobody(entries.back().rank + 1);
        }
    }
};

constexpr char rankingRowTemplate[] = "PvpLogContent";

// The text nodes under the details and the field that each one shows. FillRow walks this table, so
// a further total takes an entry here and a text of that name in the template.
constexpr std::pair<const char*, int api::MvpParty::*> totals[] = {
    {"GiveDamageNumText", &api::MvpParty::damage},        {"TakeDamageNumText", &api::MvpParty::receive_damage},
    {"HealVolumeNumText", &api::MvpParty::heal},          {"BuffCountNumText", &api::MvpParty::buff_count},
    {"DebuffCountNumText", &api::MvpParty::debuff_count}, {"ActionCountNumText", &api::MvpParty::action_count}};

struct PartyRow {
    // The two buttons swap places: "close" is there while the details are, "open" while they are
    // folded away, so one of them can be pressed at any time.
    void Unfold(bool isOpen) const {
        details.SetActive(isOpen);
        close.SetActive(isOpen);
        open.SetActive(!isOpen);
    }

    Part<Node> card{"PartyArea"};
    Part<Node> medal{"Medal"};
    Part<Node> details{"DetailInfoArea"};
    Part<Button> open{"DetailButtonOpen"};
    Part<Button> close{"DetailButtonClose"};
};

// The five best parties of one side with their members. A row unfolds its totals, and stays so for the other side.
class PartyRankingScreenController : public Component {
public:
    // They are ranked.
    void SetDisplayData(const std::vector<api::MvpParty>& entries) {
        // The rows are built anew at each call. Moving the content back to its origin starts the
        // new list at its top, wherever the old one was scrolled to.
        const Part<Node> content(GetNode(), "Content");
        content->DestroyChildren();
        content->SetPosition({});
        // The size of isRowOpen is also the limit of the list: seven entries make five rows, two
        // entries make two.
        for (std::size_t index = 0; index < std::min(entries.size(), isRowOpen.size()); ++index)
            FillRow(Instantiate(rankingRowTemplate, *content), entries[index], isRowOpen[index]);
    }

private:
    // `isOpen` is an element of isRowOpen, not a copy. The row's buttons write through it, which
    // is how the state outlives the row when the list is rebuilt.
    void FillRow(Node& row, const api::MvpParty& entry, bool& isOpen) {
        const auto parts = BindParts<PartyRow>(row);
        ShowRecordedParty(*parts.card, PvpRecordMapShareData::GetSortieParty(entry.user_id, entry.party_no));
        ShowMedal(*parts.medal, entry.rank);
        for (const auto& [name, total] : totals)
            Part<Text>(*parts.details, name)->SetText(WithSeparators(entry.*total));

        parts.Unfold(isOpen);
        // Both buttons share one handler that flips the flag and shows the result. It copies
        // `parts`, since the local is gone by the time of a click, but refers to the flag, which
        // belongs to this component.
        for (const Part<Button>& button : {parts.open, parts.close})
            button->Clicked.Connect(this, [parts, &isOpen] { parts.Unfold(isOpen = !isOpen); });
    }

    // Kept by place, not by party: with the second row unfolded, whichever party comes second on
    // the other side is unfolded as well.
    std::array<bool, 5> isRowOpen{};
};

// Takes the list by value, so the erasing works on a copy and the record stays whole for the next
// tab change. With `isOwn` true the entries of other users go; with false the viewer's own go.
template <class Entry> std::vector<Entry> OfSide(std::vector<Entry> entries, bool isOwn) {
    std::erase_if(entries,
                  [&](const Entry& entry) { return (entry.user_id == GlobalMemoryData::Player().userId) != isOwn; });
    return entries;
}

// The tabs of the MVP lists, for a side and for a category, and the list that they choose.
class PvpMvpUIController : public Component {
public:
    // Parts and both list components must be there before DisplayData runs, as it uses them all.
    // The call at the end fills the screen for the tabs selected at the start, without waiting for
    // a change.
    void OnCreate() override {
        parts = BindParts<Parts>(GetNode());
        partyList = parts.parties->Add<PartyRankingScreenController>();
        characterList = parts.characters->Add<CharacterRankingScreenController>();
        for (const auto& tabs : {parts.sides, parts.categories})
            tabs->Changed.Connect(this, [this](int) { DisplayData(); });
        DisplayData();
    }

    // Public because the parts check after the class names it.
    struct Parts {
        Part<CommonTabGroupController> sides{"SideTabs"};
        Part<CommonTabGroupController> categories{"TabArea"};
        Part<Text> title{"Title/Category"};
        Part<Node> parties{"Well/PartyRanking"};
        Part<Node> characters{"Well/CharacterRanking"};
        Part<Text> message{"InfoMessage"};
    };

private:
    void DisplayData() {
        const api::PvpRecordMap& record = PvpRecordMapShareData::GetPvpRecordMap();
        const bool isOwn = parts.sides->SelectedIndex() == 0;
        // The tab's index is used directly, so the tabs under "TabArea" must match `categories` in
        // number and order: index 2 gives "Supporter" and the buff list.
        const Category& category = categories[parts.categories->SelectedIndex()];
        // Only one of these is filled below, according to the category. Whether they are empty
        // then decides which list is visible and whether the message appears in their place.
        std::vector<api::MvpParty> parties;
        std::vector<api::MvpCharacter> characters;
        if (category.type == party)
            parties = RankParties(OfSide(record.mvp_party_list, isOwn));
        else
            characters = RankCharacters(OfSide(record.*category.characters, isOwn));

        parts.title->SetText(category.title);
        parts.parties.SetActive(!parties.empty());
        parts.characters.SetActive(!characters.empty());
        parts.message.SetActive(parties.empty() && characters.empty());
        parts.message->SetText(
            Localization::GetText(category.type == party ? Labels::KEY_PVP_085 : Labels::KEY_PVP_070));
        // A list without entries is not called: it is hidden, and the character list needs at
        // least one. Its old rows stay underneath until it is filled again.
        if (!parties.empty()) partyList->SetDisplayData(parties);
        if (!characters.empty()) characterList->SetDisplayData(category, characters);
    }

    Parts parts;
    Handle<PartyRankingScreenController> partyList;
    Handle<CharacterRankingScreenController> characterList;
};

const auto pvpMvpUICheck = PartsCheck::Of<PvpMvpUIController::Parts>(Archives::pvpLogMvp, "PvpLogRanking");

// The screen that says who did the most in the opened record.
class PvpLogMvpSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override { canvas = attributes.Part("canvas"); }

private:
    void SceneStart() override { Start(StartUp()); }

    Routine StartUp() {
        const InputHold hold;
        AppSound::PlayBgm(AppSound::bgm_mainbgm, "PvpLog");
        // A copy of the record's icon archives, extended with this screen's own, so that one wait
        // covers them all.
        std::vector<std::string> archives = PvpRecordMapShareData::GetPvpResourceInfo();
        archives.insert(archives.end(),
                        {Archives::pvpLogMvp, Archives::pvpLogMap, PathConstant::Common::UI::IconFrame::Path});
        // Kept in a member, because the scene goes on using the assets after this routine has
        // ended.
        assets = co_await AppAssetManager::Load(std::move(archives));

        Instantiate("UI_BG", *canvas);
        const Handle<PvpMvpUIController> lists = Instantiate("PvpLogRanking", *canvas).Add<PvpMvpUIController>();
        co_await UncoverScreen();
        co_await PlayNamed(lists->GetNode(), "In");
    }

    Handle<Node> canvas;
    LoadedAssets assets;
};

const auto pvpLogMvpSceneElement = ElementType::Behaviour<PvpLogMvpSceneController>("PvpLogMvpSceneController");

} // namespace

} // namespace orvane
