#include "engine/base/Parsing.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "game/server/requests/GachaRequests.h"
#include "sample/server/Possessions.h"
#include "sample/server/gacha/GachaOffer.h"
#include "sample/server/gacha/GachaPool.h"
#include "tests/sample/server/ServerClient.h"

namespace orvane::test {
namespace {

using namespace api;
using CommonConstant::ERROR_CODE;
using CommonConstant::GACHA_TYPE;
using Payment = CommonConstant::GACHA_PAYMENT_TYPE;
using testing::ElementsAre;

constexpr int single = 101, eleven = 102, limited = 201, daily = 301, stepUp = 401, selectable = 501, startDash = 601,
              tutorial = 901;

class SampleGacha : public SampleServerTest {
protected:
    SampleGacha() { SetQuartz(1000, 1000); }

    void SetQuartz(int free, int paid) {
        server.Change(client.userId, [&](sample::Player& player, sample::Possessions) {
            player.freeQuartz = free;
            player.paidQuartz = paid;
            player.Area<sample::GachaLog>().seed = 1;
        });
    }
    GachaPlayRequest::ResponseParam Play(int id, int payment) { return client.Ask(GachaPlayRequest{{id, payment}}); }
    bool IsRefused(int id, int payment) { return client.Refusal(GachaPlayRequest{{id, payment}}) > 0; }
    // Nothing when the offer is not listed.
    std::optional<UserGacha> StateOf(int id) {
        for (const UserGacha& state : client.Ask(GachaGetRequest{}).user_gacha)
            if (state.gacha_id == id) return state;
        return std::nullopt;
    }
};

TEST_F(SampleGacha, AnOfferIsNewUntilThePlayerHasSeenTheList) {
    EXPECT_EQ(client.HeaderBar().gacha_new_flag, 1);
    client.Ask(GachaGetRequest{{.gacha_type = GACHA_TYPE::TUTORIAL}}); // Shows only the one offer.
    EXPECT_EQ(client.HeaderBar().gacha_new_flag, 1);
    client.Ask(GachaGetRequest{});
    EXPECT_EQ(client.HeaderBar().gacha_new_flag, 0);
    server.AdvanceTime(30 * 24 * hour - 8 * hour);
    EXPECT_EQ(client.HeaderBar().gacha_new_flag, 1) << "the next month's";
    client.Ask(GachaGetRequest{});
    EXPECT_EQ(client.HeaderBar().gacha_new_flag, 0) << "seen at 1:00 on the first";
}

TEST_F(SampleGacha, EachWayOfPayingTakesItsOwnMeansAndARefusalTakesNothing) {
    SetQuartz(3, 3);
    UserGachaGoods goods = Play(single, Payment::FREE).user_gacha_goods;
    EXPECT_EQ(std::pair(goods.quartz_free, goods.quartz_charge), std::pair(0, 1));
    goods = Play(single, Payment::TICKET_SINGLE).user_gacha_goods;
    EXPECT_EQ(goods.ticket_list.at(0).number, 0);
    EXPECT_EQ(goods.quartz_charge, 1);

    SetQuartz(49, 0);
    const std::string before = client.Belongings();
    EXPECT_EQ(client.Refusal(GachaPlayRequest{{eleven, Payment::FREE}}), ERROR_CODE::SHORT_CURRENCY);
    for (const auto& [id, payment] : {std::pair<int, int>{single, Payment::TICKET_SINGLE},
                                      {single, Payment::PAY},
                                      {single, Payment::BONUS},
                                      {eleven, Payment::TICKET_MULTI_11},
                                      {daily, Payment::PAY},
                                      {single, 0},
                                      {7, Payment::FREE}})
        EXPECT_TRUE(IsRefused(id, payment)) << id << " " << payment;
    EXPECT_EQ(client.Belongings(), before);
}

TEST_F(SampleGacha, ANewCharacterIsGivenOnceAndItsDuplicatesGoToThePresentBox) {
    std::set<int> owned{1011, 1021, 1031, 1041};
    int presents = client.HeaderBar().present_count;
    for (int play = 0; play < 3; ++play) {
        const auto answer = Play(eleven, Payment::FREE);
        ASSERT_EQ(answer.gacha_result.size(), 11);
        for (const GachaResult& result : answer.gacha_result) {
            const bool isNew = owned.insert(result.character_id).second;
            EXPECT_EQ(result.new_flag, isNew);
            EXPECT_EQ(result.user_character.character_id, isNew ? result.character_id : 0);
            EXPECT_EQ(result.overlap_item_list.empty(), isNew);
            presents += result.overlap_item_list.size();
        }
        EXPECT_EQ(answer.present_count, presents += answer.bonus_item_list.size());
    }
    EXPECT_GT(owned.size(), 4);
    EXPECT_EQ(server.PlayerWith(client.userId).characters.size(), owned.size());
}

TEST_F(SampleGacha, FivePaidPlaysEarnAFreeOne) {
    for (int play = 0; play < 5; ++play) {
        EXPECT_EQ(StateOf(eleven)->bonus_count, play);
        EXPECT_TRUE(IsRefused(eleven, Payment::BONUS));
        Play(eleven, Payment::FREE);
    }
    EXPECT_TRUE(StateOf(eleven)->bonus_gacha_flag);
    EXPECT_EQ(Play(eleven, Payment::BONUS).user_gacha_goods.quartz_free, 750);
    EXPECT_EQ(StateOf(eleven)->bonus_count, 0);
    EXPECT_TRUE(IsRefused(eleven, Payment::BONUS));
}

TEST_F(SampleGacha, TheDailyDrawComesBackAtFourInJapan) {
    Play(daily, Payment::FREE);
    server.AdvanceTime(19 * hour - 1);
    EXPECT_FALSE(StateOf(daily)->daily_gacha_flag);
    EXPECT_TRUE(IsRefused(daily, Payment::FREE));
    server.AdvanceTime(1);
    EXPECT_TRUE(StateOf(daily)->daily_gacha_flag);
    EXPECT_EQ(Play(daily, Payment::FREE).user_gacha_goods.quartz_free, 998);
}

TEST_F(SampleGacha, TheStepsGoRoundTwiceAndThenTheOfferEnds) {
    std::vector<int> balances;
    for (int play = 0; play < 6; ++play) {
        const UserGacha state = StateOf(stepUp).value();
        EXPECT_EQ(std::pair(state.step_loop_count, state.step_number), std::pair(play / 3, play % 3));
        balances.push_back(Play(stepUp, Payment::FREE).user_gacha_goods.quartz_free);
    }
    EXPECT_THAT(balances, ElementsAre(985, 955, 905, 890, 860, 810));
    EXPECT_FALSE(StateOf(stepUp));
    EXPECT_TRUE(IsRefused(stepUp, Payment::FREE));
}

TEST_F(SampleGacha, OnceQuartzIsSoldAnOfferMayTakeThatAlone) {
    const std::filesystem::path folder = Service<Folders>().persistent / "content";
    std::filesystem::create_directories(folder);
    std::filesystem::copy(Folders::Content() / "tables", folder / "tables", std::filesystem::copy_options::recursive);
    Files::Write(folder / "tables/gacha.tsv", "gacha_id\tgacha_type\tpool\tnumber\tpay_price\tstep_price_json\trounds\n"
                                              "301\t3\t1\t1\t1\t[]\t0\n"
                                              "401\t4\t3\t11\t15\t[15,30]\t1\n");
    TestServer shop{{.content = folder}};
    ServerClient buyer(shop.Port());
    buyer.Login();
    const auto setPaid = [&](int quartz) {
        shop.Change(buyer.userId, [&](sample::Player& player, auto) { player.paidQuartz = quartz; });
    };
    setPaid(0);
    EXPECT_EQ(buyer.Refusal(GachaPlayRequest{{daily, Payment::PAY}}), ERROR_CODE::SHORT_CURRENCY);
    setPaid(46);
    for (const auto& [id, left] : {std::pair(daily, 45), {stepUp, 30}, {stepUp, 0}})
        EXPECT_EQ(buyer.Ask(GachaPlayRequest{{id, Payment::PAY}}).user_gacha_goods.quartz_charge, left);
}

TEST_F(SampleGacha, APlayEarnsOnePickFromItsList) {
    for (const int id : {selectable, startDash}) {
        EXPECT_GT(client.Refusal(GachaSelectCharacterRequest{{id, 1051}}), 0);
        Play(id, Payment::FREE);
        EXPECT_TRUE(StateOf(id)->select_flag);
        EXPECT_TRUE(IsRefused(id, Payment::FREE)); // Or the pick would be lost.
        EXPECT_GT(client.Refusal(GachaSelectCharacterRequest{{id, 1021}}), 0);
        EXPECT_EQ(client.Ask(GachaSelectCharacterRequest{{id, 1051}}).gacha_result.character_id, 1051);
        EXPECT_GT(client.Refusal(GachaSelectCharacterRequest{{id, 1051}}), 0);
    }
    EXPECT_TRUE(StateOf(selectable)->select_gacha_flag);
    EXPECT_FALSE(StateOf(startDash));
}

TEST_F(SampleGacha, APickOfWhatHasLeftTheTablesKeepsNobodyFromTheNextPlay) {
    Play(selectable, Payment::FREE);
    const auto offers = client.Ask(GachaGetRequest{}).master_gacha;
    const auto choices = sample::RequireRow(offers, &MasterGacha::gacha_id, selectable).select_character_id_list;
    server.ChangeTables([&](sample::Tables& tables) {
        std::erase_if(tables.master.master_character, [&](const CacheMasterCharacter& character) {
            return std::ranges::count(choices, character.character_id) > 0;
        });
    });
    EXPECT_FALSE(StateOf(selectable)->select_flag);
    Play(selectable, Payment::FREE);
}

TEST_F(SampleGacha, TheTutorialsOfferIsListedApartAndFreeOnce) {
    EXPECT_FALSE(StateOf(tutorial));
    const auto offers = client.Ask(GachaGetRequest{{GACHA_TYPE::TUTORIAL}}).master_gacha;
    ASSERT_EQ(offers.size(), 1);
    EXPECT_EQ(Play(offers[0].gacha_id, Payment::FREE).user_gacha_goods.quartz_free, 1000);
    EXPECT_TRUE(IsRefused(tutorial, Payment::FREE));
}

TEST_F(SampleGacha, ALimitedOfferRunsForThePresentMonth) {
    server.SetTime(1'924'959'600 - 1); // The last second of 2030 in Japan.
    const MasterGacha offer = client.Ask(GachaGetRequest{}).master_gacha.at(1);
    EXPECT_EQ(offer.gacha_id, limited);
    EXPECT_EQ(offer.end_time, server.Time() + 9 * hour);
    EXPECT_EQ(offer.end_time + 1 - offer.start_time, 31 * 24 * hour);
}

// By character, as shares of 1.
std::map<int, double> RatesOnPage(std::string_view html) {
    std::map<int, double> rates;
    for (const std::string_view line : SplitAt(html, '\n')) {
        if (!line.starts_with("<tr id=\"c")) continue;
        const std::string_view upToPercent = line.substr(0, line.rfind('%'));
        rates[std::stoi(std::string(line.substr(9)))] =
            std::stod(std::string(upToPercent.substr(upToPercent.rfind('>') + 1))) / 100;
    }
    return rates;
}

TEST_F(SampleGacha, AHundredThousandDrawsOfEachOfferKeepTheRatesOfItsPage) {
    constexpr int draws = 100'000;
    const sample::Tables tables = sample::Tables::Load(Folders::Content() / "tables").value();
    std::mt19937 dice(1);
    for (const MasterGacha& offer : client.Ask(GachaGetRequest{}).master_gacha) {
        const auto page = client.Get(offer.lottery_rate_url.substr(server.AssetAddress().size()));
        ASSERT_EQ(page.status, 200);
        const auto row = std::ranges::find(tables[sample::gachas], offer.gacha_id, &sample::GachaRow::gacha_id);
        const sample::GachaPool pool(tables, *row);
        std::map<int, int> counts;
        for (int count = 0; count < draws; ++count) ++counts[pool.Draw(dice).character_id];

        const auto rates = RatesOnPage(page.body);
        EXPECT_EQ(rates.size(), counts.size());
        double sum = 0;
        for (const auto& [id, rate] : rates) {
            const double deviation = std::sqrt(rate * (1 - rate) / draws);
            EXPECT_NEAR(double(counts[id]) / draws, rate, 4 * deviation) << offer.gacha_id << " " << id;
            sum += rate;
        }
        EXPECT_NEAR(sum, 1, 1e-4);
    }
}

} // namespace
} // namespace orvane::test
