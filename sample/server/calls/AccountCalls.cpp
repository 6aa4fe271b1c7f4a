#include "engine/base/Parsing.h"
#include "game/server/requests/AccountRequests.h"
#include "sample/server/Call.h"
#include "sample/server/LoginBonusCalendar.h"
#include "sample/server/Schooling.h"
#include "sample/server/arena/ArenaNews.h"
#include "sample/server/coop/CoopBattle.h"
#include "sample/server/maps/MapRun.h"

namespace orvane::sample {
namespace {

using namespace api;

std::string DeviceOf(const auto& param) {
    Require(!param.platform_user_id.empty(), ERROR_CODE::VALIDATION_REQUEST_NOT_PARAM, "端末を確認できませんでした。");
    return DeviceName(param.platform_type, param.platform_user_id);
}

bool IsGoodPassword(std::string_view password) {
    const auto isLetterOrDigit = [](char c) {
        return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
    };
    return password.size() >= 8 && password.size() <= 32 && std::ranges::all_of(password, isLetterOrDigit);
}

// Anybody can become a new player as often as they like, and each makes everybody's lists longer. So some hundred may
// come at once, and then one in half a minute.
void AdmitNewcomer(Call& call) {
    constexpr std::string_view key = "newcomers/next";
    constexpr std::int64_t secondsEach = 30, furthest = 300 * secondsEach;
    Documents& documents = call.accounts.SharedDocuments();
    std::int64_t next = ParseNumber<std::int64_t>(documents.Find(key).value_or("")).value_or(0);
    if (next > call.now + furthest + secondsEach) next = 0; // The clock was put back.
    Require(next <= call.now + furthest, ERROR_CODE::FAILED,
            "新しいプレイヤーの登録が混み合っています。\nしばらくしてからお試しください。");
    documents.Keep(key, std::to_string(std::max(next, call.now) + secondsEach));
}

Reply<AccountLoginRequest> Login(Call& call, const AccountLoginRequest& request) {
    Player& player = call.player;
    const std::string device = DeviceOf(request.param);
    if (auto known = call.accounts.FindByDevice(device)) {
        player = std::move(*known);
    } else {
        AdmitNewcomer(call);
        player = call.accounts.Create();
        player.Area<Schooling>().isPupil = call.operation.teachesNewcomers;
        call.Owned().SetUpNewPlayer();
        call.accounts.BindDevice(player, device);
    }
    player.Area<BonusLog>().restSeconds = player.lastLoginTime == 0 ? 0 : call.now - player.lastLoginTime;
    player.lastLoginTime = call.now;
    NoteReturn(call);
    DropSentNews(call);
    call.newToken = call.accounts.OpenSession(player);

    const MapRun& run = player.Area<MapRun>();
    return {.account = {request.param.platform_type, player.id, player.key},
            .app_resume = {run.openMap ? run.openMap->token : "", run.openBattle ? run.openBattle->token : ""},
            .tutorial = TutorialOf(player, call.master),
            .setting_list = player.settings};
}

Reply<AccountMigrationIssueRequest> IssueHandOver(Call& call, const AccountMigrationIssueRequest& request) {
    Require(IsGoodPassword(request.param.migration_pass), ERROR_CODE::INPUT_PASSWORD,
            "パスワードは半角英数字8～32文字で入力してください。");
    return {.migration_code = call.accounts.IssueHandOver(call.player, request.param.migration_pass, call.now)};
}

Reply<AccountMigrationEnforceRequest> TakeOver(Call& call, const AccountMigrationEnforceRequest& request) {
    const auto& asked = request.param;
    const std::string device = DeviceOf(asked);
    call.evenIfRefused = [&call, code = asked.migration_code] { call.accounts.NoteWrongPassword(code); };
    const auto player = call.accounts.FindByHandOver(asked.migration_code, asked.migration_pass, device, call.now);
    Require(player.has_value(), ERROR_CODE::INPUT_MIGRATION, "引き継ぎIDまたはパスワードが違います。");
    if (!asked.is_verify) call.accounts.UseHandOver(*player, device);
    return {.account = {asked.platform_type, player->id, player->key}};
}

const Routes accountRoutes{{Login, Route::Access::Open}, IssueHandOver, {TakeOver, Route::Access::Open}};

} // namespace
} // namespace orvane::sample
