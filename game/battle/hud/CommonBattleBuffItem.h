#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"

namespace orvane {

// The count of one kind of battle item, as a ring that five items fill, and five lamps on the ring that light while an
// item works. The template "BuffItem" carries it.
class CommonBattleBuffItem : public Component {
public:
    static constexpr int lampCount = 5;

    void SetItem(int count);
    int Count() const { return itemCount; }

    // Lights a lamp, counted from 0; one beyond the row is its last. Lamps that blink do so in step.
    void LightLamp(int index, bool blinks);

    void OnCreate() override;

private:
    Part<Image> gauge;
    int itemCount = 0;
};

} // namespace orvane
