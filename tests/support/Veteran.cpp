/*
 * Fills a player record from the packed tables, and makes tables from which chosen rows are gone.
 * MakeVeteran hands out possessions first, then equips weapons, forms parties and clears quests,
 * because those later steps pick from what the player holds by then. LoseRows filters the packed
 * text files, writes the copies to the test's folder and has the caller's tables read them from
 * there.
 */
#include "tests/support/Veteran.h"

#include "engine/base/Parsing.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "tests/support/TestWorld.h"

namespace orvane::test {

using namespace api;
using namespace CommonConstant;

const sample::Tables& SampleTables() {
    static const sample::Tables tables = sample::Tables::Load(Folders::Content() / "tables").value();
    return tables;
}

void MakeVeteran(sample::Player& player, sample::Possessions owned) {
    player.rank = 30;
    player.freeQuartz = 1000;
    owned.FillStamina();
    // `key` is a pointer to the id field, so one lambda serves tables whose id columns have
    // different names. A table must have at least one row, since the last one is also put in the
    // present box.
    const auto giveAll = [&](int type, const auto& rows, auto key) {
        for (const auto& row : rows) owned.Receive({.type = type, .id = static_cast<int>(row.*key), .number = 5});
        owned.PutInPresentBox({.type = type, .id = static_cast<int>(rows.back().*key), .number = 1}, "");
    };
    const MasterPack& master = SampleTables().master;
    giveAll(RESOURCE_TYPE::ITEM, master.master_item, &CacheMasterItem::item_id);
    giveAll(RESOURCE_TYPE::MATERIAL, master.master_material, &CacheMasterMaterial::material_id);
    giveAll(RESOURCE_TYPE::GOODS, master.master_goods, &CacheMasterGoods::goods_id);
    giveAll(RESOURCE_TYPE::MEDAL, master.master_medal, &CacheMasterMedal::medal_id);
    giveAll(RESOURCE_TYPE::CHARACTER, master.master_character, &CacheMasterCharacter::character_id);
    giveAll(RESOURCE_TYPE::GUARDIAN, master.master_guardian, &CacheMasterGuardian::guardian_id);
    giveAll(RESOURCE_TYPE::WEAPON, master.master_weapon, &CacheMasterWeapon::weapon_id);
    // Strides of five match the five of each weapon handed out above. With 12 weapons and enough
    // characters, weapons 0, 5 and 10 go to characters 0, 1 and 2; 15 is past the end and stops
    // the loop.
    for (std::size_t index = 0; 5 * index < player.weapons.size() && index < player.characters.size(); ++index)
        player.weapons[5 * index].user_character_id = player.characters[index].user_character_id;
    for (UserCharacter& character : player.characters) character.level = 20;

    // `at` throws when the roster is too short: the parties below reach index 9, so ten characters
    // are needed.
    const auto idOf = [&](std::size_t index) { return player.characters.at(index).user_character_id; };
    for (const int type : {PARTY_TYPE::QUEST, PARTY_TYPE::PVP}) {
        owned.FormParty(type, 2,
                        {.main1_user_character_id = idOf(6),
                         .main2_user_character_id = idOf(7),
                         .support1_user_character_id = idOf(8),
                         .user_guardian_id = player.guardians.back().user_guardian_id});
        owned.FormParty(type, 3, {idOf(9)});
    }
    player.favoriteCharacterId = player.characters.back().character_id;
    player.medalId = player.medals.back().medal_id;
    // Clearing quests can open further ones, which arrive uncleared, so this repeats until a pass
    // opens none. New quests are added after the inner loop, not while it walks the same list.
    while (std::ranges::count(player.quests, 0, &sample::OpenQuest::clear_flag) > 0) {
        for (sample::OpenQuest& quest : player.quests) quest.clear_flag = quest.clear_count = 1;
        owned.OpenDueQuests();
    }
}

void LoseRows(sample::Tables& tables, const Loss& isLost) {
    const std::filesystem::path folder = Folders::Content() / "tables";
    for (const std::string& name : Files::List(folder)) {
        // `text` has to outlive `lines`, which are views into it.
        const std::string text = Files::Read(folder / name).value(), table = name.substr(0, name.find('.'));
        std::vector<std::string_view> lines = SplitAt(text, '\n');
        // Blank lines and those with `#` go before anything is counted, so row numbers mean data
        // rows.
        std::erase_if(lines, [](std::string_view line) { return line.empty() || line.starts_with('#'); });
        std::string rest;
        for (std::size_t line = 0; line < lines.size(); ++line)
            if (line == 0 || !isLost(table, line - 1, lines.size() - 1)) rest += std::string(lines[line]) + '\n';
        Files::Write(TestFolder() / name, rest).value();
        tables.Read(TestFolder() / name).value();
    }
    // Comes after the loop, when each file has been read in its shortened form.
    tables.DropLostRows();
}

} // namespace orvane::test
