#pragma once

#include "engine/base/Owner.h"

#include <expected>
#include <functional>
#include <string>

#include <sys/types.h>

namespace orvane {

// Work on something from outside that may crash its reader, keep it busy for ever or take all memory. It is done in a
// copy of the program, so that only the copy suffers, and one after the other, so that a hundred take no more memory
// than one. Poll it once a frame; in tests it is done by the next step.
class ForkedJob : public Owner {
public:
    // `Service<Isolation>()` is switched off by tests that are not about it: with sanitizers a copy takes half a
    // second.
    struct Isolation {
        bool isOn = true;
    };

    // `work` finds everything as it is when its turn comes, except for other threads, open files and the device that
    // draws. Of all that it does only its result comes back.
    explicit ForkedJob(std::function<std::string()> work);
    ~ForkedJob() override; // Ends it.

    bool IsDone() { return HasEnded(true); }
    // Waits for the end if need be. The error says which limit was met, or what else ended the copy.
    std::expected<std::string, std::string> Wait();

private:
    struct Answer;
    struct Turn;

    void Begin();
    [[noreturn]] void WorkInCopy();
    void Work();
    bool HasEnded(bool askOnly);

    std::function<std::string()> work; // Until its turn comes.
    Answer& answer;                    // In memory that both share.
    pid_t copy = -1;                   // While it works.
    int status = 0;                    // How it did.
};

} // namespace orvane
