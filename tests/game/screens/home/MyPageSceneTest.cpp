/*
 * Drives the real home screen against the test server and checks what it shows, where its buttons
 * lead and what it does when requests fail or are slow. Most tests amend the next home answer
 * through GoHome or SetOutForHome, arrive, and compare ShownParts with the parts and background
 * expected. Others start from the global state that home reads or leaves behind, such as quest
 * rows, the quest list's tab, sounds and mounted archives. That state outlasts a visit, so the
 * order of visits within a test matters.
 */
#include "game/screens/home/MyPageSceneController.h"

#include "engine/base/Clock.h"
#include "engine/data/AssetLibrary.h"
#include "engine/draw/Filter.h"
#include "engine/net/HttpClient.h"
#include "engine/platform/Platform.h"
#include "engine/ui/Image.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/quest/QuestListMemory.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/purchase/InAppPurchase.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/shell/flow/HttpErrorManager.h"
#include "game/ui/InputLock.h"
#include "tests/game/screens/home/HomeTest.h"
#include "tests/support/ExpectedError.h"

namespace orvane::test {
namespace {

class MyPageSceneTest : public HomeTest {
protected:
    // Joins the names of the visible parts and the background's sprite into one string, so a part
    // that shows wrongly fails a test just as a missing one does.
    static std::string ShownParts() {
        std::string shown;
        for (const std::string name : {"Character", "Status", "Quest", "Event", "Banner"})
            if (HomePart(name).IsActiveInTree()) shown += name + " ";
        return shown + HomePart("mypagebg").Get<Image>()->GetSprite()->Name();
    }
    // The text a failure leaves in the log. Refused is not distinguished here; its caller expects
    // no log for it.
    static std::string LoggedAt(Failure failure) {
        return failure == Failure::Fatal        ? "Fatal"
               : failure == Failure::BrokenJson ? "Receive Failed"
                                                : "onHttpComplete";
    }
    static std::string OneBanner(std::string_view destination) {
        return fmt::format(R"("banner": [{{"image_url": "banners/story.png", "destination_scene": "{}"}}])",
                           destination);
    }
};

TEST_F(MyPageSceneTest, ShowsANewPlayersFavouriteQuestAndBanners) {
    GoHome();
    Picture("home");

    EXPECT_EQ(ShownParts(), "Character Status Quest Event Banner area_town");
    EXPECT_EQ(LabelOf(HomePart("Quest")), "時計塔の町 | メインクエスト 1-1");
    EXPECT_EQ(LabelOf(HomePart("Status")), "ティカ | Lv.1");
    EXPECT_EQ(HomePart("Stars").GetAllBelow<Image>(Search::ActiveOnly).size(), 4);
    EXPECT_EQ(GlobalMemoryData::Player().favoriteCharacter.character_id, 1011);
    EXPECT_TRUE(kernel::InAppPurchase::HasProduct());
}

TEST_F(MyPageSceneTest, EveryAreaAndHeroHasAPicture) {
    const std::tuple<int, int, std::string> visits[] = {{102, 1062, "area_meadow"},
                                                        {104, 1052, "area_night"},
                                                        {201, 1032, "area_coast"},
                                                        {203, 1021, "area_mine"},
                                                        {101, 1041, "area_town"}};
    for (const auto& [quest, character, area] : visits) {
        // The amended favourite keeps the id of a character that the player owns and changes just
        // its kind and level.
        GoHome(fmt::format(R"("current_quest": {{"quest_id": {}}},
            "favorite_character": {{"user_character_id": {}, "character_id": {}, "level": 30}})",
                           quest, UserContainer::GetCharacterList().front()->UserCharacterId(), character));
        Picture("home_" + area);
        EXPECT_EQ(ShownParts(), "Character Status Quest Event Banner " + area);
    }
}

TEST_F(MyPageSceneTest, HidesWhatHasNothingToShow) {
    // A part whose data is null, unknown or without a picture disappears and leaves the others
    // alone. Quest id 0 hides the Quest part yet still gets an area as background, unlike null or
    // the unknown id 999.
    const std::pair<std::string_view, std::string_view> cases[] = {
        {R"("current_quest": null)", "Character Status Event Banner home_sky"},
        {R"("current_quest": {"quest_id": 0})", "Character Status Event Banner area_mine"},
        {R"("current_quest": {"quest_id": 999})", "Character Status Event Banner home_sky"},
        {R"("favorite_character": null)", "Quest Event Banner area_town"},
        {R"("favorite_character": {"character_id": 999})", "Quest Event Banner area_town"},
        {R"("event_quest_flag": 2)", "Character Status Quest Banner area_town"},
        {R"("banner": null)", "Character Status Quest Event area_town"},
        {R"("banner": [{"image_url": "banners/none.png"}])", "Character Status Quest Event area_town"},
    };
    for (const auto& [amendment, shown] : cases) {
        GoHome(amendment);
        EXPECT_EQ(ShownParts(), shown) << amendment;
    }

    // With no quest open any more, the same id 0 falls back to the sky and the Event part goes
    // too.
    server.SetTime(5'000'000'000); // After the last quest has closed.
    GoHome(R"("current_quest": {"quest_id": 0})");
    Picture("home_bare");
    EXPECT_EQ(ShownParts(), "Character Status Banner home_sky");
}

TEST_F(MyPageSceneTest, TheQuestsRowPlacesTheAreasPictureOrHasNone) {
    // A copy of the row, which takes effect when it is set again; the next visit then reads it.
    api::CacheMasterQuest quest = *MasterContainer::GetQuestMaster(101);
    quest.mypage_coordinate = R"({"x":-40,"y":7})";
    MasterContainer::SetQuestMaster(quest);
    GoHome();
    EXPECT_EQ(HomePart("mypagebg").WorldPosition(), (Vec2{-40, 7}));
    // The focus moves against the picture, so that it stays at the same place on the screen: 388 -
    // (-40) is 428 and -51 - 7 is -58.
    EXPECT_EQ(HomePart("mypagebg").Get<Filter>()->Look().focus, (Vec2{388 + 40, -51 - 7}));

    quest.mypage_resource_path = quest.mypage_coordinate = "";
    MasterContainer::SetQuestMaster(quest);
    GoHome();
    EXPECT_EQ(ShownParts(), "Character Status Quest Event Banner home_sky");
}

TEST_F(MyPageSceneTest, CallsForHelpShowInTheMenusBalloon) {
    GoHome(R"("multi_support_request_balloon": {"support_request_number": 0})");
    EXPECT_FALSE(Shown("MultiButton/BalloonObj"));
    GoHome(R"("multi_support_request_balloon": {"support_request_number": 37})");
    EXPECT_TRUE(Shown("MultiButton/BalloonObj") && Reads("37"));
}

TEST_F(MyPageSceneTest, AWaitingLoginBonusComesFirstButNotTwiceInARow) {
    GoHome();
    // Kept to show that home leaves for the bonus without asking for the products.
    const int productCalls = CallsOf("currency/get");
    SetOutForHome(R"("login_bonus_flag": true)");
    RunUntil({"home is left", [] {
                  // Checked each time the condition is polled, so the cover and the lock have to
                  // hold all the way and home never shows or takes a tap.
                  EXPECT_TRUE(LayerController::IsCovered() && InputLock::IsLock());
                  return bool(Scene("LoginBonusScene"));
              }});
    EXPECT_EQ(CallsOf("currency/get"), productCalls);

    ArriveAt("LoginBonusScene");
    // The player comes straight from the bonus screen here. If the flag were obeyed again, the two
    // screens would send the player back and forth.
    GoHome(R"("login_bonus_flag": true)");
    EXPECT_TRUE(Scene("MyPageScene"));
}

TEST_F(MyPageSceneTest, NoFailureOfItsRequestsKeepsThePlayerOut) {
    // The banner comes first: once its picture is here, it is not asked for again.
    for (const std::string path : {"banners/summon.png", "mypage/get", "currency/get"})
        for (const Failure failure :
             {Failure::Refused, Failure::Fatal, Failure::ClosedConnection, Failure::BrokenJson}) {
            SCOPED_TRACE(fmt::format("{} {}", path, int(failure)));
            server.FailNext(path, failure);
            const bool isBanner = path.ends_with(".png");
            // Expects an error just for the cases that log one: a failed picture and a refusal
            // stay silent, so there the optional remains empty.
            std::optional<ExpectedError> logged;
            if (!isBanner && failure != Failure::Refused) logged.emplace(LoggedAt(failure));
            SetOutForHome();
            // Of the three requests, the home answer is the one that asks the player to retry; the
            // others are passed over.
            if (path == "mypage/get") TapLabel("リトライする");
            ArriveAt("MyPageScene");
            // When its picture fails, the summon banner is dropped and the story banner moves into
            // the middle.
            EXPECT_EQ(HomePart("NowImage").Get<Image>()->GetSprite()->Name(), isBanner ? "story" : "summon");
        }
}

TEST_F(MyPageSceneTest, OnASlowLineItWaitsForItsOwnAnswerAndForPicturesThatItLacks) {
    constexpr double answer = 4;
    HttpClient::SetDelay(answer);
    const auto visit = [&] {
        const double begin = Clock::RealTime();
        GoHome();
        EXPECT_EQ(ShownParts(), "Character Status Quest Event Banner area_town");
        return Clock::RealTime() - begin;
    };
    const double first = visit();
    // Below 12 seconds there is no room for three answers awaited one after another. The second
    // visit has its pictures already and saves one whole answer of 4 seconds, while the products
    // are asked for on both.
    EXPECT_LT(first, 3 * answer);
    EXPECT_NEAR(visit(), first - answer, 0.5);
    EXPECT_EQ(CallsOf("currency/get"), 2);
}

TEST_F(MyPageSceneTest, TheEventButtonChoosesTheQuestListsTabUntilTheNextLogin) {
    GoHome();
    Tap("Mypage/Quest/Base");
    Tap(HomePart("Event")); // Too late.
    ArriveAt("QuestScene");
    // The first tap has already chosen the way, so the second must not change the tab.
    EXPECT_EQ(QuestListMemory::Get().currentType, QuestType::Main);

    GoHome();
    Tap("Mypage/Event");
    ArriveAt("QuestScene");
    EXPECT_EQ(QuestListMemory::Get().currentType, QuestType::Event);

    // The tab is kept in global memory, so the return to the title has to reset it for the next
    // player.
    HttpErrorManager::BackToTitleScene();
    EXPECT_EQ(QuestListMemory::Get().currentType, QuestType::Main);
}

TEST_F(MyPageSceneTest, ABannerLeadsToItsSceneOrPageAndOtherwiseLeavesHomeUsable) {
    // The first three lead to no scene and do nothing. The address goes to the platform, and as
    // the list of opened pages is compared whole, it also shows that the others opened none.
    for (const std::string_view destination : {"", "Nowhere", "QuestBattle", "https://example.com/news"}) {
        GoHome(OneBanner(destination));
        Tap("Banner/Mask");
        StepSeconds(1);
        EXPECT_TRUE(Scene("MyPageScene") && PlayerMayAct()) << destination;
    }
    EXPECT_EQ(Platform::Asked().openedUrls, std::vector<std::string>{"https://example.com/news"});

    GoHome(OneBanner("Lottery"));
    Tap("Banner/Mask");
    EXPECT_TRUE(InputLock::IsLock());
    ArriveAt("LotteryScene");

    GoHome(OneBanner("PresentBox"));
    // Done after home has come up. The destination is known but its template is gone, so the
    // change of scene fails halfway, and the player must get control back.
    AssetLibrary::Unmount(*AssetLibrary::FindArchive("ab/builtin/scenes.ab"));
    const ExpectedError expected("PresentBoxScene has no template");
    Tap("Banner/Mask");
    RunUntil(PlayerMayAct());
}

TEST_F(MyPageSceneTest, TheFavouriteGreetsAndAnswersTapsAndTheMusicPlaysOn) {
    const SoundManager& sounds = CueSoundDriver::Get().Manager();
    GoHome();
    // The two group names differ in the first letter's case: music is in one, the favourite's
    // voice in the other.
    const auto music = sounds.PhrasesOfGroup("Mypage");
    const auto greeting = sounds.PhrasesOfGroup("mypage");
    ASSERT_EQ(music.size(), 1);
    ASSERT_EQ(greeting.size(), 1);
    Tap("Character/Touch");
    EXPECT_NE(sounds.PhrasesOfGroup("mypage").back(), greeting.back());
    EXPECT_TRUE(sounds.HasSheet("abunitchtika_voiceab"));

    Tap("Mypage/Quest/Base");
    ArriveAt("QuestScene");
    // The voice sheet is released on leaving home, while the music below keeps the very same
    // phrase, so it was not started anew.
    EXPECT_FALSE(sounds.HasSheet("abunitchtika_voiceab"));
    GoHome();
    EXPECT_EQ(sounds.PhrasesOfGroup("Mypage"), music);
}

TEST_F(MyPageSceneTest, ThePictureIsBlurredOnceWhileAllElseMoves) {
    GoHome();
    const Vec2 clouds = HomePart("mypagebgCloud").Get<Image>()->TextureRect().min;
    // Three pictures taken 25 frames apart. The blurred background is drawn through its filter
    // once and reused, although the clouds and the character have moved in between.
    for (int picture = 0; picture < 3; ++picture) {
        Step(25);
        Snapshot();
    }
    EXPECT_EQ(HomePart("mypagebg").Get<Filter>()->PassCount(), 1);

    // The clouds move by shifting the part of the texture that is shown, not the node itself.
    const Vec2 drift = HomePart("mypagebgCloud").Get<Image>()->TextureRect().min - clouds;
    EXPECT_NEAR(drift.x, -0.015, 1e-5);
    EXPECT_NEAR(drift.y, 0.015, 1e-5);
    EXPECT_NEAR(HomePart("Character").Scale().x, 1.01, 1e-3); // Near the top of the first breath.
}

TEST_F(MyPageSceneTest, TheMapFrameStaysWithoutAQuest) {
    GoHome(R"("current_quest": null)");
    EXPECT_FALSE(HomePart("Quest").IsActiveInTree());
    EXPECT_TRUE(HomePart("mapfrm").IsActiveInTree());
    // Opacity is checked too, since a frame that is active but faded out would pass the line
    // above.
    EXPECT_EQ(HomePart("mapfrm").Opacity(), 1);
}

} // namespace
} // namespace orvane::test
