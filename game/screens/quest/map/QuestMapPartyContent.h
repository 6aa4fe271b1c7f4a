#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/server/records/MapRecords.h"
#include "game/ui/icon/CommonIconFrameCharacter.h"

#include <span>

namespace orvane {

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

// The card of one party on a map: its attack and HP, its leader's skill, whether it is out, and a cell for each of its
// three main members, three supports and its guardian. The archives of the icon frames and of the members' icons must
// be loaded.
class QuestMapPartyContent : public Component {
public:
    using Characters = std::span<const api::UserCharacter>;
    using Guardians = std::span<const api::UserGuardian>;

    // Hides the model and puts a copy beside it for each of these parties of the current run.
    static void LayOutRun(Node& model, std::span<const api::SortieParty> parties);

    // A member who is in neither list leaves its cell empty.
    void Initialize(const api::SortieParty& party, Characters characters, Guardians guardians);
    // Monsters in the same cells. Their attack and HP are not told.
    void Initialize(const api::EnemyParty& monsters);
    // Marks a party that is out, or that has fallen.
    void SetQuestMapPartyStatus(const api::SortieParty& party);
    // Marks a party that stands on one of a defence map's stages.
    void SetPvpMapPartyStatus(std::span<const api::Stage> stages);
    static bool IsPvpMapSortieParty(int partyNo, std::span<const api::Stage> stages);

    // The supports lend a tenth of their sum to each main member.
    static int GetPartyTotalAttack(const api::SortieParty& party, Characters characters);

    struct Parts {
        Part<Text> name{"Param/NameText"};
        Part<Text> attack{"Param/AttackText"};
        Part<Text> hpMax{"Param/HpText"};
        Part<Slider> hp{"Param/Slider"};
        Part<Text> leaderSkill{"LeaderSkillText", Presence::Optional};
        Part<Node> status{"Status", Presence::Optional};
        Part<Text> statusText{"Status/Text", Presence::Optional};
        Part<Node> cell{"Unit"};
    };

private:
    QuestMapPartyUnit& AddCell();
    void ShowHp(int hp, int hpMax);
    void ShowParam(const api::SortieParty& party, Characters characters);
    void ShowMembers(const api::SortieParty& party, Characters characters, Guardians guardians);

    Parts parts;
    int partyNo = 0;
};

// The helper who has come along: whose character it is, its leader skill, and who of the two players follows whom.
class QuestMapRentalUnit : public Component {
public:
    void Initialize(const api::HelperUserCharacter& helper);
};

} // namespace orvane
