#include "game/media/assets/AssetBundleList.h"

#include "engine/data/Record.h"

ORVANE_RECORD(orvane::AssetBundleList);
