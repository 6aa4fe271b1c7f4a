#pragma once

#include "game/data/settings/StoredRecords.h"
#include "game/ui/list/ListFilter.h"

namespace orvane {

class GuardianData;

// The guardian filter, which knows only the attribute.
class GuardianSqueeze : public FilterOf<GuardianData> {
public:
    explicit GuardianSqueeze(ListUse use);

    bool Admits(const GuardianData& guardian) const override;
    void Save() const override;

private:
    ListUse use;
    GuardianSqueezeConditionData flags;
};

} // namespace orvane
