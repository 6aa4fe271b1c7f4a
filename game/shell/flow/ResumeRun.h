#pragma once

#include "engine/base/Routine.h"
#include "game/server/records/AccountRecords.h"

namespace orvane {

// Fetches an interrupted map, and its battle if that has a token, into `MapShareData`. After a refusal, of which the
// player is not told, it has stored nothing and gives false.
Task<bool> ResumeRun(api::AppResume tokens);

} // namespace orvane
