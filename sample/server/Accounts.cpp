/*
 * Keeps players as rows of one SQL table, each with its state as JSON, and finds them by id, key,
 * device, session token or hand-over code. The constructor creates the table and brings older
 * databases up to date before any other method can run. Rows become players in ToPlayer, which
 * reads, checks and fits them. Look-ups by id or key go through Readable, which turns damage into
 * nullopt. Devices, tokens and codes are stored and compared as digests. Saving, removing and
 * finding damage keep the trait index in step with the rows.
 */
#include "sample/server/Accounts.h"

#include "engine/base/Log.h"
#include "engine/data/Record.h"
#include "sample/server/BonusLog.h"
#include "sample/server/Secrets.h"
#include "sample/server/Shelf.h"

#include <stdexcept>

namespace orvane::sample {
namespace {

constexpr std::int64_t codeLifeSeconds = 90 * 24 * 60 * 60;

struct DamagedRecord : std::runtime_error {
    DamagedRecord(std::string_view playerId, std::string_view fault)
        : runtime_error(fmt::format("the record of player {} is damaged: {}", playerId, fault)) {}
};

Player ReadPlayer(const std::string& id, const std::string& state) {
    auto player = FromJson<Player>(state);
    if (!player) throw DamagedRecord(id, player.error());
    // Save finds its row by the key inside the state, so a state copied into another player's row
    // would send later changes to the wrong player.
    if (std::to_string(player->id) != id) throw DamagedRecord(id, fmt::format("it is player {}'s", player->id));
    if (const auto fault = player->areas.FindFault()) throw DamagedRecord(id, *fault);
    // Before there were areas, the members of the bonuses' stood among the player's own.
    if (!state.contains(R"("areas":)")) player->Area<BonusLog>() = FromJson<BonusLog>(state).value();
    return std::move(*player);
}

// Until 28 December 2026 a number followed the secret, as in "K7Q.12". Whoever plays during the upgrade still has one.
std::string DigestOfToken(std::string_view token) {
    // Without a dot, find gives npos and substr keeps the whole token, so "K7Q.12" and "K7Q" have
    // the same digest.
    return Digest(token.substr(0, token.find('.')));
}

// Nine digits, different for every id, that do not look counted.
std::string KeyFor(std::int64_t id) {
    // The factor shares no divisor with 900'000'000, so keys repeat only after that many ids. Id 1
    // gives 487420499, id 2 gives 874840998, and id 3, past the modulus, gives 362261497.
    return std::to_string(100'000'000 + id * 387'420'499 % 900'000'000);
}

} // namespace

Accounts::Accounts(Database& database, const Tables& tables) : database(database), tables(tables) {
    // New databases, too, get code_time and code_failures from LimitHandOvers. A UNIQUE column may
    // hold many NULLs, so players without a device, token or code do not collide.
    database.Run("CREATE TABLE IF NOT EXISTS players (id INTEGER PRIMARY KEY, key TEXT UNIQUE, state TEXT,"
                 " device TEXT UNIQUE, token TEXT UNIQUE,"
                 " code TEXT UNIQUE, password_salt TEXT, password_hash TEXT, code_used_by TEXT)");
    LimitHandOvers();
    NoteMissingTraits();
}

// For the databases of earlier builds, whose codes had no end: their time begins now.
void Accounts::LimitHandOvers() {
    Database::Transaction transaction(database); // Another server may be opening the same file.
    // The column itself marks the work as done, so that a later start does not set the codes' time
    // anew.
    if (database.Run("SELECT name FROM pragma_table_info('players') WHERE name = 'code_time'")) return;
    database.Run("ALTER TABLE players ADD COLUMN code_time INTEGER");
    database.Run("ALTER TABLE players ADD COLUMN code_failures INTEGER NOT NULL DEFAULT 0");
    database.Run("UPDATE players SET code_time = strftime('%s', 'now') WHERE code IS NOT NULL");
    transaction.Commit();
}

// For the databases of earlier builds, which had no traits or others.
void Accounts::NoteMissingTraits() {
    constexpr std::string_view key = "traits";
    Database::Transaction transaction(database);
    if (documents.Find(key) == TraitIndex::Names()) return;
    for (const Database::Row& row : database.RunAll("SELECT id FROM players"))
        if (const auto player = Find(std::stoll(row.front()))) traits.Note(*player);
    // Kept in the same transaction as the notes: a start that breaks off halfway finds the old
    // names next time and goes through everybody again.
    documents.Keep(key, TraitIndex::Names());
    transaction.Commit();
}

bool Accounts::IsEmpty() {
    return !database.Run("SELECT id FROM players LIMIT 1");
}

int Accounts::CountBeforeFirstDevice() {
    // With no device bound at all, the bound is 1 << 62 and everybody counts. If player 3 is the
    // first with a device, players 1 and 2 make the result 2.
    return std::stoi(database
                         .Run("SELECT COUNT(*) FROM players WHERE id <"
                              " IFNULL((SELECT MIN(id) FROM players WHERE device IS NOT NULL), 1 << 62)")
                         ->front());
}

Player Accounts::Create() {
    const std::int64_t id = std::stoll(database.Run("INSERT INTO players DEFAULT VALUES RETURNING id")->front());
    // The key is worked out from the id, which the database has to hand out first. The state stays
    // NULL until the first Save.
    database.Run("UPDATE players SET key = ? WHERE id = ?", {KeyFor(id), std::to_string(id)});
    return {.id = id, .key = KeyFor(id)};
}

void Accounts::Remove(std::int64_t id) {
    database.Run("DELETE FROM players WHERE id = ?", {std::to_string(id)});
    // Without AUTOINCREMENT, SQLite may give the highest id out again once its row is gone, and a
    // newcomer would then inherit these traits.
    traits.Forget(std::to_string(id));
}

bool Accounts::Save(const Player& player) {
    // IS NOT also compares with NULL, so the first save of a new player counts as a change. A key
    // that no row has gives false as well.
    const auto changed = database.Run("UPDATE players SET state = ?1 WHERE key = ?2 AND state IS NOT ?1 RETURNING id",
                                      {ToJson(player), player.key});
    if (changed) traits.Note(player);
    return changed.has_value();
}

std::optional<Player> Accounts::Find(std::int64_t id) {
    return Readable(database.Run("SELECT id, state FROM players WHERE id = ?", {std::to_string(id)}));
}

std::optional<Player> Accounts::FindByKey(std::string_view key) {
    return Readable(database.Run("SELECT id, state FROM players WHERE key = ?", {key}));
}

std::optional<PlayerCard> Accounts::FindCard(std::int64_t id) {
    // Goes past ReadPlayer and FitToTables: damage is not logged here, and the favorite character
    // may have left the tables.
    const auto row = database.Run("SELECT state FROM players WHERE id = ?", {std::to_string(id)});
    auto card = FromJson<PlayerCard>(row ? row->front() : "");
    return card ? std::optional(std::move(*card)) : std::nullopt;
}

// The row begins with the id and the state.
std::optional<Player> Accounts::ToPlayer(const std::optional<Database::Row>& row) const {
    if (!row) return std::nullopt;
    Player player = ReadPlayer((*row)[0], (*row)[1]);
    FitToTables(player, tables);
    return player;
}

std::optional<Player> Accounts::Readable(const std::optional<Database::Row>& row) {
    try {
        return ToPlayer(row);
    } catch (const DamagedRecord& damage) {
        // The text holds both player and fault, so a different fault of the same player is logged
        // again. Without a row ToPlayer cannot throw, which is why the row may be used here.
        if (knownDamage.insert(damage.what()).second) Log::Error("The sample server: {}", damage.what());
        traits.Forget(row->front());
        return std::nullopt;
    }
}

std::optional<Player> Accounts::FindByDevice(std::string_view device) {
    // ToPlayer lets the exception for a damaged record out, so nullopt means that no player has
    // this device.
    return ToPlayer(database.Run("SELECT id, state FROM players WHERE device = ?", {Digest(device)}));
}

void Accounts::BindDevice(const Player& player, std::string_view device) {
    // The device column is UNIQUE: whoever had this device must lose it first, or the next
    // statement would fail.
    database.Run("UPDATE players SET device = NULL, token = NULL WHERE device = ?", {Digest(device)});
    database.Run("UPDATE players SET device = ?, token = NULL WHERE key = ?", {Digest(device), player.key});
}

std::string Accounts::OpenSession(const Player& player, std::string token) {
    // The row keeps just the digest, so the returned token is the caller's one chance to pass it
    // on.
    database.Run("UPDATE players SET token = ? WHERE key = ?", {Digest(token), player.key});
    return token;
}

std::optional<Player> Accounts::FindBySession(std::string_view token) {
    return FindByTokenDigest(DigestOfToken(token));
}

std::optional<Player> Accounts::FindByTokenDigest(std::string_view digest) {
    return ToPlayer(database.Run("SELECT id, state FROM players WHERE token = ?", {digest}));
}

bool Accounts::IsSession(std::string_view token) {
    // Does not read the state, so the session of a player with a damaged record counts too.
    return database.Run("SELECT id FROM players WHERE token = ?", {DigestOfToken(token)}).has_value();
}

void Accounts::IssueHandOver(const Player& player, std::string_view code, const HashedPassword& password,
                             std::int64_t now) {
    // Time, failures and user are reset together with the code; otherwise a new code would inherit
    // the used-up tries or the device of the one before.
    database.Run("UPDATE players SET code = ?, password_salt = ?, password_hash = ?, code_used_by = NULL,"
                 " code_time = ?, code_failures = 0 WHERE key = ?",
                 {Digest(code), password.salt, password.hash, std::to_string(now), player.key});
}

std::string Accounts::SaltOfHandOver(std::string_view code, std::string_view device, std::int64_t now) {
    const auto row = HandOverRow(code, device, now);
    return row ? (*row)[2] : "";
}

std::optional<Player> Accounts::FindByHandOver(std::string_view code, const HashedPassword& password,
                                               std::string_view device, std::int64_t now) {
    const auto row = HandOverRow(code, device, now);
    // A wrong password and an unusable code both give nullopt, and neither is counted here: that
    // takes a call of NoteWrongPassword.
    return row && AreSameSecret(password.hash, (*row)[3]) ? ToPlayer(row) : std::nullopt;
}

std::optional<Database::Row> Accounts::HandOverRow(std::string_view code, std::string_view device, std::int64_t now) {
    // One that was issued when the clock was ahead has its time from now on.
    database.Run("UPDATE players SET code_time = ?1 WHERE code = ?2 AND code_time > CAST(?1 AS INTEGER)",
                 {std::to_string(now), Digest(code)});
    // The callers rely on this order of columns. With now at 8'776'000, a code from 1'000'000 is
    // exactly 7'776'000 seconds old and no longer found; a second earlier it was. The ninth wrong
    // password brings code_failures to 9 and ends the code.
    return database.Run("SELECT id, state, password_salt, password_hash FROM players"
                        " WHERE code = ? AND (code_used_by IS NULL OR code_used_by = ?)"
                        " AND code_time > CAST(? AS INTEGER) AND code_failures < 9",
                        {Digest(code), Digest(device), std::to_string(now - codeLifeSeconds)});
}

void Accounts::NoteWrongPassword(std::string_view code) {
    database.Run("UPDATE players SET code_failures = code_failures + 1 WHERE code = ?", {Digest(code)});
}

void Accounts::UseHandOver(const Player& player, std::string_view device) {
    // The code stays in the row, so a repeated call from this device still finds it.
    database.Run("UPDATE players SET code_used_by = ? WHERE key = ?", {Digest(device), player.key});
    BindDevice(player, device);
}

} // namespace orvane::sample

ORVANE_RECORD(orvane::sample::PlayerCard);
