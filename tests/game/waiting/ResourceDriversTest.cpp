/*
 * Loads resources from bytes held in memory and drives the text, sprite, model, movie and panel
 * handles made from them. Data runs from a zip through Resource::Create and Load to the Create
 * function of one kind, and the tests then watch the nodes while time is stepped. Expected error
 * messages are declared before the call that raises them.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/movie/MoviePlayer.h"
#include "engine/ui/Animator.h"
#include "game/framework/Boot.h"
#include "game/framework/sound/Sound.h"
#include "game/waiting/resources/Movie.h"
#include "game/waiting/resources/ResourceHandles.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

// The walk lasts one second and is marked as a loop, which the sprite test needs to show that
// playing still ends after a single pass.
constexpr char figure[] =
    R"(<Template name="Thing"><State name="idle"/><State name="walk" time="1" loop="true"/></Template>)";

class ResourceDriversTest : public testing::Test {
protected:
    ResourceDriversTest() { Boot::KickStart(); }

    // The resource is returned whether or not the load succeeded, so tests of broken content ask
    // IsAvailable themselves.
    static Shared<Resource> Loaded(std::string_view type, std::string bytes) {
        const Shared<Resource> resource = Resource::Create("name", "Thing", type);
        resource->Load(std::move(bytes));
        return resource;
    }

    // A film of a second and a half, with a longer sound.
    static Shared<Resource> LoadedMovie() {
        const std::string film(OpenArchive("movie/movie_step02.ab")->File("step_03_blue.webm").value().bytes);
        const std::string ogg(OpenArchive("ab/sound/lottery_se.ab")->File("draw_verse.ogg").value().bytes);
        // The paths film and tune name the zip entries film.webm and tune.ogg without their
        // endings.
        const char* const thing = R"(<Template name="Thing">
            <MovieTexture path="film" sound="tune"/><Movie name="Plane" size="750 750"/></Template>)";
        return Loaded("MovieClip", MakeZip({{"film.webm", film}, {"tune.ogg", ogg}, {"Thing.xml", thing}}));
    }
};

TEST_F(ResourceDriversTest, AResourceGoesOnlyToTheDriverOfItsKind) {
    // The text is trimmed at both ends, and the wide Japanese space after the line break counts as
    // blank too.
    const auto text = Loaded("TextPlane", "  abc\n　");
    EXPECT_EQ(kernel::TextString::Create(*text)->Text(), "abc");
    EXPECT_THROW(kernel::Sprite::Create(*text), std::out_of_range);
    // These bytes are no zip, and the load leaves the resource unavailable instead of throwing.
    EXPECT_FALSE(Loaded("SpriteEngine", "no archive")->IsAvailable());

    const ExpectedError error("ResourceTextPlaneはアセットからの読み込みをサポートしていません");
    text->Load(NamedAsset{});
}

TEST_F(ResourceDriversTest, ASpritePlaysForOnePassAndCanBePaused) {
    const auto sprite = kernel::Sprite::Create(*Loaded("SpriteEngine", MakeZip({{"Thing.xml", figure}})));
    sprite->Animation()->Play("walk");
    sprite->Animation()->Pause();
    // The two seconds spent in the pause must not count. After resuming, 0.9 seconds are still
    // inside the walk of one second, and 1.1 seconds are past it.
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
    // Both models come from the same resource, so a shared node would hide the second one as well.
    hidden->Hide();
    shown->Animation()->Play("walk");
    EXPECT_FALSE(hidden->Transform()->IsActive());
    EXPECT_TRUE(shown->Transform()->IsActive());
    EXPECT_EQ(shown->Transform()->Get<Animator>()->StateName(), "walk");
}

TEST_F(ResourceDriversTest, AMovieTakesItsFilmsShapeAndSoundsAsLoudAsTheMusic) {
    const auto resource = LoadedMovie();
    EXPECT_EQ(resource.As<ResourceMovieClip>()->MoviePath(), "film");
    const auto movie = kernel::Movie::Create(*resource).As<MovieClipHandle>();
    const Handle<MoviePlayer> plane = movie->Transform()->Find<MoviePlayer>("Plane");
    const AudioSource& sound = movie->Transform()->Get<MovieTexture>()->Audio();

    movie->Play();
    EXPECT_NE(movie->Width(), movie->Height());
    // The height stays 1 and the width carries the film's proportions. The check before it rules
    // out a square film, for which this one would prove nothing.
    EXPECT_EQ(movie->Transform()->Scale(), (Vec2{float(movie->Width()) / movie->Height(), 1}));
    // The volume is changed after Play, so the sound has to follow the music channel while it
    // runs.
    kernel::Sound::Channel("bgm")->SetVolume(0.25f);
    // Each step shows one more picture, so 42 steps lead to frame 42, shortly before the end of
    // the film. The next 0.2 seconds go past it, and the longer sound must then stop with the
    // picture.
    Step(42);
    EXPECT_EQ(plane->FrameIndex(), 42);
    EXPECT_EQ(sound.GetMix().volume, 0.25f);
    EXPECT_TRUE(movie->IsPlaying());
    EXPECT_EQ(sound.GetStatus(), AudioSource::Status::Playing);
    StepSeconds(0.2);
    EXPECT_FALSE(movie->IsPlaying());
    EXPECT_EQ(sound.GetStatus(), AudioSource::Status::Stop);
}

TEST_F(ResourceDriversTest, AMovieIsAsHighAsItsCamerasViewportWhateverTheWindow) {
    Node& layer = Build(R"(<Template name="T" as="Layer" camera="Eye"><Camera name="Eye"/></Template>)");
    const auto movie = kernel::Movie::Create(*LoadedMovie());
    movie->Transform()->SetParent(layer);
    // A square window must not change the height, which is measured against the viewport of the
    // camera.
    Screen::SetSize({1000, 1000});
    movie->Play();
    EXPECT_EQ(movie->Transform()->Scale().y, 1);
    // The viewport now reaches from 0.25 to 0.75 of the height, so the movie is half as high. Play
    // is called again before the new scale is read.
    layer.GetBelow<Camera>()->SetViewport(Rect{{0, 0.25f}, {1, 0.75f}});
    movie->Play();
    EXPECT_EQ(movie->Transform()->Scale().y, 0.5f);
}

TEST_F(ResourceDriversTest, AMovieOrAPanelWithoutItsTemplateIsNotLoaded) {
    const ExpectedError noTemplate("holds no template Thing"), noMovie("has no <MovieTexture>");
    // The entry is looked up by its file name: Other.xml does contain a template called Thing, yet
    // neither type finds it.
    for (const char* type : {"MovieClip", "UIEngine"})
        EXPECT_FALSE(Loaded(type, MakeZip({{"Other.xml", figure}}))->IsAvailable()) << type;
    // Here the template is found, but it has no MovieTexture, which raises the second expected
    // message.
    EXPECT_FALSE(Loaded("MovieClip", MakeZip({{"Thing.xml", figure}}))->IsAvailable());
}

} // namespace
} // namespace orvane::test
