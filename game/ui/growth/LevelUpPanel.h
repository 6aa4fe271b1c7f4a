#pragma once

#include "engine/base/Routine.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/growth/ExperienceMeal.h"
#include "game/ui/Button.h"

namespace orvane {

class LevelGauge;

// Feeds experience materials to a character or a guardian: four rows with minus and plus, a preview on the detail's
// level gauge, and a small celebration afterwards. A subclass says who eats. It lies on an instance of
// "DetailLevelUpPanel", inside a detail that has a "DetailStage" and a "DetailLevelGauge".
class LevelUpPanel : public Component {
public:
    // The panel has hidden itself.
    Signal<> Closed;

    // Shows it, with nothing chosen.
    void Open();
    bool IsOpen() const { return GetNode().IsActive(); }

    void OnCreate() override;

    struct Parts {
        Part<Button> reset{"ResetButton"};
        Part<Button> selectAll{"AllSelectButton"};
        Part<Button> ok{"OkButton"};
        Part<Button> close{"CloseButton"};
    };

protected:
    // `detail` is the root of the screen, and `effectType` a `MATERIAL_EFFECT_TYPE`.
    LevelUpPanel(Node& detail, int effectType) : detail(detail), effectType(effectType) {}

    // As the store has it now.
    virtual ExperienceCurve Eater() const = 0;
    // Shows the values that this level would bring; without a level, hides them.
    virtual void PreviewValues(std::optional<int> level) = 0;
    // Sends them and stores the answer; false after a refusal.
    virtual Task<bool> Feed(std::vector<api::RequestParamMaterial> materials) = 0;
    // The gauge is up to date, and the celebration has begun.
    virtual void OnFed(bool roseInLevel) = 0;
    virtual void OnMaterialAdded() {}

private:
    struct Row {
        Part<Image> icon;
        Part<Text> name;
        Part<Text> effect;
        Part<Text> held;
        Part<Text> chosen;
        Part<Button> minus;
        Part<Button> plus;
    };

    void BindRow(int index);
    void BindStep(Button& button, int row, int by);
    void Reset();
    void ShowMaterials();
    void ShowChoice();
    Routine SendChoice();
    void Celebrate(bool roseInLevel);
    void Close();

    Handle<Node> detail;
    int effectType;
    Parts parts;
    std::array<Row, ExperienceMeal::rowCount> rows;
    Handle<LevelGauge> gauge;
    ExperienceMeal meal;
};

} // namespace orvane
