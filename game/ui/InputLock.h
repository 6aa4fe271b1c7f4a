#pragma once

#include <string>

namespace orvane {

// While somebody holds the input, because something is under way, buttons ignore the player. Gestures ask `IsLock`.
class InputLock {
public:
    // False also while a dialog can be answered, whatever waits below it. Before a screen changes by itself, ask
    // `LayerController::IsPlayerFree`.
    static bool IsLock();

    // For the tutorial's scripts, which hold the input from one command to another. All others have an `InputHold`.
    // True when the input was free before.
    static bool Lock();
    static void UnLock();

    // In development builds, who holds the input now; otherwise empty.
    static std::string Holder();
};

// Of all holds and permits that exist, the youngest decides.
class InputClaim {
public:
    InputClaim(const InputClaim&) = delete;
    InputClaim& operator=(const InputClaim&) = delete;

protected:
    enum class Kind { Hold, Permit, LastWord };
    explicit InputClaim(Kind kind);
    ~InputClaim();

private:
    friend InputLock;
    Kind kind;
    std::string owner;
};

// Holds the input for as long as it exists. A button's handler need not ask whether another does: it is not called
// then.
//
//     Routine Shop::Buy() {
//         const InputHold hold;                                   // Until this routine ends, however it ends.
//         if (!co_await Ask({.text = "買いますか？"})) co_return; // A dialog can be answered all the same.
//         co_await Send(request);
//     }
class InputHold : InputClaim {
public:
    InputHold() : InputClaim(Kind::Hold) {}
};

// Lets the player act in spite of all older holds: a dialog has it while it waits for its answer. An error dialog's has
// the last word, over later holds too.
class InputPermit : InputClaim {
public:
    explicit InputPermit(bool hasLastWord = false) : InputClaim(hasLastWord ? Kind::LastWord : Kind::Permit) {}
};

} // namespace orvane
