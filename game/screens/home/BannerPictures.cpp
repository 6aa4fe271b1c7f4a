#include "game/screens/home/BannerPictures.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/net/HttpClient.h"
#include "game/data/settings/ConnectConfig.h"

#include <algorithm>

namespace orvane {

namespace {

constexpr double pictureTimeout = 5; // Seconds for each. The screen waits for them.
constexpr double keptFor = 600;      // Seconds. Then the server may have put another picture in its place.

} // namespace

// All at once, since a slow line takes its time for each.
Routine BannerPictures::Fetch(std::vector<std::string> imageUrls) {
    std::erase_if(pictures, [&](const auto& entry) {
        return std::ranges::count(imageUrls, entry.first) == 0 || Clock::RealTime() - entry.second.fetchedAt > keptFor;
    });
    std::vector<RunningRoutine> fetches;
    for (const std::string& imageUrl : imageUrls)
        if (!pictures.contains(imageUrl)) fetches.push_back(Start(FetchOne(imageUrl)));
    for (const RunningRoutine& fetch : fetches) co_await fetch;
}

Routine BannerPictures::FetchOne(std::string imageUrl) {
    const std::string address = ConnectConfig::AssetAddress(imageUrl);
    auto bytes = co_await HttpClient::Get(address, pictureTimeout);
    const auto sprite = bytes ? Sprite::FromPng(std::move(*bytes), address) : std::unexpected(bytes.error());
    if (sprite)
        pictures[imageUrl] = {*sprite, Clock::RealTime()};
    else
        Log::Warn("The banner {} is left out: {}", address, sprite.error());
}

SpritePtr BannerPictures::Find(const std::string& imageUrl) const {
    const auto found = pictures.find(imageUrl);
    return found != pictures.end() ? found->second.sprite : nullptr;
}

} // namespace orvane
