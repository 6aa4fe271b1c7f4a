/*
 * Loads the voice archives of characters and offers their cues for listening. At the start it goes
 * through the master rows and the template's extras; later, single ids can be typed in. Either way
 * `LoadVoices` loads the archives, `AddCues` registers their sheets, and `AddSpeaker` adds a row
 * that passes the cues to the panel. `listedIds` records the rows in order.
 */
#include "engine/base/Log.h"
#include "engine/base/Parsing.h"
#include "engine/data/TextAsset.h"
#include "engine/scene/ElementType.h"
#include "engine/ui/InputField.h"
#include "game/data/character/FigureArchive.h"
#include "game/data/master/MasterContainer.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/AssetBundleList.h"
#include "game/screens/debug/ChoiceList.h"
#include "game/screens/debug/OnTap.h"
#include "game/screens/debug/sound/SoundTestPanel.h"

namespace orvane {

namespace {

struct Speaker {
    int id = 0;
    std::string name;
    // Uses `id`, which therefore has to be declared before it.
    std::string resourcePath = Archives::Character(id); // For one without a master row.
};

// Those of a speaker's two voice archives that the game has.
std::vector<std::string> VoiceArchivesOf(const Speaker& speaker) {
    const std::set voices{ArchiveBeside(speaker.resourcePath, "_voice"),
                          ArchiveBeside(speaker.resourcePath, "_voice_story")};
    // No bundle list means no archives, not an error.
    std::vector<std::string> paths = AssetBundleList::Paths().value_or(std::vector<std::string>());
    std::erase_if(paths, [&](const auto& path) { return !voices.contains(path); });
    return paths;
}

// Registers every sheet in the archives.
std::vector<SoundTestPanel::CueName> AddCues(int id, const LoadedAssets& archives) {
    std::vector<SoundTestPanel::CueName> cues;
    for (const std::string& assetName : archives.Names()) {
        const auto text = archives.Get<TextAsset>(assetName);
        if (!text) continue;
        // Assets of different characters may share a name, so the id goes in front: 7 and "voice"
        // make the sheet "7voice".
        const std::string sheet = std::to_string(id) + assetName;
        AppSound::AddSound(sheet, text->text);
        // Only after `AddSound` can the new entries be found. The key's sheet and the separator
        // after it are cut off, leaving the bare cue.
        for (const auto& entry : CueSoundDriver::Get().Manager().GetSoundLibs())
            if (entry->cueSheetName == sheet) cues.push_back({sheet, entry->key.substr(sheet.size() + 1)});
    }
    return cues;
}

// Lists the characters, and hands the cues of the chosen one to the `SoundTestPanel` beside it. Characters that have no
// master row yet are typed in by id, or named in the template: `<SoundTestVoice dicId="7 8" dicName="Ann Ben"/>`.
class SoundTestVoice : public Component {
    void Read(const Attributes& attributes) override {
        const std::string nameList = attributes.String("dicName");
        const auto names = SplitWords(nameList);
        const auto ids = attributes.Numbers("dicId");
        // Stops at the shorter list, so an id without a name, or a name without an id, is left
        // out.
        for (std::size_t index = 0; index < std::min(ids.size(), names.size()); ++index)
            extras.push_back({static_cast<int>(ids[index]), std::string(names[index])});
    }

    void OnStart() override {
        OnTap(*this, "Load", [this] { OnClickLoad(); });
        std::vector<Speaker> speakers;
        for (const auto& master : MasterContainer::GetCharacterMaster())
            speakers.push_back({master->character_id, master->name, master->resource_path});
        speakers.insert(speakers.end(), extras.begin(), extras.end());
        Start(LoadVoices(std::move(speakers)));
    }

    void OnClickLoad() {
        // Empty or unreadable text counts as 0 and ends here.
        const int id = ParseNumber<int>(Part<InputField>(GetNode(), "CharacterId")->GetText()).value_or(0);
        if (id <= 0) return;
        if (const auto listed = std::ranges::find(listedIds, id); listed != listedIds.end()) {
            Log::Debug("SoundTestVoice : 既に読み込まれているため、読み込まずに抜けます。");
            // The position in `listedIds` is also the row, because `AddSpeaker` extends both
            // together.
            return Characters().Choose(static_cast<int>(listed - listedIds.begin()));
        }
        const Speaker speaker{id, fmt::format("CharacterID :{}", id)};
        // An id without archives is ignored here, while the speakers from `OnStart` get a row in
        // any case.
        if (!VoiceArchivesOf(speaker).empty()) Start(LoadAndChoose(speaker));
    }

    // By value, because the caller's speaker is a local that does not outlast the wait.
    Routine LoadAndChoose(Speaker speaker) {
        co_await LoadVoices({speaker});
        Characters().Choose(Characters().Count() - 1);
    }

    // One speaker at a time: their clips have the same names.
    Routine LoadVoices(std::vector<Speaker> speakers) {
        const Part<Node> loading(GetNode(), "Loading");
        loading.SetActive(true);
        for (const Speaker& speaker : speakers) {
            const LoadedAssets archives = co_await AppAssetManager::Load(VoiceArchivesOf(speaker));
            AddSpeaker(speaker, AddCues(speaker.id, archives));
        }
        loading.SetActive(false);
    }

    void AddSpeaker(const Speaker& speaker, const std::vector<SoundTestPanel::CueName>& cues) {
        const Markup label(cues.empty() ? "{0}  {1}  × <i><color=#808080>{2}</color></i>" : "{0}  {1}  {2}");
        // The callback owns a copy of the cues, which would otherwise be gone when the row is
        // chosen. It expects the panel on this same node.
        const Callback<> listCues{this, [this, cues] { GetNode().Get<SoundTestPanel>()->List(cues); }};
        // The row number is the count before this speaker is recorded, so the first is 0 and
        // `push_back` must come afterwards. Without cues the row has nothing to call.
        Characters().Add(Format(label, listedIds.size(), speaker.id, speaker.name), cues.empty() ? nullptr : listCues);
        listedIds.push_back(speaker.id);
    }

    ChoiceList& Characters() const { return *Part<ChoiceList>(GetNode(), "Characters"); }

    std::vector<Speaker> extras;
    std::vector<int> listedIds;
};

const auto soundTestVoiceElement = ElementType::Behaviour<SoundTestVoice>("SoundTestVoice");

} // namespace

} // namespace orvane
