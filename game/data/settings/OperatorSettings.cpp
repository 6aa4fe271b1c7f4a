/*
 * Loads the operator's settings from a built-in JSON text when they are first asked for, and
 * passes the legal texts on to `Localization` as rewordings of single rows.
 */
#include "game/data/settings/OperatorSettings.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/data/Record.h"
#include "engine/data/TextAsset.h"
#include "game/data/text/Localization.h"
#include "game/framework/resource/Resource.h"

namespace orvane {

namespace {

constexpr std::string_view path = "Settings/operator";

struct ReadSettings {
    ReadSettings() {
        const auto file = BuiltinAssets::Get<TextAsset>(path);
        // A missing file takes the same path as a failed read: the log then says
        // "Settings/operator: is missing", and the fields keep their empty defaults.
        const auto read = file ? ReadJson(file->text, settings) : std::unexpected("is missing");
        if (!read) Log::Error("{}: {}", path, read.error());
    }

    OperatorSettings settings;
};

} // namespace

OperatorSettings& OperatorSettings::Get() {
    return Service<ReadSettings>().settings;
}

void OperatorSettings::ApplyLegalTexts() const {
    const auto apply = [](Labels row, const char* pattern, const std::string& text) {
        // An empty text must not reach `Reword`, which would replace the row's wording with a
        // blank one.
        if (!text.empty()) Localization::Reword(row, Format(Markup(pattern), text));
    };
    apply(Labels::KEY_COPYRIGHT_01, "<color=#FFFFFF>{0}</color>", legal.copyright);
    apply(Labels::KEY_QUARTZSHOP_03, "{0}", legal.paidCurrencyNotice);
    apply(Labels::KEY_TITLE_WARNING_009, "{0}", legal.termsOfUse);
}

} // namespace orvane
