#pragma once

// What the journeys and errands through the missions, the present box and the item box share.

#include "engine/ui/Text.h"
#include "game/framework/list/ScrollView.h"
#include "game/ui/layers/LayerController.h"
#include "tests/support/Lists.h"

namespace orvane::test {

inline Handle<ScrollViewBase> ListOnShow() {
    return World::Current().Scene().GetBelow<ScrollViewBase>(Search::ActiveOnly);
}

// The text at that path in each row that the list on show has made, from the top.
inline std::vector<std::string> RowTexts(std::string_view path) {
    std::vector<std::string> texts;
    if (const auto list = ListOnShow())
        for (const Handle<ScrollCellBase>& cell : list->Cells())
            if (const auto text = cell->GetNode().Find<Text>(path); cell->GetNode().IsActive())
                texts.push_back(text->GetNode().IsActiveInTree() ? text->GetText() : "");
    return texts;
}

// Waits for a dialog with these words, and presses its button.
inline void Acknowledge(std::string words, std::string_view button = "OkButton") {
    RunUntil(Reads(std::move(words)));
    Tap(button);
    RunUntil({"the dialog is gone", [] { return LayerController::DialogCount() == 0; }});
    Step(2);
    RunUntil(PlayerMayAct());
}

} // namespace orvane::test
