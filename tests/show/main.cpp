// Shows a template of the content without the game around it.

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Parsing.h"
#include "engine/data/AssetLibrary.h"
#include "engine/data/Files.h"
#include "engine/draw/Batch.h"
#include "engine/draw/RenderTarget.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "game/framework/tween/NamedTweens.h"
#include "tests/support/Content.h"
#include "tests/support/Picture.h"
#include "tests/support/Strip.h"
#include "tests/support/TestWorld.h"

#include <cstdio>
#include <map>

namespace orvane::test {
namespace {

// Options checks its words against this text, so an option is known once it stands here with a
// space on either side.
constexpr std::string_view usage = R"(usage: orvane_show TEMPLATE [OPTION VALUE]...
Saves the template as build/pictures/show_TEMPLATE.png. All archives of the content are open.

  --from ARCHIVE   the archive whose assets win: "ab/unit/ch/tika.ab", or a file that is not part of the content
  --over TEMPLATE  puts another template behind it
  --show A,B       makes these parts active; --hide does the opposite
  --play NAME      starts the tweens of that name
  --skip N         steps that many frames first (1)
  --strip N        saves N pictures side by side
  --film N         writes N pictures to the standard output instead: 1334 x 750, RGBA, premultiplied, on nothing
  --every N        the frames from one picture to the next (1)
  --blur N         makes each picture of a film the mean of that many of those frames (1)
  --rate N         frames a second (30)
)";

// Keeps each option with its value, as views into the words of the command line, which must
// outlive it. Of an option given twice, the last value counts.
class Options {
public:
    explicit Options(std::span<char* const> words) {
        // Words are taken in pairs, so an option without a value is left over alone and ends in
        // the usage text.
        for (; !words.empty(); words = words.subspan(2)) {
            if (words.size() < 2 || !usage.contains(fmt::format(" {} ", words[0])))
                throw std::runtime_error(std::string(usage));
            values[words[0]] = words[1];
        }
    }

    // A missing option reads as an empty text, which the callers take for "not given".
    std::string_view Text(std::string_view name) const { return values.contains(name) ? values.at(name) : ""; }
    int Number(std::string_view name, int fallback) const {
        if (!values.contains(name)) return fallback;
        // What cannot be parsed compares as less than 0, so words and negative numbers both reach
        // the throw. Zero passes, and callers that cannot use it raise it to 1.
        if (const auto number = ParseNumber<int>(Text(name)); number >= 0) return *number;
        throw std::runtime_error(fmt::format("{} needs a number", name));
    }

private:
    std::map<std::string_view, std::string_view> values;
};

// The chosen archive is mounted ahead of all others, because its assets are to win. A path to an
// existing file is opened directly; any other name is taken for an archive of the content.
void MountContent(std::string_view first) {
    if (std::filesystem::is_regular_file(first)) {
        const auto archive = AssetArchive::OpenFile(first, std::string(first));
        if (!archive) throw std::runtime_error(archive.error());
        AssetLibrary::Mount(*archive);
    } else if (!first.empty()) {
        MountArchive(first);
    }
    for (const std::string& path : AllArchives()) MountArchive(path);
}

void SetPartsActive(const Node& root, std::string_view paths, bool active) {
    for (const std::string_view path : SplitWords(paths, ",")) Part<Node>(root, std::string(path)).SetActive(active);
}

// The mean of the pictures of that many frames, over which it steps.
std::vector<std::uint8_t> Expose(RenderTarget& target, int frames) {
    // Four sums for each pixel, one to a channel. They are wider than a byte, since two bright
    // frames already exceed 255.
    std::vector<int> sums(std::size_t(canvasSize.x * canvasSize.y) * 4);
    // Steps after each picture, so the first one shows the world as it was found, and on return
    // the world is that many frames further.
    for (int done = 0; done < frames; ++done, Step()) {
        Batch batch;
        Renderer::Paint(batch);
        target.Draw(batch);
        const Bitmap picture = target.Read();
        // Runs through the whole picture from its first row on, so it needs the rows to lie one
        // after another without gaps.
        std::transform(sums.begin(), sums.end(), picture.Row(0), sums.begin(), std::plus());
    }
    std::vector<std::uint8_t> mean(sums.size());
    // Adding half the divisor rounds to the nearest: a sum of 10 over 4 frames gives (10 + 2) / 4
    // = 3.
    std::ranges::transform(sums, mean.begin(), [frames](int sum) { return (sum + frames / 2) / frames; });
    // Light that was added to nothing has no opacity, and a film could not keep it.
    for (auto pixel = mean.begin(); pixel != mean.end(); pixel += 4) pixel[3] = *std::max_element(pixel, pixel + 4);
    return mean;
}

// Expose has already stepped over the blurred frames, so the loop steps over the rest. With every
// = 4 and blur = 2 that is 2 + 2, and the pictures stay 4 frames apart.
void WriteFilm(int count, int every, int blur) {
    RenderTarget target(1);
    for (int done = 0; done < count; ++done, Step(every - blur)) {
        const std::vector<std::uint8_t> picture = Expose(target, blur);
        // The picture is written as a single item, so a partly written one counts as 0 as well.
        if (std::fwrite(picture.data(), picture.size(), 1, stdout) == 0)
            throw std::runtime_error("nobody reads the film");
    }
}

// The order matters: archives are mounted before anything is made from them, the rate is set
// before the first step, and parts and tweens are set before the skipped frames run.
void Show(std::string_view name, const Options& options) {
    MountContent(options.Text("--from"));
    Clock::SetStepsPerSecond(std::max(options.Number("--rate", 30), 1));
    // Made first, so that the template itself comes after it in the scene and is drawn over it.
    if (const auto behind = options.Text("--over"); !behind.empty()) Instantiate(behind, World::Current().Scene());
    Node& root = Instantiate(name, World::Current().Scene());
    root.SetActive(true);
    SetPartsActive(root, options.Text("--show"), true);
    // Comes second, so a part named in both lists ends up hidden.
    SetPartsActive(root, options.Text("--hide"), false);
    if (const auto tweens = options.Text("--play"); !tweens.empty()) PlayNamed(root, tweens);
    // The tweens are already running here, so the skipped frames are part of their time.
    Step(options.Number("--skip", 1));

    const int every = options.Number("--every", 1);
    const std::string picture = fmt::format("show_{}", name.substr(name.rfind('/') + 1));
    // Zero stands for "not given". A film goes before a strip if both are asked for, and without
    // either one picture is saved.
    if (const int count = options.Number("--film", 0))
        WriteFilm(count, every, std::max(options.Number("--blur", 1), 1));
    else if (const int count = options.Number("--strip", 0))
        Strip().Film(count, every).Save(picture);
    else
        Picture(picture);
}

} // namespace
} // namespace orvane::test

int main(int argc, char** argv) {
    using namespace orvane;
    bool failed = false;
    // Messages go to the standard error, because a film occupies the standard output. An error in
    // the log fails the run even when a picture was made.
    const LogSink sink([&](LogLevel level, std::string_view text) {
        if (level >= LogLevel::Warn) fmt::print(stderr, "{}\n", text);
        failed |= level >= LogLevel::Error;
    });
    test::RestartWorld();
    try {
        // The template comes first; an option in its place brings up the usage text.
        if (argc < 2 || argv[1][0] == '-') throw std::runtime_error(std::string(test::usage));
        test::Show(argv[1], test::Options({argv + 2, argv + argc}));
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        failed = true;
    }
    // Reached after a caught exception too, and while the sink still listens, so that errors
    // logged at the end still count in the exit code.
    test::EndWorld();
    return failed;
}
