#pragma once

#include "game/ui/icon/CommonIconFrameCharacter.h"

namespace orvane {

namespace api {
struct BattleEnemy;
struct UserCharacter;
struct UserGuardian;
} // namespace api

// One cell of a party's card: a member's icon and level, and a character's attack and speed. Null is an empty slot.
class QuestMapPartyUnit : public Component {
public:
    void Initialize(const api::UserCharacter* character, CommonIconFrameCharacter::Role role);
    void Initialize(const api::UserGuardian* guardian);
    // All monsters have the same picture.
    void Initialize(const api::BattleEnemy* monster);

    // Puts a character's icon into a frame, from its archive, which must be loaded. False, and an empty frame, for one
    // that the master data does not know.
    static bool ShowCharacter(CommonIconFrameCharacter& frame, int characterId, CommonIconFrameCharacter::Role role);

    void OnCreate() override;

    struct Parts {
        Part<Node> slot{"UnitInfo"};
        Part<Node> level{"LevelInfo"};
        Part<Text> levelText{"LevelText"};
        Part<Node> attack{"Attack", Presence::Optional};
        Part<Text> attackText{"AttackText", Presence::Optional};
        Part<Node> speed{"Hp", Presence::Optional};
        Part<Text> speedText{"HpText", Presence::Optional};
    };

private:
    void ShowLevel(int level);

    Parts parts;
    Handle<CommonIconFrameCharacter> frame;
};

} // namespace orvane
