#pragma once

#include "engine/base/Shared.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/ui/growth/PagedDetail.h"

namespace orvane {

class GuardianData;
class GuardianGearAbility;
class GuardianLevelUp;

// One of the player's guardians, large, with its values, its gear abilities and its story. From here it is levelled up
// and its limit is broken. It always shows the guardian as it is stored now.
class GuardianDetail : public PagedDetail {
public:
    using Guardians = std::vector<Shared<GuardianData>>;

    // The opener keeps them for as long as a detail may be open.
    static Task<LoadedAssets> LoadResources();
    // Shows the first of them over the whole screen. `closed` gets the id shown last.
    static GuardianDetail& Open(Node& canvas, Guardians guardians, Callback<std::int64_t> closed);

    explicit GuardianDetail(Guardians guardians);
    ~GuardianDetail() override;

    void OnCreate() override;

    struct Parts;

private:
    Shared<GuardianData> Shown() const;
    std::int64_t ShownId() const override;
    std::string ShownArchive() const override;
    void ShowEntry() override;
    void OnClose() override;

    void ShowBasicInfo(const GuardianData& guardian);
    void ShowGrowth();
    void SetLevellingUp(bool value);
    void OnClickLimitBreak();
    void CelebrateLimitBreak(int countBefore, int levelMaxBefore);

    Guardians guardians;
    std::unique_ptr<Parts> parts;
    Handle<GuardianGearAbility> abilities;
    Handle<GuardianLevelUp> levelUp;
};

} // namespace orvane
