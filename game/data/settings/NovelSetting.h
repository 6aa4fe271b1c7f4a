#pragma once

namespace orvane {

// Where the player left each story, and at which font size. It is kept on the device.
class NovelSetting {
public:
    // Both 0 for a story that was never left.
    struct Bookmark {
        int page = 0;
        int fontSize = 0;

        bool operator==(const Bookmark&) const = default;
    };

    // Reads the stored record, in place of the one in memory.
    static void Initialize();
    static void Save();

    // Entries are only added; of those for one story the last counts.
    static void SetFontSizeAndPage(int novelId, Bookmark bookmark);
    static Bookmark GetFontSizeAndPage(int novelId);
};

} // namespace orvane
