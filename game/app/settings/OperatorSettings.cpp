/*
 * Reads the built-in operator settings on the first call of Get and hands out that one shared
 * object from then on.
 */
#include "game/app/settings/OperatorSettings.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/data/Record.h"
#include "engine/data/TextAsset.h"
#include "game/framework/resource/BuiltinAssets.h"

namespace orvane {

namespace {

constexpr std::string_view path = "Settings/operator";

struct ReadSettings {
    ReadSettings() {
        const auto file = BuiltinAssets::Get<TextAsset>(path);
        // A missing file and unreadable text end in the same logged error, and Get hands out the
        // object either way.
        const auto read = file ? ReadJson(file->text, settings) : std::unexpected("is missing");
        if (!read) Log::Error("{}: {}", path, read.error());
    }

    OperatorSettings settings;
};

} // namespace

OperatorSettings& OperatorSettings::Get() {
    return Service<ReadSettings>().settings;
}

} // namespace orvane
