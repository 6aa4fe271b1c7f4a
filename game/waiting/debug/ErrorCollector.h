#pragma once

#include "engine/base/Callback.h"

#include <string>

namespace orvane {

// What to tell the player of an error, and what each answer does.
struct ErrorHandle {
    Callback<> yesFunc;
    Callback<> noFunc;
    std::string message;
};

// Lets named errors take turns: one is in hand, the later ones wait in their order. It calls no handle itself.
class ErrorCollector {
public:
    static void RegisterErrorHandle(const std::string& name, ErrorHandle handle);
    static void RemoveErrorHandle(const std::string& name);

    // A name that is not registered is ignored, and so is a handle without a name.
    static void CallErrorContext(const std::string& name);
    static void CallErrorContext(const ErrorHandle&) {}
    // Ends the error in hand, and calls the next.
    static void EndErrorHandle();
    static bool IsErrorProcessing();
};

} // namespace orvane
