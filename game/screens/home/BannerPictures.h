#pragma once

#include "engine/base/Owner.h"
#include "engine/base/Routine.h"
#include "engine/draw/Sprite.h"

#include <map>
#include <string>
#include <vector>

namespace orvane {

// The pictures of home's banners, `Service<BannerPictures>()`. They are kept from visit to visit, since on a slow line
// the screen waits seconds for them.
class BannerPictures : public Owner {
public:
    // Fetches those of these addresses that are not here, or have been for long, and lets go of all others.
    Routine Fetch(std::vector<std::string> imageUrls);
    // Null for one that did not come.
    SpritePtr Find(const std::string& imageUrl) const;

private:
    struct Picture {
        SpritePtr sprite;
        double fetchedAt;
    };

    Routine FetchOne(std::string imageUrl);

    std::map<std::string, Picture> pictures; // By `image_url`.
};

} // namespace orvane
