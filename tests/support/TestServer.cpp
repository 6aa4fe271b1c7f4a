/*
 * Puts a sample server under a test's control by standing between it and its clients. Tests leave
 * orders by path, and Pass carries them out: it logs the path, refuses or lets the server answer,
 * then breaks, amends or hides that answer. The orders and the log share one mutex, while the
 * clock is an atomic of its own. TestServer adds shortcuts that change the server's switches and a
 * player's state.
 */
#include "tests/support/TestServer.h"

#include "engine/data/Folders.h"
#include "engine/data/Json.h"
#include "game/server/CommonConstant.h"
#include "sample/server/Call.h"
#include "sample/server/GameApi.h"
#include "sample/server/Secrets.h"
#include "sample/server/maps/MapRun.h"
#include "sample/server/quests/QuestBook.h"

#include <ctime>

namespace orvane::test {
namespace {

constexpr std::string_view versionList = "resource_version.json";

// The content may be in the string or behind a provider. The provider is asked once for the whole
// length, and the sink appends what it writes.
std::string BodyOf(const httplib::Response& response) {
    std::string body = response.body;
    httplib::DataSink sink;
    sink.write = [&](const char* bytes, std::size_t size) { return body.append(bytes, size), true; };
    if (response.content_provider_) response.content_provider_(0, response.content_length_, sink);
    return body;
}

void SetBody(httplib::Response& response, std::string body) {
    response.content_provider_ = nullptr;
    response.content_length_ = 0;
    response.body = std::move(body);
}

void BreakOff(httplib::Response& response, Failure failure) {
    std::string body = BodyOf(response);
    if (failure == Failure::BrokenJson) return SetBody(response, body.substr(0, body.size() / 2));
    SetBody(response, "");
    // One byte more than the body keeps the length above zero even for an empty answer. The
    // provider gives up at its first call, so the promised bytes never come and the connection
    // breaks off.
    response.content_length_ = body.size() + 1;
    response.content_provider_ = [](auto, auto, auto&) { return false; };
}

JsonValue WithMembers(const JsonValue& object, const JsonValue::Object& changes) {
    JsonValue::Object members = object.Members();
    for (const auto& change : changes) {
        // Removing before appending keeps a changed name single and moves it to the end:
        // {"a":1,"b":2} with {"a":3} becomes {"b":2,"a":3}.
        std::erase_if(members, [&](const auto& member) { return member.first == change.first; });
        members.push_back(change);
    }
    return JsonValue(std::move(members));
}

// Reading the tables and settling the neighbours costs more than most tests do, so it is done once for all.
std::shared_ptr<const sample::GameApi> FreshGame() {
    static const auto game = std::make_shared<const sample::GameApi>(
        sample::Tables::Load(Folders::Content() / "tables").value(), "", std::time(nullptr));
    return game;
}

sample::SampleServer::Options ForTests(sample::SampleServer::Options options, const Saboteur& saboteur) {
    if (options.content.empty() && options.database.empty()) options.original = FreshGame();
    options.clock = [&saboteur] { return saboteur.Time(); };
    return options;
}

} // namespace

void Saboteur::FailNext(std::string path, Failure failure) {
    const std::lock_guard lock(mutex);
    failures.emplace(std::move(path), failure);
}

void Saboteur::AmendNext(std::string path, std::string_view members) {
    const std::lock_guard lock(mutex);
    // The JSON is parsed as the order is given, not when the answer comes. A second order for the
    // path replaces one still unused, whereas failures queue up.
    amendments.insert_or_assign(std::move(path), FromJson<JsonValue>(members).value());
}

void Saboteur::DistortNext(std::string path, Nonsense nonsense) {
    const std::lock_guard lock(mutex);
    distortions.insert_or_assign(std::move(path), nonsense);
}

void Saboteur::Withhold(std::string path) {
    const std::lock_guard lock(mutex);
    withheld.insert(std::move(path));
}

std::vector<std::string> Saboteur::Calls() const {
    const std::lock_guard lock(mutex);
    return calls;
}

std::int64_t Saboteur::Time() const {
    // Read once, so that a change between the test and the return cannot give 0, which stands for
    // a clock not set.
    const std::int64_t fixed = fixedTime;
    return fixed != 0 ? fixed : std::time(nullptr);
}

void Saboteur::Pass(const std::string& path, const api::CommonRequest* call, httplib::Response& response,
                    const std::function<void()>& answer) {
    const auto failure = Admit(path);
    if (failure == Failure::Refused || failure == Failure::Fatal)
        return Refuse(call, response, failure == Failure::Fatal);
    answer();
    // Orders to amend or distort are taken only on the way without a failure, so one that meets a
    // failed call waits for the next call of its path.
    if (failure)
        BreakOff(response, *failure);
    else if (call)
        Amend(path, response);
    else
        HideWithheld(path, response);
}

std::optional<Failure> Saboteur::Admit(const std::string& path) {
    const std::lock_guard lock(mutex);
    calls.push_back(path);
    // Equal keys in a multimap keep their order of insertion, so lower_bound gives the oldest
    // failure for the path, where find might give another. Taking it out makes it strike once.
    const auto due = failures.lower_bound(path);
    if (due == failures.end() || due->first != path) return std::nullopt;
    return failures.extract(due).mapped();
}

void Saboteur::Refuse(const api::CommonRequest* call, httplib::Response& response, bool isFatal) const {
    // A file has no header member to carry a status, so its HTTP status tells. For a call the HTTP
    // status is left alone, and the JSON says ng or fatal.
    if (!call) {
        response.status = isFatal ? 500 : 404;
        return;
    }
    const api::CommonResponse header{
        .version_app = call->client_version,
        .version_res = 1,
        .server_time = Time(),
        .status = std::string(isFatal ? CommonConstant::RESPONSE_STATUS_FATAL : CommonConstant::RESPONSE_STATUS_NG),
        .error = {.code = CommonConstant::ERROR_CODE::FAILED,
                  .message = "処理に失敗しました。\nもう一度お試しください。",
                  .is_fatal = isFatal}};
    response.set_content(fmt::format(R"({{"header":{},"content":{{}}}})", ToJson(header)), "application/json");
}

void Saboteur::Amend(const std::string& path, httplib::Response& response) {
    std::unique_lock lock(mutex);
    // Taken out under the lock, which makes them act once, and applied after it is released, so
    // that the parsing holds up no other request.
    const auto amendment = amendments.extract(path);
    const auto distortion = distortions.extract(path);
    lock.unlock();
    if (!amendment && !distortion) return;
    const JsonValue whole = FromJson<JsonValue>(response.body).value();
    JsonValue content = whole["content"];
    if (amendment) content = WithMembers(content, amendment.mapped().Members());
    if (const sample::Route* route = sample::Routes::Find(path); route && distortion)
        content = Distort(content, *route->replyShape, distortion.mapped());
    response.body = ToJson(WithMembers(whole, {{"content", content}}));
}

void Saboteur::HideWithheld(const std::string& path, httplib::Response& response) const {
    const std::lock_guard lock(mutex);
    if (withheld.contains(path)) {
        SetBody(response, "");
        response.status = 404;
    }
    if (withheld.empty() || !path.ends_with(versionList)) return;
    // Listed names are relative to the list's folder: "android/resource_version.json" leaves
    // "android/", and the entry "ab/sound/voice.ab" is looked up as "android/ab/sound/voice.ab".
    const std::string folder = path.substr(0, path.size() - versionList.size());
    const JsonValue whole = FromJson<JsonValue>(BodyOf(response)).value();
    JsonValue::List files = whole["files"].Elements();
    std::erase_if(
        files, [&](const JsonValue& entry) { return withheld.contains(folder + std::string(entry["file"].Text())); });
    SetBody(response, ToJson(WithMembers(whole, {{"files", JsonValue(std::move(files))}})));
}

// Saboteur is the first base, so it is complete when the server is given its address, and it is
// destroyed after the server.
TestServer::TestServer(Options options) : SampleServer(ForTests(std::move(options), *this), this) {}

void TestServer::SetMaintenance(bool isOn) {
    constexpr std::int64_t seconds = 2 * 60 * 60;
    // Set gets all switches at once, so each setter changes its own member of the kept copy and
    // passes on the whole.
    switches.maintenance = isOn ? api::Maintenance{.type = CommonConstant::MAINTENANCE_TYPE::REGULAR,
                                                   .start_time = Time(),
                                                   .end_time = Time() + seconds}
                                : api::Maintenance();
    Set(switches);
}

void TestServer::SetNewVersion(std::string version) {
    switches.newVersion = std::move(version);
    Set(switches);
}

void TestServer::SetTermsVersion(int version) {
    switches.termsVersion = version;
    Set(switches);
}

void TestServer::Give(std::int64_t userId, int type, int id, int number) {
    Change(userId, [&](sample::Player&, sample::Possessions owned) {
        owned.Receive({.type = type, .id = id, .number = number});
    });
}

void TestServer::Interrupt(std::int64_t userId, bool isInBattle) {
    Change(userId, [&](sample::Player& player, sample::Possessions) {
        const sample::OpenQuest& quest = player.quests.at(0);
        player.Area<sample::QuestProgress>().attempt = {quest.user_quest_id};
        sample::OpenRun(player, {.questId = quest.quest_id});
        // Assigned in both cases, so that a battle left open by an earlier call is cleared when
        // none is asked for.
        player.Area<sample::MapRun>().openBattle =
            isInBattle ? std::optional(sample::OpenBattle{sample::RandomText(16),
                                                          {.stage_id = 1, .player_party = {.party_no = 2}}})
                       : std::nullopt;
    });
}

} // namespace orvane::test
