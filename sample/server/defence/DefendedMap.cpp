/*
 * Turns a plan and its owner's present parties into a full map, either for an attacker or for the
 * owner's editor. Both ways go through `Build`, which lays out the board, furnishes it by the
 * plan, brings the parties in and posts them on their stages. `DefendedMapOf` brings the placed
 * parties alone and clears the monsters behind them, while `EditableMapOf` brings all parties and
 * adds the choices and limits. The steps in `Build` depend on each other and must keep their
 * order.
 */
#include "sample/server/defence/DefendedMap.h"

#include "sample/server/CharacterStats.h"
#include "sample/server/Masters.h"
#include "sample/server/Wording.h"
#include "sample/server/battle/StageBattle.h"
#include "sample/server/defence/BaseMap.h"
#include "sample/server/defence/DefencePlan.h"
#include "sample/server/defence/StageBuffs.h"
#include "sample/server/maps/MapLayout.h"
#include "sample/server/maps/MapParties.h"

#include <cmath>

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::STAGE_TYPE;

MapBg BgOf(const CacheMasterMapBg& row) {
    return {.bg_id = row.map_bg_id, .file_name = row.file_name, .asset_path = row.asset_path};
}

MapVignette VignetteOf(const CacheMasterMapVignette& row) {
    return {.vignette_id = row.map_vignette_id, .file_name = row.file_name, .asset_path = row.asset_path};
}

// The plan's looks and buffs, and monsters on every stage.
void Furnish(const Call& call, Map& map, const PvpSave& plan) {
    PlaceEnemies(call.tables, map);
    // If the chosen ground isn't in the table, the map keeps the ground that it was laid out with.
    if (const auto* ground = FindRow(call.master.master_map_bg, &CacheMasterMapBg::map_bg_id, plan.map_bg_id)) {
        map.map_bg_id = ground->map_bg_id;
        map.town.town_ab_key = ground->asset_path;
        map.bg_list = {BgOf(*ground)};
    }
    // The list is made anew from the pictures that the stages use, with one entry for a picture
    // that several stages share.
    map.vignette_list.clear();
    for (Stage& stage : map.stage_list) {
        // The plan must have a row for each stage of the board. `PlanOf` and `RequireSoundPlan`
        // both see to that.
        const PvpSaveStage& planned = RequireRow(plan.stage_list, &PvpSaveStage::stage_id, stage.stage_id);
        stage.vignette_id = planned.vignette_id;
        stage.buff_attribute_list = planned.buff_attribute_list;
        stage.buff_item_list = planned.buff_item_list;
        stage.buff_bonus_list = planned.buff_bonus_list;
        // The battle buffs come from the list. This field repeats its first attribute, or 0 for a
        // stage without one.
        stage.stage_attribute = stage.buff_attribute_list.empty() ? 0 : stage.buff_attribute_list.front().attribute;
        const auto* picture =
            FindRow(call.master.master_map_vignette, &CacheMasterMapVignette::map_vignette_id, stage.vignette_id);
        if (picture && !FindRow(map.vignette_list, &MapVignette::vignette_id, stage.vignette_id))
            map.vignette_list.push_back(VignetteOf(*picture));
    }
}

// The party as a stage's enemy, at full health. The stage must have its buffs by now, because its
// HP items and bonus power are worked into the total here.
PlayerEnemyParty AsDefenders(const Map& map, const Stage& stage, const SortieParty& party) {
    const auto levelOf = [&](const PartyCharacter& member) {
        return RequireRow(map.character_list, &UserCharacter::user_character_id, member.user_character_id).level;
    };
    // Throws for a party without members, which also keeps the average below from dividing by
    // zero.
    const PartyCharacter& leader = party.main_character_list.at(0);
    int levels = 0;
    for (const PartyCharacter& member : party.main_character_list) levels += levelOf(member);
    const int hp = BuffedHp(stage, party.hp_max_total);
    return {.user_id = leader.user_id,
            .party_no = party.party_no,
            .hp_total = hp,
            .hp_max_total = hp,
            .level_average = levels / static_cast<int>(party.main_character_list.size()),
            .leader_player_enemy = {leader.character_id, levelOf(leader)},
            .main_character_list = party.main_character_list,
            .support_character_list = party.support_character_list};
}

