/*
 * Makes random moves on the screen and spoils some of the client's HTTP calls as they start.
 * Moves, pauses and failures all draw from the same dice, so one draw more or less changes
 * everything that comes after it. Each button picked leaves its position in a shared list, from
 * which later moves may tap places where a button no longer is.
 */
#include "tests/journeys/monkey/Monkey.h"

#include "engine/base/Log.h"
#include "engine/input/InputFeed.h"
#include "engine/net/HttpClient.h"
#include "tests/support/Journey.h"

namespace orvane::test {

Monkey::Monkey(TestServer& server, std::mt19937& dice) : server(server), dice(dice) {
    HttpClient::Started().Connect(this, [this](const HttpCall& call) { MaybeSpoil(call.url); });
}

// The result of the wait is dropped on purpose: if no button turns up in time, AButton falls back
// to a tap anywhere.
void Monkey::Explore() {
    (void)StepUntil([] { return PlayerMayAct() && !OfferedButtons().empty(); }, 3);
    Tap(AButton());
    StepSeconds(0.4);
}

void Monkey::Act() {
    // Values 7 to 11 share the default, so about five moves in twelve are a plain press.
    switch (Below(12)) {
    case 0: Tap(Anywhere()); break;
    case 1: Swipe(); break;
    case 2: TapTwice(); break;
    case 3: TapWhereOneWas(); break;
    case 4: HoldAButton(); break;
    case 5: TapTwoButtons(); break;
    case 6: UseKeysAndWheel(); break;
    default: Tap(AButton());
    }
    Step(Below(3) == 0 ? Below(30) : Below(5));
}

Vec2 Monkey::Anywhere() {
    // The origin is the middle of the screen: x runs from -667 to 666 and y from -375 to 374.
    return {Below(1334) - 667.0f, Below(750) - 375.0f};
}

Vec2 Monkey::AButton() {
    const std::vector<Handle<Node>> buttons = OfferedButtons();
    if (buttons.empty()) return Anywhere();
    const Node& button = *buttons[Below(buttons.size())];
    Log::Debug("The monkey goes for {}", button.Path());
    return places.emplace_back(MiddleOf(button));
}

void Monkey::Swipe() {
    const Vec2 from = Below(2) ? AButton() : Anywhere();
    const Vec2 to = Anywhere();
    Drag(from, to, 1 + Below(8));
}

void Monkey::TapTwice() {
    const Vec2 place = AButton();
    Tap(place);
    Step(Below(8));
    Tap(place);
}

void Monkey::TapTwoButtons() {
    // Both places are chosen before the first tap, so the second tap ignores whatever the first
    // one changed.
    const Vec2 first = AButton(), second = AButton();
    Tap(first);
    Step(Below(3));
    Tap(second);
}

void Monkey::TapWhereOneWas() {
    Tap(places.empty() ? Anywhere() : places[Below(places.size())]);
}

void Monkey::HoldAButton() {
    Press(AButton());
    Step(Below(40));
    if (Below(4) == 0) InputFeed::CancelAll();
    Release();
}

void Monkey::UseKeysAndWheel() {
    constexpr std::string_view texts[] = {"ティカ", " ", "<b>{}", "😀", "ながいながいながいなまえ"};
    constexpr Key keys[] = {Key::Enter, Key::Escape, Key::Backspace};
    MoveTo(Anywhere());
    InputFeed::Wheel({0, Below(9) - 4.0f});
    Type(texts[Below(std::size(texts))]);
    HitKey(keys[Below(std::size(keys))]);
}

void Monkey::MaybeSpoil(std::string_view url) {
    const bool isCall = url.starts_with(server.ApiAddress());
    // About one API call in 8 is spoiled, and one asset download in 40.
    if (Below(isCall ? 8 : 40) != 0) return;
    url.remove_prefix((isCall ? server.ApiAddress() : server.AssetAddress()).size());
    const std::string path(url.substr(0, url.find('?')));
    using enum Failure;
    constexpr Failure failures[] = {Refused, Fatal, ClosedConnection, BrokenJson};
    if (Below(5) == 0)
        HttpClient::TimeOutNext(path);
    else
        server.FailNext(path, failures[Below(std::size(failures))]);
}

} // namespace orvane::test
