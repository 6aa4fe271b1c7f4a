/*
 * Tries the content out and gathers what goes wrong. It mounts the archives, builds each template
 * once below an inactive node, then asks the templates for attributes left unread, and last binds
 * the parts that the code has registered. Errors logged on the way join the same list through a
 * log sink, marked with the current `place`.
 */
#include "program/check/ContentCheck.h"

#include "engine/base/Log.h"
#include "engine/data/AssetLibrary.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <utility>

namespace orvane {
namespace {

class ContentCheck {
public:
    ContentCheck() {
        shelf.SetActive(false);
        for (const char* folder : {"packaged", "served/android"})
            for (const std::string& path : Files::List(Folders::Content() / folder))
                if (path.ends_with(".ab")) files.emplace_back(Folders::Content() / folder / path, path);
        OpenAll();
    }

    std::vector<std::string> Run() {
        std::vector<std::shared_ptr<const Template>> templates;
        constexpr int checkedAtATime = 50;
        // Walks a copy, because `OpenAll` may erase entries from `files`.
        for (int checked = 0; const auto& [file, path] : std::vector(files)) {
            // Before the 50th archive, the 100th and so on, all are opened afresh to let go of
            // decoded data.
            if (++checked % checkedAtATime == 0) OpenAll();
            for (const std::string& name : archives[path]->Names())
                if (const auto found = archives[path]->Get<Template>(name)) {
                    // Set before the building, so that errors logged during it name this template.
                    place = fmt::format("{}: {}", path, name);
                    found->Instantiate(shelf).Destroy();
                    // Keeps the template alive after its archive is replaced, since its unread
                    // attributes are asked for only after the loop.
                    templates.push_back(found);
                }
        }
        // Errors from the reopening must not be put down to the last template.
        place.clear();
        OpenAll();
        for (const auto& each : templates) std::ranges::copy(each->UnreadAttributes(), std::back_inserter(problems));
        for (const PartsCheck& check : PartsCheck::All()) Bind(check);
        // Moves the list out, so an instance serves for one run.
        return std::move(problems);
    }

private:
    // Also forgets what they have decoded: all pictures together are more than a game may have open.
    void OpenAll() {
        for (const auto& [path, archive] : std::exchange(archives, {})) AssetLibrary::Unmount(*archive);
        // A file that does not open is reported by `Open` and dropped, so later calls do not
        // report it again.
        std::erase_if(files, [this](const auto& each) { return !Open(each.first, each.second); });
    }

    bool Open(const std::filesystem::path& file, const std::string& path) {
        const auto archive = AssetArchive::OpenFile(file, path);
        if (!archive) {
            problems.push_back(archive.error());
            return false;
        }
        AssetLibrary::Mount(*archive);
        archives[path] = *archive;
        return true;
    }

    void Bind(const PartsCheck& check) {
        place = fmt::format("{}: {}", check.archive, check.templateName);
        const auto archive = archives.find(check.archive);
        // A missing archive ends in the same message as a missing template.
        const auto found = archive == archives.end() ? nullptr : archive->second->Get<Template>(check.templateName);
        if (!found) return problems.push_back(place + " is missing, and the code asks for it");
        Node& instance = found->Instantiate(shelf);
        // An empty part name stands for the template's root.
        const Handle<Node> root = check.part.empty() ? instance : instance.Find(check.part);
        if (root)
            check.bind(*root); // A missing part is an error in the log.
        else
            problems.push_back(fmt::format("{} has no part \"{}\"", place, check.part));
        instance.Destroy();
    }

    Node& shelf = World::Current().Scene().AddChild("Shelf");         // Inactive, so that no screen begins its work.
    std::vector<std::pair<std::filesystem::path, std::string>> files; // Those that can be opened, with their paths.
    std::map<std::string, std::shared_ptr<const AssetArchive>> archives;
    std::string place; // What is being looked at.
    std::vector<std::string> problems;
    // Declared last, so that it starts after `place` and `problems`, which it uses, and ends
    // before them. It already listens when the constructor's body opens the archives.
    const LogSink log{[this](LogLevel level, std::string_view text) {
        if (level >= LogLevel::Error) problems.push_back(fmt::format("{}: {}", place, text));
    }};
};

} // namespace

std::vector<std::string> ProblemsInContent() {
    return ContentCheck().Run();
}

} // namespace orvane
