/*
 * Checks typed names against the table of banned words and lists the comment words open to
 * players, both straight from the tables.
 */
#include "sample/server/Wording.h"

#include "engine/data/Record.h"
#include "sample/server/Rejection.h"

namespace orvane::sample {

struct BannedWordRow {
    std::string word;
};

static const Table<BannedWordRow> bannedWords("banned_word");

void RequireDecent(const Tables& tables, std::string_view name) {
    // A banned word counts anywhere in the name, even inside a longer word.
    for (const BannedWordRow& banned : tables[bannedWords])
        Require(!name.contains(banned.word), ERROR_CODE::INPUT_NG_WORD, "使用できない言葉が含まれています。");
}

std::vector<api::UserComment> WordsOf(const Player&, const api::MasterPack& master) {
    std::vector<api::UserComment> words;
    // Only rows with initial_flag count, so every player gets the same words.
    for (const api::CacheMasterComment& row : master.master_comment)
        if (row.initial_flag) words.push_back({row.comment_id});
    return words;
}

} // namespace orvane::sample
