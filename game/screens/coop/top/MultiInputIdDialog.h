#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// Takes the id of the room to search for.
class MultiInputIdDialog : public CommonDialogBase {
public:
    // What was typed; nothing when the dialog was closed.
    static Task<std::optional<std::string>> Ask(int digits);

    MultiInputIdDialog(int digits, Pending<std::string> typed) : digits(digits), typed(std::move(typed)) {}

private:
    void Initialize() override;

    int digits;
    Pending<std::string> typed;
};

} // namespace orvane
