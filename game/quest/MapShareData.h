#pragma once

#include "engine/base/Shared.h"

namespace orvane {

namespace api {
struct AppResume;
struct NowLoading;
} // namespace api

// Carries a run over a map from scene to scene.
class MapShareData {
public:
    // The tokens of a map or battle that was interrupted, as the login gave them.
    static Shared<api::AppResume> ResumeInfo();
    static void SetResumeInfo(Shared<api::AppResume> tokens);
    static bool IsResume();
    static void ResumeClear();

    // What the loading cover is to show on the way to the map.
    static void SetNowLoading(Shared<api::NowLoading> record);
    // The number of its synopsis; 0 without a record.
    static int GetNowLoading();
};

} // namespace orvane
