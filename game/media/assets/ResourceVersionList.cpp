#include "game/media/assets/ResourceVersionList.h"

#include "engine/data/Record.h"

ORVANE_RECORD(orvane::ResourceVersionList);
