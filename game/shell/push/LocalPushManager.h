#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace orvane {

// Stands in for a phone's scheduler of notifications: it keeps those that are pending in a file, and hands each to the
// desktop's notifier when it is due, provided that the game is running.
class LocalPushManager : public Component {
public:
    struct Push {
        int requestCode = 0;
        double due = 0; // By the device's date.
        std::string title;
        std::string message;
    };

    static LocalPushManager& Instance();

    // Replaces a pending one with the same code.
    void SetPush(std::string_view message, std::string_view title, int delaySeconds, int requestCode);
    void CancelPush(int requestCode);

    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override { Save(); }

private:
    void Save();

    std::vector<Push> pending;
    std::string saved = "[]"; // What the file holds.
    bool isChanged = false;
};

} // namespace orvane
