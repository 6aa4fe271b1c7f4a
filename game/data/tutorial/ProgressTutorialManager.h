#pragma once

#include <string>
#include <vector>

namespace orvane {

namespace api {
struct Tutorial;
}

// Which tutorials the player has cleared. The server owns this: it comes with the login, and every request carries the
// whole list back.
class ProgressTutorialManager {
public:
    // Starts over from a login's record.
    void Initialize(const api::Tutorial& record);

    // In the order in which they were cleared.
    const std::vector<int>& TutorialIsClears() const { return clearedIds; }
    bool CheckTutorialClear(int id) const;
    void SetTutorialClear(int id);
    // True before any login, so that screens then behave as after the tutorial.
    bool IsInitialTutorialAllClear() const { return initialTutorialAllClear; }

    // From the tutorial's master row; empty without one.
    static std::string GetTutorialScriptName(int id);
    static std::string GetTutorialStartSceneName(int id);

private:
    std::vector<int> clearedIds;
    bool initialTutorialAllClear = true;
};

} // namespace orvane
