#pragma once

#include "engine/base/Callback.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"

#include <vector>

namespace orvane {

class Animator;
class Image;

// One cut-in: a hero's picture that sweeps over the battle in the colour of their element. It is hidden between plays.
class SpecialCutIn : public Component {
public:
    // A play under way begins again, and its `onEnd` is dropped.
    void Show(SpritePtr character, int attribute, Callback<> onEnd, float timeScale);
    void Hide();
    bool IsPlaying() const;
    // From 0 to 1.
    float GetAnimationPlayTime() const;

    void OnCreate() override;

private:
    Part<Image> characterImage;
    Handle<Animator> animator;
    Callback<> finished;
};

class CharacterData;

// The cut-ins of one battle, below its own node: a large one, and a small one for each hero.
class SpecialCutInView : public Component {
public:
    explicit SpecialCutInView(int heroCount) : heroCount(heroCount) {}

    void ShowCutInLarge(const CharacterData& character, float timeScale);
    bool IsLargePlaying() const;
    // In the first free slot, else in place of the one that is furthest along. Gives the slot.
    int ShowCutInSmall(const CharacterData& character, float timeScale);

    void OnCreate() override;

private:
    int heroCount;
    Handle<SpecialCutIn> large;
    std::vector<Handle<SpecialCutIn>> smalls;
};

} // namespace orvane
