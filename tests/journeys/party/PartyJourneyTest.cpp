/*
 * Plays the party editor by touches against the sample server, and checks that the client's
 * parties, the server's and the texts on the screen agree. Describe turns a party into a short
 * line of master ids, which the expectations compare. ExpectTheServerAgrees first lets the pending
 * saves finish, so it can follow an edit directly. Some tests slow the server down or let it
 * refuse a save; the last one leaves the screen aside and sends random edits from PartyEdits
 * straight to PartySaves.
 */
#include "engine/base/Clock.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/World.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/screens/party/PartyEdits.h"
#include "game/screens/party/PartyListPanelController.h"
#include "game/screens/party/PartySaves.h"
#include "game/ui/button/ChangeButtonGroup.h"
#include "game/ui/dialog/Ask.h"
#include "tests/journeys/party/Parties.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>
#include <random>

namespace orvane::test {

namespace {

constexpr int tika = 1011, garo = 1021, jorn = 1041, lune = 1052, sai = 1061;

// Master ids: "main members / supports / guardian".
std::string Describe(const api::UserPartyQuest& party) {
    std::string text;
    // An empty list still leaves its slash, so a dissolved party reads "/ / 0", and one with a
    // leader and guardian 1 reads "1021 / / 1".
    for (const auto& list : {party.main_member_list, party.support_member_list}) {
        for (const auto& member : list) text += fmt::format("{} ", member.character_id);
        text += "/ ";
    }
    return text + std::to_string(party.guardian_id);
}

std::string Quest(int partyNo) {
    return Describe(*UserContainer::GetUserPartyQuest(partyNo));
}

class PartyJourney : public testing::Test {
protected:
    // All parties and everybody's party numbers.
    void ExpectTheServerAgrees() const {
        RunUntil(LineIsQuiet()); // Nobody waits for a save.
        const sample::Player player = journey.OnServer();
        for (const auto& party : player.questParties) EXPECT_EQ(Quest(party.party_no), Describe(party));
        for (const auto& party : player.pvpParties)
            EXPECT_EQ(Describe(*UserContainer::GetPvpUserPartyQuest(party.party_no)), Describe(party));
        // Who is in which party is written down twice, in the party and with the member. Comparing
        // both finds an exchange that moved somebody in the lists but left the old number behind.
        for (const auto& record : player.characters) {
            const auto held = UserContainer::GetCharacter(record.user_character_id);
            EXPECT_EQ(std::pair(held->QuestPartyNo(), held->PvpPartyNo()),
                      std::pair(record.quest_party_no, record.pvp_party_no));
        }
        for (const auto& record : player.guardians) {
            const auto held = UserContainer::GetGuardian(record.user_guardian_id);
            EXPECT_EQ(std::pair(held->QuestPartyNo(), held->PvpPartyNo()),
                      std::pair(record.quest_party_no, record.pvp_party_no));
        }
    }

