#include "game/data/defence/PvpMapMakeShareData.h"

#include "engine/base/FindOrNull.h"
#include "engine/base/Numbers.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/app/HandOver.h"
#include "game/data/growth/CharacterStatusCalculator.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/PlayerInfo.h"
#include "game/server/CommonConstant.h"

#include <algorithm>
#include <cmath>

namespace orvane {

namespace {

using namespace api;
using CommonConstant::BUFF_BONUS_TYPE;

struct PvpLoadMapInfo {
    int pvp_type = 0; // PVP_TYPE
    int pvp_map_id = 0;
    bool isReset = false;
};

struct EditedMap {
    PvpLoadMapInfo loadMapInfo;
    std::shared_ptr<PvpMap> map = std::make_shared<PvpMap>();
    bool isUpdated = false;
    bool isSaveNg = false;
};

EditedMap& Stored() {
    return HandOver<EditedMap>();
}

class TotalPowerParam {
public:
    void Add(const SortieParty& party) {
        for (const auto* members : {&party.main_character_list, &party.support_character_list})
            for (const PartyCharacter& member : *members)
                if (const UserCharacter* character = PvpMapMakeShareData::GetUserCharacter(member)) Add(*character);
    }

    int GetTotalPower() const {
        const float sum = totalHp / hpPerPoint + totalAtk / atkPerPoint + totalSpd / spdPerPoint + totalRarity;
        return ClampToInt(static_cast<std::int64_t>(std::ceil(sum)));
    }

private:
    static constexpr float hpPerPoint = 3750;
    static constexpr float atkPerPoint = 2500;
    static constexpr float spdPerPoint = 75;

    void Add(const UserCharacter& character) {
        const auto master = MasterContainer::GetCharacterMaster(character.character_id);
        if (!master) return;
        totalHp += static_cast<float>(CharacterStatusCalculator::GetCharacterHp(character));
        totalAtk += static_cast<float>(CharacterStatusCalculator::GetCharacterAttack(character));
        totalSpd += static_cast<float>(CharacterStatusCalculator::GetCharacterSpeed(character));
        totalRarity += static_cast<float>(master->rarity);
    }

