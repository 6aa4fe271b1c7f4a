// The gacha top itself: its list, its banners, and offers that the sample tables never make.

#include "engine/data/Json.h"
#include "engine/draw/Skeleton.h"
#include "game/screens/gacha/top/BannerController.h"
#include "game/screens/gacha/top/LotteryBaseController.h"
#include "game/screens/gacha/top/LotteryGachaPanels.h"
#include "game/server/CommonConstant.h"
#include "game/server/requests/GachaRequests.h"
#include "game/ui/Button.h"
#include "game/ui/layers/LayerController.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Gacha.h"
#include "tests/support/Road.h"
#include "tests/support/Strip.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using CommonConstant::GACHA_TYPE;
using Payment = CommonConstant::GACHA_PAYMENT_TYPE;

// The result is dereferenced at once, so the path must name a node that is active now. Where
// absence is a possible outcome, the tests ask Shown or Gone instead.
Node& Active(std::string_view path) {
    return *World::Current().FindActive(path);
}

// Asks the controller and not the scrolled list, so a test can compare the two.
int CurrentGroup() {
    return World::Current().Scene().GetBelow<LotteryBaseController>()->CurrentGachaGroup();
}

int ShownCharacter() {
    return Active("BannerController").Get<BannerController>()->GetCurrentCharacterId();
}

// Members that are not named here keep their defaults. A test that needs more, such as step_list,
// sets it on the returned offer before it goes into an answer.
api::MasterGacha Offer(int id, int type, int group, int number, std::vector<api::MasterPaymentGacha> prices) {
    return {.gacha_id = id,
            .resource_path = "ab/gacha/gacha_limited.ab",
            .gacha_type = type,
            .gacha_group = group,
            .number = number,
            .payment_list = std::move(prices)};
}

// The answer has to be queued before the jumps, because entering LotteryScene is what asks for it.
// The way round by MyPageScene makes that a fresh entry, as the journey already stands at the
// gacha top.
void Revisit(Journey& journey, const api::GachaGetRequest::ResponseParam& answer) {
    journey.Server().AmendNext("gacha/get", ToJson(answer));
    JumpTo("MyPageScene");
    JumpTo("LotteryScene");
}

TEST(GachaTop, TheListSnapsToTheNearestSlotAndShowsThatGroup) {
    Journey journey(AtGachaTop({}));
    RunUntil(ScreenIsUncovered());
    const Handle<Node> content = Active("GachaListScrollView/Content");
    const Vec2 frame = Active("SelectFrm").WorldPosition();
    // Each row starts where the one before came to rest, so their order matters. Slots are 130
    // apart: from 273 a drag of 57 reaches 330 and falls back to 273, while 67 reaches 340, past
    // the midpoint 338, and goes on to 403. Then 403 - 200 = 203 and 663 + 400 = 1063 overshoot
    // the end slots, which hold the list at 273 and 923. Only the first row spells out the tuple,
    // and the others take their type from it.
    for (const auto& [way, y, group] :
         {std::tuple{57.f, 273.f, 6}, {67, 403, 2}, {-200, 273, 6}, {400, 663, 3}, {400, 923, 5}}) {
        // The drag is centred on the frame: for 67 it runs from 33.5 on one side to 33.5 on the
        // other.
        Press(frame - Vec2{0, way / 2});
        MoveTo(frame + Vec2{0, way / 2});
        Release();
        StepSeconds(0.5);
        EXPECT_EQ(content->Position().y, y);
        EXPECT_EQ(CurrentGroup(), group);
        // Ties the scrolled list to the frame: the chosen group's own cell must stand exactly in
        // it.
        EXPECT_EQ(content->Child(std::to_string(group))->WorldPosition(), frame);
    }
    Tap("Content/4");
    EXPECT_EQ(content->Position().y, 793);
    EXPECT_EQ(content->Child("5")->Position().x, 0);
    // One notch goes one slot back, from group 4 at 793 to group 3, whose slot was 663 above.
    TurnWheel(*content->Child("4"), 1);
    EXPECT_EQ(CurrentGroup(), 3);
}

