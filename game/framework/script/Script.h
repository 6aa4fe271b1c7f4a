#pragma once

#include "engine/base/Handle.h"
#include "engine/data/Json.h"
#include "engine/data/JsonValue.h"

#include <functional>
#include <optional>
#include <stdexcept>
#include <variant>

namespace orvane::kernel {

// A value on its way to or from a script. Plain values are copied; a table is the script's own, seen live; an object
// of the game travels as a handle that the script can only hold and pass on.
// Reading forgives: a value of another kind reads as false, 0 or empty, and what is no table has no members.
class ScriptValue {
public:
    using Function = std::function<ScriptValue(const ScriptValue& argument)>;
    // Gives the next number at each call, and nothing at the end.
    using Sequence = std::function<std::optional<int>()>;

    // What stays inside its machine: a table, a function of the script, a coroutine.
    class Reference {
    public:
        virtual ~Reference() = default;
        virtual bool IsTable() const = 0;
        virtual std::string Describe() const = 0;
        // Of a table.
        virtual int Length() const = 0;
        virtual ScriptValue Get(const ScriptValue& key) const = 0;
        virtual void Set(const ScriptValue& key, const ScriptValue& value) const = 0;
        virtual std::vector<std::string> TextKeys() const = 0;
    };

    using Content = std::variant<std::monostate, bool, std::int64_t, double, std::string, Handle<Owner>, Function,
                                 std::shared_ptr<const Reference>>;

    ScriptValue() = default; // nil
    ScriptValue(std::same_as<bool> auto flag) : content(flag) {}
    ScriptValue(std::signed_integral auto number) : content(std::int64_t{number}) {}
    ScriptValue(std::floating_point auto number) : content(double{number}) {}
    ScriptValue(std::string text) : content(std::move(text)) {}
    ScriptValue(std::string_view text) : content(std::string(text)) {}
    ScriptValue(const char* text) : content(std::string(text)) {}
    template <class T> ScriptValue(const Handle<T>& object) {
        if (object) content = Handle<Owner>(object);
    }
    explicit ScriptValue(Function function) : content(std::move(function)) {}
    explicit ScriptValue(std::shared_ptr<const Reference> reference) : content(std::move(reference)) {}

    bool IsNull() const { return content.index() == 0; }
    bool IsTable() const { return Table() != nullptr; }

    bool ToBool() const;
    int ToInteger() const; // Truncated toward zero.
    float ToFloat() const { return static_cast<float>(ToDouble()); }
    double ToDouble() const;
    std::string ToString() const;
    std::string ToDebugString() const; // Of any kind.

    // For an object of the game a `Handle<T>`, empty when it is gone or no `T`. Any other `T` is filled as from JSON:
    // a record by its members' names, a list from a table's array part. What does not fit keeps its defaults.
    template <class T> auto ToObject() const {
        if constexpr (std::is_base_of_v<Owner, T>) {
            const auto* object = std::get_if<Handle<Owner>>(&content);
            return Handle<T>(object ? dynamic_cast<T*>(object->Get()) : nullptr);
        } else {
            return FromJson<T>(ToJson(ToData())).value_or(T{});
        }
    }

    bool Has(std::string_view name) const { return !(*this)[name].IsNull(); }
    ScriptValue operator[](std::string_view name) const;
    ScriptValue operator[](int index) const; // The first is 1.
    int Count() const;                       // A table's length; 1 for every other kind.

    // These throw unless it is a table.
    void AddObject(std::string_view name, const ScriptValue& value) const;
    void AddFunction(std::string_view name, Function function) const;
    // No caller yet. The script walks it with `for number in table.name() do`.
    void AddCoroutine(std::string_view name, std::function<Sequence()> begin) const;

    const Content& Get() const { return content; }

private:
    const Reference* Table() const;
    JsonValue ToData() const;
    JsonValue ToData(int depth, std::size_t& size) const;

    Content content;
};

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
    // No caller yet.
    ScriptValue CreateValue(ScriptValue value) const { return value; }

protected:
    static constexpr std::string_view unnamed = "script";

    using ClassTest = bool (*)(const Owner&);

    virtual ScriptValue Globals() const = 0;
    virtual void AllowObjects(ClassTest isOfClass) = 0;
};

// The way to the script driver.
class Script {
public:
    static std::unique_ptr<ScriptVM> CreateVirtualMachine();
};

} // namespace orvane::kernel
