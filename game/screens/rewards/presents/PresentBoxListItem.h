#pragma once

#include "game/screens/rewards/lists/RewardListItem.h"
#include "game/server/records/ProgressRecords.h"

namespace orvane {

// A row of the present box: a present that waits, with its time left and its button, or one of the history with the
// date on which it was received.
class PresentBoxListItem : public RewardListItem {
public:
    using Data = api::UserPresent;

    static constexpr char templateName[] = "PresentBoxListItem";

    void ChangeItemType(bool isPresent);
    void Show(const Data& present);
    std::int64_t UserPresentId() const { return userPresentId; }

private:
    std::int64_t userPresentId = 0;
    bool isPresentTab = true;
};

} // namespace orvane
