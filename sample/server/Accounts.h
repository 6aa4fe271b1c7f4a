#pragma once

#include "sample/server/Database.h"
#include "sample/server/Documents.h"
#include "sample/server/Player.h"
#include "sample/server/Secrets.h"
#include "sample/server/Tables.h"
#include "sample/server/Traits.h"

#include <set>

namespace orvane::sample {

inline std::string DeviceName(int platformType, std::string_view platformUserId) {
    return std::to_string(platformType) + ':' + std::string(platformUserId);
}

// What long lists show of a player.
struct PlayerCard {
    std::string name;
    int rank = 0;
    int favoriteCharacterId = 0;
};

// The players in the database, and the three ways to one: a device, a session's token, a hand-over code with its
// password. None of these secrets is stored as it is.
//
// Of a record that cannot be read, as after a change by hand, the log names the player. Whoever comes by one of the
// three ways gets an exception, and keeps the record. To everybody else that player is missing.
//
// Each player fits the tables, whatever has left these since they were saved: see `FitToTables`.
class Accounts {
public:
    Accounts(Database& database, const Tables& tables);

    bool IsEmpty();
    int CountBeforeFirstDevice();
    // Has its id and key, and nothing else.
    Player Create();
    void Remove(std::int64_t id);
    // False when the stored player was just the same.
    bool Save(const Player& player);
    std::optional<Player> Find(std::int64_t id);
    std::optional<Player> FindByKey(std::string_view key);
    // In half the time that the whole player takes.
    std::optional<PlayerCard> FindCard(std::int64_t id);

    Documents& SharedDocuments() { return documents; }
    // Finds players whose id and key nobody knows, as they were last saved.
    const TraitIndex& Traits() const { return traits; }

    // A player is on one device at a time; binding another ends the session.
    std::optional<Player> FindByDevice(std::string_view device);
    void BindDevice(const Player& player, std::string_view device);

    // Gives its token; the session before it no longer counts.
    std::string OpenSession(const Player& player, std::string token = RandomText());
    std::optional<Player> FindBySession(std::string_view token);
    std::optional<Player> FindByTokenDigest(std::string_view digest);
    bool IsSession(std::string_view token);

    // The code before it no longer counts. It is good for ninety days and nine wrong passwords.
    void IssueHandOver(const Player& player, std::string_view code, const HashedPassword& password, std::int64_t now);
    // A code that was used works only for the device that used it, whose call may come again after a time-out. The
    // password is to be hashed with the code's salt, which is empty if no password will do.
    std::string SaltOfHandOver(std::string_view code, std::string_view device, std::int64_t now);
    std::optional<Player> FindByHandOver(std::string_view code, const HashedPassword& password, std::string_view device,
                                         std::int64_t now);
    void NoteWrongPassword(std::string_view code);
    void UseHandOver(const Player& player, std::string_view device);

private:
    void LimitHandOvers();
    std::optional<Database::Row> HandOverRow(std::string_view code, std::string_view device, std::int64_t now);
    void NoteMissingTraits();
    // Throws for a damaged one.
    std::optional<Player> ToPlayer(const std::optional<Database::Row>& row) const;
    // Nothing for a damaged one, which is logged once and found no more until its player is saved again.
    std::optional<Player> Readable(const std::optional<Database::Row>& row);

    Database& database;
    const Tables& tables;
    std::set<std::string> knownDamage;
    Documents documents{database};
    TraitIndex traits{database};
};

} // namespace orvane::sample
