#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/framework/sound/Sound.h"
#include "game/server/records/ResultRecords.h"
#include "game/ui/Caption.h"

namespace orvane {

// Counts up the experience and the coins that were won, while the header's gauge and coins count along. The player's
// record has them already. Several new ranks at once are shown as one.
class GetValueWindowController : public Component {
public:
    // With `noCoin` the window has no text for them; the header's still count up.
    void Initialize(const api::LevelUpUser& levelUp, int coinsBefore, bool noCoin = false);
    void SetTitle(const Caption& text) { title->SetText(text); }

    void PlayGetPlayerData();
    // Jumps to the end. Count-ups that have not started yet never will.
    void Skip();
    // After a new rank, the header's gauge may still be running through it.
    bool HasEnded() const { return isSkipped || stretchesEnded >= stretchesAwaited; }

private:
    static constexpr int stretchesAwaited = 3; // The window's experience, the header's, and the coins.

    void Count(int from, int to, float seconds, std::function<void(int)> show, std::function<void()> then);
    void PlayAddXpHeader();
    void ShowXp(int gained) const;
    void ShowCoins(int gained) const;
    void ShowCoinsOnHeader(int gained) const;
    bool HasNewRank() const { return user.level != user.old_level; }

    Part<Text> title;
    Part<Text> xpText;
    std::optional<Part<Text>> coinText;

    api::LevelUpUser user;
    Shared<kernel::SoundHandle> counting;
    int nowCoin = 0;
    int getCoin = 0;
    int stretchesEnded = 0;
    bool isSkipped = false;
};

} // namespace orvane
