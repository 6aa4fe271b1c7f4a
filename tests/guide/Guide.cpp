/*
 * Prepares the player seen in the guide's pictures and saves screens with numbered marks. The
 * player is built in steps that depend on each other: quests and possessions come first, then
 * levels, the party and the weapons, which look up rows that must exist by then. Marks are laid
 * over the current world for one picture and removed again.
 */
#include "tests/guide/Guide.h"

#include "engine/draw/Camera.h"
#include "engine/scene/Template.h"
#include "game/server/CommonConstant.h"
#include "sample/server/Rows.h"
#include "tests/support/QuestRoad.h"

#include <fmt/format.h>

namespace orvane::test {
namespace {

using namespace CommonConstant;

constexpr int usualLevel = 28;
// Half a mark is 24, so 26 keeps it whole on the canvas with a margin of 2.
constexpr float closestToTheEdge = 26; // For the middle of a mark.

// As the sample's growth tables have it.
int ExperienceOf(int level) {
    // Level 1 needs nothing, level 2 needs 20 * 1 * 5 = 100, and level 28 needs 20 * 27 * 31 =
    // 16'740.
    return 20 * (level - 1) * (level + 3);
}

// The place is given in canvas units from the centre. The node stays among the overlays until the
// caller destroys it.
Node& Mark(int number, Vec2 place) {
    const auto mark = Template::Parse(fmt::format(R"(
        <Template name="Mark" size="48 48" at="center {} {}" pivot="center">
          <Sprite sprite="cmnicn_atbdark_base" fit="parent"/>
          <Text text="{}" fit="parent" fontSize="28" weight="black" outline="3" outlineColor="#1E2A50"/>
        </Template>)",
                                                  place.x, place.y, number),
                                      "mark");
    return (*mark)->Instantiate(World::Current().Overlays());
}

} // namespace

void BeAtHomeInTheGame(sample::Player& player, sample::Possessions owned) {
    player.name = "ハルカ";
    player.rank = 18;
    player.exp = 410;
    player.coin = 48'200;
    player.freeQuartz = 135;
    MarkCleared(player, owned, {101, 102, 103, 104, 201});
    // Only cleared quests get their missions, so this has to follow MarkCleared.
    for (sample::OpenQuest& quest : player.quests)
        if (quest.clear_flag) ClearMissions(quest);

    for (const int id : {1052, 1032, 1062}) owned.Receive({.type = RESOURCE_TYPE::CHARACTER, .id = id, .number = 1});
    for (const int id : {8, 10, 11, 6, 3}) owned.Receive({.type = RESOURCE_TYPE::WEAPON, .id = id, .number = 1});
    for (const int id : {2, 3}) owned.Receive({.type = RESOURCE_TYPE::GUARDIAN, .id = id, .number = 1});
    for (const int id : {1001, 1002, 1003, 2002, 3002, 5001})
        owned.Receive({.type = RESOURCE_TYPE::MATERIAL, .id = id, .number = 12});
    // The heroes are raised after the last one was received, so all of them have the same level,
    // with experience that fits it.
    for (api::UserCharacter& character : player.characters) {
        character.level = usualLevel;
        character.exp = ExperienceOf(usualLevel);
    }

    // Parties and weapons refer to the player's own row of a hero and not to the general character
    // id, so each id is translated here. The hero has to be owned already.
    const auto own = [&](int characterId) {
        return sample::RequireRow(player.characters, &api::UserCharacter::character_id, characterId).user_character_id;
    };
    owned.FormParty(PARTY_TYPE::QUEST, 1,
                    {.main1_user_character_id = own(1011),
                     .main2_user_character_id = own(1052),
                     .main3_user_character_id = own(1032),
                     .support1_user_character_id = own(1021),
                     .support2_user_character_id = own(1041),
                     .support3_user_character_id = own(1062),
                     .user_guardian_id = player.guardians.front().user_guardian_id});
    // A weapon is equipped by writing the owner's row id into it. Both the weapon and the hero
    // must be present.
    const auto arm = [&](int weaponId, int characterId) {
        sample::RequireRow(player.weapons, &api::UserWeapon::weapon_id, weaponId).user_character_id = own(characterId);
    };
    arm(8, 1011), arm(10, 1052), arm(7, 1032), arm(2, 1021), arm(11, 1041), arm(6, 1062);
}

// Without parts the screen is saved at once and unmarked. Otherwise the numbers follow the order
// of the list.
void Shoot(std::string_view name, const std::vector<std::string>& parts) {
    std::vector<Handle<Node>> marks;
    const Vec2 bounds = canvasSize / 2 - Vec2{closestToTheEdge, closestToTheEdge};
    for (const std::string& part : parts) {
        // FindActive is dereferenced below, so the part has to be on the screen first.
        RunUntil(Shown(part));
        const Node& node = *World::Current().FindActive(part);
        const Rect rect = node.LocalRect();
        // The y axis points up, so the upper left corner takes the smallest x and the largest y.
        const Vec2 corner = LocalToCanvas(node, {rect.min.x, rect.max.y});
        // Parts at the border have corners outside the bounds, so the mark is pushed inwards. The
        // number is taken before the mark is added, so it starts at 1.
        marks.push_back(Mark(int(marks.size()) + 1,
                             {std::clamp(corner.x, -bounds.x, bounds.x), std::clamp(corner.y, -bounds.y, bounds.y)}));
    }
    // `Picture` would report that the marks cover what they explain.
    Snapshot().Save(fmt::format("guide/{}", name));
    // The next picture of the same test would otherwise still show these numbers.
    for (const Handle<Node>& mark : marks) mark->Destroy();
}

} // namespace orvane::test
