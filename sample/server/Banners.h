/*
 * Defines the one banner table that all including files share.
 */
#pragma once

#include "game/server/records/AccountRecords.h"
#include "sample/server/Tables.h"

namespace orvane::sample {

inline const Table<api::Banner> banners("banner");

} // namespace orvane::sample
