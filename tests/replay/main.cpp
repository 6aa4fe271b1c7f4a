// Meets files as the client would, and says what each costs.

#include "engine/base/Log.h"
#include "engine/base/Parsing.h"
#include "engine/data/AssetLibrary.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/draw/Batch.h"
#include "engine/draw/DrawOrder.h"
#include "engine/draw/RenderTarget.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/SpritePixels.h"
#include "engine/movie/MovieFile.h"
#include "engine/movie/MoviePlayer.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "tests/support/ProcessorTime.h"

#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>

namespace orvane {
namespace {

constexpr const char* usage = R"(usage: orvane_replay FILE...
Opens each archive (or the template, if it is an .xml) in a process of its own, shows all its templates and films for ten
frames, taps on the middle, and prints the slowest frame and the most memory. The first frame opens and builds everything.
Archives with a + between them (one.ab+other.ab) are open together.
)";

constexpr int frames = 10;

// Everything is added to the one scene and stays there, so the later frames carry all templates
// and films of all archives at once.
void ShowAllOf(const AssetArchive& archive) {
    Node& scene = World::Current().Scene();
    for (const std::string& name : archive.Names()) {
        if (const auto found = archive.Get<Template>(name)) found->Instantiate(scene);
        if (!archive.Has<MovieFile>(name)) continue;
        Node& screen = scene.AddChild(name);
        screen.SetSize(canvasSize);
        auto& player = screen.Add<MoviePlayer>();
        player.SetFile(archive.Get<MovieFile>(name));
        player.Play();
    }
}

// A file that cannot be read or opened ends in an exception, which ReplayInCopy prints as a
// refusal.
void Meet(const std::string& files) {
    if (files.ends_with(".xml")) {
        const auto parsed = Template::Parse(Files::Read(files).value(), files);
        if (!parsed) throw std::runtime_error(parsed.error());
        (*parsed)->Instantiate(World::Current().Scene());
        return;
    }
    std::vector<std::shared_ptr<const AssetArchive>> archives;
    for (const std::string_view file : SplitAt(files, '+')) {
        const auto archive = AssetArchive::OpenFile(file, std::string(file));
        if (!archive) throw std::runtime_error(archive.error());
        // All archives are mounted before the first is shown, so that a template may use what lies
        // in an archive further along the list.
        AssetLibrary::Mount(archives.emplace_back(*archive));
    }
    for (const auto& archive : archives) ShowAllOf(*archive);
}

void Replay(const std::string& file) {
    const LogSink log([](LogLevel level, std::string_view text) {
        if (level >= LogLevel::Warn) fmt::print("  {}\n", text.substr(0, 200));
    });
    World world;
    Service<Folders>().packaged = Folders::Content() / "packaged";
    AssetLibrary::MountPackaged("ab/builtin/fonts.ab");
    SpritePixels::DecodeAhead(); // As the game's window does.
    RenderTarget target(1);

    double slowest = 0;
    // Takes processor time and not the clock, so that other programs on the machine hardly change
    // the figure, and keeps the greatest of all pieces of work.
    const auto measure = [&](auto work) {
        const double begin = test::ProcessorTime();
        work();
        slowest = std::max(slowest, test::ProcessorTime() - begin);
    };
    for (int frame = 0; frame < frames; ++frame) {
        // Stands outside measure, so what is done here does not count towards a frame.
        world.Settling.Fire(); // The network and the files under way.
        measure([&] {
            if (frame == 0) Meet(file);
            world.Step([&] {
                Batch batch;
                Renderer::Paint(batch);
                target.Draw(batch);
                target.Read();
            });
        });
        // Finding what lies under a tap is measured by itself and competes with the frames for the
        // slowest; it is not added to them.
        measure([] { DrawablesAt({}); });
    }
    fmt::print("  slowest frame {:.0f} ms\n", slowest * 1000);
}

// A process for each file keeps a crash from ending the whole run, and gives each file a memory
// peak of its own.
void ReplayInCopy(const std::string& file) {
    fmt::print("{}\n", file);
    // Text still in the buffer would be copied by fork and then printed by both processes.
    std::fflush(stdout);
    const pid_t copy = fork();
    if (copy == 0) {
        try {
            Replay(file);
        } catch (const std::exception& refusal) {
            fmt::print("  refused: {}\n", refusal.what());
        }
        std::fflush(stdout);
        // Leaves without the destructors of static objects and exit handlers that came over from
        // the parent. It does not flush stdout either, hence the line above. A refused file ends
        // with 0 as well.
        _exit(0);
    }
    int status = 0;
    rusage used{};
    // Reports the use of this one child, where getrusage would give the greatest of all children
    // so far.
    wait4(copy, &status, 0, &used);
    // Linux counts ru_maxrss in kilobytes, so 204800 is printed as 200 MB. A status other than 0
    // means that the copy was killed or left by another way than the _exit above.
    fmt::print("  {} MB{}\n", used.ru_maxrss / 1024, status == 0 ? "" : ", and the client ended");
}

} // namespace
} // namespace orvane

int main(int argc, char** argv) {
    if (argc < 2) std::fputs(orvane::usage, stderr);
    for (int index = 1; index < argc; ++index) orvane::ReplayInCopy(argv[index]);
    // Gives 1 when no file was named and 0 otherwise, even if files were refused, so a script has
    // to read the output.
    return argc < 2;
}
