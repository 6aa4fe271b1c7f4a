#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"
#include "engine/scene/Node.h"
#include "game/waiting/resources/ResourceDriver.h"
#include "game/waiting/resources/TemplateResource.h"

// The screens take templates from archives instead; see docs/code/waiting.md.
namespace orvane::kernel {

// A live copy of a movie resource. It belongs to the scene, not to this handle.
class MovieHandle {
public:
    virtual ~MovieHandle() = default;

    virtual Handle<Node> Transform() const = 0;
    virtual void Play() = 0;
    virtual bool IsPlaying() const = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
};

using MovieDriver = ResourceDriver<MovieHandle>;
using Movie = ResourceFacade<MovieHandle>;

} // namespace orvane::kernel

namespace orvane {

class MoviePlayer;
struct MovieFile;

// Plays one film of the open archives on the `<Movie>` part "Plane", with an optional sound. That is as loud as the
// player has set its channel, the music's unless another is named.
//
//     <MovieTexture path="opening" sound="opening_music" channel="bgm"/>
class MovieTexture : public Component {
public:
    const std::string& Path() const { return path; }
    Vec2 Size() const;
    float AspectRatio() const { return Size().y > 0 ? Size().x / Size().y : 1; }

    // From the beginning. The last picture stays.
    void Play();
    bool IsPlaying() const;
    const AudioSource& Audio() const { return audio; }

    void Read(const Attributes& attributes) override;
    void OnUpdate() override;
    void OnDisable() override;
    void OnDestroy() override { audio.Stop(); }

private:
    AudioSource::Mix Mix() const;

    std::string path;
    std::shared_ptr<const MovieFile> film;
    Handle<MoviePlayer> screen;
    std::shared_ptr<const Cue> sound;
    std::string channel;
    AudioSource audio;
};

// The resource type "MovieClip": a template with a <MovieTexture> on its root and a square <Movie> "Plane".
// Any other asset is logged and leaves it unavailable.
class ResourceMovieClip final : public TemplateResource {
public:
    using TemplateResource::Setup;
    using TemplateResource::TemplateResource;

    Task<> Setup(NamedAsset asset) override;
    void Dispose() override {} // A movie stays loaded.

    const std::string& MoviePath() const { return moviePath; }

private:
    std::string moviePath;
};

// One copy of a movie.
class MovieClipHandle final : public kernel::MovieHandle {
public:
    explicit MovieClipHandle(const ResourceMovieClip& resource);

    Handle<Node> Transform() const override { return copy; }
    // Also stretches the copy to the movie's shape, as high as its camera's share of the screen.
    void Play() override;
    bool IsPlaying() const override { return movie->IsPlaying(); }
    // A movie shows for as long as it is in the scene.
    void Show() override {}
    void Hide() override {}

    int Width() const { return static_cast<int>(movie->Size().x); }
    int Height() const { return static_cast<int>(movie->Size().y); }

private:
    Handle<Node> copy;
    Handle<MovieTexture> movie;
};

using MovieClipDriver =
    kernel::PlainDriver<kernel::MovieHandle, MovieClipHandle, ResourceMovieClip, Resource::TypeName::MovieClip>;

} // namespace orvane
