/*
 * Turns the text of a cue sheet into cues. `Read` cuts it into lines and words by taking pieces
 * off the front of string views. The first word of a line picks the cue, then `AddLayer` finds the
 * clip and hands each further word to `ReadOption`. A line counts as a whole or not at all, and a
 * cue left without layers is dropped.
 */
#include "engine/audio/CueSheet.h"

#include "engine/audio/AudioClip.h"
#include "engine/base/Log.h"
#include "engine/base/Parsing.h"
#include "engine/data/AssetLibrary.h"

#include <algorithm>
#include <cmath>
#include <ranges>
#include <unordered_map>

namespace orvane {
namespace {

using Problem = std::unexpected<std::string>;

constexpr std::size_t mostLayers = 16;      // Each is decoded by itself. The sample's cues have up to four.
constexpr std::int64_t shortestLoop = 1000; // Frames: each pass costs a search in the file.

// Takes what stands before the separator off the text, and the separator too.
std::string_view TakeUntil(std::string_view& text, std::string_view separator) {
    // Without a separator `find` gives npos, so the head is the whole text and nothing remains.
    // The last line needs no line break for that reason.
    const std::string_view head = text.substr(0, text.find(separator));
    text.remove_prefix(std::min(text.size(), head.size() + separator.size()));
    return head;
}

std::string_view TakeWord(std::string_view& line) {
    constexpr std::string_view blanks = " \t\r";
    // A line of blanks alone gives npos here and becomes empty, so the word is empty too. Callers
    // take that as the end of the line.
    line.remove_prefix(std::min(line.size(), line.find_first_not_of(blanks)));
    const std::string_view word = line.substr(0, line.find_first_of(blanks));
    line.remove_prefix(word.size());
    return word;
}

template <class Number> bool ReadNumber(std::string_view text, Number& number) {
    const auto read = ParseNumber<Number>(text);
    // `number` is written even if it is then refused for being negative or not finite, so callers
    // must drop the target on false.
    if (read) number = *read;
    return read && std::isfinite(number) && number >= 0;
}

bool ReadCurve(std::string_view text, std::vector<Cue::Point>& curve) {
    while (!text.empty()) {
        std::string_view pair = TakeUntil(text, ",");
        Cue::Point point{};
        if (!ReadNumber(TakeUntil(pair, ":"), point.control) || !ReadNumber(pair, point.gain)) return false;
        // `Cue::Layer::GainAt` searches the points in order and divides by the distance between
        // two controls, so equal ones are refused as well.
        if (!curve.empty() && point.control <= curve.back().control) return false;
        curve.push_back(point);
    }
    return !curve.empty();
}

// `whole` takes what holds for the cue and not for one layer.
bool ReadOption(std::string_view value, Cue::Layer& layer, Cue& whole) {
    constexpr std::string_view control = "control";
    const std::string_view name = TakeUntil(value, "=");
    if (name == "gain") return ReadNumber(value, layer.gain);
    if (name == "detune") return ReadNumber(value, whole.detune);
    if (name == "hush") return ReadNumber(value, whole.hush);
    if (name == "loop") {
        // The loop is set before it is checked, which does no harm because `AddLayer` passes a
        // copy of the cue. "0..2228211" needs a clip of at least 2228211 frames.
        auto& [start, end] = whole.loop.emplace(0, 0);
        return ReadNumber(TakeUntil(value, ".."), start) && ReadNumber(value, end) && start < end &&
               end <= layer.clip->frames && end - start >= shortestLoop;
    }
    // For "control0=0.1:0,0.2:1" the id is 0 and `value` holds the two points.
    return name.starts_with(control) && ReadNumber(name.substr(control.size()), layer.controlId) &&
           ReadCurve(value, layer.curve);
}

// `line` is what follows the cue's name.
std::expected<void, std::string> AddLayer(Cue& cue, std::string_view line, const CueSheet::ClipSource& findClip) {
    if (cue.layers.size() == mostLayers) return Problem(fmt::format("the cue has {} layers already", mostLayers));
    const std::string_view clipName = TakeWord(line);
    // The clip comes before the options because a loop is checked against its length.
    Cue::Layer layer{.clip = findClip(clipName)};
    if (!layer.clip) return Problem(fmt::format("there is no clip '{}'", clipName));
    if (!cue.layers.empty() &&
        (layer.clip->frames != cue.Frames() || layer.clip->framesPerSecond != cue.FramesPerSecond()))
        return Problem(fmt::format("'{}' differs from the first layer in length or rate", clipName));

    Cue whole = cue; // A bad line changes nothing.
    for (std::string_view option = TakeWord(line); !option.empty(); option = TakeWord(line))
        if (!ReadOption(option, layer, whole)) return Problem(fmt::format("'{}' cannot be used", option));

    cue = std::move(whole);
    cue.layers.push_back(std::move(layer));
    return {};
}

} // namespace

CueSheet CueSheet::Read(std::string_view sheetName, std::string_view text) {
    return Read(sheetName, text, [](std::string_view name) { return AssetLibrary::Find<AudioClip>(name); });
}

CueSheet CueSheet::Read(std::string_view sheetName, std::string_view text, const ClipSource& findClip) {
    if (text.contains('\0')) {
        Log::Error("{}: is no cue sheet", sheetName);
        return {};
    }

    constexpr int mostNamed = 100; // A hundred thousand would hold up the frame that logs them.
    int badLines = 0;
    std::vector<Cue> cues;
    std::unordered_map<std::string_view, std::size_t> placesByName;
    for (int number = 1; !text.empty(); ++number) {
        std::string_view line = TakeUntil(text, "\n");
        line = line.substr(0, line.find('#'));
        const std::string_view name = TakeWord(line);
        if (name.empty()) continue;

        // The keys point into `text`, which stays put during the call, and not at the names in
        // `cues`, which may move when the vector grows. Lines of one cue need not stand together.
        const auto [place, isNew] = placesByName.try_emplace(name, cues.size());
        Cue& cue = isNew ? cues.emplace_back(std::string(name)) : cues[place->second];
        // `badLines` rises only for a bad line. From the 101st on, bad lines are still left out,
        // but silently.
        if (const auto added = AddLayer(cue, line, findClip); !added && ++badLines <= mostNamed)
            Log::Error("{}:{}: {}", sheetName, number, added.error());
    }

    CueSheet sheet;
    // A name gets its cue before its first line is checked, so a cue whose lines were all bad is
    // still empty here. `Cue::Frames` relies on a first layer.
    for (Cue& cue : cues)
        if (!cue.layers.empty()) sheet.cues.push_back(std::make_shared<const Cue>(std::move(cue)));
    return sheet;
}

std::shared_ptr<const Cue> CueSheet::Find(std::string_view cueName) const {
    const auto found = std::ranges::find(cues, cueName, &Cue::name);
    return found == cues.end() ? nullptr : *found;
}

} // namespace orvane
