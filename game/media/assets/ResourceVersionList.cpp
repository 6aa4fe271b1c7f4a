#include "game/media/assets/ResourceVersionList.h"

#include "engine/data/Record.h"
#include "engine/net/HttpClient.h"
#include "game/data/settings/ConnectConfig.h"
#include "game/framework/resource/ResourceLoader.h"
#include "game/server/AppTime.h"

ORVANE_RECORD(orvane::ResourceVersionList);

namespace orvane {

Task<std::expected<ResourceVersionList, std::string>> ResourceVersionList::Fetch() {
    // The time in the address keeps caches on the way from answering with an old list.
    const auto body = co_await HttpClient::Get(
        fmt::format("{}{}resource_version.json?t={}", ConnectConfig::GetCurrentServerInfo().cdn,
                    ResourceLoader::GetPlatformPath(), AppTime::FromDateTime(DateTime::UtcNow())));
    if (!body) co_return std::unexpected(body.error());
    co_return FromJson<ResourceVersionList>(*body);
}

} // namespace orvane
