/*
 * Answers what a client asks for around its start: the settings and page addresses of the title
 * screen, the master tables and the pictures of the loading screen. Each handler fills its reply
 * from what `call` holds, be it the operation's settings, the master or the tables, and changes
 * nothing there. `systemRoutes` lists them, and the title alone is given open access.
 */
#include "engine/data/Record.h"
#include "game/server/requests/AccountRequests.h"
#include "game/server/requests/MasterRequests.h"
#include "sample/server/Call.h"

namespace orvane::sample {

struct CoverNewsRow {
    std::string image_url;
};

namespace {

using namespace api;

const Table<CoverNewsRow> coverNews("cover_news");

Reply<TitleGetRequest> GetTitle(Call& call, const TitleGetRequest&) {
    const Operation& operation = call.operation;
    // Puts no slash between the parts, so `assetAddress` has to end in one: "terms" gives the
    // address followed by "pages/terms.html".
    const auto page = [&](const char* name) { return operation.assetAddress + "pages/" + name + ".html"; };
    // The version and message of an update are sent to outdated clients only; others get an empty
    // `AppUpdate`.
    return {.maintenance = operation.switches.maintenance,
            .app_update = call.isClientOutdated
                              ? AppUpdate{operation.switches.newVersion, "新しいバージョンがあります。"}
                              : AppUpdate{},
            .api_server_url = operation.apiAddress,
            .resource_server_url = operation.assetAddress,
            .terms_version = operation.switches.termsVersion,
            .terms_url = page("terms"),
            .support_url = page("inquiry"),
            .privacy_url = page("privacy"),
            .specified_commercial_transactions_url = page("commerce"),
            .copyright_url = page("copyright"),
            .credit_url = page("credit"),
            .migration_url = page("migration"),
            .inquiry_url = page("inquiry"),
            .information_url = page("news") + "?reader={reader}", // The client fills it in.
            .help_url = page("help"),
            .gacha_url = page("gacha"),
            .app_store_url = page("store")};
}

Reply<MasterGetRequest> GetMaster(Call& call, const MasterGetRequest&) {
    return {.master_pack = call.master};
}

Reply<SystemGetLoadingRequest> GetLoading(Call& call, const SystemGetLoadingRequest&) {
    Reply<SystemGetLoadingRequest> reply;
    // An empty table gives an empty list.
    for (const CoverNewsRow& news : call.tables[coverNews])
        reply.now_loading.information_list.push_back({.image_url = news.image_url});
    return reply;
}

const Routes systemRoutes{Reads(GetTitle, Route::Access::Open), Reads(GetMaster), Reads(GetLoading)};

} // namespace
} // namespace orvane::sample
