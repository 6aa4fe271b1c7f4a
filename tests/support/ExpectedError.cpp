#include "tests/support/ExpectedError.h"

#include <gtest/gtest.h>

#include <mutex>
#include <vector>

namespace orvane::test {

namespace {

std::mutex mutex; // The sample server logs from its own threads.
std::vector<ExpectedError*> living;

} // namespace

ExpectedError::ExpectedError(std::string text, Need need) : text(std::move(text)), need(need) {
    const std::lock_guard lock(mutex);
    living.push_back(this);
}

ExpectedError::~ExpectedError() {
    const std::lock_guard lock(mutex);
    std::erase(living, this);
    if (count == 0 && need == Need::MustCome) ADD_FAILURE() << "No error in the log contained: " << text;
}

bool ExpectedError::Take(std::string_view error) {
    const std::lock_guard lock(mutex);
    bool taken = false;
    for (ExpectedError* expected : living) {
        if (!error.contains(expected->text)) continue;
        ++expected->count;
        taken = true;
    }
    return taken;
}

FailuresMayCome::FailuresMayCome() {
    // The last comes of whoever presses in such a moment, or at random: it may be what does nothing now.
    for (const char* words : {"onHttpComplete", "Request was Fatal", "Receive Failed", "is damaged", "Follow申請に失敗",
                              "パーティ情報の保存に失敗", "was pressed without a sound"})
        reports.emplace_back(words, ExpectedError::Need::MayCome);
}

} // namespace orvane::test
