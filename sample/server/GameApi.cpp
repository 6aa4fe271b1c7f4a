#include "sample/server/GameApi.h"

#include "engine/base/Log.h"
#include "game/server/requests/AccountRequests.h"

#include <sstream>

namespace orvane::sample {
namespace {

using CommonConstant::RESPONSE_STATUS_FATAL;
using CommonConstant::RESPONSE_STATUS_NG;
using CommonConstant::RESPONSE_STATUS_OK;

std::string Wrap(const api::CommonResponse& header, std::string_view content) {
    return fmt::format(R"({{"header":{},"content":{}}})", ToJson(header), content);
}

std::vector<int> VersionParts(const std::string& version) {
    std::vector<int> parts;
    std::istringstream text(version);
    for (int part; text >> part; text.ignore()) parts.push_back(part);
    return parts;
}

void NoteTutorials(Player& player, std::string_view content) {
    api::RequestBase common;
    Routes::Read(content, &common, shapeOf<api::RequestBase>);
    for (const int id : common.tutorial_ids)
        if (std::ranges::count(player.clearedTutorials, id) == 0) player.clearedTutorials.push_back(id);
}

} // namespace

GameApi::GameApi(Tables tables, const std::filesystem::path& databaseFile, std::int64_t now)
    : tables(std::move(tables)), database(databaseFile) {
    for (const auto add : {AddAccountCalls, AddCharacterCalls, AddGuardianCalls, AddHomeCalls, AddItemCalls,
                           AddPartyCalls, AddProfileCalls, AddSystemCalls, AddWeaponCalls})
        add(routes);
    try {
        SettleNeighbours(now);
    } catch (const Rejection&) {
        throw std::runtime_error("The starter gifts or the neighbours name something that is in no table");
    }
}

void GameApi::SettleNeighbours(std::int64_t now) {
    Database::Transaction transaction(database);
    if (!accounts.IsEmpty()) return;
    for (const NeighbourRow& row : tables.neighbour) {
        Player player = accounts.Create();
        Possessions owned(player, tables, now);
        owned.SetUpNewPlayer();
        owned.Receive({RESOURCE_TYPE::CHARACTER, row.character_id, 1});
        RowWith(player.characters, &api::UserCharacter::character_id, row.character_id).level = row.level;
        player.name = row.name;
        player.rank = row.rank;
        player.favoriteCharacterId = row.character_id;
        accounts.Save(player);
    }
    transaction.Commit();
}

std::string GameApi::Answer(std::string_view path, const api::CommonRequest& request, std::int64_t now) {
    const auto fail = [&](const Rejection& reason) { return Decline(RESPONSE_STATUS_FATAL, reason, request, now); };
    if (path != api::TitleGetRequest::path) { // The title tells of both itself.
        if (operation.maintenance.type != 0) return fail({ERROR_CODE::MAINTENANCE, operation.maintenance.message});
        if (IsOutdated(request))
            return fail({ERROR_CODE::CLIENT_VERSION, "新しいバージョンがあります。\nアプリを更新してください。"});
    }
    try {
        const Routes::Route* route = routes.Find(path);
        Require(route, ERROR_CODE::VALIDATION_REQUEST_NOT_API, "この機能は準備中です。");
        return Run(*route, request, now);
    } catch (const Rejection& rejection) {
        return Decline(RESPONSE_STATUS_NG, rejection, request, now);
    } catch (const std::exception& error) {
        Log::Error("The sample server failed at {}: {}", path, error.what());
        return fail({ERROR_CODE::FAILED, "サーバーでエラーが発生しました。"});
    }
}

std::string GameApi::Run(const Routes::Route& route, const api::CommonRequest& request, std::int64_t now) {
    Database::Transaction transaction(database);
    Call call{tables, tables.master, operation, accounts, now, IsOutdated(request)};
    if (route.access == Routes::Access::AfterLogin) {
        auto caller = accounts.FindBySession(request.access_token);
        Require(caller.has_value(), ERROR_CODE::NOT_FOUND_USER,
                "ログイン情報を確認できません。\nタイトルからやり直してください。");
        call.player = std::move(*caller);
        NoteTutorials(call.player, request.content);
    }
    const std::string content = route.answer(call, request.content);
    if (call.player.id != 0) accounts.Save(call.player);
    transaction.Commit();

    api::CommonResponse header = Header(RESPONSE_STATUS_OK, request, now);
    header.access_token = call.newToken;
    return Wrap(header, content);
}

std::string GameApi::Decline(std::string_view status, const Rejection& reason, const api::CommonRequest& request,
                             std::int64_t now) const {
    api::CommonResponse header = Header(status, request, now);
    header.error = {reason.code, reason.message, status == RESPONSE_STATUS_FATAL};
    return Wrap(header, "{}");
}

void GameApi::Change(std::int64_t userId, std::int64_t now, const std::function<void(Player&, Possessions)>& change) {
    Database::Transaction transaction(database);
    Player player = accounts.Find(userId).value();
    try {
        change(player, {player, tables, now});
    } catch (const Rejection& rejection) {
        throw std::runtime_error(rejection.message);
    }
    accounts.Save(player);
    transaction.Commit();
}

bool GameApi::IsOutdated(const api::CommonRequest& request) const {
    return VersionParts(request.client_version) < VersionParts(operation.newVersion);
}

api::CommonResponse GameApi::Header(std::string_view status, const api::CommonRequest& request,
                                    std::int64_t now) const {
    return {.version_app = IsOutdated(request) ? operation.newVersion : request.client_version,
            .server_time = now,
            .status = std::string(status),
            .maintenance = operation.maintenance};
}

} // namespace orvane::sample
