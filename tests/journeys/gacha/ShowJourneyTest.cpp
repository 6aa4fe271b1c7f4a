// The presentation: watched, skipped, and with its media damaged.

#include "engine/base/Parsing.h"
#include "engine/data/AssetLibrary.h"
#include "engine/data/Files.h"
#include "engine/net/HttpClient.h"
#include "engine/platform/Platform.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/data/settings/OptionSetting.h"
#include "game/framework/resource/CacheControl.h"
#include "game/framework/resource/Resource.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/gacha/presentation/GachaMedia.h"
#include "game/screens/gacha/presentation/LotteryProductionResultState.h"
#include "game/screens/gacha/presentation/LotteryProductionStates.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Gacha.h"
#include "tests/support/PatientPlayer.h"
#include "tests/support/Road.h"
#include "tests/support/Strip.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using namespace GachaCues;
using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;

constexpr double last = 0.999; // Rolls the boldest row that has any weight; 0 rolls the plainest.
// The new flags let the tests tell the characters apart by Status/New: it shows for 1052 and is
// gone for 1021.
const api::GachaResult threeStars{.character_id = 1021};
const api::GachaResult fourStars{.character_id = 1062, .new_flag = 1};
const api::GachaResult fiveStars{.character_id = 1052, .new_flag = 1, .pickup_flag = 1};

SoundManager::Phrases Sounding(std::string_view channel) {
    return CueSoundDriver::Get().Manager().PhrasesOfChannel(channel);
}

SoundManager::Phrases Voices() {
    return CueSoundDriver::Get().Manager().PhrasesOfGroup("gacha");
}

// Notes each effect that begins.
struct Listener {
    std::vector<std::string> cues;
    // Holds the phrases themselves, not their keys. A cue that is played three times is thus noted
    // three times, and a finished phrase stays alive here, so that no later one can take its
    // address and pass for known.
    std::set<std::shared_ptr<SoundPhrase>> known;
    // Declared last, so that the two containers exist before the hook can run and outlive it. It
    // captures this, so a Listener must stay where it was made.
    StepHook hook{[this](double) {
        for (const auto& phrase : Sounding("se"))
            if (known.insert(phrase).second) cues.emplace_back(SplitAt(phrase->GetOrder().key, ':').back());
    }};
};

// Counts only the stars whose film is playing at this moment, over all channels, so stars of an
// earlier character that have stopped do not add up.
int StarsShown() {
    int count = 0;
    for (const auto& channel : Presentation()->Container().channels)
        for (const auto& star : channel.stars) count += star->GetStatus() == MoviePlayer::Status::Playing;
    return count;
}

// The limit holds for reaching the scene; waiting for the player's turn comes on top. It expects
// character 1021, the result that DamagedShow sets, so the draw must survive a failed show, and
// the effects must be back at full volume.
void ExpectResultWithin(double seconds) {
    RunUntil(Scene("LotteryResultScene"), seconds);
    RunUntil(PlayerMayAct());
    EXPECT_TRUE(Shown("characterIconFrame_1021"));
    EXPECT_EQ(AppSound::GetVolume(AppSound::Sound::se), 1);
}

struct Ending {
    const char* name;
    api::GachaResult result;
    std::vector<double> rolls;
    // Without the star cues, which the test adds itself from the number of stars.
    std::vector<std::string_view> cuesAfterTheTap;
    int stars;
    int vibrations;
};

class WholeShow : public testing::TestWithParam<Ending> {};

