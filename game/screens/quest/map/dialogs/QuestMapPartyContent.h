#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/server/records/MapRecords.h"

#include <span>

namespace orvane {

class QuestMapPartyUnit;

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

} // namespace orvane
