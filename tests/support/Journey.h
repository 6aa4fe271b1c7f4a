#pragma once

// Plays the whole client against the sample server, without a display, by the names of its parts:
//
//     Journey journey;
//     RunUntil(Scene("TitleScene"));
//     Tap("Start/Group");
//     RunUntil(Scene("MyPageScene"));
//     Picture("home");
//
// Whatever does not come about in time throws, with a description of what the player sees instead.

#include "sample/server/Possessions.h"
#include "tests/support/Picture.h"
#include "tests/support/SilenceWatch.h"
#include "tests/support/TestServer.h"
#include "tests/support/TestWorld.h"
#include "tests/support/Touch.h"

#include <map>
#include <string>

namespace orvane::test {

// Where a journey begins that is not about the way into the game: logged in, on a device that has every archive, with
// the day's login bonus taken. Only the archives of the first load are open, so a forgotten `Load` shows.
//
//     Journey journey(Start{.scene = "PartyScene", .prepare = [](sample::Player& player, sample::Possessions owned) {
//                               player.coin = 5000;
//                           }});
struct Start {
    std::string scene = "MyPageScene";
    // Changes the new player's account before the login.
    std::function<void(sample::Player&, sample::Possessions)> prepare;
    // Runs in the client after the first load, to store what the scene before would have handed over.
    std::function<void()> handOver;
    // False for a scene that is still busy when the journey wants to take over; it has then not started yet.
    bool waitsForPlayer = true;
};

// A sample server, whose clock moves with the steps, and its clients. Each client runs on a device of its own, with its
// own identity, settings and downloads; the first is "phone". All that a test does goes to the client in use.
class Journey {
public:
    // Launches the client for the first time. Nothing has been stepped yet.
    explicit Journey(std::string firstScene = "LogoScene");
    // Runs until the player may act in that scene.
    explicit Journey(const Start& start);
    ~Journey();

    TestServer& Server() { return server; }
    // The player of the client in use, as the server knows them now, and a change behind the client's back.
    sample::Player OnServer() const;
    void ChangeOnServer(const std::function<void(sample::Player&, sample::Possessions)>& change);

    // Ends the client and launches it again, with all that it stored.
    void Restart(std::string firstScene = "LogoScene");
    // The same on another device.
    void SwitchTo(std::string otherDevice, std::string firstScene = "LogoScene");

    // Launches one more client, and uses it. The others run on beside it.
    void AddClient(std::string otherDevice, const Start& start = {});
    void Use(std::string runningDevice);

    // Gives the device every archive of the server, as if it had downloaded them; or all but one. The download takes
    // seconds, so only a journey that is about the first start should do without.
    static void WarmDevice(std::string_view lacking = {});
    // From now on each answer of the server comes that much later, and the room service's messages are slow too.
    // ORVANE_ANSWER_SECONDS=4 does so for all journeys.
    void SlowDown(double seconds);

    // Makes the device's player, as `Start` describes them, before any login.
    void PrepareAccount(const std::function<void(sample::Player&, sample::Possessions)>& prepare = {});

private:
    void Enter(const Start& start);
    void PassTime(double seconds);

    TestServer server;
    std::string device = "phone";
    std::map<std::string, std::string> worldOf{{device, ""}}; // By the device that runs in it.
    double elapsed = 0;
    SilenceWatch silence;
    StepHook clock{[this](double seconds) { PassTime(seconds); }};
};

// Something to wait for.
struct Condition {
    explicit operator bool() const { return holds(); }

    std::string description;
    std::function<bool()> holds;
};

Condition Scene(std::string name);
// A part of that name or path is active.
Condition Shown(std::string path);
Condition Gone(std::string path);
// An active text contains these words.
Condition Reads(std::string words);
// Every call that was sent has been answered.
Condition LineIsQuiet();
// The cover is open, nothing is being waited for and the input lock is free.
Condition PlayerMayAct();

void RunUntil(const Condition& condition, double seconds = 30);

// Waits until a finger would reach the part and the input lock is free, then taps it.
void Tap(std::string_view path);
// The same for the button whose label contains these words.
void TapLabel(std::string_view words);

// Whether a finger on the middle of the node would touch it, or something inside it.
bool IsWithinReach(const Node& node);
// The working tap areas and buttons that a finger would reach now, in tree order.
std::vector<Handle<Node>> OfferedButtons();
// The words on a button.
std::string LabelOf(const Node& button);

// The scene, the lock, and the buttons and texts on the screen.
std::string DescribeScreen();

} // namespace orvane::test
