/*
 * Offers a text resource's content as a kernel TextHandle. The string is copied when the handle is
 * made, so the handle can outlive the resource.
 */
#pragma once

#include "game/framework/ui/ResourceTextPlane.h"
#include "game/framework/ui/TextString.h"

namespace orvane {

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
