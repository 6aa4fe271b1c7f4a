#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace orvane {

// Stands in for a phone's scheduler of notifications: it hands each to the desktop's notifier when it is due. It lives
// and forgets with the run, since whoever comes back sees on the header what a notice would tell.
class LocalPushManager : public Component {
public:
    static LocalPushManager& Instance();

    // Replaces a pending one with the same code.
    void SetPush(std::string_view message, std::string_view title, int delaySeconds, int requestCode);
    void CancelPush(int requestCode);

    void OnUpdate() override;

private:
    struct Push {
        int requestCode = 0;
        double due = 0; // By the device's date.
        std::string title;
        std::string message;
    };

    std::vector<Push> pending;
};

} // namespace orvane
