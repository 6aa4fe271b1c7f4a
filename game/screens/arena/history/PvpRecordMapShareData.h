#pragma once

#include "game/server/records/PvpRecords.h"

#include <optional>

namespace orvane {

// The recorded attack that the player has opened, for the screens that walk it. They never ask the server again.
//
// The record's result is the viewer's, but a battle's is the attacker's. No look-up trusts the record to be whole: each
// gives null, or something empty, for what is missing.
class PvpRecordMapShareData {
public:
    // Sorts the stages by their id.
    static void SetRecordMap(api::PvpRecordMap record, std::string recordId, bool isOffense);
    // An empty one before the first.
    static const api::PvpRecordMap& GetPvpRecordMap();
    // Whether the viewer was the attacker.
    static bool IsOffense();
    static bool GetBattleResultWin();

    static std::vector<Shared<api::Stage>> GetStageList();
    static const api::PvpRecordStage* GetBattleLog(int stageId);
    // The archives with the icons of all its characters and guardians.
    static std::vector<std::string> GetPvpResourceInfo();

    static const api::MapPlayer* GetSelfPlayer();
    static const api::MapPlayer* GetOtherPlayer();
    static const api::UserCharacter* GetUserCharacter(std::int64_t userId, std::int64_t userCharacterId);
    // Without members when the record does not hold that party.
    static api::SortieParty GetSortieParty(std::int64_t userId, int partyNo);

    // The two sides after one battle of a stage, counted from 0. The defenders are a party, or else monsters.
    static const api::PvpRecordBattle* GetBattle(int index, const api::PvpRecordStage& log);
    static api::SortieParty GetOffenseParty(int index, const api::PvpRecordStage& log);
    static api::SortieParty GetDefenseParty(int index, const api::PvpRecordStage& log);
    static std::optional<api::EnemyParty> GetDefenseEnemy(int index, const api::PvpRecordStage& log);

    // No caller yet.
    static const std::string& RecordId();
};

} // namespace orvane