TEST(GachaTop, BannersTakeTurnsAndBeginAnewWhenTheirGroupComesBack) {
    Journey journey(AtGachaTop({}));
    ChooseGroup(GachaGroup::Normal);
    // Just short of the first change, so 1011 still shows. The change falls within the strip that
    // is filmed next, which is why the loop below begins at 1021.
    StepSeconds(3.9);
    EXPECT_EQ(ShownCharacter(), 1011);
    Strip({.area = Active("Banner").WorldRect()}).Film(8, 4).Save("gacha_banner_slides");
    // The turn is 1011, 1021, 1062 and round again. The loop also steps after its last check, so
    // it ends on 1062 and not on 1021.
    for (const int character : {1021, 1062, 1011, 1021}) {
        EXPECT_EQ(ShownCharacter(), character);
        StepSeconds(4.7);
    }
    Tap("Content/1"); // It is current already.
    EXPECT_EQ(ShownCharacter(), 1062);
    // Only leaving the group and coming back starts the turn again at 1011; the tap on the current
    // group above left it at 1062.
    ChooseGroup(GachaGroup::Daily);
    ChooseGroup(GachaGroup::Normal);
    EXPECT_EQ(ShownCharacter(), 1011);
    EXPECT_TRUE(Shown("Banner1") && Shown("Banner2") && Gone("Banner3"));
}

TEST(GachaTop, ABannersFigureAnswersTapsAndItsButtonsShowTheCharacterAndTheRates) {
    Journey journey(AtGachaTop({}));
    ChooseGroup(GachaGroup::Step);
    const Handle<Skeleton> figure = Active("Banner1").GetBelow<Skeleton>();
    EXPECT_EQ(figure->SkinName(), "weapon_1");
    // This lands 130 units beside the middle and must miss, so the figure goes on waiting.
    Tap(MiddleOf(figure->GetNode()) + Vec2{130, 0});
    EXPECT_EQ(figure->AnimationName(), "wait");
    // Four motions follow each other tap by tap, and the fifth tap comes round to the first.
    for (const char* motion : {"standby", "damage", "attack", "win", "standby"}) {
        Tap(figure->GetNode());
        EXPECT_EQ(figure->AnimationName(), motion);
    }
    // No tap is needed for this: a motion that has played out gives way to waiting.
    RunUntil({"the figure waits again", [&] { return figure->AnimationName() == "wait"; }});

    Tap("LotteryDetailButton");
    StepSeconds(1);
    Picture("gacha_rates");
    EXPECT_EQ(CountCalls(journey.Server(), "gacha_rates_401"), 1);
    EXPECT_EQ(LabelOf(Active("HeaderPlate")), "ステップアップ召喚");
    Tap("CloseButton");

    Tap("CharaDetailButton");
    RunUntil(Reads("蒼海の羅針"));
    StepSeconds(1);
    Picture("gacha_banner_detail");
    EXPECT_TRUE(Gone("LotteryBasePanel"));
    // The detail takes the place of the base panel, so it has to be closed before the step-up
    // button can be tapped.
    Tap("CharacterDetailPanel/BackButton");
    Tap("StepUpButton");
    RunUntil(Reads("クォーツが足りません"));
}

TEST(GachaTop, EachOfTwoLimitedGroupsSellsItsOwnOfferAtThePriceThatIsCharged) {
    Journey journey(AtGachaTop({}));
    // Group 3 has two limited offers and group 1 has one, with different prices, so a panel that
    // read the other group's offer would show a wrong number. The player holds 7 bought quartz and
    // one ticket.
    Revisit(journey,
            {.master_gacha = {Offer(31, GACHA_TYPE::LIMITED, 3, 1,
                                    {{.payment_type = Payment::FREE, .price = 9},
                                     {.payment_type = Payment::PAY, .price = 4}}),
                              Offer(11, GACHA_TYPE::LIMITED, 1, 1,
                                    {{.payment_type = Payment::PAY, .price = 6},
                                     {.payment_type = Payment::TICKET_SINGLE, .goods_id = 1, .price = 1}}),
                              Offer(32, GACHA_TYPE::LIMITED, 3, 11, {{.payment_type = Payment::FREE, .price = 90}})},
             .user_gacha_goods = {.quartz_charge = 7, .ticket_list = {{.goods_id = 1, .number = 1}}}});
    EXPECT_EQ(CurrentGroup(), 3);
    EXPECT_TRUE(Gone("PeriodText"));
    EXPECT_TRUE(Active("Panel3").Get<LotteryGachaControllerBase>()->CanDisplay());
    Tap("GachaButton");
    EXPECT_TRUE(Reads("クォーツ4個を消費")); // 7 are too few for the higher price.
    TapLabel("キャンセル");

    Tap("Content/1");
    EXPECT_TRUE(Gone("MultiGachaButton")); // The group has no such offer, and the other's is not its to sell.
    Tap("GachaButton");
    // This offer can be paid with the ticket or with quartz, and the quartz button must name group
    // 1's own 6, not the 4 or 9 of group 3.
    EXPECT_EQ(LabelOf(Active("QuartzButton/QuartzCharge")), "6");
}

