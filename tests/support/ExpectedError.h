#pragma once

#include <deque>
#include <string>
#include <string_view>

namespace orvane::test {

// An error in the log fails the test. While one of these lives, errors that contain its text do not; instead the test
// fails if none came.
class ExpectedError {
public:
    enum class Need { MustCome, MayCome };

    explicit ExpectedError(std::string text, Need need = Need::MustCome);
    ~ExpectedError();
    ExpectedError(const ExpectedError&) = delete;
    ExpectedError& operator=(const ExpectedError&) = delete;

    int Count() const { return count; }

    // Offers a logged error to the living expectations; true when one takes it.
    static bool Take(std::string_view error);

private:
    std::string text;
    Need need;
    int count = 0;
};

// While one lives, the log may report failed requests; any other error still fails the test.
class FailuresMayCome {
public:
    FailuresMayCome();

private:
    std::deque<ExpectedError> reports;
};

} // namespace orvane::test
