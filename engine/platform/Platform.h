#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace orvane {

// The small services of the device. Until `UseDesktop` is called they touch nothing outside the program and are only
// recorded, so a test opens no browser and can see what a screen asked for.
class Platform {
public:
    struct Notice {
        std::string title;
        std::string text;
    };

    // What has been asked of the device in this run.
    struct Record {
        std::string clipboard;
        std::vector<std::string> openedUrls;
        std::vector<Notice> notices;
        int vibrations = 0;
    };

    static void UseDesktop();
    static const Record& Asked();

    static void SetClipboardText(std::string_view text);
    static std::string ClipboardText();
    // In the system's browser. Addresses come from servers and pages, so all but http and https are refused.
    static bool OpenUrl(std::string_view url);
    // One short rumble of the game controllers.
    static void Vibrate();
    // Through the desktop's notifier, if it has one.
    static void Notify(std::string_view title, std::string_view text);

    // 32 hexadecimal digits, drawn once and kept in the data folder, where only this user can read them. Nothing that
    // others can read may go into them: whoever knows the id can log in as the player.
    static std::string DeviceId();
};

} // namespace orvane
