#pragma once

#include "game/framework/resource/Resource.h"
#include "game/framework/resource/SystemCall.h"

namespace orvane::kernel {

// A driver that turns a loaded resource of its own type into a handle.
template <class HandleType> class ResourceDriver : public IDriver {
public:
    virtual Shared<HandleType> Create(const Resource& resource) = 0;
};

// The way to such drivers: the resource's type says which one.
template <class HandleType> class ResourceFacade : public SystemCall<ResourceDriver<HandleType>> {
public:
    static Shared<HandleType> Create(const Resource& resource) {
        return ResourceFacade::Driver(resource.Type()).Create(resource);
    }
};

// The driver whose handles are made from nothing but the resource. Another class of resource throws `std::bad_cast`.
template <class HandleType, class Made, class Source, Resource::TypeName type>
class PlainDriver final : public ResourceDriver<HandleType> {
public:
    std::string_view Name() const override { return Resource::ToString(type); }
    Shared<HandleType> Create(const Resource& resource) override {
        return MakeShared<Made>(dynamic_cast<const Source&>(resource));
    }
};

} // namespace orvane::kernel
