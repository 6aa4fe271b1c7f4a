// Lets a monkey loose on the whole client while the server fails now and then. Whatever it did, a patient player must
// find home from there. A seed decides all; more seeds than the suite's are tried with
//
//     ORVANE_MONKEY_SEEDS=100-400 build/release/orvane_tests --gtest_filter='Monkey.*'

#include "engine/base/Log.h"
#include "engine/net/HttpClient.h"
#include "game/data/quest/QuestListMemory.h"
#include "tests/support/Battles.h"
#include "tests/support/PatientPlayer.h"
#include "tests/support/Road.h"
#include "tests/support/Seeds.h"

#include <gtest/gtest.h>

#include <random>

namespace orvane::test {
namespace {

class Monkey : public Owner {
public:
    Monkey(sample::SampleServer& server, std::mt19937& dice) : server(server), dice(dice) {
        HttpClient::Started().Connect(this, [this](const HttpCall& call) { MaybeSpoil(call.url); });
    }

    // One move, and a pause that is mostly too short for any fade to end.
    void Act() {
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

private:
    int Below(std::size_t bound) { return static_cast<int>(dice() % bound); }

    Vec2 Anywhere() { return {Below(1334) - 667.0f, Below(750) - 375.0f}; }

    // Anywhere, if none is offered.
    Vec2 AButton() {
        const std::vector<Handle<Node>> buttons = OfferedButtons();
        if (buttons.empty()) return Anywhere();
        const Node& button = *buttons[Below(buttons.size())];
        Log::Debug("The monkey goes for {}", button.Path());
        return places.emplace_back(MiddleOf(button));
    }

    void Swipe() {
        const Vec2 from = Below(2) ? AButton() : Anywhere();
        const Vec2 to = Anywhere();
        Drag(from, to, 1 + Below(8));
    }

    void TapTwice() {
        const Vec2 place = AButton();
        Tap(place);
        Step(Below(8));
        Tap(place);
    }

    void TapTwoButtons() {
        const Vec2 first = AButton(), second = AButton();
        Tap(first);
        Step(Below(3));
        Tap(second);
    }

    // This reaches the buttons that are on their way in or out.
    void TapWhereOneWas() { Tap(places.empty() ? Anywhere() : places[Below(places.size())]); }

    void HoldAButton() {
        Press(AButton());
        Step(Below(40));
        if (Below(4) == 0) InputFeed::CancelAll();
        Release();
    }

    void UseKeysAndWheel() {
        constexpr std::string_view texts[] = {"ティカ", " ", "<b>{}", "😀", "ながいながいながいなまえ"};
        constexpr Key keys[] = {Key::Enter, Key::Escape, Key::Backspace};
        MoveTo(Anywhere());
        InputFeed::Wheel({0, Below(9) - 4.0f});
        Type(texts[Below(std::size(texts))]);
        HitKey(keys[Below(std::size(keys))]);
    }

    void MaybeSpoil(std::string_view url) {
        const bool isCall = url.starts_with(server.ApiAddress());
        if (Below(isCall ? 8 : 40) != 0) return;
        url.remove_prefix((isCall ? server.ApiAddress() : server.AssetAddress()).size());
        const std::string path(url.substr(0, url.find('?')));
        using enum sample::Failure;
        constexpr sample::Failure failures[] = {Refused, Fatal, ClosedConnection, BrokenJson};
        if (Below(5) == 0)
            HttpClient::TimeOutNext(path);
        else
            server.FailNext(path, failures[Below(std::size(failures))]);
    }

    sample::SampleServer& server;
    std::mt19937& dice;
    std::vector<Vec2> places;
};

// What waits for a touch anywhere has no button: a battle, and the show of a draw.
bool TouchOn() {
    if (!Scene("LotteryProductionScene")) return PlayOn();
    Tap(Vec2{});
    return true;
}

// The first round begins at a newcomer's launch. The others begin where a monkey seldom gets by itself, each on a new
// day with a new login bonus.
void PlayRounds(unsigned seed) {
    const std::vector<std::string_view> openings[] = {{},
                                                      {"MenuButton"},
                                                      {"MenuButton", "OptionSettingButton"},
                                                      {"MenuButton", "ReturnTitleButton"},
                                                      {"QuestButton"},
                                                      {"QuestButton", "QuestMainContent", "QuestHelper"},
                                                      {"MenuButton", "PvPButton"}};
    const PatientPlayer::WayHome outOfAnything{.buttons = {"リタイアする", "RetireButton", "やめる", "MenuBtn",
                                                           "AllScreenButton", "OkButtonBase", "NoButton",
                                                           "ManualButton", "ロード再開", "UpperTapArea"},
                                               .act = TouchOn};
    constexpr int movesPerRound = 40;
    PatientPlayer player(seed % 2 ? PatientPlayer::retry : PatientPlayer::giveUp, outOfAnything);
    Journey journey;
    std::mt19937 dice(seed); // Not the game's random numbers, whose use may change.
    for (const auto& opening : openings) {
        QuestListMemory::Get() = {};
        for (const std::string_view button : opening) Tap(button);
        {
            Monkey monkey(journey.Server(), dice);
            for (int move = 0; move < movesPerRound; ++move) monkey.Act();
        }
        player.PressOnUntilHome();
        StepSeconds(1); // Something may still have been on its way.
        player.PressOnUntilHome();
        journey.Server().AdvanceTime(24 * 60 * 60);
    }
}

TEST(Monkey, LeavesAWayHome) {
    ForEachSeed("ORVANE_MONKEY_SEEDS", 1, PlayRounds);
}

} // namespace
} // namespace orvane::test
