#pragma once

#include "engine/data/Shape.h"

#include <memory>

namespace orvane {

// The kind of record that an answer's content is read into.
struct ResponseType {
    template <class Content> static ResponseType Of() {
        return {&shapeOf<Content>, [] { return std::shared_ptr<void>(new Content()); }};
    }

    const Shape* shape;
    std::shared_ptr<void> (*create)();
};

} // namespace orvane
