/*
 * Builds the guardian filter's single row of attributes and ties its flags to the local settings.
 * The constructor loads the flags, Admits asks the row, and Save writes the flags back, with
 * separate settings for strengthening and for the other uses.
 */
#include "game/screens/equipment/guardian/GuardianSqueeze.h"

#include "game/data/equipment/GuardianData.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/server/CommonConstant.h"

namespace orvane {

GuardianSqueeze::GuardianSqueeze(ListUse use) : FilterOf("GuardianSqueezePanel", EmptyRow::AdmitsNothing), use(use) {
    using CommonConstant::ATTRIBUTE;
    rows.push_back({"Attribute",
                    1,
                    flags.isAttributeAll,
                    {{ATTRIBUTE::FIRE, flags.isAttributeFire},
                     {ATTRIBUTE::WATER, flags.isAttributeWater},
                     {ATTRIBUTE::WIND, flags.isAttributeWind},
                     {ATTRIBUTE::LIGHT, flags.isAttributeLight},
                     {ATTRIBUTE::DARK, flags.isAttributeDarkness}}});
    Reset();
    // Reset comes before the load, so when nothing is stored, value_or keeps the flags as Reset
    // left them.
    flags = (use == ListUse::Strengthen ? AppLocalSettings::GetGuardianSqueezeCondition()
                                        : AppLocalSettings::GetGuardianPartySqueezeCondition())
                .value_or(flags);
}

bool GuardianSqueeze::Admits(const GuardianData& guardian) const {
    return rows.front().Admits(guardian.Attribute());
}

// The choice of setting must match the one in the constructor, or a saved filter would come back
// on the wrong screen.
void GuardianSqueeze::Save() const {
    if (use == ListUse::Strengthen)
        AppLocalSettings::SaveGuardianSqueezeCondition(flags);
    else
        AppLocalSettings::SaveGuardianPartySqueezeCondition(flags);
}

} // namespace orvane
