#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/server/records/ResultRecords.h"

namespace orvane {

class CharacterData;

// One character of the result: its icon, its level and a bar that fills with the experience gained. The more levels it
// gains, the faster the bar runs; each of them has a mark and a jingle, for which the music steps back.
class CharaIconController : public Component {
public:
    explicit CharaIconController(api::LevelUpCharacter change);

    void SetPlusExpAnimation(int total);
    // Also before the bar has started: it then ends at once.
    void SkipAnimation() { isSkipped = true; }
    bool HasEnded() const { return hasEnded; }

    void OnCreate() override;
    void OnUpdate() override;

    struct Parts {
        Part<Node> levelUpMark{"LvUp"};
        Part<Text> levelTitle{"LvTitle"};
        Part<Text> level{"Lv"};
        Part<Text> plusExp{"PlusText"};
        Part<Slider> bar{"Slider"};
        Part<Node> icon{"IconPosition"};
    };

private:
    bool IsAtLevelMax() const;
    float ExpInLevel(int total) const;
    void ShowLevel(float expInLevel);
    void ShowGain(float exp);
    void LevelUp();
    void End();

    api::LevelUpCharacter change;
    Shared<CharacterData> character;
    Parts parts;

    int shownLevel = 1;
    float totalExp = 0; // To run through,
    float addedExp = 0; // and run through so far.
    bool isSkipped = false;
    bool hasEnded = false;
};

} // namespace orvane
