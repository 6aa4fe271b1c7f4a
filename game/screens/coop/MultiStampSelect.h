#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Signal.h"
#include "engine/scene/Component.h"

namespace orvane {

// The tray of stamps, in the waiting room and in the battle: up to three pages of six, behind a handle at the right
// edge. It needs `Archives::multiStamps`.
class MultiStampSelect : public Component {
public:
    // Stamps beyond the eighteenth, and those without a master record, are left out.
    static MultiStampSelect& Create(Node& parent, const std::vector<int>& stampIds, Callback<int> onChosen);

    // It comes out, and goes back.
    Signal<> Opened;
    Signal<> Closed;

    void Toggle();
    void Close();

private:
    void Initialize(const std::vector<int>& stampIds, const Callback<int>& onChosen);
    void ShowPage(int page);

    bool isOpen = false;
};

} // namespace orvane