    Journey journey{Start{.scene = "PartyScene", .prepare = PrepareForParties}};
};

TEST_F(PartyJourney, EditsAcrossPartiesAndFindsThemAgainAfterARestart) {
    PickMember("CharacterSmallFrame3", sai);
    RunUntil({"the new member speaks", [] { return IsSounding("voice:player:1061", "party"); }});
    // Sai was put into the third support slot, yet follows 1041 directly: the list keeps no gap
    // for the free slot between them.
    EXPECT_EQ(Quest(1), "1011 1021 1031 / 1041 1061 / 1");
    CalmPicture("party_editor");

    // Turns to party 2, which is still empty.
    Drag({0, 0}, {-300, 0});
    StepSeconds(0.5);
    CalmPicture("party_empty");
    // Without a leader a support slot opens no list; the main slots do, as the next pick shows.
    Tap("CharacterSmallFrame1");
    EXPECT_FALSE(Shown("CharacterList"));
    PickMember("CharacterFrame3", lune);
    PickGuardian(2);

    // Garo is second in party 1, so a question comes first. After the yes he and Lune change
    // places: party 2 gets 1021, and party 1 reads 1052 where he stood. The guardians 1 and 2
    // change places in the same way below.
    PickMember("CharacterFrame1", garo);
    RunUntil(Reads("編成元のパーティからは外れます"));
    AnswerWith("はい");
    PickGuardian(1);
    AnswerWith("はい");
    // The no must leave both parties as they are, so Jorn is still 1041 among the supports of
    // party 1.
    PickMember("CharacterFrame2", jorn);
    AnswerWith("いいえ");
    EXPECT_EQ(Quest(1), "1011 1052 1031 / 1041 1061 / 2");
    EXPECT_EQ(Quest(2), "1021 / / 1");

    Tap("TitleBaseMain");
    StepSeconds(0.5);
    EXPECT_EQ(TextOf("TitleBaseTitle"), "遠征戦パーティ");
    // Sai already serves in quest party 1, but no question comes, because each mode counts its
    // members apart. The second party stays open through the change of mode, so the pick lands in
    // the other mode's party 2, with 0 for no guardian.
    PickMember("CharacterFrame1", sai);
    ExpectTheServerAgrees();

    journey.Restart();
    PlayThroughFirstLoad();
    EXPECT_EQ(Quest(1), "1011 1052 1031 / 1041 1061 / 2");
    EXPECT_EQ(Quest(2), "1021 / / 1");
    EXPECT_EQ(Describe(*UserContainer::GetPvpUserPartyQuest(2)), "1061 / / 0");
}

TEST_F(PartyJourney, ADoubleTapOnAMemberOnlyOpensTheList) {
    const std::string before = Quest(1);
    for (const char* slot : {"CharacterFrame2", "CharacterFrame3"}) {
        // The point is taken before the list opens, so that the second tap hits the same spot
        // three steps later, whatever lies there by then.
        const Vec2 point = MiddleOf(*World::Current().FindActive(slot));
        Tap(slot);
        Step(3);
        Tap(point);
        StepSeconds(1);
        EXPECT_TRUE(Shown("CharacterList"));
        EXPECT_EQ(Quest(1), before);
        Tap("BackButton");
        RunUntil(Gone("CharacterList"));
    }
}

TEST_F(PartyJourney, LeadersAreProtectedAndOnlyTheAskedPartyIsDissolved) {
    EXPECT_FALSE(Works("DissolutionButton"));
    // Picking the one who already stands in the slot means taking them out, which the leader of
    // party 1 may not be.
    PickMember("CharacterFrame1", tika);
    RunUntil(Reads("パーティ1のリーダーを外すことはできません。"));
    AnswerWith("ＯＫ");

    Tap("Order2");
    PickMember("CharacterFrame1", lune);
    PickMember("CharacterSmallFrame1", sai);
    // Lune already leads this party, so moving her to its second slot would leave the first one
    // without a leader.
    PickMember("CharacterFrame2", lune);
    RunUntil(Reads("パーティ2のリーダーをそのまま"));
    AnswerWith("ＯＫ");

    Tap("Order3");
    // Lune is the only main member of party 2. Sai in its support cannot keep it alive, so it
    // reads "/ / 0" after the yes, and he is out of it too.
    PickMember("CharacterFrame1", lune);
    RunUntil(Reads("パーティ2が解散されてしまいます"));
    AnswerWith("はい");
    EXPECT_EQ(Quest(2), "/ / 0");
    ExpectTheServerAgrees();

    Tap("DissolutionButton");
    CalmPicture("party_dissolve");
    // A drag while the question is open must not turn the page. If it did, the yes could reach
    // another party than party 3, for which it was asked.
    Drag({-600, 0}, {600, 0});
    StepSeconds(0.5);
    AnswerWith("はい");
    EXPECT_EQ(Quest(3), "/ / 0");
    EXPECT_EQ(Quest(1), "1011 1021 1031 / 1041 / 1");
    EXPECT_FALSE(Works("DissolutionButton"));
    ExpectTheServerAgrees();
}

TEST_F(PartyJourney, TheFirstPartyIsNeverLeftWithoutItsOnlyMember) {
    // Both picks go to the second slot: picking Garo again takes him out, 1031 moves up into his
    // place and is taken out the same way.
    for (const int other : {garo, 1031}) PickMember("CharacterFrame2", other);
    Tap("Order2");
    // Tika is now the only main member of party 1, so she may not leave it for party 2, even
    // though Jorn is still its support.
    PickMember("CharacterFrame1", tika);
    RunUntil(Reads("パーティ1のリーダーをこのパーティに入れる事はできません。"));
    CalmPicture("party_first_leader");
    AnswerWith("ＯＫ");
    EXPECT_EQ(Quest(1), "1011 / 1041 / 1");
}

TEST_F(PartyJourney, AProposalIsSavedOnlyWhenItIsTaken) {
    const std::string attack = TextOf("PartyInfoPanel/TotalAttackValue");
    // Goes as far as the question whether to take the proposal, and leaves the answer to the test.
    const auto propose = [] {
        Tap("RecommendButton");
        Tap("ParamSelectPanel/Atk");
        Tap("AttributeLightPanel");
        CalmPicture("party_auto_policy");
        Tap("PartySqueezePanel/OkButton");
        RunUntil(Reads("自動編成確認"));
    };
    propose();
    CalmPicture("party_auto_preview");
    // Neither this drag over the preview nor the cancel may change the party or send a save.
    Drag({0, 0}, {-300, 0});
    Tap("RecommendPartyInfoPanel/CancelButton");
    EXPECT_EQ(TextOf("PartyInfoPanel/TotalAttackValue"), attack);
    EXPECT_EQ(CountCalls(journey.Server(), "party/update"), 0);

    propose();
    const std::string promised = TextOf("RecommendPartyInfoPanel/TotalAttackValue");
    StepSeconds(0.5);
    const Vec2 decision = MiddleOf(*World::Current().FindActive("DecisionButton"));
    Tap(decision);
    StepSeconds(0.2);
    // The second tap of a hasty player must not start another proposal; the text of the automatic
    // choice would then still be readable below.
    Tap(decision); // Here the recommend button comes back.
    StepSeconds(1);
    EXPECT_FALSE(Reads("自動編成"));
    EXPECT_EQ(TextOf("PartyInfoPanel/TotalAttackValue"), promised);
    // The proposal orders the party's own members anew as well: 1011, the leader until now, ends
    // as the last support.
    EXPECT_EQ(Quest(1), "1062 1061 1041 / 1052 1032 1011 / 1");
    ExpectTheServerAgrees();
    // Counted only after ExpectTheServerAgrees, when the line is quiet, so that a second save
    // still under way could not be missed. The cancelled proposal and the double tap must add
    // none.
    EXPECT_EQ(CountCalls(journey.Server(), "party/update"), 1);
}

TEST_F(PartyJourney, ListsAndDetailsOpenOverTheEditorAndBackClosesThemFirst) {
    Tap("ListCmnButton");
    CalmPicture("party_list");
    Tap("PartylistPanel/CloseButton");

    Tap("PartyInfoPanel/SkillButton");
    CalmPicture("party_skills");
    Tap("CharacterSkill1/SPAttackSkillIcon/IconButton2");
    EXPECT_EQ(TextOf("SkillPopupA/SkillName"), "暁の十二連鐘 Lv.1");
    CalmPicture("party_skills_popup");
    Tap(Vec2{0, -300});
    Tap("Support/IconButton1");
    CalmPicture("party_skills_support");
    Tap(Vec2{-300, 0});
    EXPECT_FALSE(Shown("Support/IconButton2"));
    TapLabel("パーティ編成へもどる");

    const int attack = std::stoi(TextOf("PartyInfoPanel/TotalAttackValue"));
    // Holding a slot opens the detail instead of the list. The level gained there must show in the
    // party's total as soon as the detail is closed.
    Hold("CharacterFrame2");
    Tap("ExpValueUpButton");
    Tap("AllSelectButton");
    Tap("CharacterLevelUpPanel/OkButton");
    Tap("DetailStage/BackButton");
    EXPECT_GT(std::stoi(TextOf("PartyInfoPanel/TotalAttackValue")), attack);
    Hold("GuardianFrame");
    Tap("DetailStage/BackButton");

    Tap("CharacterFrame2");
    CalmPicture("party_picker");
    Tap("BackButtonArea/BackButton");
    // The first back only closes the list, and only the second leaves the editor for MyPageScene.
    EXPECT_FALSE(Shown("CharacterList") || Reads("キャラ一覧"));
    Tap("BackButtonArea/BackButton");
    ArriveAt("MyPageScene");
}

TEST(PartyScene, ProposesNothingWhenNobodyIsFree) {
    const Journey journey(Start{.scene = "PartyScene"});
    // Without PrepareForParties the player's four characters all stand in party 1, which leaves
    // nobody for party 2.
    Tap("Order2");
    Tap("RecommendButton");
    RunUntil(Reads("未編成のキャラクターがいないため"));
    Tap("OkButton");

    Tap("Order1"); // Its own members can be ordered anew.
    Tap("RecommendButton");
    RunUntil(Shown("PartySqueezePanel"));
}

TEST(PartyScene, LoadsTheArchiveOfAGuardianOfWhichItHearsOnlyNow) {
    Journey journey(Start{});
    // The player gets the second guardian only after the client has started, so the editor is the
    // first to hear of it.
    journey.ChangeOnServer(PrepareForParties);
    JumpTo("PartyScene");
    // Stops here if the second guardian is missing, since the loop below would pass with the first
    // alone.
    ASSERT_EQ(UserContainer::GetGuardianList().size(), 2u);
    // The detail takes the icons of the abilities from it without waiting.
    for (const auto& guardian : UserContainer::GetGuardianList())
        EXPECT_TRUE(
            AppAssetManager::GetAsset<Sprite>(guardian->ResourcePath(), guardian->GetGearAbility(0).ResourcePath()));
}

TEST_F(PartyJourney, ARefusedSaveIsToldAndBringsTheServersPartiesBack) {
    const FailuresMayCome inTheLog;
    const std::string before = TextOf("CharacterFrame2/NameText");
    // If the slot already showed Lune, her name would stay with or without a refusal, and the test
    // would prove nothing.
    ASSERT_NE(before, "ルネ");
    journey.Server().FailNext("party/update", Failure::Refused);
    PickMember("CharacterFrame2", lune);
    RunUntil(Reads("エラー"));
    Tap("OkButton");
    EXPECT_EQ(TextOf("CharacterFrame2/NameText"), before);
    ExpectTheServerAgrees();
}

TEST_F(PartyJourney, TheServersPartiesDoNotComeBackUnderAnOpenDialog) {
    const FailuresMayCome inTheLog;
    journey.Server().FailNext("party/update", Failure::Refused);
    PickMember("CharacterFrame2", lune);
    // The notice is opened before the refusal has been dealt with. While it is open, no party/get
    // may be sent; only after it is closed does the error dialog come, and then the server's
    // parties.
    ShowNotice({.text = "確認中"});
    const int fetched = CountCalls(journey.Server(), "party/get");
    StepSeconds(2);
    EXPECT_EQ(CountCalls(journey.Server(), "party/get"), fetched);
    Tap("OkButton");
    RunUntil(Reads("処理に失敗しました。"));
    Tap("OkButton");
    ExpectTheServerAgrees();
}

TEST_F(PartyJourney, EditsGoOnWhileTheSavesFollowInOrder) {
    journey.SlowDown(4);
    // The three edits together must take less time than the four seconds by which the server is
    // slowed down. At that point just the first save has been sent; the other two wait and go out
    // as one.
    const double begin = Clock::RealTime();
    PickMember("CharacterFrame2", lune);
    PickMember("CharacterSmallFrame1", garo);
    PickMember("CharacterFrame2", sai);
    EXPECT_LT(Clock::RealTime() - begin, 4) << "The screen waits for the server.";
    EXPECT_EQ(CountCalls(journey.Server(), "party/update"), 1);
    Tap("BackButtonArea/BackButton");
    RunUntil({"all are sent", [] { return !Service<PartySaves>().AreDue(); }});
    EXPECT_EQ(CountCalls(journey.Server(), "party/update"), 2); // The last says what the second did.
    ArriveAt("MyPageScene");
    ExpectTheServerAgrees();
}

// The first of two saves is refused when the second edit is already made. Both are sent, as the
// count of two shows, and whatever the server made of them, the client must end with the same
// parties.
TEST_F(PartyJourney, ARefusalAmongSeveralSavesBringsTheServersPartiesBack) {
    const FailuresMayCome inTheLog;
    journey.SlowDown(4);
    journey.Server().FailNext("party/update", Failure::Refused);
    PickMember("CharacterFrame2", lune);
    PickMember("CharacterSmallFrame2", sai);
    Tap("BackButtonArea/BackButton"); // Nobody is left on the screen to hear of it.
    RunUntil(Reads("処理に失敗しました。"));
    Tap("OkButton");
    EXPECT_EQ(CountCalls(journey.Server(), "party/update"), 2);
    ExpectTheServerAgrees();
}

TEST_F(PartyJourney, TheOtherModeNeverShowsAPartyThatThePlayerLacks) {
    UserContainer::SetPvpPartyMax(2);
    // Party 5 of the quest mode has no counterpart among two parties, so the change of mode has to
    // end on the last one there is, Order2.
    Tap("Order5");
    Tap("TitleBaseMain");
    StepSeconds(0.5);
    EXPECT_EQ(World::Current().FindActive("Order2")->Get<ChangeButton>()->NowChangeType(),
              ChangeButton::ChangeType::TypeB);
    EXPECT_FALSE(Works("Order3") || Shown("RightButton"));

    Tap("ListCmnButton");
    RunUntil(Reads("遠征戦パーティ一覧"));
    EXPECT_FALSE(Reads("パーティ3") || Reads("既に配置済です"));
    // Adds a row by hand to prove that the words can appear at all. Otherwise the check above
    // would also pass if the text had merely been changed.
    PartyListPanelController::AddRow(*World::Current().FindActive("ScrollView/Content"), PartyEdits(), 0, true);
    EXPECT_TRUE(Reads("既に配置済です"));
}

// The client sends one party, and the server works out the other: both must come to the same, also when quick edits
// are sent as one.
TEST_F(PartyJourney, ClientAndServerAgreeAfterRandomEdits) {
    // The fixed seed repeats the same edits in every run, so the round in the trace leads back to
    // the same step.
    std::mt19937 random(13);
    const auto characters = UserContainer::GetCharacterList();
    const auto guardians = UserContainer::GetGuardianList();
    PartyEdits edits;
    int exchanges = 0;
    int index = 0;
    // Stops at the first round that fails, because later ones would only repeat a difference that
    // is already there.
    for (int round = 0; round < 300 && !HasFailure(); ++round) {
        SCOPED_TRACE(round);
        if (random() % 3 == 0) {
            edits.SetQuestMode(random() % 4 != 0);
            index = random() % 3;
        }
        // Slots 0 to 5 are members, 6 is the guardian and 7 a proposal. A party without a leader
        // only gets the three main slots, as in the editor.
        const int slot = random() % (edits.HasLeader(index) ? 8 : 3);
        const std::int64_t picked = characters[random() % characters.size()]->UserCharacterId();

        using Verdict = PartyEdits::Verdict;
        if (slot == 7) {
            edits.Adopt(index, edits.Propose(index, PartyData::OrderType::Spd, PartyData::Attribute::Water));
        } else if (slot == 6) {
            edits.SetGuardian(index, guardians[random() % guardians.size()]->UserGuardianId());
        } else if (const Verdict verdict = edits.Judge(index, slot, picked); verdict == Verdict::Remove) {
            // The verdicts that ask something on the screen are taken here as answered with yes,
            // and counted as exchanges. Those not named change nothing, though a save is still
            // added.
            edits.RemoveCharacter(index, slot);
        } else if (verdict == Verdict::Place || verdict == Verdict::AskToLeave || verdict == Verdict::AskToDissolve) {
            exchanges += verdict != Verdict::Place;
            edits.SetCharacter(index, slot, picked);
        }
        Service<PartySaves>().Add(edits.SaveRequest(index), edits.WasExchange());
        // Compares in only about one round of three, since each comparison waits for all saves. In
        // between they can pile up and be sent as one.
        if (random() % 3 == 0) ExpectTheServerAgrees();
        ASSERT_TRUE(edits.HasLeader(0));
    }
    // These two bounds keep the test from passing idly: enough edits must have touched a second
    // party, and the 300 added saves must have led to clearly fewer calls.
    EXPECT_GT(exchanges, 50);
    EXPECT_LT(CountCalls(journey.Server(), "party/update"), 280);
}

} // namespace

} // namespace orvane::test
