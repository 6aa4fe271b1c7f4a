// Every request against requests.json, which holds what the game server speaks: for each path a `request` and an
// `answer`. A record is spelt out where it first appears, and later only hinted at. The file is the reference, so it is
// never written from the structs.

#include "engine/data/Json.h"
#include "engine/data/JsonValue.h"
#include "game/framework/Boot.h"
#include "game/framework/http/Http.h"
#include "game/server/ApiSession.h"
#include "game/server/Send.h"
#include "game/server/requests/AccountRequests.h"
#include "game/server/requests/BattleRequests.h"
#include "game/server/requests/CharacterRequests.h"
#include "game/server/requests/CurrencyRequests.h"
#include "game/server/requests/FriendRequests.h"
#include "game/server/requests/GachaRequests.h"
#include "game/server/requests/GuardianRequests.h"
#include "game/server/requests/ItemRequests.h"
#include "game/server/requests/MapRequests.h"
#include "game/server/requests/MasterRequests.h"
#include "game/server/requests/MultiRequests.h"
#include "game/server/requests/NovelRequests.h"
#include "game/server/requests/PartyRequests.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/server/requests/PvpRequests.h"
#include "game/server/requests/QuestRequests.h"
#include "game/server/requests/RewardRequests.h"
#include "game/server/requests/WeaponRequests.h"
#include "tests/support/ScriptedServer.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

#include <fstream>
#include <set>
#include <sstream>

namespace orvane::api {
namespace {

// One of a request's two records.
struct Side {
    // Hides the record's type behind two plain pointers, so that requests with different records
    // fit into one table. The lambda captures nothing and can therefore become a function pointer.
    template <class Record> static Side Of() {
        return {&shapeOf<Record>, [](std::string_view json) { return ToJson(FromJson<Record>(json).value()); }};
    }

