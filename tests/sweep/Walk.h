#pragma once

#include "tests/support/ExpectedError.h"
#include "tests/sweep/Errand.h"

#include <variant>

namespace orvane::test {

// The same path may be asked for several times on one walk.
struct WalkRequest {
    bool operator==(const WalkRequest&) const = default;

    std::string path;
    bool isCall = false; // Else a file.
    std::ptrdiff_t earlier = 0;
};

struct Mishap {
    struct TimeOut {};
    enum class Ending { BeforeTheServer, BeforeTheAnswer, AfterTheAnswer };

    template <class Kind> bool Is() const { return std::holds_alternative<Kind>(kind); }

    std::string_view name;
    std::variant<Failure, TimeOut, Nonsense, Ending> kind;
};

// One walk of an errand, from its start. Whoever gets stuck throws.
class Walk : public Owner {
public:
    Walk(const Errand& errand, std::string_view answer);

    // Gives the errand's requests.
    std::vector<WalkRequest> RunUndisturbed();
    void Run(const WalkRequest& request, const Mishap& mishap);

    bool WasOfferedAChoice() const { return player.WasOfferedAChoice(); }

private:
    struct Interrupted {};

    void SetOut();
    void OnRequest(std::string_view url);
    void Inflict();
    void MeetTheMishap();

    const Errand& errand;
    std::string_view answer;
    const FailuresMayCome inTheLog;
    PatientPlayer player;
    std::optional<Journey> journey;
    std::vector<WalkRequest> requests;
    WalkRequest target;
    const Mishap* mishap = nullptr;
    bool isInflicted = false;
};

} // namespace orvane::test
