#pragma once

#include "game/server/records/CommonRecords.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// After a yell: how many more earn the day's Quartz or, when none is missing, that they have been sent.
class YellRewardGetModalController : public CommonDialogBase {
public:
    static YellRewardGetModalController& Open(std::int64_t yellsMissing, const std::vector<api::RewardArray>& rewards);

private:
    void SetContent(std::int64_t yellsMissing, const std::vector<api::RewardArray>& rewards);
};

} // namespace orvane
