#pragma once

#include "engine/base/Markup.h"

#include <string_view>

namespace orvane {

// Every text of the interface that does not come from the server, compiled in from game/data/text/ui_texts.tsv.
// Code names a text by its label, a template by its key: <Text key="KEY_title_01"/>.
//
//     version->SetText(Format(Localization::GetText(Labels::KEY_APPVER_01), AppInfo::ClientVersion()));
class Localization {
public:
    enum class Labels : int {
#include "game/data/text/Labels.inc"
    };

    // Builds the table now; otherwise the first look-up does.
    static void Initialize();

    // Both throw `std::out_of_range` when there is no such row. Keys are case-sensitive.
    static const Markup& GetText(Labels label);
    static const Markup& GetText(std::string_view key);

    // Gives a row another wording for the rest of the run. Texts that are on screen already stay as they are.
    static void Reword(Labels label, Markup text);
};

using Labels = Localization::Labels;

} // namespace orvane