TEST(GachaTop, OffersThatCannotBeBoughtOrShownLeaveAWorkingScreen) {
    Journey journey(AtGachaTop({}));
    // Its one step, together with the step_number of 1 in user_gacha below, leaves the player no
    // further step to buy.
    api::MasterGacha pastItsSteps = Offer(2, GACHA_TYPE::STEP, 2, 11, {{.payment_type = Payment::PAY, .price = 5}});
    pastItsSteps.step_list = {{1, 5}};
    api::MasterGacha unknown = Offer(4, 77, 4, 1, {});
    unknown.resource_path = "";
    // Has to exist before the visit, since the message comes while the offers are being shown.
    const ExpectedError error("召喚バナーのアセットバンドルがありませんでした");
    // 100 quartz cover the prices of 1 and 5, so a lack of quartz cannot be what disables the
    // buttons.
    Revisit(journey, {.master_gacha = {Offer(1, GACHA_TYPE::DAILY, 1, 1, {{.payment_type = Payment::PAY, .price = 1}}),
                                       pastItsSteps, Offer(3, GACHA_TYPE::SELECT, 3, 1, {}), unknown},
                      .user_gacha = {{.gacha_id = 2, .step_number = 1}},
                      .user_gacha_goods = {.quartz_charge = 100}});
    // Each round ends by tapping the next group, so the loop leaves group 4, the unknown type, as
    // the current one.
    for (int group = 1; group <= 3; ++group) {
        const auto panel = Active(fmt::format("Panel{}", group)).Get<LotteryGachaControllerBase>();
        for (const Handle<Button>& button : panel->GetNode().GetAllBelow<Button>())
            EXPECT_FALSE(button->IsInteractable()) << button->Describe();
        EXPECT_EQ(panel->CanDisplay(), group == 1);
        // Called directly, even for the two panels that say they cannot be displayed, to see that
        // it copes with an offer it cannot sell.
        panel->OnShow();
        EXPECT_EQ(bool(Shown("TicketPanel")), group == 1);
        Tap(fmt::format("Content/{}", group + 1));
    }
    EXPECT_TRUE(Shown("Dummy") && Gone("Panel3"));
}

TEST(GachaTop, ElevenDrawsNameTheirPriceInTicketsWhereTheyTakeThem) {
    Journey journey(AtGachaTop({}));
    const std::vector<api::MasterPaymentGacha> prices{{.payment_type = Payment::FREE, .price = 50},
                                                      {.payment_type = Payment::TICKET_MULTI_11, .price = 2}};
    Revisit(journey, {.master_gacha = {Offer(1, GACHA_TYPE::NORMAL, 1, 11, prices),
                                       Offer(2, GACHA_TYPE::LIMITED, 2, 11, prices)}});
    // The same prices appear under different labels by gacha type. Both must end in 2, the price
    // in tickets, and the 50 quartz would fail that.
    for (const auto& [group, price] : {std::pair{1, "ElevenTicketText"}, {2, "MultiTicketPrice"}}) {
        Tap(fmt::format("Content/{}", group));
        RunUntil(ScreenIsUncovered());
        StepSeconds(0.8);
        EXPECT_TRUE(LabelOf(Active(price)).ends_with("2"));
        Picture(fmt::format("gacha_top_ticket_price_{}", group));
    }
}

