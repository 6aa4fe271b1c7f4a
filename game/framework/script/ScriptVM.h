#pragma once

#include "game/framework/script/ScriptValue.h"

#include <stdexcept>

namespace orvane::kernel {

// A script's own fault, with its place in the text.
struct ScriptError : std::runtime_error {
    using runtime_error::runtime_error;
};

// A machine that runs one script a stretch at a time: each `Run` goes on until the script yields or ends.
class ScriptVM {
public:
    // Gets the first argument of the script's call.
    using Function = std::function<void(const ScriptValue& argument)>;

    virtual ~ScriptVM() = default;

    // `name` is for messages. A syntax error is logged and thrown, and the earlier script stays. The new one starts at
    // the first `Run` that finds no script under way.
    virtual void Load(std::string_view name, std::string_view script) = 0;
    void Load(std::string_view script) { Load(unnamed, script); }

    // Starts the loaded script, also again after its end, or resumes it. An error of the script is logged and thrown;
    // one of a host function passes through as it is. After either, nothing runs before the next `Load`.
    virtual void Run() = 0;
    void Run(std::string_view script) {
        Load(script);
        Run();
    }
    virtual void Update() {}

    // No script is under way: none was started, or it has ended or failed.
    virtual bool IsHalted() const = 0;
    virtual bool HasFailed() const = 0;
    // Where the script stands or has failed, as "name:line", and from where that was called. Unnamed texts are left
    // out.
    virtual std::string Place() const = 0;
    // The first value that the script last yielded or returned.
    virtual ScriptValue ReturnValue() const = 0;

    // Globals.
    ScriptValue operator[](std::string_view name) const { return Globals()[name]; }
    void AddObject(std::string_view name, const ScriptValue& value) { Globals().AddObject(name, value); }
    virtual void AddFunction(std::string_view name, Function function) = 0;

    // Lets scripts hold objects of this class. Handing them any other object is an error.
    template <std::derived_from<Owner> T> void AddClass() {
        AllowObjects([](const Owner& object) { return dynamic_cast<const T*>(&object) != nullptr; });
    }
    ScriptValue CreateValue(ScriptValue value) const { return value; }

protected:
    static constexpr std::string_view unnamed = "script";

    using ClassTest = bool (*)(const Owner&);

    virtual ScriptValue Globals() const = 0;
    virtual void AllowObjects(ClassTest isOfClass) = 0;
};

} // namespace orvane::kernel
