#pragma once

#include "engine/base/Shared.h"
#include "engine/scene/Part.h"
#include "game/ui/Button.h"

namespace orvane {

class CharacterData;
class Skeleton;
class WeaponData;

// The detail's switch between a character's picture and its moving figure. Each tap on the figure plays another motion.
class CharacterModelView : public Component {
public:
    // Goes back to the picture.
    void Initialize(Shared<CharacterData> shown);
    // The figure holds the character's exclusive weapon when this is one, and else the everyday one.
    void SetWeapon(Shared<WeaponData> held);

    void OnCreate() override;

    struct Parts {
        Part<Button> toggle{"IllustChangeButton"};
        Part<Node> picture{"AnimFadeIn"};
        Part<TapArea> stand{"ModelStand"};
    };

private:
    void ShowPicture();
    void ShowModel();
    void ShowSkin();
    void ChangeMotion();

    Parts parts;
    Shared<CharacterData> character;
    Shared<WeaponData> weapon;
    Handle<Node> model;
    Handle<Skeleton> figure;
    std::size_t motion = 0;
};

} // namespace orvane