TEST(GachaTop, ElevenDrawsForOrdinaryTicketsNameThoseWhereverTheyAreOffered) {
    Journey journey(AtGachaTop({}));
    // Both ways to pay are open: 60 free quartz against 50, and 12 tickets against 10. The dialog
    // therefore has to show the ticket price and the number held side by side.
    Revisit(journey, {.master_gacha = {Offer(1, GACHA_TYPE::NORMAL, 1, 11,
                                             {{.payment_type = Payment::FREE, .price = 50},
                                              {.payment_type = Payment::TICKET_SINGLE, .goods_id = 1, .price = 10}})},
                      .user_gacha_goods = {.quartz_free = 60, .ticket_list = {{.goods_id = 1, .number = 12}}}});
    RunUntil(ScreenIsUncovered());
    const auto spriteOf = [](std::string_view part) { return Active(part).Get<Image>()->GetSprite()->Name(); };
    EXPECT_EQ(spriteOf("ElevenTicketIcon"), "cmnicn_lotteryticket");
    Tap("ElevenButton");
    StepSeconds(1);
    Picture("gacha_eleven_for_tickets");
    EXPECT_EQ(LabelOf(Active("TicketButton/TicketCharge")), "10");
    EXPECT_EQ(LabelOf(Active("TicketNumber")), "12");
    EXPECT_EQ(spriteOf("TicketButtonIcon"), "cmnicn_lotteryticket");
}

TEST(GachaTop, ADrawForBoughtQuartzSendsNobodyToCollectRewards) {
    Journey journey(AtGachaTop({}));
    // 60 free quartz would cover a price of 50, but the only payment is PAY, for which free quartz
    // does not count.
    Revisit(journey,
            {.master_gacha = {Offer(1, GACHA_TYPE::NORMAL, 1, 11, {{.payment_type = Payment::PAY, .price = 50}})},
             .user_gacha_goods = {.quartz_free = 60}});
    RunUntil(ScreenIsUncovered());
    Tap("ElevenButton");
    StepSeconds(1);
    Picture("gacha_bought_quartz_only");
    EXPECT_TRUE(Reads("有償クォーツが足りません") && !Reads("報酬で集めましょう"));
}

TEST(GachaTop, ADrawForTicketsAloneAsksForTickets) {
    Journey journey(AtGachaTop({}));
    // No quartz payment is offered at all, so the 60 free quartz below must neither be shown as a
    // price nor be named as what is lacking.
    const std::vector<api::MasterPaymentGacha> ticket = {{.payment_type = Payment::TICKET_SINGLE, .price = 1}};
    Revisit(journey,
            {.master_gacha = {Offer(1, GACHA_TYPE::NORMAL, 1, 1, ticket), Offer(2, GACHA_TYPE::NORMAL, 1, 11, ticket)},
             .user_gacha_goods = {.quartz_free = 60}});
    RunUntil(ScreenIsUncovered());
    Picture("gacha_top_tickets_only");
    EXPECT_TRUE(Shown("OneTicketText") && Shown("ElevenTicketText"));
    EXPECT_TRUE(Gone("OneQuartz") && Gone("ElevenQuartz") && Gone("ElevenOr"));
    Tap("OneButton");
    StepSeconds(1);
    Picture("gacha_tickets_only");
    EXPECT_TRUE(Reads("チケットが足りません") && !Reads("クォーツが足りません"));
}

TEST(GachaTop, WithoutAnAnswerItSaysSoAndLeadsHome) {
    Journey journey(Start{});
    // Set before the tap, because the request goes out on entering the scene.
    journey.Server().FailNext("gacha/get", Failure::Refused);
    Tap("LotteryButton");
    ArriveAt("LotteryScene");
    RunUntil(ScreenIsUncovered());
    Picture("gacha_top_empty");
    // With no offers there is no group to choose, and the controller must say so with its own
    // value while the way back still works.
    EXPECT_EQ(CurrentGroup(), LotteryBaseController::noGroup);
    EXPECT_TRUE(Shown("NoOffers"));
    Tap("BackButton");
    ArriveAt("MyPageScene");
}

} // namespace
} // namespace orvane::test
