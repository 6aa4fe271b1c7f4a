#pragma once

#include "game/framework/resource/ResourceFacade.h"

namespace orvane::kernel {

// The text of a text resource.
class TextHandle {
public:
    virtual ~TextHandle() = default;

    virtual const std::string& Text() const = 0;
};

using TextDriver = ResourceDriver<TextHandle>;
using TextString = ResourceFacade<TextHandle>;

} // namespace orvane::kernel
