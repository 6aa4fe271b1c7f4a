/*
 * Checks a screen that keeps its last picture and redraws as little as it can. FrugalScreen::Renew
 * tells whether the whole picture, a part of it or nothing was drawn, and CountWrongPixels then
 * compares the result with a full drawing. One test makes single changes to a scene built for the
 * purpose, the other lets real scenes run by themselves.
 */
#include "engine/draw/ScreenPicture.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "tests/support/Content.h"
#include "tests/support/FrugalScreen.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

using Work = FrugalScreen::Work;

TEST(ScreenPicture, RedrawsOnlyWhatChangedAndLooksAsIfAllWereDrawn) {
    MountBuiltinArchives();
    constexpr const char* parts = R"(<Template name='Test'>
        <Object><Filter blur='3'/><Image size='1334 750' sprite='coin' uv='0 0 9 5'/></Object>
        <Image name='Sheet' size='700 500' color='#406080'/>
        <Object size='300 200' at='-300 0' rotation='20'><Clip/><Image name='Clipped' sprite='coin' size='280' at='90 40'/></Object>
        <Object size='200' at='300 0'><Mask sprite='star_on'/><Image name='Masked' size='60' color='#00FF00'/></Object>
        <Text name='Count' text='1234567' fontSize='30' at='0 200' color='#FFFFFF'/>
        <Image name='Spark' sprite='star_on' size='21' at='7.3 -111.7' additive='true'/>
        <Image name='Last' sprite='coin' size='50' at='600 -340'/></Template>)";
    // The changes build on one another within a run: "comes" needs the spark that "goes" has
    // hidden, and the last entry hides it again. A new entry has to fit the state left by those
    // before it.
    const std::pair<const char*, std::function<void(Node&)>> changes[] = {
        {"moves", [](Node& root) { root.Find("Spark")->SetPosition({31.9f, -80.2f}); }},
        {"goes", [](Node& root) { root.Find("Spark")->SetActive(false); }},
        {"comes", [](Node& root) { root.Find("Spark")->SetActive(true); }},
        {"is longer", [](Node& root) { root.Find<Text>("Count")->SetText("12345677654321"); }},
        {"is clipped", [](Node& root) { root.Find("Clipped")->SetPosition({60, 90}); }},
        {"is masked", [](Node& root) { root.Find("Masked")->SetPosition({40, -50}); }},
        {"covers less", [](Node& root) { root.Find("Sheet")->SetSize({650, 450}); }},
        {"two at once", [](Node& root) {
             root.Find("Spark")->SetActive(false);
             root.Find("Last")->SetPosition({-640, 360});
         }}};
    // At 0.73 and 1.37 pixels per unit the edges of images fall between pixels, where the border
    // of a redrawn part is easiest to get wrong.
    for (const float pixelsPerUnit : {1.f, 0.73f, 1.37f}) {
        RestartWorld();
        MountBuiltinArchives();
        Node& root = Build(parts);
        FrugalScreen screen(pixelsPerUnit);
        EXPECT_EQ(screen.Renew(), Work::Whole);
        EXPECT_EQ(screen.Renew(), Work::Whole) << "the filter looks again, for more came into its atlas";
        // The picture must have come to rest here, or the first change could not be told from
        // leftover work.
        EXPECT_EQ(screen.Renew(), Work::None);
        for (const auto& [name, change] : changes) {
            change(root);
            EXPECT_EQ(screen.Renew(), Work::Part) << name;
            EXPECT_EQ(screen.CountWrongPixels(), 0) << name << " at " << pixelsPerUnit;
        }
        // The sheet now spans 910000 of the 1000500 units of the screen, so drawing a part is no
        // longer expected.
        root.Find("Sheet")->SetSize({1300, 700});
        EXPECT_EQ(screen.Renew(), Work::Whole);
        EXPECT_EQ(screen.CountWrongPixels(), 0);
    }
}

// Menus that twinkle, breathe and drift.
TEST(ScreenPicture, OfScenesAtRestLooksAsIfAllWereDrawn) {
    const Journey journey(Start{});
    for (const char* scene :
         {"MyPageScene", "LotteryScene", "PvpScene", "PvpMapEditScene", "MultiYellTreasureBoxScene"}) {
        // The journey may already be in the wanted scene, and then no jump is made.
        if (!Scene(scene)) JumpTo(scene);
        FrugalScreen screen;
        int partly = 0;
        for (int picture = 0; picture < 8; ++picture) {
            Step(4);
            const Work work = screen.Renew();
            partly += work == Work::Part;
            // Pixels are compared after actual drawing, whole or in part.
            if (work != Work::None) EXPECT_EQ(screen.CountWrongPixels(), 0) << scene << ", picture " << picture;
        }
        // So much moves at home that it is drawn as a whole.
        EXPECT_EQ(partly == 0, scene == std::string_view("MyPageScene")) << scene;
    }
}

} // namespace
} // namespace orvane::test
