#include "sample/server/News.h"

#include "engine/data/Record.h"

namespace orvane::sample {

struct NewsLog {
    static constexpr std::string_view area = "news";

    int itemsRead = 0;
};

int CountNews(std::string_view page) {
    constexpr std::string_view item = R"(class="card")";
    int count = 0;
    for (std::size_t place = 0; (place = page.find(item, place)) != page.npos; place += item.size()) ++count;
    return count;
}

void NoteNewsRead(Call& call, std::string_view reader) {
    auto player = call.accounts.FindByTokenDigest(reader);
    if (!player) return;
    player->Area<NewsLog>().itemsRead = call.operation.newsItems;
    call.accounts.Save(*player);
}

api::HeaderUi HeaderWithNews(Call& call) {
    api::HeaderUi header = call.Owned().Header();
    header.notice_count = std::max(call.operation.newsItems - call.player.Area<NewsLog>().itemsRead, 0);
    return header;
}

} // namespace orvane::sample
