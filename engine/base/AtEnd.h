#pragma once

#include "engine/base/Callback.h"

#include <utility>

namespace orvane {

// Takes back what holds only while a routine runs, however that ends. Nothing happens if the owner has gone before.
//
//     isOpen = true;
//     const AtEnd close({this, [this] { isOpen = false; }});
//     co_await dialog.Answer(); // Whoever drops the routine here closes it, too.
class AtEnd {
public:
    explicit AtEnd(Callback<> action) : action(std::move(action)) {}
    ~AtEnd() { action(); }
    AtEnd(const AtEnd&) = delete;
    AtEnd& operator=(const AtEnd&) = delete;

private:
    Callback<> action;
};

} // namespace orvane
