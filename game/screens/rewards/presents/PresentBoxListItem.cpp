/*
 * Fills one row of the present box. `ChangeItemType` decides which date part is visible and has to
 * run before `Show`, which writes the reward, the description and the one date that fits the kind.
 */
#include "game/screens/rewards/presents/PresentBoxListItem.h"

#include "game/data/text/TimeLeft.h"
#include "game/media/assets/Archives.h"
#include "game/server/AppTime.h"

namespace orvane {

namespace {

const auto presentBoxListItemCheck =
    PartsCheck::Of<PresentBoxListItem::Parts>(Archives::presentBox, PresentBoxListItem::templateName);

constexpr TimeLeftLabels timeLeftLabels{Labels::KEY_PRESENTBOX_06, Labels::KEY_PRESENTBOX_07,
                                        Labels::KEY_PRESENTBOX_08};

} // namespace

void PresentBoxListItem::ChangeItemType(bool isPresent) {
    isPresentTab = isPresent;
    parts.progress.SetActive(false);
    parts.longDate.SetActive(!isPresent);
    parts.shortDate.SetActive(isPresent);
    parts.button.SetActive(isPresent);
}

void PresentBoxListItem::Show(const Data& present) {
    userPresentId = present.user_present_id;
    ShowReward(present.resource_type, present.resource_id, present.resource_name, present.number);
    parts.description->SetText(present.description);
    // A waiting present shows the limit less the server's time, which is negative once the limit
    // has passed; a history row shows the day of receipt, such as 2000/01/31. The hidden date text
    // is left as it was.
    if (isPresentTab)
        parts.shortDate->SetText(
            TimeLeftText(double(present.limit_time) - double(AppTime::ServerTime()), timeLeftLabels));
    else
        parts.longDate->SetText(Format(Localization::GetText(Labels::KEY_PRESENTBOX_11),
                                       AppTime::GetServerTimeToDateTime(present.received_time).ToString("yyyy/MM/dd")));
}

} // namespace orvane