    const Shape* shape;
    // Throws when the JSON cannot be read as the record at all, which the test with the wrong
    // kinds relies on.
    std::string (*readAndWrite)(std::string_view json);
};

// One request without its type. The tests walk through these and feed them JSON from the samples.
struct Call {
    std::string_view path;
    Side request;
    Side answer;
    void (*send)(std::string_view param, std::string& answer);
};

// `answer` is written when it has come.
template <class Request> void SendAs(std::string_view param, std::string& answer) {
    // The callback keeps a reference to `answer`, so the string must outlive the exchange.
    // Parameters that cannot be read throw before anything is sent.
    Send(Request{FromJson<typename Request::RequestParam>(param).value()},
         [&answer](const auto& content) { answer = ToJson(content); });
}

// Expands to one Call for each type, in the order given.
template <class... Request> std::vector<Call> Calls() {
    return {{Request::path, Side::Of<decltype(Request::param)>(), Side::Of<typename Request::ResponseParam>(),
             SendAs<Request>}...};
}

// A new request has to be added here and to requests.json, and both counts in the coverage test go
// up with it.
const std::vector<Call> calls =
    Calls<AccountLoginRequest, AccountMigrationIssueRequest, AccountMigrationEnforceRequest, TitleGetRequest,
          SystemGetLoadingRequest, SystemCacheClearRequest, SystemClientReportRequest, SystemSendFileRequest,
          MasterGetRequest, MypageGetRequest, PlayerGetRequest, PlayerChangeNameRequest, PlayerChangeCommentRequest,
          PlayerChangeFavoriteCharacterRequest, PlayerChangeMedalRequest, FriendGetListRequest, FriendAddFollowRequest,
          FriendRemoveFollowRequest, FriendAddFavoriteRequest, FriendRemoveFavoriteRequest, PresentGetRequest,
          PresentReceiveRequest, ChallengeGetRequest, ChallengeReceiveRewardRequest, ChallengeRemoveNewFlagRequest,
          BonusGetLoginRequest, BonusGetLeaveRequest, CurrencyGetRequest, CurrencyIssueTransactionRequest,
          CurrencyBuyRequest, ItemGetRequest, ItemUseRequest, NovelGetRequest, NovelBuyRequest, NovelUpdateRequest,
          GachaGetRequest, GachaPlayRequest, GachaSelectCharacterRequest, CharacterGetRequest,
          CharacterGetOtherUsersRequest, CharacterAddExpRequest, CharacterEditSkillRequest,
          CharacterEnhanceSkillRequest, CharacterEnhanceSpecialAttackRequest, CharacterLimitBreakRequest,
          CharacterEquipWeaponRequest, CharacterRemoveNewFlagRequest, WeaponGetRequest, WeaponLockRequest,
          WeaponSaleRequest, WeaponRemoveNewFlagRequest, WeaponBuyPossessionRequest, GuardianGetRequest,
          GuardianAddExpRequest, GuardianLimitBreakRequest, GuardianEquipAbilityRequest, GuardianRemoveNewFlagRequest,
          PvpTopRequest, PvpGetGradeRequest, PvpGetMatchingRequest, PvpBuyPointRequest, PvpGetHistoryRequest,
          PvpGetRecordDetailRequest, PvpGetMapListRequest, PvpLoadMapRequest, PvpSaveMapRequest, PvpSendYellRequest,
          RankingGetPvpTopRequest, RankingGetPvpOwnRequest, QuestGetRequest, QuestGetCurrentMissionRequest,
          QuestStaminaCheckRequest, QuestBuyRequest, QuestBeginRequest, QuestResultRequest, QuestHelperGetRequest,
          QuestHelperRegisterRequest, QuestCharacterGetRequest, QuestCharacterListRequest, MapStartRequest,
          MapResumeRequest, MapRecoveryRequest, MapRetireRequest, BattleStartRequest, BattleEndRequest,
          BattleContinueRequest, BattleResumeRequest, PartyGetRequest, PartyUpdateRequest, MultiTopRequest,
          MultiGetRequest, MultiGetRoomListRequest, MultiStartCheckRequest, MultiCreateRequest,
          MultiUpdateRoomInfoRequest, MultiBreakupRequest, MultiStartRequest, MultiContinueRequest, MultiEndRequest,
          MultiGetYellRequest, MultiSendSupportRequestRequest, MultiGetSupportRequestRequest,
          MultiGetYellTreasureRequest, MultiSendYellRequest, MultiAuthorizeRequest>();

// The path starts from the source folder that the build passes in, so the tests may run from any
// directory.
JsonValue Samples() {
    std::ostringstream text;
    text << std::ifstream(ORVANE_SOURCE_DIR "/tests/game/server/requests.json").rdbuf();
    return FromJson<JsonValue>(text.str()).value();
}

// All that the sample says is in the written JSON too, with the same kind and value.
void ExpectKept(const JsonValue& sample, const JsonValue& written, const std::string& where) {
    // A failed assertion leaves just this call, so the other members are still compared, and the
    // code below can rely on equal kinds.
    ASSERT_EQ(written.Get().index(), sample.Get().index()) << where << " is lost or of another kind";
    if (sample.Is<JsonValue::Object>()) {
        // Walks the sample's keys alone: members that are found just in the written JSON pass
        // unnoticed.
        for (const auto& [key, member] : sample.Members()) ExpectKept(member, written[key], where + "." + key);
    } else if (sample.Is<JsonValue::List>()) {
        // Lists must be equally long, for their elements are compared by position.
        ASSERT_EQ(written.Elements().size(), sample.Elements().size()) << where;
        for (std::size_t i = 0; i < sample.Elements().size(); ++i) ExpectKept(sample[i], written[i], where);
    } else {
        // Both sides go through the same writer, so the spelling of a value in the file does not
        // matter.
        EXPECT_EQ(ToJson(written), ToJson(sample)) << where;
    }
}

// Notes for each field of each record that the sample reaches whether any sample has named it.
void NoteFields(const JsonValue& sample, const Shape& shape, std::map<const Field*, bool>& named) {
    // An optional is looked through: its element stands for it, with the same sample.
    if (shape.kind == Shape::Kind::Optional) return NoteFields(sample, *shape.element, named);
    if (shape.kind == Shape::Kind::List)
        for (const JsonValue& element : sample.Elements()) NoteFields(element, *shape.element, named);
    // Lists end here too, after their elements have been visited, as do plain values.
    if (shape.kind != Shape::Kind::Record) return;
    for (const Field& field : shape.fields()) {
        // The first visit enters the field as not named, and one sample that names it is enough to
        // turn that for good. Thus a record spelt out once covers its later hints. The key is the
        // field's address, so fields() has to yield the same objects at each call.
        named[&field] |= !sample[field.name].IsNull();
        // Going on just where the sample has a value also ends the walk for records that contain
        // themselves.
        if (!sample[field.name].IsNull()) NoteFields(sample[field.name], *field.shape, named);
    }
}

// The sample with `junk` in the place of all that lies that deep.
JsonValue Spoil(const JsonValue& sample, int depth, const JsonValue& junk) {
    // At depth 2 with "x", {"a": [1, 2], "b": 3} becomes {"a": ["x", "x"], "b": 3}: what ends
    // before that depth stays as it is.
    if (depth == 0) return junk;
    // A copy, so the sample can be spoilt again with other junk.
    JsonValue::Content content = sample.Get();
    if (auto* object = std::get_if<JsonValue::Object>(&content))
        for (auto& [key, member] : *object) member = Spoil(member, depth - 1, junk);
    if (auto* list = std::get_if<JsonValue::List>(&content))
        for (JsonValue& element : *list) element = Spoil(element, depth - 1, junk);
    return JsonValue(std::move(content));
}

TEST(Requests, EachSendsAndReadsWhatTheServerSpeaks) {
    test::ScriptedServer server;
    Boot::KickStart();
    // Points the session at the scripted server after the start of the game's services and before
    // the first request.
    Service<ApiSession>().apiConnection = kernel::Http::Connect(server.Address());
    const JsonValue samples = Samples();
    std::string answer;
    for (const Call& call : calls) {
        const std::string path(call.path);
        const JsonValue& sample = samples[call.path];
        // Wraps the sample's answer in the envelope of a successful reply. It must be in place
        // before the request goes out.
        server.Answer(path, {fmt::format(R"({{"header":{{"status":"ok"}},"content":{}}})", ToJson(sample["answer"]))});
        call.send(ToJson(sample["request"]), answer);
        test::Step();

        // Taking the calls empties the server's list, so the call of this round is at 0 again in
        // the next. If nothing was sent, at() throws.
        const auto sent = FromJson<JsonValue>(server.TakeCalls().at(0).fields.at("content")).value();
        ExpectKept(sample["request"], sent, path + " request");
        // This list goes out with the parameters of every request, and here no tutorial has been
        // noted.
        EXPECT_EQ(ToJson(sent["tutorial_ids"]), "[]") << path;
        // The exchange empties `answer`, so a request whose answer does not come cannot pass with
        // the one before it.
        ExpectKept(sample["answer"], FromJson<JsonValue>(std::exchange(answer, "")).value(), path + " answer");
    }
}

TEST(Requests, TheSamplesCoverEveryPathAndEveryMember) {
    const JsonValue samples = Samples();
    std::set<std::string_view> paths;
    // Shared by all requests, since a record may be spelt out under one path and merely hinted at
    // under another.
    std::map<const Field*, bool> named;
    for (const Call& call : calls) {
        paths.insert(call.path);
        NoteFields(samples[call.path]["request"], *call.request.shape, named);
        NoteFields(samples[call.path]["answer"], *call.answer.shape, named);
    }
    // As a set, the paths would be fewer than 105 if two requests had the same one. The file must
    // hold just as many, so a sample without a request is noticed as well.
    EXPECT_EQ(paths.size(), 105u);
    EXPECT_EQ(samples.Members().size(), 105u);
    for (const auto& [field, isNamed] : named) EXPECT_TRUE(isNamed) << "the server knows no " << field->name;
}

TEST(Requests, AnswersWithMembersOfTheWrongKindAreStillRead) {
    const JsonValue samples = Samples();
    // One of each kind, among them a number far beyond the range of an integer, a nested list and
    // an object with an unknown member.
    const auto junks = FromJson<JsonValue>(R"([null, "text", -1e300, true, [[7], "x"], {"unknown": {}}])").value();
    for (const Call& call : calls) {
        const JsonValue& sample = samples[call.path][std::string_view("answer")];
        // Beyond the depth of a sample all junk gives the same unchanged JSON, and the set keeps
        // that once.
        std::set<std::string> spoilt;
        // Depth 0 is left out, as it would replace the whole answer and not its members.
        for (int depth = 1; depth <= 8; ++depth)
            for (const JsonValue& junk : junks.Elements()) spoilt.insert(ToJson(Spoil(sample, depth, junk)));
        for (const std::string& json : spoilt) EXPECT_NO_THROW(call.answer.readAndWrite(json)) << call.path << json;
    }
}

TEST(Requests, BadMembersOfAnAnswerSpareTheGoodOnes) {
    // Bad members stand at several depths beside good ones: a list for a number, a number for a
    // list, a number for a record, an unknown name and a number that does not fit.
    const auto answer = FromJson<BattleEndRequest::ResponseParam>(R"({
        "update_user": {"user_item_list": [{"user_item_id": 3, "number": [1], "colour": "red"}], "user_goods_list": 9},
        "battle_result": 1, "pvp_result": null, "quest_result": {"levelup_user": {"level": 4, "exp": 1e30}}})");
    ASSERT_TRUE(answer);
    ASSERT_EQ(answer->update_user.user_item_list.size(), 1u);
    EXPECT_EQ(answer->update_user.user_item_list[0].user_item_id, 3);
    // The list [1] is no number, so the member keeps its zero while its neighbour is read.
    EXPECT_EQ(answer->update_user.user_item_list[0].number, 0);
    EXPECT_TRUE(answer->update_user.user_goods_list.empty());
    // Three ways to get no record: a value of the wrong kind, a null and a member that is absent.
    EXPECT_FALSE(answer->battle_result || answer->pvp_result || answer->change_result);
    EXPECT_EQ(answer->quest_result->levelup_user.level, 4);
    // 1e30 overflows and is dropped, but the level beside it stays.
    EXPECT_EQ(answer->quest_result->levelup_user.exp, 0);
}

TEST(Requests, OnlyThoseThatAskForAllOmitTheirMembers) {
    // With nothing set, these three requests leave their parameters out, which asks for
    // everything.
    EXPECT_FALSE(SendsParam(PresentReceiveRequest{}));
    EXPECT_FALSE(SendsParam(PlayerGetRequest{}));
    EXPECT_FALSE(SendsParam(MultiGetRoomListRequest{}));
    // One member that is set is enough to send the parameters.
    EXPECT_TRUE(SendsParam(PresentReceiveRequest{{.user_present_id = 4}}));
    // A zero is sent here and does not count as left out.
    EXPECT_TRUE(SendsParam(MypageGetRequest{{.get_flags = 0}}));
}

} // namespace
} // namespace orvane::api
