/*
 * Writes the HTML page that lists the chances of an offer. GachaRatesPath gives the address of the
 * page, and GachaRatesPage finds the offer by building that path again for one offer after
 * another, so the two cannot drift apart. The chances come from a GachaPool, where the draw gets
 * its weights too.
 */
#include "sample/server/gacha/GachaRatesPage.h"

#include "sample/server/Rows.h"
#include "sample/server/gacha/GachaPool.h"

#include <fmt/format.h>

namespace orvane::sample {
namespace {

// A format pattern with named places, so a literal brace added here has to be doubled.
constexpr auto pagePattern = R"(<!DOCTYPE html>
<html lang="ja">
<head><meta charset="utf-8"><title>提供割合</title><link rel="stylesheet" href="style.css"></head>
<body>
<div class="card"><h2>{name}の提供割合</h2><p>{description}</p>
<p class="note">11連召喚でも、1回ごとの割合は変わりません。同じキャラクターはアイテムに変わり、プレゼントBOXに届きます。</p></div>
{rarities}</body>
</html>
)";

std::string Escaped(std::string_view text) {
    std::string safe;
    // Works letter by letter, so the ampersands it writes are not escaped again. Quotes stay as
    // they are: the result fits between tags, not inside an attribute.
    for (const char letter : text) safe += letter == '<' ? "&lt;" : letter == '&' ? "&amp;" : std::string(1, letter);
    return safe;
}

// One card for each rarity, the rarest first.
std::string RarityCards(const Tables& tables, const GachaPool& pool) {
    struct Card {
        double chance = 0;
        std::string rows;
    };
    std::map<int, Card, std::greater<>> cards;
    for (const GachaRateRow& entry : pool.Entries()) {
        const auto* master =
            FindRow(tables.master.master_character, &api::CacheMasterCharacter::character_id, entry.character_id);
        // A character that the master data lacks gets no row, but its weight still counts in the
        // chances of the others.
        if (!master) continue;
        Card& card = cards[master->rarity];
        card.chance += pool.ChanceOf(entry);
        // A weight of 3 in a pool of 200 is a chance of 0.015 and shows as 1.500%.
        card.rows += fmt::format(R"(<tr id="c{}"><td>{} {} {}</td><td style="text-align: right">{:.3f}%</td></tr>)"
                                 "\n",
                                 entry.character_id, Escaped(master->nickname), Escaped(master->name),
                                 entry.pickup_flag ? R"(<span class="tag">ピックアップ</span>)" : "",
                                 100 * pool.ChanceOf(entry));
    }
    std::string html;
    for (const auto& [rarity, card] : cards)
        html += fmt::format("<div class=\"card\"><h2>★{}　{:.3f}%</h2><table>\n{}</table></div>\n", rarity,
                            100 * card.chance, card.rows);
    return html;
}

} // namespace

std::string GachaRatesPath(int gachaId) {
    return fmt::format("pages/gacha_rates_{}.html", gachaId);
}

std::optional<std::string> GachaRatesPage(const Tables& tables, std::string_view path) {
    for (const GachaRow& offer : tables[gachas])
        if (path == GachaRatesPath(offer.gacha_id))
            return fmt::format(pagePattern, fmt::arg("name", Escaped(offer.name)),
                               fmt::arg("description", Escaped(offer.description)),
                               fmt::arg("rarities", RarityCards(tables, GachaPool(tables, offer))));
    return std::nullopt;
}

} // namespace orvane::sample
