/*
 * Logs the exception being handled under its owner's name, then tells the listeners of `Failed`
 * whose call it was.
 */
#include "engine/base/Guard.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/base/Signal.h"

namespace orvane {

namespace {

struct Failures {
    Signal<const Life&> failed;
    bool firing = false;
};

std::string CurrentErrorText() {
    try {
        // Rethrows the exception in flight to learn its type, so this may only be called while a
        // handler is active.
        throw;
    } catch (const std::exception& error) {
        return error.what();
    } catch (...) {
        return "an unknown error";
    }
}

} // namespace

Handle<const Owner> Guard::CurrentOwner() {
    return innermost && innermost->life->alive ? innermost->owner : nullptr;
}

Signal<const Life&>& Guard::Failed() {
    return Service<Failures>().failed;
}

void Guard::ReportCurrentError() const {
    // Once the owner is freed its pointer must not be followed; the type kept by the guard names
    // it instead.
    Log::Error("{}: {}", life->freed ? "a destroyed " + TypeName(type) : owner->Describe(), CurrentErrorText());

    auto& failures = Service<Failures>();
    if (std::exchange(failures.firing, true)) return; // A listener that fails itself must not call itself again.
    failures.failed.Fire(*life);
    failures.firing = false;
}

} // namespace orvane
