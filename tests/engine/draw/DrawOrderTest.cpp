/*
 * Builds small node trees from markup and checks which drawables a touch hits, which quads are
 * painted and how canvas, camera and screen coordinates relate. The canvas is 1334 by 750 units
 * with its origin in the middle, so a default Hits call touches the centre. Order is read as a
 * string of node names with the frontmost first, where a smaller z lies further in front.
 */
#include "engine/draw/DrawOrder.h"

#include "engine/draw/Batch.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// Returns the root, so that a test can search it or keep it across scenes.
Node& BuildParts(std::string_view parts) {
    return Build(fmt::format("<Template name='Test'>{}</Template>", parts));
}

// The names of what a touch there hits, front to back.
std::string Hits(Vec2 point = {}) {
    std::string names;
    for (const auto& drawable : DrawablesAt(point)) names += drawable->GetNode().Name();
    return names;
}

TEST(DrawOrder, TouchesHitFromFrontToBack) {
    // In the second case A has z 2 - 3 = -1 and so lies before B at 0 and C at 1. In the third the
    // layer splits its surroundings: D comes after it and stays in front although its z is 99, and
    // A stays behind at -99. A layer with an order of its own is drawn elsewhere and splits
    // nothing, so there A and C sort directly by z.
    const struct {
        const char* rule;
        const char* parts;
        // For the clips, the outer one around A spans x from 20 to 40 and shuts out the centre,
        // though A and the inner clip both cover it. For the turned parts, both bounding boxes
        // contain the centre, but only A's thin strip runs through it.
        const char* hits;
    } cases[] = {
        {"later over earlier, child over parent",
         "<Image name='A' size='9'><Image name='B' size='9'/></Image><Image name='C' size='9'/>", "CBA"},
        {"z adds up and comes before tree order",
         "<Object z='-3'><Image name='A' size='9' z='2'/></Object><Image name='B' size='9'/><Image name='C' size='9' "
         "z='1'/>",
         "ABC"},
        {"z does not leave a layer",
         "<Image name='A' size='9' z='-99'/><Layer><Image name='B' size='9' z='-9'/><Image name='C' size='9' "
         "z='9'/></Layer>"
         "<Image name='D' size='9' z='99'/>",
         "DBCA"},
        {"a camera's scope moves what is below it, but z sorts across it",
         "<Camera name='Eye' at='300 0'/><Image name='A' size='9'/><Object><CameraScope camera='Eye'/>"
         "<Image name='B' size='9' at='300 0' z='9'/><Image name='C' size='9' at='300 0' z='-9'/></Object>"
         "<Image name='D' size='9'/>",
         "CDAB"},
        {"a layer's order comes before the tree's",
         "<Layer order='1'><Image name='A' size='9'/></Layer><Image name='B' size='9'/>"
         "<Layer order='-1'><Image name='C' size='9'/></Layer>",
         "ABC"},
        {"z sorts across a layer that is drawn elsewhere",
         "<Image name='A' size='9'/><Layer order='-1'><Image name='B' size='9'/></Layer>"
         "<Image name='C' size='9' z='500'/>",
         "ACB"},
        {"what is transparent still catches",
         "<Image name='A' size='9' color='#00000000'/><Image name='B' size='9' opacity='0'/>", "BA"},
        {"what is hidden, off, flat or no image does not",
         "<Object active='false'><Image size='9'/></Object><Image size='9' enabled='false'/><Image size='9' scale='0'/>"
         "<Image size='9' touch='false'/><Sprite size='9'/><Text size='9'/>",
         ""},
        {"every clip above counts",
         "<Object size='20' at='30 0'><Clip/><Object size='200'><Clip/><Image name='A' size='200'/></Object></Object>"
         "<Object size='20'><Clip/><Image name='B' size='200'/></Object>",
         "B"},
        {"a turned part is hit by its own rectangle",
         "<Image name='A' size='200 4' at='50 50' rotation='45'/><Image name='B' size='200 4' at='50 50' "
         "rotation='-45'/>",
         "A"},
    };
    for (const auto& [rule, parts, hits] : cases) {
        // Parts of the previous case would otherwise be hit as well.
        RestartWorld();
        BuildParts(parts);
        EXPECT_EQ(Hits(), hits) << rule;
    }
}