TEST_P(WholeShow, PlaysItsFilmsSoundsAndVibrationsInOrder) {
    const Ending& ending = GetParam();
    Journey journey(InShowOf({ending.result}));
    RollShow(ending.rolls);
    Strip strip({.columns = 8, .halvings = 2});
    // Takes a picture at frames 10, 30, 50 and so on until the condition holds, but for 900 frames
    // at most, so a show that hangs cannot keep the test running.
    const auto film = [&](const Condition& end) {
        for (int frame = 0; frame < 900 && !end; ++frame, Step())
            if (frame % 20 == 10) strip.Take();
        // Allows no further time: if the 900 frames ran out first, this is where the test fails.
        RunUntil(end, 0);
    };

    Listener listener;
    film(ShowAwaitsTheTap());
    // Empties the list so that the next comparison sees only what follows the tap. The listener
    // still knows these phrases and does not note them again while they sound.
    EXPECT_THAT(std::exchange(listener.cues, {}), ElementsAre(SE_GA_1001_opening, SE_GA_1002_opening_next));
    Picture("gacha_show_awaits_the_tap");
    TapScreen();
    film(ShowIsIn<LotteryProductionResultState>());
    // The stars arrive one by one after the state begins, so this filming has to come before the
    // cues and stars are counted.
    strip.Film(12, 7).Save(fmt::format("gacha_show_{}", ending.name));
    Picture(fmt::format("gacha_character_{}", ending.name));

    std::vector<std::string_view> cues = ending.cuesAfterTheTap;
    // For "blue" this adds three star cues to the eight listed, which makes eleven.
    cues.insert(cues.end(), ending.stars, SE_GA_0005_star_single);
    EXPECT_THAT(listener.cues, ElementsAreArray(cues));
    EXPECT_EQ(StarsShown(), ending.stars);
    EXPECT_EQ(Platform::Asked().vibrations, ending.vibrations);
    TapScreen();
    ArriveAt("LotteryResultScene");
}

// "gold" and "reversal" draw the same character, so only their rolls set them apart. High rolls
// lead the gates from nomal through silver to gold; in the other all three stay nomal, and then
// the reversal opens a gate a second time. The eight vibrations of "gold" are one each for
// opening, tap and cut-in, three for the gates and two for the character. The last argument names
// each test after its ending.
INSTANTIATE_TEST_SUITE_P(
    Gacha, WholeShow,
    testing::Values(Ending{"blue",
                           threeStars,
                           {0, 0, 0, 0, 0},
                           {SE_GA_1003_tap_team, SE_GA_1004_arrival_gate, SE_GA_1005_ignition_nomal,
                            SE_GA_1005_ignition_nomal, SE_GA_1005_ignition_nomal, SE_GA_1008_gate_open,
                            SE_GA_1013_emergence_s, JN_GA_0001_s},
                           3,
                           0},
                    Ending{"silver",
                           fourStars,
                           {0, 0, last, 0, last},
                           {SE_GA_1003_tap_team, SE_GA_1010_cutin_nomal, SE_GA_1004_arrival_gate,
                            SE_GA_1005_ignition_nomal, SE_GA_1006_ignition_silver, SE_GA_1006_ignition_silver,
                            SE_GA_1008_gate_open, SE_GA_1014_emergence_m, JN_GA_0002_m},
                           4,
                           0},
                    // At the opening, the tap, the cut-in and each gate, and twice for the character.
                    Ending{"gold",
                           fiveStars,
                           {last, last, last, last, 0, last},
                           {SE_GA_1003_tap_team, SE_GA_1011_cutin_gekiatu, SE_GA_1004_arrival_gate,
                            SE_GA_1005_ignition_nomal, SE_GA_1006_ignition_silver, SE_GA_1007_ignition_gold,
                            SE_GA_1008_gate_open, SE_GA_1015_emergence_l, JN_GA_0003_l},
                           5,
                           8},
                    Ending{"reversal",
                           fiveStars,
                           {0, 0, 0, last, 0},
                           {SE_GA_1003_tap_team, SE_GA_1004_arrival_gate, SE_GA_1005_ignition_nomal,
                            SE_GA_1005_ignition_nomal, SE_GA_1005_ignition_nomal, SE_GA_1008_gate_open,
                            SE_GA_1012_reverse, SE_GA_1008_gate_open, SE_GA_1015_emergence_l, JN_GA_0003_l},
                           5,
                           2}),
    [](const auto& info) { return info.param.name; });

