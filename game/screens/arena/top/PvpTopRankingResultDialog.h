#pragma once

#include "game/server/records/PvpRecords.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// Tells a legend's final place in a ranking period.
class PvpTopRankingResultDialog : public CommonDialogBase {
public:
    static PvpTopRankingResultDialog& Open(const api::RankingResult& result);

private:
    void SetContent(const api::RankingResult& result);
};

} // namespace orvane
