#pragma once

#include "engine/scene/Node.h"
#include "game/waiting/resources/ResourceDriver.h"
#include "game/waiting/resources/TemplateResource.h"

// The screens take templates from archives instead; see docs/code/waiting.md.
namespace orvane::kernel {

class SpriteAnimation {
public:
    virtual ~SpriteAnimation() = default;

    // Shows the state's first picture at once.
    virtual void Play(std::string_view name) = 0;
    virtual void Play(std::string_view name, bool loop) = 0;
    // Until the end of the first pass, also of a loop.
    virtual bool IsPlaying() const = 0;
    virtual void Pause() = 0;
    virtual void Resume() = 0;
};

// A live copy of a sprite resource. It belongs to the scene, not to this handle.
class SpriteHandle {
public:
    virtual ~SpriteHandle() = default;

    virtual Handle<Node> Transform() const = 0;
    virtual Shared<SpriteAnimation> Animation() const = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
};

using SpriteDriver = ResourceDriver<SpriteHandle>;
using Sprite = ResourceFacade<SpriteHandle>;

class ModelAnimation {
public:
    virtual ~ModelAnimation() = default;

    virtual void Play(std::string_view name) = 0;
};

// A live copy of a model resource. It belongs to the scene, not to this handle.
class ModelHandle {
public:
    virtual ~ModelHandle() = default;

    virtual Handle<Node> Transform() const = 0;
    virtual Shared<ModelAnimation> Animation() const = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
};

using ModelDriver = ResourceDriver<ModelHandle>;
using Model = ResourceFacade<ModelHandle>;

// The text of a text resource.
class TextHandle {
public:
    virtual ~TextHandle() = default;

    virtual const std::string& Text() const = 0;
};

using TextDriver = ResourceDriver<TextHandle>;
using TextString = ResourceFacade<TextHandle>;

} // namespace orvane::kernel

namespace orvane {

// The resource type "SpriteEngine": a template whose root has animation states.
class ResourceSpriteEngine final : public TemplateResource {
public:
    using TemplateResource::TemplateResource;
};

class SpriteEngineHandle final : public kernel::SpriteHandle {
public:
    explicit SpriteEngineHandle(const ResourceSpriteEngine& resource) : copy(resource.Instantiate()) {}

    Handle<Node> Transform() const override { return copy; }
    // A new one at each call.
    Shared<kernel::SpriteAnimation> Animation() const override;
    void Show() override { copy->SetActive(true); }
    void Hide() override { copy->SetActive(false); }

private:
    Handle<Node> copy;
};

using SpriteEngineDriver = kernel::PlainDriver<kernel::SpriteHandle, SpriteEngineHandle, ResourceSpriteEngine,
                                               Resource::TypeName::SpriteEngine>;

// The resource type "ModelEngine": a template whose root has animation states.
class ResourceModelEngine final : public TemplateResource {
public:
    using TemplateResource::TemplateResource;

    void Dispose() override { ForgetObject(); }
};

class ModelEngineHandle final : public kernel::ModelHandle {
public:
    explicit ModelEngineHandle(const ResourceModelEngine& resource);

    Handle<Node> Transform() const override { return copy; }
    Shared<kernel::ModelAnimation> Animation() const override { return animation; }
    void Show() override { copy->SetActive(true); }
    void Hide() override { copy->SetActive(false); }

private:
    Handle<Node> copy;
    Shared<kernel::ModelAnimation> animation;
};

using ModelEngineDriver =
    kernel::PlainDriver<kernel::ModelHandle, ModelEngineHandle, ResourceModelEngine, Resource::TypeName::ModelEngine>;

// The resource type "TextPlane": a plain UTF-8 file, without the white space at its ends.
class ResourceTextPlane final : public Resource {
public:
    using Resource::Resource;
    using Resource::Setup;

    Task<> Setup(std::string bytes) override;
    void Dispose() override;

    const std::string& Text() const { return text; }

private:
    std::string text;
};

class TextPlaneHandle final : public kernel::TextHandle {
public:
    explicit TextPlaneHandle(const ResourceTextPlane& resource) : text(resource.Text()) {}

    const std::string& Text() const override { return text; }

private:
    std::string text;
};

using TextPlaneDriver =
    kernel::PlainDriver<kernel::TextHandle, TextPlaneHandle, ResourceTextPlane, Resource::TypeName::TextPlane>;

} // namespace orvane
