#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Part.h"

#include <span>

namespace orvane {

class Button;
class Text;

// The three buttons over a list: the filter, the sort key, which steps through the list's keys, and the order.
// It starts with the first key, descending, unless the device remembers a choice.
class SortBar : public Component {
public:
    struct Key {
        std::string_view name; // As it is saved.
        std::string_view label;
    };

    // The setting that keeps a name; none for a list that forgets.
    struct Setting {
        std::string (*read)() = nullptr;
        void (*write)(std::string_view) = nullptr;
    };

    struct Setup {
        std::span<const Key> keys;
        Setting savedKey{};
        Setting savedOrder{};
    };

    explicit SortBar(Setup setup) : setup(setup) {}

    Signal<> FilterPressed;
    Signal<> Changed;

    int KeyIndex() const { return keyIndex; }
    bool IsAscending() const { return ascending; }

    void OnCreate() override;

    struct Parts {
        Part<Button> filter{"SqueezeButton"};
        Part<Button> key{"SortButton"};
        Part<Button> order{"OrderButton"};
        Part<Text> keyLabel{"SortText"};
        Part<Text> orderLabel{"OrderText"};
    };

private:
    void Recall();
    void StepKey();
    void FlipOrder();
    void ShowLabels();

    Setup setup;
    Part<Text> keyLabel;
    Part<Text> orderLabel;
    int keyIndex = 0;
    bool ascending = false;
};

} // namespace orvane
