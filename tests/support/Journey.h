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

#include "sample/server/SampleServer.h"
#include "tests/support/Picture.h"
#include "tests/support/TestWorld.h"
#include "tests/support/Touch.h"

#include <string>

namespace orvane::test {

// A sample server, and the client on one device at a time.
class Journey {
public:
    // Launches the client for the first time. Nothing has been stepped yet.
    explicit Journey(std::string firstScene = "LogoScene");
    ~Journey();

    sample::SampleServer& Server() { return server; }

    // Ends the client and launches it again, with all that it stored.
    void Restart(std::string firstScene = "LogoScene");
    // The same on another device, which has its own identity, settings and downloads. The first is "phone".
    void SwitchTo(std::string otherDevice, std::string firstScene = "LogoScene");

private:
    sample::SampleServer server;
    std::string device = "phone";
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
