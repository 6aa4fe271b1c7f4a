#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"
#include "game/ui/view/TextFieldScroll.h"

namespace orvane {

namespace api {
struct UserCharacter;
struct UserSkill;
} // namespace api

class CharacterSkillData;
class SpecialAttackData;

// Tells what the selected icon of the skill tab does. For a skill or special attack of the player's own character it
// offers the buttons that raise or replace it; the tab listens to them.
class SkillExplanation : public Component {
public:
    // A leader skill or a support action.
    void Show(std::string_view name, std::string_view text);
    // Null for an empty slot.
    void Show(const CharacterSkillData* skill, bool isMine);
    void Show(const SpecialAttackData& attack, bool isMine);

    // No caller yet. From another player's bare records: the leader skill, the support action, and a skill or an empty
    // slot.
    void InitializeOther(const api::UserCharacter& record);
    void InitializeOtherSupportAction(const api::UserCharacter& record);
    void InitializeOther(const api::UserSkill* record);

    Button& LevelUpButton() const { return *parts.levelUp; }
    Button& GiveButton() const { return *parts.give; }

    void OnCreate() override { parts = BindParts<Parts>(GetNode()); }

    struct Parts {
        Part<Node> title{"TitleBase"};
        Part<TextFieldScroll> marquee{"NameField"};
        Part<Text> name{"SkillName"};
        Part<Text> level{"SkillLevel"};
        Part<Text> text{"SkillDetail"};
        Part<Node> uniqueMark{"OnlyIcon"};
        Part<Node> accel{"BackgroundAccel"};
        Part<Node> charge{"BackgroundCharge"};
        Part<Node> shield{"BackgroundShield"};
        Part<Node> bulletTime{"BulletIcon"};
        Part<Button> levelUp{"SkillUpButton"};
        Part<Button> give{"SkillAddButton"};
    };

private:
    void ShowRow(const auto& master);
    void ShowMode(int mode);
    void ShowLevel(const auto& talent, const auto& allLevels, bool isMine);

    Parts parts;
};

} // namespace orvane
