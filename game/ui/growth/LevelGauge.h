#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/data/character/ExperienceCurve.h"

namespace orvane {

// The level of a character or a guardian, its bar of experience and what is missing to the next level: the template
// "DetailLevelGauge". During a level up it also shows what the chosen materials would bring.
class LevelGauge : public Component {
public:
    // Ends a preview.
    void Show(const ExperienceCurve& curve);
    void Preview(const ExperienceCurve& curve, const LevelProgress& after);

    void OnCreate() override { parts = BindParts<Parts>(GetNode()); }

    struct Parts {
        Part<Text> level{"LvText"};
        Part<Node> arrow{"ArrowLevel"};
        Part<Text> comingLevel{"LeveUpText"};
        Part<Slider> comingBar{"Slider"};
        Part<Node> bar{"Handle"};
        Part<Text> missing{"NeedExpText"};
    };

private:
    void ShowProgress(const LevelProgress& progress, Color color);

    Parts parts;
};

} // namespace orvane
