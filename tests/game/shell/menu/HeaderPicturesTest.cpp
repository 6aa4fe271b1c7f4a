/*
 * Compares the header and the menu with stored pictures in three settings: at home, in another
 * scene, and after a quest. Each test enters a scene, puts a backdrop behind the bar, stores a
 * record and only then takes its pictures.
 */
#include "tests/game/shell/menu/HeaderTest.h"

namespace orvane::test {

namespace {

using HeaderPictures = HeaderTest;

// The archive has to be mounted first, as the sprite of the same name comes from it.
void PaintScene(const std::string& area) {
    MountArchive("ab/map/mypage/" + area + ".ab");
    Build("<Template name='Scenery'><Sprite sprite='" + area + "'/></Template>");
}

// The picture is taken with the finger still down, since a balloon closes on release. The second
// wait lets it vanish before the next picture.
void Hold(const Node& part, const std::string& picture) {
    Press(part);
    StepSeconds(1);
    Picture(picture);
    Release();
    StepSeconds(1);
}

TEST_F(HeaderPictures, AtHome) {
    Enter("MyPageScene");
    PaintScene("area_town");
    GlobalMemoryData::Player().SetHeaderUi(Record());
    Menu().SetMultiBalloon(3, false);
    Step();
    Picture("header_home");
    Hold(PartOf("UserInfoArea"), "header_rank_balloon");
    Hold(PartOf("JewelArea"), "header_quartz_balloon");
    OpenMenu();
    Picture("header_home_menu");
}

TEST_F(HeaderPictures, Elsewhere) {
    Enter("PartyScene");
    PaintScene("area_meadow");
    Header().HeaderInfo().isLockMultiAndPvp = true;
    GlobalMemoryData::Player().SetHeaderUi(Record());
    Picture("header_other");
    OpenMenu();
    Picture("header_other_menu");
}

// Wide values test the room in the layout, and 5 of 5 exp fills the gauge.
TEST_F(HeaderPictures, AfterAQuestWithTheLongestValues) {
    Enter("PartyScene");
    PaintScene("area_night");
    Header().ChangeHeaderType(CommonHeader::EnumHeaderType::TYPE_QUEST_RESULT);
    GlobalMemoryData::Player().SetHeaderUi(
        {.name = "時計塔のねじまき職人",
         .rank = 999,
         .exp = 5,
         .exp_max = 5,
         .stamina = {.stamina = 998, .stamina_max = 999, .stamina_base_time = now, .stamina_tick = 180},
         .coin = 999'999'999});
    Picture("header_result");
}

} // namespace

} // namespace orvane::test
