/*
 * Checks the Lua machine behind the game's scripts: how a script is loaded, resumed and restarted,
 * what it is denied, and how values cross between Lua and C++. A loaded script runs as a coroutine
 * from one yield to the next, and its results are read through ReturnValue. ScriptValue refers to
 * data inside the machine, so it sees later changes and is of no use after the machine is gone.
 * Errors are logged and thrown to the host, after which the machine accepts new scripts.
 */
#include "engine/data/Record.h"
#include "game/framework/script/Script.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {

// Filled from a table by field name; a key that is missing leaves the default, as with the 1 of
// time.
struct ScriptedFinger {
    std::string sprite;
    float time = 1;
    std::vector<int> path;
    std::map<std::string, bool> flags;
};

namespace {

using kernel::ScriptError;
using kernel::ScriptValue;

struct Lua : testing::Test {
    ScriptValue Evaluate(std::string_view script) {
        vm->Run(script);
        return vm->ReturnValue();
    }

    std::unique_ptr<kernel::ScriptVM> vm = kernel::Script::CreateVirtualMachine();
};

TEST_F(Lua, EachRunGoesToTheNextYieldAndAnEndedScriptStartsAgain) {
    vm->Load("coroutine.yield(1, 'more') coroutine.yield() return 7");
    EXPECT_TRUE(vm->IsHalted());
    // Runs 1 to 3 give the first yielded value, 0 for the empty yield, and 7 at the end. The
    // fourth starts from the top and gives 1 again.
    for (const auto [value, halted] : {std::pair{1, false}, {0, false}, {7, true}, {1, false}}) {
        vm->Run();
        EXPECT_EQ(vm->ReturnValue().ToInteger(), value);
        EXPECT_EQ(vm->IsHalted(), halted);
    }
}

TEST_F(Lua, NotEqualMayBeWrittenEitherWayButTextsStay) {
    // The operator is translated outside texts and comments alone. The cases cover escaped quotes,
    // a long bracket that "]]" must not close, and apostrophes in comments that must not open a
    // text.
    const std::pair<const char*, const char*> cases[] = {
        {"return 1 != 2", "true"},
        {"return 'a!=b' .. \"\\\"!=\"", "a!=b\"!="},
        {"return [==[]]!=]==]", "]]!="},
        {"-- it's a comment\nreturn 1!=1", "false"},
        {"--[[ ' \n ]] local t = {2} return t[1] != 2", "false"},
    };
    for (const auto& [script, result] : cases) EXPECT_EQ(Evaluate(script).ToDebugString(), result) << script;
}

TEST_F(Lua, ScriptsReachNeitherFilesNorProcessesNorCompiledCode) {
    for (const char* name : {"io", "os", "package", "require", "debug", "load", "loadfile", "dofile"})
        EXPECT_TRUE((*vm)[name].IsNull()) << name;
    // string.dump returns compiled code as a text, which Load has to refuse because such code
    // bypasses the parser.
    const std::string compiled = Evaluate("return string.dump(function() end)").ToString();
    const ExpectedError error("binary chunk");
    EXPECT_THROW(vm->Load(compiled), ScriptError);
}

// They would run while a host function is at work, and could destroy what that works on.
TEST_F(Lua, ScriptsHaveNoFinalisers) {
    // Tries both ways to a finaliser. Setting a metatable that already has __gc raises an error,
    // which pcall turns into refused. Adding __gc afterwards has no effect, because Lua looks for
    // it when the metatable is set.
    const ScriptValue results = Evaluate(R"(
        calls = 0
        local function finalise() calls = calls + 1 end
        local refused = not pcall(setmetatable, {}, {__gc = finalise})
        local late = {}
        setmetatable({}, late)
        late.__gc = finalise
        collectgarbage()
        return {refused = refused, calls = calls})");
    EXPECT_TRUE(results["refused"].ToBool());
    EXPECT_EQ(results["calls"].ToInteger(), 0);
}

TEST_F(Lua, AScriptWithoutEndOrMeasureFails) {
    // The limit has to hold where a script catches the error with pcall, moves into a coroutine,
    // or recurses through library functions that call each other. In the fifth case 21 doublings
    // give a text of 2097152 characters, so that a few instructions cost much work. The last two
    // expect functions that are absent.
    const std::pair<const char*, const char*> cases[] = {
        {"while true do end", "does not come to an end"},
        {"while true do pcall(function() while true do end end) end", "does not come to an end"},
        {"while true do coroutine.wrap(function() while true do end end)() end", "does not come to an end"},
        {"setmetatable({nil, nil, nil, nil, 1}, {__index = pcall, __call = table.unpack})(1)", "come to an end"},
        {"local s = 'x' for _ = 1, 21 do s = s .. s end while true do local copy = s .. 'y' end", "come to an end"},
        {"local s = 'x' while true do s = s .. s end", "not enough memory"},
        {"return ('x'):rep(2)", "nil value"},
        {"table.sort({2, 1})", "nil value"},
    };
    for (const auto& [script, message] : cases) {
        const ExpectedError error(message);
        EXPECT_THROW(vm->Run(script), ScriptError) << script;
        // The same machine goes on to the next case, so a failure must leave it usable.
        EXPECT_EQ(Evaluate("return 1").ToInteger(), 1) << script;
    }
}

TEST_F(Lua, ASyntaxErrorKeepsTheEarlierScript) {
    vm->Load("return 3");
    const ExpectedError error("intro:2:");
    EXPECT_THROW(vm->Load("intro", "x = 1\nx = = 2"), ScriptError);
    vm->Run();
    EXPECT_EQ(vm->ReturnValue().ToInteger(), 3);
}

TEST_F(Lua, AFailedScriptIsNoEndedOneAndDoesNotStartAgain) {
    vm->Load("intro", "runs = (runs or 0) + 1\nnothing()");
    const ExpectedError error("ScriptLuaVM has an error! intro:2:");
    EXPECT_THROW(vm->Run(), ScriptError);
    // Does nothing and does not throw: runs is still 1 afterwards. The failure is remembered until
    // another script is run.
    vm->Run();
    EXPECT_TRUE(vm->HasFailed());
    EXPECT_EQ(Evaluate("return runs").ToInteger(), 1);
    EXPECT_FALSE(vm->HasFailed());
}

TEST_F(Lua, AHostsErrorUnwindsBothSidesAndArrivesAsItWas) {
    const auto held = std::make_shared<int>();
    vm->AddFunction("Fail", [&](const ScriptValue&) {
        const auto copy = held;
        throw std::range_error("from the host");
    });
    EXPECT_EQ(Evaluate("return select(2, pcall(Fail))").ToString(), "from the host");
    EXPECT_THROW(vm->Run("Fail({})"), std::range_error);
    // The copy made inside the function must have been destroyed in both calls, so the count is
    // back at 1.
    EXPECT_EQ(held.use_count(), 1);

    // Running the machine from within one of its own functions is refused.
    vm->AddFunction("Again", [&](const ScriptValue&) { vm->Run(); });
    EXPECT_THROW(vm->Run("Again()"), std::logic_error);
}

TEST_F(Lua, TablesAreLiveAndReadingForgives) {
    // The metatable would raise an error for a missing key, so Has("missing") shows that reading
    // bypasses it. Count covers the three numbered entries and not name; fractions are cut towards
    // zero, and 1e30 is held at INT_MAX.
    const ScriptValue table = Evaluate("t = setmetatable({2.9, -2.9, 1e30, name = 'x'}, {__index = error}) return t");
    EXPECT_EQ(table.Count(), 3);
    EXPECT_EQ(table[1].ToInteger(), 2);
    EXPECT_EQ(table[2].ToInteger(), -2);
    EXPECT_EQ(table[3].ToInteger(), INT_MAX);
    EXPECT_FALSE(table.Has("missing"));
    EXPECT_EQ(table["name"].Count(), 1);
    EXPECT_EQ(table["name"]["deeper"].ToString(), "");

    // Added to the value in C++, yet seen by the script through the global t, since both are the
    // same table.
    table.AddFunction("Twice", [](const ScriptValue& number) { return 2 * number.ToInteger(); });
    // The outer function makes a fresh counter for each loop, and an empty optional ends it: 1, 2
    // and 3 are doubled to "246".
    table.AddCoroutine("Count",
                       [] { return [last = 0]() mutable { return last < 3 ? std::optional(++last) : std::nullopt; }; });
    EXPECT_EQ(Evaluate("local s = '' for n in t.Count() do s = s .. t.Twice(n) end return s").ToString(), "246");
}

TEST_F(Lua, TablesFillRecords) {
    const auto finger = Evaluate("return {sprite = '指', path = {4, 5}, flags = {tap = true}, other = print}")
                            .ToObject<ScriptedFinger>();
    EXPECT_EQ(ToJson(finger), R"({"sprite":"指","time":1,"path":[4,5],"flags":{"tap":true}})");
    for (const char* script : {"return {}", "return nil", "return {flags = {}, path = {}}"})
        EXPECT_EQ(Evaluate(script).ToObject<ScriptedFinger>().time, 1) << script;
    // Division in Lua gives the float 4.0, which still has to fill an integer.
    EXPECT_EQ(Evaluate("return {path = {8 / 2}}").ToObject<ScriptedFinger>().path, std::vector{4});
    // A table that contains itself, thirty nested pairs that unfold to 2^30 branches, and sparse
    // keys up to 2^30. Conversion has to give up with an error instead of following them.
    for (const char* endless :
         {"t.self = t", "for _ = 1, 30 do t = {t, t} end", "for bit = 0, 30 do t[1 << bit] = t end"})
        EXPECT_THROW(Evaluate(fmt::format("local t = {{}} {} return t", endless)).ToObject<ScriptedFinger>(),
                     std::runtime_error)
            << endless;
}

TEST_F(Lua, ObjectsOfKnownClassesTravelAsHandles) {
    const Handle<Node> mask = Node::Create("Mask");
    // The class must be made known before its objects can be added.
    EXPECT_THROW(vm->AddObject("a", mask), std::invalid_argument);
    vm->AddClass<Node>();
    vm->AddObject("a", mask);
    vm->AddObject("b", mask);
    // Two additions of one node compare equal in the script, and the metatable behind them is
    // hidden from it.
    EXPECT_TRUE(Evaluate("return a == b and not getmetatable(a)").ToBool());
    EXPECT_EQ(Evaluate("return {obj = a}")["obj"].ToObject<Node>(), mask);
    mask->Destroy();
    // The script still holds its value, but that does not keep the node alive, so the handle comes
    // back empty.
    EXPECT_FALSE(Evaluate("return a").ToObject<Node>());
}

TEST_F(Lua, NothingReachesAcrossTheEndOfAMachine) {
    const ScriptValue table = Evaluate("return {}");
    // A table belongs to the machine that made it and cannot be put into another one.
    EXPECT_THROW(kernel::Script::CreateVirtualMachine()->AddObject("foreign", table), std::invalid_argument);
    vm = nullptr;
    EXPECT_THROW(table.Count(), std::logic_error);
}

} // namespace
} // namespace orvane::test
