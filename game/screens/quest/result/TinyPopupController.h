#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

#include <cstdint>
#include <deque>
#include <vector>

namespace orvane {

// What lies over a result and announces a new rank, and then one upgraded support action a tap. Its owner passes the
// taps on; the one after the last notice closes it.
class TinyPopupController : public Component {
public:
    struct ActionIDs {
        std::int64_t userCharacterID = 0;
        int newID = 0;
        int oldID = 0;
    };

    // `onClosed` runs when it has shrunk away. For upgrades, the icon frames' archive must be loaded.
    void Initialize(Callback<> onClosed, const std::vector<ActionIDs>& upgrades = {});

    // Either opens it.
    void StartUserRankUp(int rank);
    void StartSupportActionInfo() { OnTapArea(); }

    void OnTapArea();
    void SetActiveIcon(bool active) { parts.icon.SetActive(active); }

    struct Parts {
        Part<Text> rankText{"RankText"};
        Part<Text> supportText{"SupText"};
        Part<Node> icon{"CharaIcon"};
        Part<Text> rankNumber{"RankNumber", Presence::Optional};
        Part<Image> portrait{"Portrait", Presence::Optional};
    };

private:
    void Pop(bool showsRank);
    void ShowUpgrade(const ActionIDs& upgrade);

    Parts parts;
    std::deque<ActionIDs> waiting;
    Callback<> endPlayPopup;
    bool isClosing = false;
};

} // namespace orvane