TEST(ShowJourney, TheLastFilmFollowsTheOneBeforeAndGivesWayToWhiteWithoutABlackFrame) {
    Journey journey(InShowOf({threeStars}));
    RunUntil(ShowAwaitsTheTap());
    TapScreen();
    const Handle<MoviePlayer> main = Presentation()->Container().parts.backPlayer;
    const int lastPart = int(Presentation()->Container().productionTable.mainTable.size()) - 1;
    // Frames count from 0, so a part that is on frame 44 shows its forty-fifth.
    const auto runTo = [&](int part) {
        RunUntil(
            {"a part is on its last frame", [&] { return main->PartIndex() == part && main->FrameIndex() == 44; }});
    };
    // Takes the strongest channel and not an average, so that a pure blue or red pixel does not
    // count as dark.
    const auto brightness = [] {
        const Color middle = Snapshot().At({});
        return std::max({middle.r, middle.g, middle.b});
    };

    runTo(lastPart - 1);
    EXPECT_GT(brightness(), 0.05f);
    // A single step must lead from the last frame of one part to frame 0 of the next, already
    // drawn. One black frame between them would fail the check below.
    Step();
    EXPECT_EQ(std::pair(main->PartIndex(), main->FrameIndex()), std::pair(lastPart, 0));
    EXPECT_GT(brightness(), 0.05f);
    runTo(lastPart);
    // The check comes before the step, so it covers frame 44 itself and the two frames after it.
    // The third step then has to have reached the result state.
    for (int frame = 0; frame < 3; ++frame, Step()) EXPECT_GT(brightness(), 0.9f);
    EXPECT_TRUE(ShowIsIn<LotteryProductionResultState>());
}

TEST(ShowJourney, TapsCountOnlyInTheirTimeAndASkipSilencesWhatWasToCome) {
    // The order matters: the taps below lead from ルネ through ガロ to サイ.
    Journey journey(InShowOf({fiveStars, threeStars, fourStars}));
    RollShow({last, last, last, last, 0, last});
    RunUntil(ShowIsIn<LotteryProductionTapState>());
    TapScreen(); // The opening has not reached its loop.
    RunUntil(ShowAwaitsTheTap());
    TapScreen();
    EXPECT_TRUE(ShowIsIn<LotteryProductionRunState>());

    Step();
    Listener listener;
    // A tap while the show runs skips to the first character.
    TapScreen();
    EXPECT_TRUE(Reads("ルネ") && Shown("Status/New"));
    EXPECT_EQ(Voices().size(), 1);
    StepSeconds(0.7);
    TapScreen(); // It still shakes.
    StepSeconds(5);
    EXPECT_TRUE(Reads("ルネ"));
    // Without the skip these rolls bring both cues after the tap, as in the "gold" ending. More
    // than five seconds have passed, so they are cancelled and not merely late.
    for (const auto cue : {SE_GA_1011_cutin_gekiatu, SE_GA_1004_arrival_gate})
        EXPECT_THAT(listener.cues, testing::Not(testing::Contains(cue)));

    TapScreen();
    EXPECT_TRUE(Reads("ガロ") && Gone("Status/New"));
    // Moving on also ends the voice of the character before and clears the stars.
    EXPECT_THAT(Voices(), IsEmpty());
    EXPECT_EQ(StarsShown(), 0);
    StepSeconds(1.35);
    EXPECT_EQ(StarsShown(), 1);
    TapScreen();
    TapScreen(); // Too soon after the other.
    StepSeconds(3);
    // サイ is the last of the three, so if the second tap had counted too, the show would have left
    // for the result by now.
    EXPECT_TRUE(Reads("サイ"));
    EXPECT_EQ(StarsShown(), 4);
    TapScreen();
    ArriveAt("LotteryResultScene");
}

TEST(ShowJourney, ItTakesTheVolumesAndGivesThemBack) {
    Journey journey(AtGachaTop({.freeQuartz = 5}));
    // Percentages: 80 and 50 come back as the 0.8 and 0.5 at the end.
    OptionSetting::GetVolume() = {.bgm = 80, .se = 50};
    AppSound::Initialize();
    // Needs a phrase on the channel, since at(0) throws on an empty one. The music must therefore
    // go on silently during the show, not stop.
    const auto music = [] { return Sounding("bgm").at(0)->Source()->GetMix().volume; };
    ChooseGroup(GachaGroup::Limited);
    Tap("GachaButton");
    TapLabel("召喚する！");
    RunUntil(ShowAwaitsTheTap());
    EXPECT_FLOAT_EQ(AppSound::GetVolume(AppSound::Sound::se), 0.1f);
    EXPECT_EQ(music(), 0);

    Presentation()->SkipToResult("the test leaves while the dial ticks");
    ArriveAt("LotteryResultScene");
    // The volumes are checked only after this time, not on the first frame of the result.
    StepSeconds(1.1);
    EXPECT_FLOAT_EQ(AppSound::GetVolume(AppSound::Sound::se), 0.5f);
    EXPECT_FLOAT_EQ(music(), 0.8f);
    EXPECT_THAT(Sounding("se"), IsEmpty());
}

