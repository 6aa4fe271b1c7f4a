/*
 * Fills five fixed places from a ranked list of characters. Each place is bound by its node name
 * and gets either an entry or the empty look. An entry carries only ids, rank and score for this
 * purpose, so its character is looked up in the opened record, and the picture and background
 * colour follow from that character.
 */
#include "game/screens/arena/history/CharacterRankingScreenController.h"

#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/arena/Grades.h"
#include "game/screens/arena/history/PvpRecordMapShareData.h"
#include "game/screens/arena/history/RecordWidgets.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

using namespace SpriteConstant;

struct Place {
    const char* part;
    std::string_view sprite;
};

// The place decides the picture: the first has a sprite of its own, the next two share the cut-in,
// and the last two take the square icon.
constexpr Place places[] = {{"CharaInfo1st", CharImage::PvpLogRank1},
                            {"CharaInfo2nd", CharImage::CutIn},
                            {"CharaInfo3rd", CharImage::CutIn},
                            {"CharaInfo4th", CharIcon::Square},
                            {"CharaInfo5th", CharIcon::Square}};

// By `PvpMvpDisplayType`.
constexpr const char* scoreTitles[] = {"", "総ダメージ：", "総サポート回数：", "総回復回数："};

struct CharaInfo {
    void ShowNobody(int rank) const {
        ArchivePicture::Cancel(*picture);
        ShowSprite(picture, SpritePtr());
        ShowSprite(ground, SpritePtr());
        ShowMedal(*medal, rank);
        score.SetActive(false);
        notApplicable.SetActive(true);
    }

    // Starts from the empty look, so that an entry whose character or master data is not found
    // shows its score and medal without a picture or background left from an earlier call.
    void Show(PvpMvpDisplayType type, const api::MvpCharacter& entry, std::string_view sprite) const {
        ShowNobody(entry.rank);
        notApplicable.SetActive(false);
        score.SetActive(true);
        scoreTitle->SetText(scoreTitles[std::to_underlying(type)]);
        // Damage is grouped, as in "12,345", while the other categories print plain digits.
        scoreNumber->SetText(type == PvpMvpDisplayType::attacker ? WithSeparators(entry.mvp_score)
                                                                 : std::to_string(entry.mvp_score));

        const auto* unit = PvpRecordMapShareData::GetUserCharacter(entry.user_id, entry.user_character_id);
        if (!unit) return;
        // The square icon is looked up under a different archive key than the large pictures, so
        // the key has to match the sprite of the place.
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

} // namespace

void CharacterRankingScreenController::SetDisplayData(PvpMvpDisplayType type,
                                                      const std::vector<api::MvpCharacter>& entries) {
    for (std::size_t index = 0; index < std::size(places); ++index) {
        const auto row = BindParts<CharaInfo>(*Part<Node>(GetNode(), places[index].part));
        // Free places share one rank: after entries ranked 1, 2 and 3, the fourth and fifth both
        // show 4. This reads the last entry, so the list must not be empty.
        if (index < entries.size())
            row.Show(type, entries[index], places[index].sprite);
        else
            row.ShowNobody(entries.back().rank + 1);
    }
}

} // namespace orvane
