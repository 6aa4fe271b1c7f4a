/*
 * Takes a call from its envelope to its wrapped answer. `Answer` turns away closed or outdated
 * clients, then `Run` finds the route and opens the transaction in which `RunOnce` identifies the
 * caller, looks for a kept answer, runs the rule and saves the player. Refusals travel as
 * exceptions: they leave `Run` after its writes are rolled back, and `Answer` turns them into a
 * declining header with empty content. The other entry points open transactions of their own,
 * which cannot be nested, so none of them may be called from within a rule.
 */
#include "sample/server/GameApi.h"

#include "engine/base/Log.h"
#include "game/server/requests/AccountRequests.h"
#include "game/server/requests/MultiRequests.h"
#include "sample/server/Booking.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Secrets.h"

#include <sstream>

namespace orvane::sample {
namespace {

using CommonConstant::RESPONSE_STATUS_FATAL;
using CommonConstant::RESPONSE_STATUS_NG;
using CommonConstant::RESPONSE_STATUS_OK;

// Every header overwrites the client's, which starts with this one.
constexpr int resourceVersion = 1;

// The title tells of the closing itself. A fight in a co-op room goes on behind closed doors, and its end is taken.
bool IsServedWhenClosed(std::string_view path) {
    return path == api::TitleGetRequest::path || path == api::MultiEndRequest::path;
}

constexpr const char* closedWords = "ただいまメンテナンス中です。\n終了までしばらくお待ちください。";

// The content goes in as it is, so it has to be JSON already. The doubled braces are single ones
// in the result.
std::string Wrap(const api::CommonResponse& header, std::string_view content) {
    return fmt::format(R"({{"header":{},"content":{}}})", ToJson(header), content);
}

// Versions are compared as lists of numbers, not as text: "1.10" gives {1, 10}, which is above {1,
// 9}. One character is skipped after each number, and reading stops where no number follows. A
// text without a leading number gives an empty list, which is below every other; as the new
// version it therefore makes no client outdated.
std::vector<int> VersionParts(const std::string& version) {
    std::vector<int> parts;
    std::istringstream text(version);
    for (int part; text >> part; text.ignore()) parts.push_back(part);
    return parts;
}

// A client may name any number of others, and all would be kept with the player.
bool IsTutorial(const api::MasterPack& master, int id) {
    using CommonConstant::TUTORIAL_ID;
    return (id > TUTORIAL_ID::NONE && id <= TUTORIAL_ID::COMP) ||
           (id >= TUTORIAL_ID::UNIT_QUEST_SELECT && id <= TUTORIAL_ID::UNIT_COIN) ||
           FindRow(master.master_tutorial, &api::CacheMasterTutorial::tutorial_id, id);
}

// False when the player had cleared them all before.
bool NoteTutorials(Player& player, std::string_view content, const api::MasterPack& master) {
    api::RequestBase common;
    Route::Read(content, &common, shapeOf<api::RequestBase>);
    const std::size_t before = player.clearedTutorials.size();
    // The list is searched anew for each id, so one that the client names twice is added once.
    for (const int id : common.tutorial_ids)
        if (IsTutorial(master, id) && std::ranges::count(player.clearedTutorials, id) == 0)
            player.clearedTutorials.push_back(id);
    return player.clearedTutorials.size() != before;
}

// All that a retry has in common with its call. Nobody else has it, and so nobody else gets the answer.
std::string SecretOf(std::string_view name, std::string_view path, const api::CommonRequest& request) {
    // Name, path, token and content all go in, so a call that reuses a name with other content is
    // not taken for a retry.
    return SecretText(fmt::format("{} {} {} {}", name, path, request.access_token, request.content));
}

// A battle that is drawn for again after a restart has to bring the same.
std::string KeptDiceKey(Documents& documents) {
    constexpr std::string_view name = "dice_key";
    // The first start with a database file makes the key, and later ones read it back.
    if (const auto key = documents.Find(name)) return *key;
    documents.Keep(name, RandomText(26));
    return documents.Find(name).value();
}

} // namespace

GameApi::GameApi(Tables tables, const std::filesystem::path& databaseFile, std::int64_t now)
    : tables(std::move(tables)), database(databaseFile) {
    try {
        Database::Transaction transaction(database);
        // `this->` matters: the parameter of the same name has already been moved from.
        SettleNeighbours(accounts, this->tables, now);
        if (!databaseFile.empty()) operation.diceKey = KeptDiceKey(accounts.SharedDocuments()); // Tests need none.
        transaction.Commit();
    } catch (const Rejection&) {
        // By now the transaction has been left and rolled back, so a failed start keeps nothing.
        // Errors of the database are not caught here and reach the caller as they are.
        throw TablesError("The starter gifts or the neighbours name something that is in no table");
    }
}

std::string GameApi::Answer(std::string_view path, const api::CommonRequest& request, std::int64_t now,
                            std::string_view name, HashedPassword password) {
    const auto fail = [&](const Rejection& reason) { return Decline(RESPONSE_STATUS_FATAL, reason, request, now); };
    // The exempt paths skip the version check as well as the closing. For the others the closing
    // comes first, so an outdated client hears of the update only once the server is open.
    if (!IsServedWhenClosed(path)) {
        const api::Maintenance& maintenance = operation.switches.maintenance;
        if (maintenance.type != 0)
            return fail({ERROR_CODE::MAINTENANCE, maintenance.message.empty() ? closedWords : maintenance.message});
        if (IsOutdated(request))
            return fail({ERROR_CODE::CLIENT_VERSION, "新しいバージョンがあります。\nアプリを更新してください。"});
    }
    try {
        // A `LoginEnded` also passes for a `Rejection`, so its handler has to stand first;
        // otherwise it would be answered as an ordinary refusal and not as a fatal one.
        return Run(path, request, now, name, std::move(password));
    } catch (const LoginEnded& end) {
        return fail(end);
    } catch (const Rejection& rejection) {
        return Decline(RESPONSE_STATUS_NG, rejection, request, now);
    } catch (const std::exception& error) {
        Log::Error("The sample server failed at {}: {}", path, error.what());
        return fail({ERROR_CODE::FAILED, "サーバーでエラーが発生しました。"});
    }
}

// Issuing needs a live session and gets a fresh salt. Enforcing needs the salt that belongs to the
// code and device, or the same password would hash differently.
std::string GameApi::SaltFor(std::string_view path, std::string_view token, const HandOver& asked, std::int64_t now) {
    constexpr std::size_t saltLength = 26;
    if (path == api::AccountMigrationIssueRequest::path) return accounts.IsSession(token) ? RandomText(saltLength) : "";
    if (path != api::AccountMigrationEnforceRequest::path) return "";
    return accounts.SaltOfHandOver(asked.migration_code, DeviceName(asked.platform_type, asked.platform_user_id), now);
}

std::string GameApi::Run(std::string_view path, const api::CommonRequest& request, std::int64_t now,
                         std::string_view name, HashedPassword password) {
    const Route* route = Routes::Find(path);
    Require(route, ERROR_CODE::VALIDATION_REQUEST_NOT_API, "この機能は準備中です。");

    Database::Transaction transaction(database);
    Call call{.tables = tables,
              .master = tables.master,
              .operation = operation,
              .accounts = accounts,
              .now = now,
              .isClientOutdated = IsOutdated(request)};
    if (!name.empty()) call.secret = SecretOf(name, path, request);
    call.password = std::move(password);
    try {
        std::string answer = RunOnce(*route, call, request, !name.empty());
        transaction.Commit();
        return answer;
    } catch (const Rejection&) {
        // The rule's own writes are undone first, so that only those of `evenIfRefused` are
        // committed. The refusal is thrown on all the same. Without such a function the
        // transaction's destructor undoes everything.
        if (call.evenIfRefused) {
            transaction.Undo();
            call.evenIfRefused();
            transaction.Commit();
        }
        throw;
    }
}

Player GameApi::Caller(const api::CommonRequest& request, std::int64_t now) {
    auto caller = accounts.FindBySession(request.access_token);
    if (!caller)
        throw LoginEnded{
            {ERROR_CODE::NOT_FOUND_USER, "ログイン情報を確認できません。\nタイトルからやり直してください。"}};
    caller->Greet(now);
    // Saved here, before `RunOnce` starts counting changes, so that noting a tutorial does not
    // make a reading call look like a writing one.
    if (NoteTutorials(*caller, request.content, tables.master)) accounts.Save(*caller);
    return std::move(*caller);
}

// The answer is kept in the call's own transaction, so a server that is killed before it can send still knows the
// retry.
std::string GameApi::RunOnce(const Route& route, Call& call, const api::CommonRequest& request, bool hasName) {
    const bool isOpen = route.access == Route::Access::Open;
    // This comes before the search for a kept answer, so a retry whose session has ended is
    // refused, too.
    if (!isOpen) call.player = Caller(request, call.now);
    api::CommonResponse header = Header(RESPONSE_STATUS_OK, request, call.now);
    // Only the content is kept. The header is made anew, so a retry gets the present time and
    // maintenance state.
    if (const auto content = keptAnswers.Find(call.secret)) {
        if (accounts.IsSession(call.secret)) header.access_token = call.secret; // It was the login.
        return Wrap(header, *content);
    }

    const int changesBefore = database.CountChanges();
    const bool isWatched = !isOpen && BookingWatch::IsOn();
    Player before = isWatched ? call.player : Player();
    const std::string content = route.answer(call, request.content);
    // Read after the rule has run, because the rule may set it.
    header.access_token = call.newToken;
    // Saving has to stay on the left of the `&&`, or nothing would be saved while nobody watches.
    // It also has to come before the second count of changes below, which includes its rows.
    if (accounts.Save(call.player) && isWatched)
        BookingWatch::Tell({.path = route.path,
                            .question = request.content,
                            .now = call.now,
                            .before = before,
                            .after = call.player,
                            .staminaBefore = Possessions(before, tables, call.now).Stamina(),
                            .staminaAfter = call.Owned().Stamina()});
    // One that was marked as reading by mistake runs once, too. A save that changes nothing has to be known as well: it
    // would undo the next one if it came again.
    if (hasName && (!route.onlyReads || database.CountChanges() != changesBefore))
        keptAnswers.Keep(call.secret, call.player.id, content, call.now);
    return Wrap(header, content);
}

std::string GameApi::Decline(std::string_view status, const Rejection& reason, const api::CommonRequest& request,
                             std::int64_t now) const {
    api::CommonResponse header = Header(status, request, now);
    header.error = {.code = reason.code, .message = reason.message, .is_fatal = status == RESPONSE_STATUS_FATAL};
    return Wrap(header, "{}");
}

// One transaction covers all steps, so a failure leaves no player without a start or a device.
std::int64_t GameApi::CreatePlayer(std::string_view device, std::int64_t now) {
    Database::Transaction transaction(database);
    Player player = accounts.Create();
    Possessions(player, tables, now).SetUpNewPlayer();
    accounts.Save(player);
    accounts.BindDevice(player, device);
    transaction.Commit();
    return player.id;
}

void GameApi::Change(std::int64_t userId, std::int64_t now, const std::function<void(Player&, Possessions)>& change) {
    Database::Transaction transaction(database);
    // An unknown id throws here, as `value()` does on an empty optional.
    Player player = accounts.Find(userId).value();
    try {
        change(player, {player, tables, now});
    } catch (const Rejection& rejection) {
        // Outside of a call nobody turns a `Rejection` into an answer, so it becomes an ordinary
        // error. The throw skips the save and the commit.
        throw std::runtime_error(rejection.message);
    }
    accounts.Save(player);
    transaction.Commit();
}

void GameApi::ChangeTables(const std::function<void(Tables&)>& change) {
    change(tables);
    tables.DropLostRows();
}

void GameApi::Transact(std::int64_t now, const std::function<void(Call&)>& work) {
    Database::Transaction transaction(database);
    Call call{.tables = tables, .master = tables.master, .operation = operation, .accounts = accounts, .now = now};
    try {
        // The call starts without a player, and nothing is saved afterwards: `work` has to save
        // each player that it changes.
        work(call);
    } catch (const Rejection& rejection) {
        throw std::runtime_error(rejection.message);
    }
    transaction.Commit();
}

bool GameApi::IsOutdated(const api::CommonRequest& request) const {
    return VersionParts(request.client_version) < VersionParts(operation.switches.newVersion);
}

api::CommonResponse GameApi::Header(std::string_view status, const api::CommonRequest& request,
                                    std::int64_t now) const {
    // An outdated client is told the new version, any other gets its own back: with 1.3.0 as the
    // new one, 1.2.0 is answered 1.3.0, and 1.4.0 stays 1.4.0.
    return {.version_app = IsOutdated(request) ? operation.switches.newVersion : request.client_version,
            .version_res = resourceVersion,
            .server_time = now,
            .status = std::string(status),
            .maintenance = operation.switches.maintenance};
}

} // namespace orvane::sample
