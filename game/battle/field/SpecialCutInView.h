#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace orvane {

class CharacterData;
class SpecialCutIn;

// The cut-ins of one battle, below its own node: a large one, and a small one for each hero.
class SpecialCutInView : public Component {
public:
    explicit SpecialCutInView(int heroCount) : heroCount(heroCount) {}

    void ShowCutInLarge(const CharacterData& character, float timeScale);
    bool IsLargePlaying() const;
    void Hide();
    // No caller yet. In the first free slot, else in place of the one that is furthest along. Gives the slot.
    int ShowCutInSmall(const CharacterData& character, float timeScale);

    void OnCreate() override;

private:
    int heroCount;
    Handle<SpecialCutIn> large;
    std::vector<Handle<SpecialCutIn>> smalls;
};

} // namespace orvane