TEST(ShowJourney, WithoutResultsItShowsMadeUpOnesUntilTheNextRealDraw) {
    Journey journey(InShowOf({}));
    RunUntil(ShowAwaitsTheTap());
    EXPECT_EQ(Presentation()->Container().results.size(), 10);
    HurryToResult();
    // Drawing again from this result stays within the made-up draws, so the server is never asked
    // to play.
    Tap("GachaButton");
    HurryToResult();
    EXPECT_EQ(CountCalls(journey.Server(), "gacha/play"), 0);

    JumpTo("LotteryScene");
    ChooseGroup(GachaGroup::Limited);
    Tap("MultiGachaButton");
    TapLabel("召喚する！");
    RunUntil(Scene("LotteryProductionScene"));
    // One real purchase has to end that mode, or made-up characters would hide what was paid for.
    EXPECT_FALSE(UserGachaContainer::IsDevelop());
}

class DamagedShow : public testing::Test {
protected:
    static constexpr auto opening = "movie/movie_step01.ab";

    // The journey is a member and so is complete before this body runs, which puts the result into
    // the journey's own state.
    DamagedShow() { UserGachaContainer::SetGachaResult(threeStars); }

    static std::filesystem::path Cached(const std::string& path) {
        return CacheControl::Instance().CatalogToFilePath(path);
    }
    static std::string Packed(const char* file) { return std::string(OpenArchive(opening)->File(file).value().bytes); }
    // The opening's archive, whole in itself, with other bytes for the main movie's first part.
    static void ReplaceFilm(const char* name, const std::string& bytes) {
        // step_02.webm gets in only when it is the given name. With any other name the part is
        // missing from the archive.
        const std::string zip = MakeZip(
            {{"step_01.webm", Packed("step_01.webm")}, {"step_01_LP.webm", Packed("step_01_LP.webm")}, {name, bytes}});
        Files::Write(Cached(opening), zip).value();
    }
    static void BeginShow() {
        SceneSwitcher::ChangeScene("LotteryProductionScene");
        RunUntil(Scene("LotteryProductionScene"));
    }
    // A total since the journey began, so a test with several shows must compare it with a growing
    // number.
    int Fetches() { return CountCalls(journey.Server(), "movie/"); }

    Journey journey{Start{}};
};

TEST_F(DamagedShow, AnArchiveThatIsNotCachedWholeIsFetchedAndKept) {
    const std::string whole = Files::Read(Cached(opening)).value();
    std::string flipped = whole;
    flipped[whole.size() / 2] ^= 1;
    // Three kinds of damage: half the file, one flipped bit that leaves the length as it was, and
    // no file, for which the empty string stands. The counter lives across the rounds, and each
    // may cost exactly one more fetch.
    for (int fetches = 0; const std::string& bytes : {whole.substr(0, whole.size() / 2), flipped, std::string()}) {
        bytes.empty() ? void(Files::Remove(Cached(opening))) : Files::Write(Cached(opening), bytes).value();
        BeginShow();
        HurryToResult();
        EXPECT_EQ(Fetches(), ++fetches);
        // Compared inside EXPECT_TRUE, so that a failure does not print the whole archive.
        EXPECT_TRUE(Files::Read(Cached(opening)) == whole);
    }
}

TEST_F(DamagedShow, AnArchiveThatCannotBeHadLeadsToTheResultIfTheShowNeedsIt) {
    using enum Failure;
    // Once is enough: no failed fetch may leave a file behind, which each round checks, so the
    // next one starts without it too.
    Files::Remove(Cached(opening));
    for (const Failure failure : {Refused, Fatal, ClosedConnection, BrokenJson}) {
        journey.Server().FailNext(fmt::format("android/{}", opening), failure);
        BeginShow();
        ExpectResultWithin(2);
        EXPECT_FALSE(Files::Exists(Cached(opening)));
    }
    HttpClient::TimeOutNext(opening);
    BeginShow();
    ExpectResultWithin(2);

    // The reversal film is needed only if that ending is rolled, so the show must go on without
    // it.
    Files::Remove(Cached("movie/movie_revers.ab"));
    journey.Server().FailNext("android/movie/movie_revers.ab", Refused);
    BeginShow();
    RunUntil(ShowAwaitsTheTap());
}

