/*
 * Counts the cards of the news page, puts the reader's own card in front of the others and works
 * out the number of unread news for the header. `OpenNews` records in the player's `NewsLog` how
 * many items there were and which novels it named. `HeaderWithNews` later compares the present
 * state with that log.
 */
#include "sample/server/News.h"

#include "engine/data/Record.h"
#include "sample/server/Header.h"
#include "sample/server/Novels.h"

#include <fmt/format.h>

namespace orvane::sample {

struct NewsLog {
    static constexpr std::string_view area = "news";

    int itemsRead = 0;
    std::vector<int> novelsTold;
};

namespace {

constexpr std::string_view cardStart = R"(<div class="card">)";

constexpr auto novelCard = R"({}<span class="tag">ノベル</span><h2>新しい物語が読めます</h2>
<p>{}が、メニューの「ノベル」で待っています。はじめて読むと、ごほうびがもらえます。</p></div>
)";

bool HasNovelsToTell(const Call& call) {
    const std::vector<int>& told = call.player.Area<NewsLog>().novelsTold;
    return std::ranges::any_of(UnreadNovels(call),
                               [&](const auto& novel) { return std::ranges::count(told, novel.novel_id) == 0; });
}

} // namespace

int CountNews(std::string_view page) {
    int count = 0;
    for (std::size_t place = 0; (place = page.find(cardStart, place)) != page.npos; place += cardStart.size()) ++count;
    return count;
}

std::string OpenNews(Call& call, std::string page) {
    NewsLog& log = call.player.Area<NewsLog>();
    // Replaces the whole log, so `novelsTold` starts empty and ends up with just the novels unread
    // at this opening.
    log = {.itemsRead = call.operation.newsItems};
    std::string names;
    for (const api::CacheMasterNovel& novel : UnreadNovels(call)) {
        log.novelsTold.push_back(novel.novel_id);
        names += fmt::format("「{}」", novel.novel_name);
    }
    call.accounts.Save(call.player);

    const std::size_t firstCard = page.find(cardStart);
    if (names.empty() || firstCard == page.npos) return page;
    return page.insert(firstCard, fmt::format(novelCard, cardStart, names));
}

api::HeaderUi HeaderWithNews(Call& call) {
    api::HeaderUi header = HeaderOf(call.player, call.tables, call.now);
    header.notice_count = std::max(call.operation.newsItems - call.player.Area<NewsLog>().itemsRead, 0);
    // The flag adds 1, however many novels wait: 5 items with 3 read and two new novels show 3.
    header.notice_count += HasNovelsToTell(call);
    return header;
}

} // namespace orvane::sample
