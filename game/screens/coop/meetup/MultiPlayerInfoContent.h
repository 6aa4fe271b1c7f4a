#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"

namespace orvane {

struct RoomMember;

// One of the waiting room's four panels: a member with their leader, their marks and their stamps, or a free place.
class MultiPlayerInfoContent : public Component {
public:
    // A guest is shown as not ready.
    void Initialize(const RoomMember& member, bool isOwner, bool isMine);
    void InitializeEmpty();

    // 0 for a free place.
    std::int64_t GetMultiUserId() const { return userId; }
    void ChangeReady(bool isReady);
    // One without a master record is not shown.
    void ShowStamp(int stampId);

    void OnCreate() override;

    struct Parts {
        Part<Node> empty{"BaseEmpty"};
        Part<Node> filled{"BaseNormal"};
        Part<Image> leader{"CharaImage"};
        Part<Node> mine{"FrameMine"};
        Part<Node> state{"State"};
        Part<Node> setting{"Setting"};
        Part<Node> ready{"Ready"};
        Part<Text> rank{"RankText"};
        Part<Text> name{"NameText"};
        Part<Node> owner{"OwnerIcon"};
        Part<Node> stamps{"StampAnim"};
        Part<Button> detail{"PartyDetail"};
    };

private:
    void SetMember(std::int64_t id);

    Parts parts;
    std::int64_t userId = 0;
    int partyNo = 0;
};

} // namespace orvane
