#pragma once

#include "game/framework/script/LuaBorder.h"

namespace orvane {

// Keeps a table, a function or a coroutine of a Lua machine alive for the host. Using it after its machine is gone
// throws.
class ScriptLuaValue final : public kernel::ScriptValue::Reference {
public:
    using ScriptValue = kernel::ScriptValue;

    // The value at that place of the thread's stack.
    ScriptLuaValue(LuaBorder& border, lua_State* thread, int index);
    ~ScriptLuaValue() override;
    ScriptLuaValue(const ScriptLuaValue&) = delete;
    ScriptLuaValue& operator=(const ScriptLuaValue&) = delete;

    // Throws for a thread of another machine.
    void PushOn(const LuaBorder& target, lua_State* thread) const;

    bool IsTable() const override;
    std::string Describe() const override;
    int Length() const override;
    ScriptValue Get(const ScriptValue& key) const override;
    void Set(const ScriptValue& key, const ScriptValue& value) const override;
    std::vector<std::string> TextKeys() const override;

private:
    class OnStack;

    std::weak_ptr<LuaBorder> border;
    int type;
    int slot; // In the machine's registry.
};

} // namespace orvane
