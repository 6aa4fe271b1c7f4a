/*
 * Loads script text as a Lua function and runs it in a coroutine, one stretch for each `Run`.
 * `state` decides what a call does: a halted machine begins a new coroutine, a suspended one goes
 * on where it yielded, and a failed one stays still until the next successful `Load`. Values cross
 * between Lua and the host through `border`, mostly by way of the main stack. The text is first
 * rewritten to standard Lua, with strings and comments skipped as whole pieces.
 */
#include "game/framework/script/ScriptLuaVM.h"

#include "engine/base/Log.h"
#include "game/framework/script/LuaBorder.h"

#include <algorithm>
#include <lua.hpp>
#include <string>
#include <string_view>

namespace orvane {
namespace {

// Each of these gives the length of the piece that the text starts with, or 0. One that is not closed takes the rest.

std::size_t LongBracketLength(std::string_view text) {
    if (!text.starts_with('[')) return 0;
    const std::size_t second = text.find_first_not_of('=', 1);
    // Only equals signs may stand between the two brackets, so `t[1]` is no long bracket.
    if (second == text.npos || text[second] != '[') return 0;
    const std::string closing = ']' + std::string(second - 1, '=') + ']';
    const std::size_t end = text.find(closing, second);
    return end == text.npos ? text.size() : end + closing.size();
}

std::size_t CommentLength(std::string_view text) {
    if (!text.starts_with("--")) return 0;
    // The two dashes count as well: "--[[x]]" gives 2 + 5 = 7. Without a long bracket the comment
    // ends before the line break.
    if (const std::size_t length = LongBracketLength(text.substr(2))) return 2 + length;
    return std::min(text.find_first_of("\r\n"), text.size());
}

std::size_t QuoteLength(std::string_view text) {
    if (!text.starts_with('"') && !text.starts_with('\'')) return 0;
    // Starts behind the opening quote. A backslash takes the next character along, so an escaped
    // quote does not close the string. That step of 2 may pass the end of the text, which the
    // minimum below cuts back.
    std::size_t end = 1;
    while (end < text.size() && text[end] != text.front()) end += text[end] == '\\' ? 2 : 1;
    return std::min(end + 1, text.size());
}

// Scripts may write "!=" for not-equal. This turns it into Lua's own "~=", except inside strings and comments.
// Lines and columns stay where they were.
std::string ToStockLua(std::string_view script) {
    std::string stock(script);
    for (std::size_t at = 0; at < script.size();) {
        const std::string_view rest = script.substr(at);
        if (rest.starts_with("!=")) stock[at] = '~';
        at += std::max({LongBracketLength(rest), CommentLength(rest), QuoteLength(rest), 1uz});
    }
    return stock;
}

} // namespace

// Shared, because the values handed out hold weak pointers to it and so notice when the machine is
// gone.
ScriptLuaVM::ScriptLuaVM() : border(std::make_shared<LuaBorder>()) {}

void ScriptLuaVM::Load(std::string_view name, std::string_view script) {
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    constexpr const char* textOnly = "t"; // Lua does not check compiled code.
    // Lua's buffer loader does not skip this mark and would report a syntax error.
    if (script.starts_with(byteOrderMark)) script.remove_prefix(byteOrderMark.size());

    const std::string text = ToStockLua(script);
    // The "=" tells Lua to use the name as it is in messages. `Place` skips that character again.
    const int status = luaL_loadbufferx(RawVM(), text.data(), text.size(), fmt::format("={}", name).c_str(), textOnly);
    // Loading leaves exactly one value, the function or the message, so one pop serves both cases.
    ScriptValue loaded = border->Pop(RawVM());
    if (status != LUA_OK) {
        if (status == LUA_ERRSYNTAX) Log::Error("{}", loaded.ToString());
        throw kernel::ScriptError(loaded.ToString());
    }
    scriptFunction = std::move(loaded);
    // Only a failure is cleared. A suspended script keeps its state and its coroutine, and plays
    // to its end before the new function is used.
    if (HasFailed()) state = State::NotStarted;
}

void ScriptLuaVM::Run() {
    // Happens when a host function that the script has called runs the same machine again.
    if (state == State::Running) throw std::logic_error("a script cannot be run from inside itself");
    if (HasFailed() || scriptFunction.IsNull()) return;
    if (IsHalted()) BeginCoroutine();

    state = State::Running;
    int count = 0;
    const int status = border->Resume(thread, count);
    // `Fail` throws, so what follows sees only a yield or a normal end.
    if (status != LUA_OK && status != LUA_YIELD) Fail();

    // The values move to the interpreter's own stack, where there is always room to work.
    result = {};
    if (count > 0) {
        // Of three values two are dropped, which leaves the first on top to be moved. This also
        // clears them off the coroutine's stack before the next resume.
        lua_pop(thread, count - 1);
        lua_xmove(thread, RawVM(), 1);
        result = border->Pop(RawVM());
    }
    state = status == LUA_YIELD ? State::Suspended : State::Dead;
}

void ScriptLuaVM::BeginCoroutine() {
    thread = lua_newthread(RawVM());
    // Popping takes the new thread off the main stack, and the stored value replaces the previous
    // coroutine. The function pushed next is what the first resume calls.
    coroutine = border->Pop(RawVM());
    border->Push(thread, scriptFunction);
}

void ScriptLuaVM::Fail() {
    // Set before anything is thrown, so that the machine already counts as failed when the caller
    // catches the error.
    state = State::Failed;
    result = {};
    lua_xmove(thread, RawVM(), 1);
    // A script may raise any value as its error, a table for instance, so the debug form is used
    // instead of `ToString`.
    const std::string message = border->Pop(RawVM()).ToDebugString();
    // If this throws, the error leaves from here, neither logged nor turned into a `ScriptError`.
    border->RethrowHostError(message);
    Log::Error("ScriptLuaVM has an error! {}", message);
    throw kernel::ScriptError(message);
}

std::string ScriptLuaVM::Place() const {
    std::string place;
    lua_Debug call;
    // Level 0 is the innermost call, so the text reads outward, as in "intro:12, from intro:3". A
    // failed coroutine keeps its calls and can still be walked; before the first run there is no
    // thread and the result is empty.
    for (int level = 0; thread && lua_getstack(thread, level, &call); ++level) {
        lua_getinfo(thread, "Sl", &call);
        const std::string_view name = call.source + 1;
        // Functions written in C have no current line and drop out here.
        if (call.currentline > 0 && name != unnamed)
            place += fmt::format("{}{}:{}", place.empty() ? "" : ", from ", name, call.currentline);
    }
    return place;
}

void ScriptLuaVM::AddFunction(std::string_view name, Function function) {
    // The wrapper gives the script nil, since the host function returns nothing.
    border->PushProcedure(RawVM(), [function = std::move(function)](const ScriptValue& argument) {
        function(argument);
        return ScriptValue();
    });
    AddObject(name, border->Pop(RawVM()));
}

lua_State* ScriptLuaVM::RawVM() const {
    return border->State();
}

void ScriptLuaVM::DebugDump() const {
    // Indexed by `State`, so the order must match the enum.
    constexpr std::array names{"NotStarted", "Running", "Suspended", "Dead", "Failed"};
    Log::Debug("{}", names[std::to_underlying(state)]);
}

kernel::ScriptValue ScriptLuaVM::Globals() const {
    lua_pushglobaltable(RawVM());
    return border->Pop(RawVM());
}

void ScriptLuaVM::AllowObjects(ClassTest isOfClass) {
    border->AllowObjects(isOfClass);
}

} // namespace orvane