TEST_F(DamagedShow, ACharacterThatDoesNotArriveIsNotWaitedForLong) {
    const FailuresMayCome inTheLog;
    Files::Remove(Cached("ab/unit/ch/garo.ab"));
    HttpClient::TimeOutNext("garo.ab");
    BeginShow();
    // A limit of 12 seconds instead of the usual 2, since the show gives the missing character
    // some time before it leaves for the result.
    RunUntil(Scene("LotteryResultScene"), 12);
    EXPECT_TRUE(PatientPlayer().AnswerErrorDialog());
    RunUntil(Shown("characterIconFrame_1021"));
}

TEST_F(DamagedShow, AMissingVoiceCostsNothingButItself) {
    const FailuresMayCome inTheLog;
    Files::Remove(Cached("ab/unit/ch/garo_voice.ab"));
    HttpClient::TimeOutNext("garo_voice.ab");
    BeginShow();
    // Unlike the missing figure above, a missing voice does not end the show; it goes on to the
    // tap.
    RunUntil(ShowAwaitsTheTap());
    EXPECT_TRUE(PatientPlayer().AnswerErrorDialog());
}

TEST_F(DamagedShow, AMissingCutOrCorruptFilmLeadsToTheResult) {
    const std::string film = Packed("step_02.webm");
    // The film is whole but under a name that the show does not look for.
    ReplaceFilm("other.webm", film);
    BeginShow();
    ExpectResultWithin(2);

    const ExpectedError cut("cut short"), corrupt("frame 3 is damaged");
    ReplaceFilm("step_02.webm", film.substr(0, film.size() / 2));
    BeginShow();
    ExpectResultWithin(2);

    const std::string frame(OpenArchive(opening)->Get<MovieFile>("step_02")->frames[3].color);
    // Overwrites the bytes of frame 3 with as many zeros, so the length and everything around it
    // stay as they were and only that frame cannot be decoded. If the bytes were not found,
    // replace would throw.
    ReplaceFilm("step_02.webm", std::string(film).replace(film.find(frame), frame.size(), frame.size(), '\0'));
    BeginShow();
    RunUntil(ShowAwaitsTheTap());
    TapScreen();
    // The damage shows only when the frame's turn comes, so the show starts normally and has to be
    // stepped past frame 3.
    Step(5);
    Snapshot();
    ExpectResultWithin(2);
}

TEST_F(DamagedShow, AMissingCutOrMalformedTableLeadsToTheResult) {
    BeginShow();
    // The tables have to be there first, or there would be nothing to empty.
    RunUntil({"the tables are read", [] { return !Presentation()->Container().sortTables.empty(); }});
    Presentation()->Container().sortTables["poem"].patterns = {};
    ExpectResultWithin(2);

    // The first round puts JSON that breaks off in the place of a table, and the second gives an
    // archive in which the tables are not found.
    for (const char* name : {"Lottery/table/vive_scenario.json", "other.json"}) {
        // Repeats until none is left under this path; an archive that stayed mounted could still
        // supply the tables.
        while (const auto mounted = AssetLibrary::FindArchive(BuiltinAssets::archivePath))
            AssetLibrary::Unmount(*mounted);
        AssetLibrary::Mount(
            AssetArchive::Open(MakeZip({{name, R"({"results": [)"}}), std::string(BuiltinAssets::archivePath)).value());
        BeginShow();
        ExpectResultWithin(2);
    }
}

TEST(ShowJourney, TheFirstLoadBringsTheFilms) {
    Journey journey;
    journey.WarmDevice("movie/movie_cutin.ab");
    PlayThroughFirstLoad();
    // The first load has to bring the film, and must not fetch it twice.
    EXPECT_EQ(CountCalls(journey.Server(), "movie/movie_cutin.ab"), 1);
}

} // namespace
} // namespace orvane::test
