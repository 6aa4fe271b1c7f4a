#pragma once

#include "game/data/defence/AnnounceEditData.h"
#include "game/server/requests/PvpRequests.h"

namespace orvane {

// The defence map that the player is editing, without any screen: which map to load, the map itself, how much of each
// of its limits is used, and the way back into a save record. It refuses nothing; the editor asks before it changes.
//
// Every stage has at least one attribute, one item and one bonus entry, and only the first of each is edited.
class PvpMapMakeShareData {
public:
    static constexpr int noParty = -1;

    // What the editor loads next: the player's map, or a base map afresh.
    static void SetLoadMapInfo(const api::PvpMatch& match);
    static void SetNewLoadMap(int mapId);
    static int GetCurrentMapId();
    static bool IsReset();
    static void SetReset(bool value);
    static api::PvpGetMapListRequest GetMapListRequest();

    // The map; an empty one before the first load. A stage that is fetched by its id is the map's own.
    static void SetMapData(api::PvpMap map);
    static api::PvpMap& MapData();
    static Shared<api::Stage> GetStageInfo(int stageId);
    static const api::MapVignette* GetVignetteInfo(int vignetteId);
    static const api::UserCharacter* GetUserCharacter(const api::PartyCharacter& member);

    // The player's parties. A number or an index that does not exist gives 0.
    static const std::vector<api::SortieParty>& GetUserPartyList();
    static int GetPartyIndexFromNo(int partyNo);
    static int GetPartyNoFromIndex(int index);
    // 0 for a stage without one.
    static int PartyNoOn(const api::Stage& stage);
    // A number below 1 takes the stage's party off.
    static void SetStagePvpParty(api::Stage& stage, int partyNo);
    static bool IsSetBossParty();

    // What is used, and what remains; that is below 0 when the map came over its limits.
    static int GetCurrentNumParty();
    static int GetCurrentNumBonusPower();
    static int GetMaxNumBonusPower();
    static int GetStageItemRemainAttr(int attribute);
    static int GetStageItemRemainBuff(int itemType);
    static int GetStageItemRemainBonus(int bonusType);

    // Of the placed parties, if one more were placed and one taken off. They make one sum, which is rounded up once.
    static int GetPvpMapTotalPower(int addPartyNo = noParty, int outPartyNo = noParty);
    static int GetPartyTotalPower(const api::SortieParty& party);

    // What one of each is worth, in percent.
    static int GetBuffAttrEffectValue(int attribute);
    static int GetBuffItemEffectValue(int itemType);
    static int GetBuffBonusEffectValue(int bonusType);

    // The automatic fill: the strongest party on the boss stage, the others and the buffs by chance, the bonus power
    // spread evenly. It leaves the flag below to its caller.
    static void SetEntrust();

    // A working copy of name and comment, and its way back into the map, which raises the flag if anything differs.
    static AnnounceEditData GetAnnounceEditData();
    static void SaveAnnounceEditData(const AnnounceEditData& data);

    // Whether there are unsaved changes.
    static bool IsUpdate();
    static void SetUpdate(bool value);
    static api::PvpSaveMapRequest MakeSaveRequest();
    // Whether the server refused the last save of this visit.
    static bool IsSaveNg();
    static void SetSaveNg(bool value);
};

} // namespace orvane
