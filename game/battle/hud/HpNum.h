#pragma once

#include "game/ui/view/DigitRow.h"

namespace orvane {

// Hit points in digits, alone or before their maximum: `<HpNum viewMax="true">` with all that a `<DigitRow>` takes.
// The value has as many places as the maximum, so that the row keeps its width while it falls.
class HpNum : public DigitRow {
public:
    void Initialize(int value, int maximum);
    void SetNum(int value);

    void Read(const Attributes& attributes) override;

private:
    std::string maximumText; // Empty for a maximum below 1.
    bool showsMaximum = false;
};

} // namespace orvane