    float totalHp = 0;
    float totalAtk = 0;
    float totalSpd = 0;
    float totalRarity = 0;
};

void InitBuff(Stage& stage) {
    if (stage.buff_attribute_list.empty()) stage.buff_attribute_list = {{stage.stage_attribute, 1}};
    if (stage.buff_item_list.empty()) stage.buff_item_list = {{CommonConstant::BUFF_ITEM_TYPE::ATK_UP, 0}};
    if (stage.buff_bonus_list.empty()) stage.buff_bonus_list = {{BUFF_BONUS_TYPE::POWER, 0}};
}

int Remaining(int limit, const auto& usedOn) {
    std::int64_t remaining = limit;
    for (const Stage& stage : Stored().map->stage_list) remaining -= usedOn(stage);
    return ClampToInt(remaining);
}

template <class Table> int EffectValue(const std::vector<Table>& tables, int Table::* key, int value) {
    const Table* table = FindOrNull(tables, value, key);
    return table && !table->buff_effect_list.empty() ? table->buff_effect_list.front().buff_effect_value : 0;
}

// A list that begins with the type "none" is not sent.
template <class Entry> std::vector<Entry> IfTyped(const std::vector<Entry>& list, int Entry::* type) {
    return list.front().*type >= 1 ? list : std::vector<Entry>();
}

bool HaveSameWords(const std::vector<SetComment>& a, const std::vector<SetComment>& b) {
    for (int slot = 1; slot <= CommonConstant::PVP_MAP_COMMENT_SLOT_MAX; ++slot) {
        const SetComment* inA = FindOrNull(a, slot, &SetComment::slot_no);
        const SetComment* inB = FindOrNull(b, slot, &SetComment::slot_no);
        if (inA && inB ? inA->comment_id != inB->comment_id : inA || inB) return false;
    }
    return true;
}

} // namespace

// What to load

void PvpMapMakeShareData::SetLoadMapInfo(const PvpMatch& match) {
    Stored().loadMapInfo = {match.pvp_type, match.pvp_map_id};
}

void PvpMapMakeShareData::SetNewLoadMap(int mapId) {
    Stored().loadMapInfo.pvp_map_id = mapId;
    SetReset(true);
}

int PvpMapMakeShareData::GetCurrentMapId() {
    return Stored().loadMapInfo.pvp_map_id;
}

bool PvpMapMakeShareData::IsReset() {
    return Stored().loadMapInfo.isReset;
}

void PvpMapMakeShareData::SetReset(bool value) {
    Stored().loadMapInfo.isReset = value;
}

PvpGetMapListRequest PvpMapMakeShareData::GetMapListRequest() {
    return {{.pvp_type = Stored().loadMapInfo.pvp_type}};
}

// The map

void PvpMapMakeShareData::SetMapData(PvpMap map) {
    std::ranges::for_each(map.stage_list, InitBuff);
    Stored().map = std::make_shared<PvpMap>(std::move(map));
}

PvpMap& PvpMapMakeShareData::MapData() {
    return *Stored().map;
}

Shared<Stage> PvpMapMakeShareData::GetStageInfo(int stageId) {
    for (Stage& stage : MapData().stage_list)
        if (stage.stage_id == stageId) return std::shared_ptr<Stage>(Stored().map, &stage);
    return nullptr;
}

const MapVignette* PvpMapMakeShareData::GetVignetteInfo(int vignetteId) {
    return FindOrNull(MapData().vignette_list, vignetteId, &MapVignette::vignette_id);
}

const UserCharacter* PvpMapMakeShareData::GetUserCharacter(const PartyCharacter& member) {
    return FindIfOrNull(MapData().character_list, [&](const UserCharacter& character) {
        return character.user_id == member.user_id && character.user_character_id == member.user_character_id;
    });
}

// Parties

const std::vector<SortieParty>& PvpMapMakeShareData::GetUserPartyList() {
    static const std::vector<SortieParty> none;
    const MapPlayer* own = FindOrNull(MapData().player_list, GlobalMemoryData::Player().userId, &MapPlayer::user_id);
    return own ? own->party_list : none;
}

int PvpMapMakeShareData::GetPartyIndexFromNo(int partyNo) {
    const SortieParty* party = FindOrNull(GetUserPartyList(), partyNo, &SortieParty::party_no);
    return party ? static_cast<int>(party - GetUserPartyList().data()) : 0;
}

int PvpMapMakeShareData::GetPartyNoFromIndex(int index) {
    return index >= 0 && index < std::ssize(GetUserPartyList()) ? GetUserPartyList()[index].party_no : 0;
}

int PvpMapMakeShareData::PartyNoOn(const Stage& stage) {
    return stage.pvp_enemy_party ? std::max(stage.pvp_enemy_party->party_no, 0) : 0;
}

void PvpMapMakeShareData::SetStagePvpParty(Stage& stage, int partyNo) {
    stage.pvp_enemy_party = MakeShared<PlayerEnemyParty>(PlayerEnemyParty{.party_no = std::max(partyNo, 0)});
    const SortieParty* party = FindOrNull(GetUserPartyList(), partyNo, &SortieParty::party_no);
    if (partyNo > 0 && party && !party->main_character_list.empty())
        stage.pvp_enemy_party->leader_player_enemy.character_id = party->main_character_list.front().character_id;
}

bool PvpMapMakeShareData::IsSetBossParty() {
    return std::ranges::any_of(MapData().stage_list, [](const Stage& stage) {
        return stage.stage_type == CommonConstant::STAGE_TYPE::BOSS && PartyNoOn(stage) > 0;
    });
}

// Limits

int PvpMapMakeShareData::GetCurrentNumParty() {
    return static_cast<int>(std::ranges::count_if(MapData().stage_list, PartyNoOn));
}

int PvpMapMakeShareData::GetCurrentNumBonusPower() {
    std::int64_t sum = 0;
    for (const Stage& stage : MapData().stage_list)
        for (const SetBuffBonus& bonus : stage.buff_bonus_list)
            if (bonus.buff_bonus_type == BUFF_BONUS_TYPE::POWER) sum += bonus.number;
    return ClampToInt(sum);
}

int PvpMapMakeShareData::GetMaxNumBonusPower() {
    const auto* stock = FindOrNull(MapData().buff_bonus_list, BUFF_BONUS_TYPE::POWER, &SetBuffBonus::buff_bonus_type);
    return stock ? stock->number : 0;
}

int PvpMapMakeShareData::GetStageItemRemainAttr(int attribute) {
    return Remaining(MapData().use_buff_attribute_max,
                     [&](const Stage& stage) { return stage.buff_attribute_list.front().attribute == attribute; });
}

int PvpMapMakeShareData::GetStageItemRemainBuff(int itemType) {
    return Remaining(MapData().use_buff_item_max, [&](const Stage& stage) {
        const SetBuffItem& item = stage.buff_item_list.front();
        return item.buff_item_type == itemType ? item.number : 0;
    });
}

int PvpMapMakeShareData::GetStageItemRemainBonus(int bonusType) {
    return Remaining(GetMaxNumBonusPower(), [&](const Stage& stage) {
        const SetBuffBonus& bonus = stage.buff_bonus_list.front();
        return bonus.buff_bonus_type == bonusType ? bonus.number : 0;
    });
}

// Power and effects

int PvpMapMakeShareData::GetPvpMapTotalPower(int addPartyNo, int outPartyNo) {
    TotalPowerParam total;
    for (const SortieParty& party : GetUserPartyList()) {
        const bool isPlaced = std::ranges::count(MapData().stage_list, party.party_no, PartyNoOn) > 0;
        if (party.party_no != outPartyNo && (isPlaced || party.party_no == addPartyNo)) total.Add(party);
    }
    return total.GetTotalPower();
}

int PvpMapMakeShareData::GetPartyTotalPower(const SortieParty& party) {
    TotalPowerParam total;
    total.Add(party);
    return total.GetTotalPower();
}

int PvpMapMakeShareData::GetBuffAttrEffectValue(int attribute) {
    return EffectValue(MapData().buff_effect_attribute_list, &BuffEffectAttribute::attribute, attribute);
}

int PvpMapMakeShareData::GetBuffItemEffectValue(int itemType) {
    return EffectValue(MapData().buff_effect_item_list, &BuffEffectItem::buff_item_type, itemType);
}

int PvpMapMakeShareData::GetBuffBonusEffectValue(int bonusType) {
    return EffectValue(MapData().buff_effect_bonus_list, &BuffEffectBonus::buff_bonus_type, bonusType);
}

// Name and comment

AnnounceEditData PvpMapMakeShareData::GetAnnounceEditData() {
    return {MapData().map_name, MapData().comment_list, MapData().comment_slot_list};
}

void PvpMapMakeShareData::SaveAnnounceEditData(const AnnounceEditData& data) {
    PvpMap& map = MapData();
    const std::string name(data.mapName.empty() ? AnnounceEditData::defaultName : data.mapName);
    if (name != map.map_name || !HaveSameWords(map.comment_slot_list, data.commentSlotList)) SetUpdate(true);
    map.map_name = name;
    map.comment_slot_list = data.commentSlotList;
}

// Saving

bool PvpMapMakeShareData::IsUpdate() {
    return Stored().isUpdated;
}

void PvpMapMakeShareData::SetUpdate(bool value) {
    Stored().isUpdated = value;
}

PvpSaveMapRequest PvpMapMakeShareData::MakeSaveRequest() {
    const PvpMap& map = MapData();
    PvpSave save{.map_id = map.map_id,
                 .map_name = map.map_name,
                 .map_bg_id = map.map_bg_id,
                 .comment_list = map.comment_slot_list};
    for (const Stage& stage : map.stage_list)
        save.stage_list.push_back(
            {.stage_id = stage.stage_id,
             .party_no = PartyNoOn(stage),
             .vignette_id = stage.vignette_id,
             .buff_item_list = IfTyped(stage.buff_item_list, &SetBuffItem::buff_item_type),
             .buff_attribute_list = IfTyped(stage.buff_attribute_list, &SetBuffAttribute::attribute),
             .buff_bonus_list = IfTyped(stage.buff_bonus_list, &SetBuffBonus::buff_bonus_type)});
    return {{std::move(save)}};
}

bool PvpMapMakeShareData::IsSaveNg() {
    return Stored().isSaveNg;
}

void PvpMapMakeShareData::SetSaveNg(bool value) {
    Stored().isSaveNg = value;
}

} // namespace orvane
