/*
 * Plays music, effects and voices through AppSound and checks which of them can be heard
 * afterwards. Sheets have to be added before their cues can be played, either by AddSheets from an
 * archive or by LoadResource from a server. The play functions give back a handle that is empty
 * when nothing could be played. A filled one can still fall silent later, when something else
 * takes its place, so the tests keep handles and ask Sounds about them after further calls. The
 * voice tests share three characters, whose lines are chosen by character and situation.
 */
#include "game/media/sound/AppSound.h"

#include "engine/data/AssetLibrary.h"
#include "engine/data/TextAsset.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/settings/OptionSetting.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/Boot.h"
#include "game/framework/http/Http.h"
#include "game/framework/resource/ResourceLoader.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestServer.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane {
namespace {

using Playing = AppSound::Playing;
using Situation = AppSound::Situation;
using Target = AppSound::VoiceTarget;
using enum kernel::SoundHandle::PhraseState;
using enum Situation;

// The handle must be filled, and the cast throws if it holds no SoundPhrase.
const SoundPhrase& PhraseOf(const Playing& sound) {
    return dynamic_cast<const SoundPhrase&>(*sound);
}

// A filled handle alone does not mean sound: a phrase that was replaced stays reachable but has no
// source.
bool Sounds(const Playing& sound) {
    return sound && PhraseOf(sound).Source();
}

// Every sheet of the archive, under its own name unless another is given. The archive is gone afterwards.
void AddSheets(std::string_view path, std::string_view sheetName = {}) {
    const auto archive = test::MountArchive(path);
    for (const std::string& name : archive->Names())
        if (const auto sheet = archive->Get<TextAsset>(name))
            AppSound::AddSound(sheetName.empty() ? name : sheetName, sheet->text);
    AssetLibrary::Unmount(*archive);
}

TEST(SampleSounds, EverySheetFindsItsClipsInItsOwnArchive) {
    for (const std::string& path : test::AllArchives()) {
        if (!path.contains("sound/") && !path.contains("_builtin") && !path.contains("_voice")) continue;
        AddSheets(path);
        EXPECT_FALSE(CueSoundDriver::Get().Manager().GetSoundLibs().empty()) << path;
        // Cleared after each archive, or the sheets of an earlier one would make the check above
        // pass.
        kernel::Sound::UnRegisterAll();
    }
}

TEST(AppSound, DownloadsTheCommonMusicAndEffects) {
    const test::TestServer server({});
    Boot::KickStart();
    ResourceLoader::Global().SetConnection(kernel::Http::Connect(server.AssetAddress()));
    Owner screen;
    screen.Start(AppSound::LoadResource());

    // PlayBgm gives an empty handle until the music has arrived, so trying it at each step also
    // waits for the download.
    ASSERT_TRUE(test::StepUntil([] { return bool(AppSound::PlayBgm(AppSound::bgm_mainbgm, "Mypage")); }));
    EXPECT_TRUE(AppSound::PlayBgm(AppSound::bgm_battle_normal, "Battle"));
    EXPECT_TRUE(AppSound::PlaySe(AppSound::se_battle_hit1, "Se"));
}

TEST(AppSound, TheSameMusicGoesOnAndOtherMusicReplacesIt) {
    AddSheets(AppSound::cueSheetPathCommonBgm);
    const Playing title = AppSound::PlayBgm(AppSound::bgm_title, "Title");
    // Thirty steps are one second, and GetTime counts in milliseconds.
    test::Step(30);
    EXPECT_EQ(AppSound::PlayBgm(AppSound::bgm_title, "Mypage").Get(), title.Get());
    EXPECT_NEAR(title->GetTime(), 1000, 1);

    title->Pause();
    EXPECT_EQ(AppSound::PlayBgm(AppSound::bgm_title, "Title").Get(), title.Get());
    EXPECT_EQ(title->GetState(), PLAY);

    EXPECT_TRUE(Sounds(AppSound::PlayBgm(AppSound::bgm_mainbgm, "Mypage")));
    EXPECT_FALSE(Sounds(title));
    EXPECT_TRUE(Sounds(AppSound::PlayBgm(AppSound::bgm_title, "Title")));

    constexpr auto music = AppSound::bgm_battle_normal;
    EXPECT_EQ(AppSound::Play({.sheet = music, .cue = music, .startTime = 2500})->GetTime(), 2500);
}

TEST(AppSound, EffectsAnswerToShortNamesAtTheVolumeOfTheOptions) {
    AddSheets(AppSound::CueSheetPathCommonSe, AppSound::CueSheetNameCommonSe);
    OptionSetting::SetVolume({.bgm = 80, .voice = 100, .se = 50});
    // The options hold percentages and Initialize takes them over, so 80 becomes 0.8 and 50
    // becomes 0.5.
    AppSound::Initialize();
    EXPECT_FLOAT_EQ(AppSound::GetVolume(AppSound::Sound::bgm), 0.8f);

    // The short name leaves out the numbers after se_ yet finds the same cue as the full name.
    // Playing the full name therefore restarts that cue and stops this phrase.
    const Playing byShortName = AppSound::PlaySe("se_battle_at_def__down", "Se");
    EXPECT_FLOAT_EQ(PhraseOf(byShortName).Source()->GetMix().volume, 0.5f);
    EXPECT_TRUE(AppSound::PlaySe("se_2630_010_battle_at_def_down", "Se"));
    EXPECT_EQ(byShortName->GetState(), STOP);

    EXPECT_FALSE(AppSound::PlaySe("se_unknown", "Se"));
    const test::ExpectedError noCue("se_unknownのサウンド"), noSheet("nowhereというキューシート");
    EXPECT_FALSE(AppSound::CheckPlaySoundInCueSheet(AppSound::CueSheetNameCommonSe, "se_unknown"));
    EXPECT_FALSE(AppSound::CheckPlaySoundInCueSheet("nowhere", AppSound::se_ui_kettei));
}

// Three characters with one voice. Each has an initial line for some situations, and two home lines to unlock.
class Voices : public testing::Test {
protected:
    Voices() {
        // The sheet is named after the archive's path without slashes and dot, and the phrase key
        // expected further down begins with that name.
        AddSheets("ab/unit/ch/tika_voice.ab", "abunitchtika_voiceab");
        for (const int id : {1, 2, 3}) {
            MasterContainer::SetCharacterMaster({.character_id = id, .resource_path = "ab/unit/ch/tika.ab"});
            AddLine(id, HOME, 100 * id + 98, "tika_home", 0);
            AddLine(id, HOME, 100 * id + 99, "tika_home_2", 0);
            for (const Situation situation : {NORMAL_ATTACK, DAMAGE, END_INVINCIBLE, SUPPORT_ACTION}) {
                const auto& sheet = CueSoundDriver::Get().Manager().GetSoundLibs().Values();
                // The counter is raised before it is read, so the twelve initial lines take the
                // sheets at places 1 to 12 and the one at 0 is left out.
                AddLine(id, situation, 100 * id + situation, sheet.at(++used)->cue->name, 1);
            }
        }
    }

