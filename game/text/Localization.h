#pragma once

#include "engine/base/Markup.h"

#include <string_view>

namespace orvane {

// Every text of the interface that does not come from the server, compiled in from game/text/ui_texts.tsv.
// Code names a text by its label, a template by its key.
//
//     version->SetText(Format(Localization::GetText(Labels::KEY_APPVER_01), AppInfo::ClientVersion()));
class Localization {
public:
    enum class Labels : int {
#include "game/text/Labels.inc"
    };

    // From now on templates fill their texts by key. Looking a text up needs no preparation.
    static void Initialize();

    // Both throw `std::out_of_range` when there is no such row. Keys are case-sensitive.
    static const Markup& GetText(Labels label);
    static const Markup& GetText(std::string_view key);
};

using Labels = Localization::Labels;

} // namespace orvane
