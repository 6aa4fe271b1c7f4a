#pragma once

#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/PathConstant.h"

namespace orvane {

// The looks that the details of characters and of guardians share.
namespace GrowthArchives {

inline constexpr char detail[] = "ab/ui/common/characterdetail.ab";
inline constexpr char limitBreak[] = "ab/ui/strength/limitbreak.ab";
inline constexpr char levelUpEffect[] = "ab/ui/common/strength/strengthdialog.ab";

// These, the icon frames, and one more of the caller's.
inline Task<LoadedAssets> LoadWith(std::string_view own) {
    return AppAssetManager::Load({PathConstant::Common::UI::IconFrame::Path, detail, limitBreak, levelUpEffect, own});
}

} // namespace GrowthArchives

} // namespace orvane
