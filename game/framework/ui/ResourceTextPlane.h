#pragma once

#include "game/framework/resource/Resource.h"

namespace orvane {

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

} // namespace orvane