    static void AddLine(int characterId, Situation situation, int voiceId, std::string cue, std::int8_t initial) {
        MasterContainer::SetCharacterVoiceMaster({.character_voice_id = voiceId,
                                                  .character_id = characterId,
                                                  .voice_name = std::move(cue),
                                                  .situation = situation,
                                                  .initial_flag = initial});
    }

    int used = 0; // No two lines share a cue, which would restart instead of sounding twice.
};

TEST_F(Voices, ASpeakersNewLineStopsItsLastAndFollowsTheVoiceVolume) {
    AppSound::SetVolume(AppSound::Sound::voice, 0.3f);
    const Playing first = AppSound::PlayVoice(1, Target::player, DAMAGE, "voice", true);
    const Playing other = AppSound::PlayVoice(2, Target::player, DAMAGE, "voice", true);
    // Only the same speaker's line gives way: character 1's DAMAGE line stops and character 2's
    // goes on.
    const Playing second = AppSound::PlayVoice(1, Target::player, HOME, "voice", false);
    EXPECT_FALSE(Sounds(first));
    EXPECT_TRUE(Sounds(other));
    EXPECT_FLOAT_EQ(PhraseOf(second).Source()->GetMix().volume, 0.3f);

    // The last argument limits the choice to initial lines, and HOME has none.
    EXPECT_FALSE(AppSound::PlayVoice(1, Target::player, HOME, "voice", true)) << "no initial line";
    EXPECT_FALSE(AppSound::PlayVoice(1, Target::player, GACHA, "voice", false)) << "no line at all";
}

TEST_F(Voices, ThePlayersCharacterSaysOnlyWhatIsUnlocked) {
    UserContainer::SetCharacter({.user_character_id = 70, .character_id = 1});
    // Voice 199 is 100 * 1 + 99, the line tika_home_2. Ten tries are made because a single one
    // could hit it by chance even if the locked tika_home were in the choice.
    UserContainer::SetUserCharacterVoices(70, {{.character_voice_id = 199}}, true);
    for (int count = 0; count < 10; ++count)
        EXPECT_EQ(PhraseOf(AppSound::PlayVoiceUserCharacter(70, Target::player, HOME, "voice")).GetOrder().key,
                  "abunitchtika_voiceab:tika_home_2");
    EXPECT_FALSE(AppSound::PlayVoiceOverlapUserCharacter(70, Target::player, DAMAGE, "voice", false));
}

TEST_F(Voices, ABattleLetsOnlyAFewSpeakAtOnce) {
    struct Line {
        int characterId;
        Target target;
        Situation situation;
        bool soundsInTheEnd;
    };
    using enum Target;
    // The player's side has two places, shared with helper and support, and the enemy's side has
    // one. On a full side END_INVINCIBLE is turned away (first and fourth case), while
    // SUPPORT_ACTION silences the oldest line (second and fifth). A speaker has one line at a time
    // even when a place is free: during NORMAL_ATTACK, DAMAGE and another NORMAL_ATTACK are
    // dropped, but END_INVINCIBLE cuts it off. In the last case character 1 as player and as
    // helper counts as two speakers.
    const std::vector<Line> cases[] = {
        {{1, player, DAMAGE, true}, {2, helper, DAMAGE, true}, {3, player, END_INVINCIBLE, false}},
        {{1, player, DAMAGE, false}, {2, player, DAMAGE, true}, {3, playerSupport, SUPPORT_ACTION, true}},
        {{1, player, DAMAGE, true}, {2, player, DAMAGE, true}, {3, enemy, DAMAGE, true}},
        {{1, enemy, DAMAGE, true}, {1, enemy, END_INVINCIBLE, false}},
        {{1, enemy, DAMAGE, false}, {2, enemySupport, SUPPORT_ACTION, true}},
        {{1, player, NORMAL_ATTACK, true}, {1, player, DAMAGE, false}, {1, player, NORMAL_ATTACK, false}},
        {{1, player, NORMAL_ATTACK, false}, {1, player, END_INVINCIBLE, true}},
        {{1, player, NORMAL_ATTACK, true}, {1, helper, DAMAGE, true}},
    };
    for (const auto& lines : cases) {
        SCOPED_TRACE(&lines - cases);
        std::vector<Playing> said;
        for (const Line& line : lines)
            said.push_back(AppSound::PlayVoiceOverlap(line.characterId, line.target, line.situation, "voice", true));
        // Asked only after the last line was said, since a later line can silence an earlier one.
        for (std::size_t index = 0; index < lines.size(); ++index)
            EXPECT_EQ(Sounds(said[index]), lines[index].soundsInTheEnd) << index;
        AppSound::StopAll(); // The next case shows that this frees every place.
    }
}

TEST_F(Voices, TwoWhoSpeakTogetherStandApart) {
    const auto placeOf = [](const Playing& voice) { return PhraseOf(voice).Source()->GetMix().panDegrees; };
    const Playing first = AppSound::PlayVoiceOverlap(1, Target::player, DAMAGE, "voice", true);
    const Playing second = AppSound::PlayVoiceOverlap(2, Target::player, DAMAGE, "voice", true);
    const Playing enemy = AppSound::PlayVoiceOverlap(3, Target::enemy, DAMAGE, "voice", true);
    EXPECT_GT(placeOf(second), placeOf(first) + 10);
    EXPECT_LT(placeOf(enemy), placeOf(first) - 10);
}

TEST_F(Voices, ALineThatHasEndedFreesItsPlace) {
    const Playing first = AppSound::PlayVoiceOverlap(1, Target::enemy, DAMAGE, "voice", true);
    // The line runs out by itself here, so its place has to become free without a call that stops
    // it.
    ASSERT_TRUE(test::StepUntil([&] { return first->GetState() == END; }));
    EXPECT_TRUE(AppSound::PlayVoiceOverlap(2, Target::enemy, DAMAGE, "voice", true));
}

} // namespace
} // namespace orvane