TEST(DrawOrder, OnlyASolidSheetOverTheWholeCanvasSavesWhatLiesBehindIt) {
    // A sheet of 1400 by 800 overlaps the canvas by 33 units at the sides and 25 above and below.
    // Moved by 40, its left edge stands at -660 and bares a strip of 7; turned by 20 degrees, it
    // misses corners. Then the small image behind it has to be painted too, which makes two quads.
    const std::pair<const char*, std::size_t> cases[] = {
        {"size='1400 800'", 1},
        {"size='1400 800' at='40 0'", 2},
        {"size='1400 800' opacity='0.99'", 2},
        {"size='1400 800' additive='true'", 2},
        {"size='1400 800' rotation='20'", 2},
    };
    for (const auto& [sheet, quads] : cases) {
        RestartWorld();
        BuildParts(fmt::format("<Image size='9'/><Image {}/>", sheet));
        Batch batch;
        Renderer::Paint(batch);
        EXPECT_EQ(batch.Quads().size(), quads) << sheet;
    }
}

TEST(DrawOrder, OverlaysLieOverTheSceneInTheirOwnOrderWhateverTheirZ) {
    BuildParts("<Image name='A' size='9' z='-5000'/>").KeepAcrossScenes();
    BuildParts("<Layer order='-9'><Image name='B' size='9' z='5000'/></Layer>").KeepAcrossScenes();
    // Stays in the scene and therefore lies behind both overlays, for all its high order and low
    // z. Between the overlays the later one is in front, and the layer's order of -9 does not push
    // it back.
    BuildParts("<Layer order='9'><Image name='C' size='9' z='-9000'/></Layer>");
    EXPECT_EQ(Hits(), "BAC");
}

TEST(DrawOrder, ACameraMovesItsLayerUnderAHudThatStays) {
    // Half the canvas height is 375, so a camera with 187.5 enlarges twofold. A lies 100 and 50
    // from the camera, which puts it at 200, 100 on the canvas, 20 units wide. The inner layer
    // names no camera and keeps the outer one's.
    Node& root = BuildParts(R"(<Layer camera="Eye"><Camera name="Eye" at="1000 0" halfHeight="187.5"/>
                                 <Layer><Image name="A" at="1100 50" size="10"/></Layer></Layer>
                               <Image name="B" at="200 100" size="4"/>)");
    EXPECT_EQ(Hits({200, 100}), "BA");
    // A reaches from 190 to 210, so 209 still hits it and 211 does not.
    EXPECT_EQ(Hits({209, 100}), "A");
    EXPECT_EQ(Hits({211, 100}), "");
    EXPECT_EQ(LocalToCanvas(*root.Find("A")), (Vec2{200, 100}));
    // Eight canvas units from the middle are four of A's own, because of the enlargement.
    EXPECT_EQ(CanvasToLocal(*root.Find("A"), {208, 100}), (Vec2{4, 0}));
    EXPECT_EQ(root.Find<Camera>("Eye")->View().Apply({1000, 0}), Vec2());
}

TEST(Screen, ShowsTheCanvasAsLargeAsFitsBetweenBars) {
    Screen::SetSize({2668, 1700});
    // Width allows a scale of 2 and height 2.27, and the smaller one wins: the picture is 1500
    // high, which leaves bars of 100 above and below.
    EXPECT_EQ(Screen::Viewport(), (Rect{{0, 100}, {2668, 1600}}));
    EXPECT_EQ(Screen::ToCanvas({0, 100}), (Vec2{-667, -375}));
    Screen::SetSize({867, 375});
    // Here the height decides with a scale of 0.5, so the picture is 667 wide and starts at 100,
    // after the left bar.
    EXPECT_EQ(Screen::FromCanvas({667, 375}), (Vec2{767, 375}));
}

} // namespace
} // namespace orvane::test
