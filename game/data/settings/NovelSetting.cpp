/*
 * Keeps the bookmarks as three parallel lists in one shared record, which `Initialize` loads and
 * `Save` stores. Setting a bookmark appends to all three lists, and looking one up searches from
 * the end, so nothing has to be replaced.
 */
#include "game/data/settings/NovelSetting.h"

#include "engine/base/Services.h"
#include "game/data/settings/AppLocalSettings.h"

#include <algorithm>
#include <vector>

namespace orvane {
namespace {

NovelDataParamValue& Entries() {
    return Service<NovelDataParam>().Value;
}

} // namespace

void NovelSetting::Initialize() {
    Service<NovelDataParam>() = AppLocalSettings::GetNovelData();

    // The lists of a damaged record may differ in length, and would then be out of step for good.
    auto& [ids, pages, sizes] = Entries();
    // With lengths 3, 2 and 3 the first two entries stay and the third is dropped.
    const std::size_t whole = std::min({ids.size(), pages.size(), sizes.size()});
    for (std::vector<int>* list : {&ids, &pages, &sizes}) list->resize(whole);
}

void NovelSetting::Save() {
    AppLocalSettings::SaveNovelData(Service<NovelDataParam>());
}

void NovelSetting::SetFontSizeAndPage(int novelId, Bookmark bookmark) {
    auto& [ids, pages, sizes] = Entries();
    ids.push_back(novelId);
    pages.push_back(bookmark.page);
    sizes.push_back(bookmark.fontSize);
}

NovelSetting::Bookmark NovelSetting::GetFontSizeAndPage(int novelId) {
    const auto& [ids, pages, sizes] = Entries();
    // The index is tested before it is lowered, so an empty list ends the loop at once. For ids 7,
    // 9, 7 a search for 7 finds index 2.
    for (std::size_t entry = ids.size(); entry-- > 0;)
        if (ids[entry] == novelId) return {pages[entry], sizes[entry]};
    return {};
}

} // namespace orvane
