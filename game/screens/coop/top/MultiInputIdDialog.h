#pragma once

#include "game/ui/dialog/ChoiceDialog.h"

namespace orvane {

// Takes the id of the room to search for.
class MultiInputIdDialog : public ChoiceDialog<std::string> {
public:
    static MultiInputIdDialog& Create(int digits);

    explicit MultiInputIdDialog(int digits) : digits(digits) {}

private:
    void Initialize() override;

    int digits;
};

} // namespace orvane
