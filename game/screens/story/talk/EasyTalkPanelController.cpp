/*
 * Steps through a list of names and lines, one entry at a time. OnCreate connects the screen
 * button, fills the list and starts a routine that shows the first entry after a short delay;
 * clicks and the routine both go through NextDisplayText.
 */
#include "game/screens/story/talk/EasyTalkPanelController.h"

#include "game/media/assets/Archives.h"
namespace orvane {

namespace {

const auto easyTalkPanelCheck = PartsCheck::Of<EasyTalkPanelController::Parts>(Archives::easyTalk, "EasyTalkPanel");

constexpr double firstLineDelay = 0.8;

} // namespace

void EasyTalkPanelController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.screen->Clicked.Connect(this, [this] { NextDisplayText(); });
    SetTestData();
    Start(WaitShowTalkText());
}

void EasyTalkPanelController::SetTestData() {
    const std::string a = "testNameA";
    const std::string b = "testNameB";
    // Appended at the end, so paragraphNo still points at the right entry if this is called in
    // mid-conversation.
    lines.insert(lines.end(), {{a, "あああ"},
                               {a, "いいい"},
                               {b, "ううう"},
                               {a, "えええ"},
                               {b, "おおお"},
                               {a, "かかか"},
                               {b, "ききき"},
                               {a, "くくく"},
                               {a, "けけけ"},
                               {b, "こここ"}});
}

void EasyTalkPanelController::NextDisplayText() {
    // Equality is enough: the number rises by one at a time and the list only grows.
    if (paragraphNo == lines.size()) return;
    const DisplayData& next = lines[paragraphNo++];
    parts.name->SetText(next.name);
    parts.line->SetText(next.talkText);
}

Routine EasyTalkPanelController::WaitShowTalkText() {
    co_await Seconds(firstLineDelay);
    NextDisplayText();
}

} // namespace orvane