// The monsters stay in the records of these stages, for an editor that takes the party off again.
void PostParties(Map& map, const PvpSave& plan) {
    // The boss party's guardian serves all posted parties. It is collected in the first pass and
    // handed out in a second, because the boss may come after other stages. If no party stands at
    // the boss, the list stays empty and the others lose their own guardian too.
    std::vector<PartyGuardian> guardian;
    for (Stage& stage : map.stage_list) {
        const int number = RequireRow(plan.stage_list, &PvpSaveStage::stage_id, stage.stage_id).party_no;
        SortieParty* party = FindRow(map.player_list.front().party_list, &SortieParty::party_no, number);
        // A vacant stage finds no party and keeps its monsters.
        if (!party) continue;
        party->sortie_flag = true;
        party->current_stage_id = stage.stage_id;
        stage.enemy_party_type = CommonConstant::ENEMY_PARTY_TYPE::PVP;
        stage.pvp_enemy_party = MakeShared<PlayerEnemyParty>(AsDefenders(map, stage, *party));
        if (stage.stage_type == STAGE_TYPE::BOSS) guardian = party->guardian_list;
    }
    for (Stage& stage : map.stage_list)
        if (stage.pvp_enemy_party) stage.pvp_enemy_party->guardian_list = guardian;
}

// An editor needs all parties to choose from, while an attacker gets just those on the map.
enum class Parties { All, Placed };

// Works for whoever is the player of the given call, so `DefendedMapOf` passes a call with the
// owner in that place.
Map Build(Call asOwner, const PvpSave& plan, Parties wanted) {
    Map map = LayOutMap(asOwner.tables, plan.map_id);
    map.sortie_party_max = BaseMap::Of(asOwner.tables, plan.map_id).sortie_party_max;
    // Goes before `PostParties`, which reads the stage's buffs for the HP of the defenders.
    Furnish(asOwner, map, plan);

    // A copy, so that leaving out parties doesn't take them from the player.
    std::vector<UserPartyPvp> parties = asOwner.player.pvpParties;
    if (wanted == Parties::Placed)
        std::erase_if(parties, [&](const UserPartyPvp& party) {
            return !FindRow(plan.stage_list, &PvpSaveStage::party_no, party.party_no);
        });
    // `PostParties` looks the parties up in the map's player list and their levels in its
    // character list, so they are brought in first.
    BringParties(asOwner, map, parties);
    PostParties(map, plan);
    return map;
}

// The figure that the editor shows.
int TotalPowerOf(const MasterPack& master, const std::vector<UserCharacter>& characters) {
    float hp = 0, attack = 0, speed = 0, rarity = 0;
    for (const UserCharacter& character : characters) {
        const CharacterStats stats = StatsOf(master, character);
        hp += static_cast<float>(stats.hp);
        attack += static_cast<float>(stats.attack);
        speed += static_cast<float>(stats.speed);
        rarity += static_cast<float>(MasterOf(master, character).rarity);
    }
    // The sums are floats, so fractions count until the whole is rounded up. HP 7500, attack 5000,
    // speed 150 and rarity 10 make 2 + 2 + 2 + 10 = 16, and one more HP makes it 17.
    return static_cast<int>(std::ceil(hp / 3750 + attack / 2500 + speed / 75 + rarity));
}

