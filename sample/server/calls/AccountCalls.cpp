/*
 * Lets a device into an account: by logging in, or by redeeming a code that another device had
 * issued for moving the account. Login and TakeOver are open routes and put the account into
 * call.player themselves, so that the steps after this, and helpers given only the call, work on
 * that account. Login knows a device by the name built from its platform and user id, and makes an
 * account when none is bound to it. Only Login opens a session here.
 */
#include "engine/base/Ascii.h"
#include "game/server/requests/AccountRequests.h"
#include "sample/server/Call.h"
#include "sample/server/LoginBonusCalendar.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Schooling.h"
#include "sample/server/arena/ArenaNews.h"
#include "sample/server/coop/CoopBattle.h"
#include "sample/server/defence/DefencePlan.h"
#include "sample/server/maps/MapRun.h"
#include "sample/server/rewards/Deeds.h"

namespace orvane::sample {
namespace {

using namespace api;

std::string DeviceOf(const auto& param) {
    // An empty id would give all such clients of one platform the same device name, and so one
    // shared account.
    Require(!param.platform_user_id.empty(), ERROR_CODE::VALIDATION_REQUEST_NOT_PARAM, "端末を確認できませんでした。");
    return DeviceName(param.platform_type, param.platform_user_id);
}

bool IsGoodPassword(std::string_view password) {
    const auto isLetterOrDigit = [](char c) { return ascii::IsDigit(c) || ascii::IsLetter(c); };
    // Both bounds are allowed: 8 and 32 characters pass, 7 and 33 do not.
    return password.size() >= 8 && password.size() <= 32 && std::ranges::all_of(password, isLetterOrDigit);
}

// When those were last here who have learned, drawn, played and bought nothing yet, and whom nobody follows.
const Trait idleNewcomers("idle_newcomers", [](const Player& player) {
    const bool isIdle = player.clearedTutorials.empty() && HasDoneNothing(player) && player.paidQuartz == 0 &&
                        player.followerCount == 0 && !player.Area<DefencePlan>().saved;
    return isIdle ? Trait::Values{player.lastLoginTime} : Trait::Values();
});

// After thirty days such an account has nothing that a new one has not. Programs can make them by the thousand, so two
// go for each that comes.
void RemoveIdleNewcomers(Call& call) {
    constexpr std::int64_t longestAbsence = 30 * 24 * 60 * 60;
    // The two are picked before neighbours are spared, so a call may remove one account or none.
    for (const Bearer& idle : call.accounts.Traits().Lowest(idleNewcomers, {.most = call.now - longestAbsence}, 2))
        if (!IsNeighbour(call.tables, idle.playerId)) call.accounts.Remove(idle.playerId);
}

Reply<AccountLoginRequest> Login(Call& call, const AccountLoginRequest& request) {
    Player& player = call.player;
    const std::string device = DeviceOf(request.param);
    if (auto known = call.accounts.FindByDevice(device)) {
        player = std::move(*known);
        player.Greet(call.now);
    } else {
        player = call.accounts.Create();
        player.Area<Schooling>().isPupil = call.operation.teachesNewcomers;
        call.Owned().SetUpNewPlayer();
        call.accounts.BindDevice(player, device);
        RemoveIdleNewcomers(call);
    }
    // Has to come before lastLoginTime is overwritten. From a last login at 1000 to a login at
    // 4600, 3600 seconds of rest are added; a last login of 0 adds none, or the rest would be all
    // the time since the epoch.
    player.Area<BonusLog>().restSeconds += player.lastLoginTime == 0 ? 0 : call.now - player.lastLoginTime;
    player.lastLoginTime = call.now;
    NoteReturn(call);
    ForgetSentNews(call);
    call.newToken = call.accounts.OpenSession(player, call.secret);

    const MapRun& run = player.Area<MapRun>();
    return {.account = {.platform_type = request.param.platform_type, .user_id = player.id, .user_key = player.key},
            .app_resume = {.map_token = run.openMap ? run.openMap->token : "",
                           .battle_token = run.openBattle ? run.openBattle->token : ""},
            .tutorial = TutorialOf(player, call.master),
            .setting_list = player.settings};
}

Reply<AccountMigrationIssueRequest> IssueHandOver(Call& call, const AccountMigrationIssueRequest& request) {
    // The form is checked on the request's own field, while the hand-over is stored with
    // call.password, which TakeOver also uses for its lookup.
    Require(IsGoodPassword(request.param.migration_pass), ERROR_CODE::INPUT_PASSWORD,
            "パスワードは半角英数字8～32文字で入力してください。");
    call.accounts.IssueHandOver(call.player, call.secret, call.password, call.now);
    return {.migration_code = call.secret};
}

Reply<AccountMigrationEnforceRequest> TakeOver(Call& call, const AccountMigrationEnforceRequest& request) {
    const auto& asked = request.param;
    const std::string device = DeviceOf(asked);
    // Set before the lookup, so that it is in place when the check below refuses the call. It
    // holds its own copy of the code.
    call.evenIfRefused = [&call, code = asked.migration_code] { call.accounts.NoteWrongPassword(code); };
    auto owner = call.accounts.FindByHandOver(asked.migration_code, call.password, device, call.now);
    Require(owner.has_value(), ERROR_CODE::INPUT_MIGRATION, "引き継ぎIDまたはパスワードが違います。");
    call.player = std::move(*owner);
    // A call that only verifies gets the same answer, but leaves the hand-over unused.
    if (!asked.is_verify) call.accounts.UseHandOver(call.player, device);
    return {.account = {.platform_type = asked.platform_type, .user_id = call.player.id, .user_key = call.player.key}};
}

const Routes accountRoutes{{Login, Route::Access::Open}, IssueHandOver, {TakeOver, Route::Access::Open}};

} // namespace
} // namespace orvane::sample
