/*
 * Checks the drivers that turn loaded resources into texts, sprites, models and movies. Each test
 * loads bytes into a Resource of a given type, creates the kernel object from it and steps the
 * time to watch it play. The archives are zips made in memory, with the template in Thing.xml.
 */
#include "engine/ui/Animator.h"
#include "engine/ui/Image.h"
#include "game/drivers/movie/MovieClipHandle.h"
#include "game/framework/Boot.h"
#include "game/framework/kernel/Model.h"
#include "game/framework/kernel/Sprite.h"
#include "game/framework/kernel/TextString.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

// One pass of walk takes a second.
constexpr char figure[] =
    R"(<Template name="Thing"><State name="idle"/><State name="walk" time="1" loop="true"/></Template>)";

class ResourceDriversTest : public testing::Test {
protected:
    ResourceDriversTest() { Boot::KickStart(); }

    static Shared<Resource> Loaded(std::string_view type, std::string bytes) {
        const Shared<Resource> resource = Resource::Create("name", "Thing", type);
        resource->Load(std::move(bytes));
        return resource;
    }
};

TEST_F(ResourceDriversTest, AResourceGoesOnlyToTheDriverOfItsKind) {
    const auto text = Loaded("TextPlane", "  abc\n　");
    // The ideographic space at the end is trimmed too.
    EXPECT_EQ(kernel::TextString::Create(*text)->Text(), "abc");
    EXPECT_THROW(kernel::Sprite::Create(*text), std::out_of_range);
    // Bytes that are no archive make the resource unavailable without an exception.
    EXPECT_FALSE(Loaded("SpriteEngine", "no archive")->IsAvailable());

    const ExpectedError error("ResourceTextPlaneはアセットからの読み込みをサポートしていません");
    text->Load(NamedAsset{});
}

TEST_F(ResourceDriversTest, ASpritePlaysForOnePassAndCanBePaused) {
    const auto sprite = kernel::Sprite::Create(*Loaded("SpriteEngine", MakeZip({{"Thing.xml", figure}})));
    sprite->Animation()->Play("walk");
    sprite->Animation()->Pause();
    // Time spent paused does not count: after two paused seconds the pass still has its full
    // second left, so it plays at 0.9 and is over at 1.1, although the state loops.
    StepSeconds(2);
    sprite->Animation()->Resume();
    StepSeconds(0.9);
    EXPECT_TRUE(sprite->Animation()->IsPlaying());
    StepSeconds(0.2);
    EXPECT_FALSE(sprite->Animation()->IsPlaying());
}

TEST_F(ResourceDriversTest, EachModelIsACopyOfItsOwn) {
    const auto resource = Loaded("ModelEngine", MakeZip({{"Thing.xml", figure}}));
    const auto hidden = kernel::Model::Create(*resource);
    const auto shown = kernel::Model::Create(*resource);
    hidden->Hide();
    shown->Animation()->Play("walk");
    // Hiding one copy must not touch the other made from the same resource.
    EXPECT_FALSE(hidden->Transform()->IsActive());
    EXPECT_TRUE(shown->Transform()->IsActive());
    EXPECT_EQ(shown->Transform()->Get<Animator>()->StateName(), "walk");
}

TEST_F(ResourceDriversTest, AMovieShowsItsPicturesInTurnAndTakesTheirShape) {
    const std::string png(OpenArchive("ab/builtin/atlas.ab")->File("ui/gauge_hp.png").value().bytes);
    // Two pictures at a rate of 2 last one second: at 0.9 picture 1 shows, and at 1.1 the movie
    // has ended.
    const auto resource = Loaded("MovieClip", MakeZip({{"film/0.png", png}, {"film/1.png", png}, {"Thing.xml", R"(
        <Template name="Thing"><MovieTexture path="film" rate="2"/><Image name="Plane" size="750 750"/></Template>)"}}));
    const auto movie = kernel::Movie::Create(*resource).As<MovieClipHandle>();
    const Handle<Image> plane = movie->Transform()->Find<Image>("Plane");

    movie->Play();
    // A square picture would make the scale 1 to 1 and the next check meaningless.
    EXPECT_NE(movie->Width(), movie->Height());
    EXPECT_EQ(movie->Transform()->Scale(), (Vec2{float(movie->Width()) / movie->Height(), 1}));
    EXPECT_EQ(plane->GetSprite()->Name(), "0");
    StepSeconds(0.9);
    EXPECT_EQ(plane->GetSprite()->Name(), "1");
    EXPECT_TRUE(movie->IsPlaying());
    StepSeconds(0.2);
    EXPECT_FALSE(movie->IsPlaying());
}

} // namespace
} // namespace orvane::test
