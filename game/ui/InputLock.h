#pragma once

#include <string>

namespace orvane {

// The guard against double taps: one flag that anyone may take and anyone may free. While it is held, buttons ignore
// the player; gestures do not. A handler takes it before a request, a scene change or a dialog, and the step that
// completes the work frees it:
//
//     if (!InputLock::Lock()) return;
//
// It also comes free when an error ends a call of the owner that took it.
class InputLock {
public:
    // Takes the lock; true when it was free before.
    static bool Lock();
    static void UnLock();
    static bool IsLock();
    // How often it was freed: tells one who borrows it whether its holder has let go meanwhile.
    static int UnLockCount();

    // In development builds, who took the lock that is now held; otherwise empty.
    static const std::string& Holder();
};

} // namespace orvane