// Joins the words in the order of their slots, with one space between them. A blank slot or an
// unknown word is skipped and leaves no double space. The slots are taken by value because they
// are sorted here.
std::string CommentOf(const MasterPack& master, std::vector<SetComment> slots) {
    std::ranges::sort(slots, {}, &SetComment::slot_no);
    std::string text;
    for (const SetComment& slot : slots)
        if (const auto* word = FindRow(master.master_comment, &CacheMasterComment::comment_id, slot.comment_id))
            text += (text.empty() ? "" : " ") + word->comment;
    return text;
}

} // namespace

std::optional<DefendedMap> DefendedMapOf(const Call& call, const Player& owner) {
    const std::optional<PvpSave> plan = PlanOf(call.tables, owner);
    if (!plan) return std::nullopt;
    Call asOwner = call;
    asOwner.player = owner;
    DefendedMap defended{.map = Build(std::move(asOwner), *plan, Parties::Placed),
                         .name = plan->map_name,
                         .comment = CommentOf(call.master, plan->comment_list)};
    defended.totalPower = TotalPowerOf(call.master, defended.map.character_list);
    // `PostParties` leaves the monsters under a posted party. An attacker meets the party instead,
    // so they are cleared here and stay on the vacant stages.
    for (Stage& stage : defended.map.stage_list)
        if (stage.pvp_enemy_party) stage.enemy_party = {};
    return defended;
}

int DefenceMapIdOf(const Tables& tables, const Player& player) {
    const std::optional<PvpSave> plan = PlanOf(tables, player);
    if (plan) return plan->map_id;
    const std::vector<BaseMap> all = BaseMap::All(tables);
    // 0 stands for no board at all.
    return all.empty() ? 0 : all.front().map_id;
}

// A ground and its battlefield have archives of the same name.
int BattleGroundOf(const MasterPack& master, const Map& map) {
    // Folder and extension don't count, so `town/forest.ab` goes with `battle/forest.ab`.
    const auto place = std::filesystem::path(map.town.town_ab_key).stem();
    for (const auto& field : master.master_map_stage_bg)
        if (std::filesystem::path(field.asset_path).stem() == place) return field.map_stage_bg_id;
    // Without a match the first battlefield serves. An empty table throws.
    return master.master_map_stage_bg.at(0).map_stage_bg_id;
}

PvpMap EditableMapOf(const Call& call, const PvpSave& plan) {
    const BaseMap& base = BaseMap::Of(call.tables, plan.map_id);
    // Not const, because its lists are moved out below. The plain fields are copied.
    Map map = Build(call, plan, Parties::All);
    PvpMap editable{.map_id = map.map_id,
                    .map_type = map.map_type,
                    .map_name = plan.map_name,
                    .map_bg_id = map.map_bg_id,
                    .sortie_party_max = map.sortie_party_max,
                    .town = map.town,
                    .default_map = {base.map_id, base.BlankPlan(call.tables).map_bg_id},
                    .stage_list = std::move(map.stage_list),
                    .stage_route_list = std::move(map.stage_route_list),
                    .player_list = std::move(map.player_list),
                    .character_list = std::move(map.character_list),
                    .guardian_list = std::move(map.guardian_list),
                    .comment_list = WordsOf(call.player, call.master),
                    .comment_slot_list = plan.comment_list,
                    .buff_bonus_list = {{CommonConstant::BUFF_BONUS_TYPE::POWER, base.bonus_stock}},
                    .use_buff_item_max = BaseMap::itemsPerType,
                    .use_buff_attribute_max = BaseMap::stagesPerAttribute,
                    .stage_attribute_max = 1,
                    .stage_item_max = BaseMap::itemsPerStage,
                    .stage_buff_bonus_max = BaseMap::bonusPerStage};
    // All grounds and pictures to choose from, where the built map lists those in use.
    for (const auto& row : call.master.master_map_bg) editable.bg_list.push_back(BgOf(row));
    for (const auto& row : call.master.master_map_vignette) editable.vignette_list.push_back(VignetteOf(row));
    ListBuffEffects(editable);
    return editable;
}

} // namespace orvane::sample
