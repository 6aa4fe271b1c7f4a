#include "sample/server/SampleServer.h"

#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/data/JsonValue.h"
#include "engine/data/SharedBytes.h"
#include "game/server/requests/AccountRequests.h"
#include "sample/server/Distortion.h"
#include "sample/server/GameApi.h"
#include "sample/server/HttpListener.h"
#include "sample/server/News.h"
#include "sample/server/Secrets.h"
#include "sample/server/Turns.h"
#include "sample/server/coop/CoopHall.h"
#include "sample/server/gacha/GachaRatesPage.h"
#include "sample/server/maps/MapRun.h"
#include "sample/server/quests/QuestBook.h"

#include <fmt/format.h>

#include <chrono>
#include <mutex>
#include <set>

namespace orvane::sample {
namespace {

constexpr const char* jsonType = "application/json; charset=utf-8";
constexpr std::string_view versionList = "resource_version.json";
constexpr std::int64_t maintenanceSeconds = 2 * 60 * 60;

Tables LoadTables(const std::filesystem::path& content) {
    auto tables = Tables::Load(content / "tables");
    if (!tables) throw std::runtime_error(tables.error());
    return std::move(*tables);
}

const char* TypeOf(const std::filesystem::path& file) {
    if (file.extension() == ".html") return "text/html; charset=utf-8";
    if (file.extension() == ".css") return "text/css; charset=utf-8";
    if (file.extension() == ".png") return "image/png";
    return file.extension() == ".json" ? jsonType : "application/octet-stream";
}

void SendAnswer(httplib::Response& response, std::string json, std::optional<Failure> failure) {
    if (failure == Failure::ClosedConnection)
        return response.set_content_provider(json.size() + 1, jsonType, [](auto, auto, auto&) { return false; });
    if (failure == Failure::BrokenJson) json.resize(json.size() / 2);
    response.set_header("Content-Type", jsonType);
    response.body = std::move(json);
}

// However many read slowly, a file takes no memory.
void SendFile(httplib::Response& response, const SharedBytes& bytes, const char* type, std::optional<Failure> failure) {
    const std::size_t size = failure == Failure::BrokenJson ? bytes.view.size() / 2 : bytes.view.size();
    const bool breaksOff = failure == Failure::ClosedConnection;
    if (size + breaksOff == 0) return response.set_header("Content-Type", type);
    response.set_content_provider(size + breaksOff, type,
                                  [bytes, breaksOff](std::size_t offset, std::size_t length, httplib::DataSink& sink) {
                                      return !breaksOff && sink.write(bytes.view.data() + offset, length);
                                  });
}

JsonValue WithMembers(const JsonValue& object, const JsonValue::Object& changes) {
    JsonValue::Object members = object.Members();
    for (const auto& change : changes) {
        std::erase_if(members, [&](const auto& member) { return member.first == change.first; });
        members.push_back(change);
    }
    return JsonValue(std::move(members));
}

// The list of a platform's files without those, whose paths begin with the platform's folder.
std::string Without(const std::set<std::string>& missing, const std::string& listPath, const std::string& list) {
    const std::string folder = listPath.substr(0, listPath.size() - versionList.size());
    const JsonValue whole = FromJson<JsonValue>(list).value();
    JsonValue::List files = whole["files"].Elements();
    std::erase_if(files,
                  [&](const JsonValue& entry) { return missing.contains(folder + std::string(entry["file"].Text())); });
    return ToJson(WithMembers(whole, {{"files", JsonValue(std::move(files))}}));
}

} // namespace

struct SampleServer::Parts {
    Parts(const std::filesystem::path& content, const Options& options)
        : served(content / "served"),
          remembersCalls(!options.isLive),
          api(LoadTables(content), options.database, Now()),
          hall(api, mutex, [this] { return Now(); }, options.isLive ? std::optional(options.port) : std::nullopt) {
        hall.SetStandIns(options.isLive);
        listener.Post("/api/(.*)", [this](const auto& request, auto& response, const httplib::ContentReader& reader) {
            AnswerCall(request.matches[1], HttpListener::ReadForm(request, reader), response);
        });
        listener.Get("/(.*)", [this](const auto& request, auto& response) {
            const std::string path = request.matches[1];
            const std::string reader = path == newsPath ? request.get_param_value("reader") : "";
            ServeFile(path, reader, response);
            if (!reader.empty() && response.status == -1) NoteReader(reader);
        });

        const std::lock_guard lock(mutex);
        port = listener.Start(options.port);
        api.operation.assetAddress =
            options.address.empty() ? fmt::format("http://{}:{}/", HttpListener::host, port) : options.address;
        api.operation.apiAddress = api.operation.assetAddress + "api/";
        api.operation.newsItems = CountNews(Files::Read(served / newsPath).value_or(""));
    }

    std::int64_t Now() const {
        return fixedTime.value_or(std::chrono::system_clock::to_time_t(std::chrono::system_clock::now()));
    }

    // Notes the path, and gives the failure that is due for it.
    std::optional<Failure> Admit(const std::string& path) {
        if (remembersCalls) calls.push_back(path);
        const auto due = failures.lower_bound(path);
        if (due == failures.end() || due->first != path) return std::nullopt;
        return failures.extract(due).mapped();
    }

    std::string Amend(const std::string& path, std::string answer) {
        const auto amendment = amendments.extract(path);
        const auto distortion = distortions.extract(path);
        if (!amendment && !distortion) return answer;
        const JsonValue whole = FromJson<JsonValue>(answer).value();
        JsonValue content = whole["content"];
        if (amendment) content = WithMembers(content, amendment.mapped().Members());
        if (const Route* route = Routes::Find(path); route && distortion)
            content = Distort(content, *route->replyShape, distortion.mapped());
        return ToJson(WithMembers(whole, {{"content", content}}));
    }

    // By whom calls are held up. All log in with the same token, and take an account over with a code of their own.
    static std::string LineFor(const std::string& path, const api::CommonRequest& request) {
        if (path == api::AccountMigrationEnforceRequest::path) return HandOverIn(request).migration_code;
        const Route* route = Routes::Find(path);
        return route && route->access == Route::Access::AfterLogin ? request.access_token : "";
    }

    static GameApi::HandOver HandOverIn(const api::CommonRequest& request) {
        return FromJson<GameApi::HandOver>(request.content).value_or(GameApi::HandOver());
    }

    // That takes as long as ten calls, so others are served meanwhile. Passwords follow one another, whoever sends
    // them: together they keep one processor busy, and no more.
    HashedPassword HashPasswordIn(const std::string& path, const api::CommonRequest& request) {
        if (!path.starts_with("account/migration/")) return {};
        const GameApi::HandOver asked = HandOverIn(request);
        std::unique_lock lock(mutex);
        std::string salt = api.SaltFor(path, request.access_token, asked, Now());
        lock.unlock();
        if (salt.empty()) return {};
        const Turns::Turn turn = passwords.Take("");
        return HashPassword(asked.migration_pass, std::move(salt));
    }

    void AnswerCall(const std::string& path, const api::CommonRequest& request, httplib::Response& response) {
        const Turns::Turn turn = turns.Take(LineFor(path, request));
        if (!turn) {
            response.status = 503;
            return;
        }
        const HashedPassword password = HashPasswordIn(path, request);
        const std::lock_guard lock(mutex);
        const auto failure = Admit(path);
        if (failure == Failure::Refused || failure == Failure::Fatal) {
            const auto status = failure == Failure::Refused ? CommonConstant::RESPONSE_STATUS_NG
                                                            : CommonConstant::RESPONSE_STATUS_FATAL;
            const Rejection reason{ERROR_CODE::FAILED, "処理に失敗しました。\nもう一度お試しください。"};
            return SendAnswer(response, api.Decline(status, reason, request, Now()), std::nullopt);
        }

        GameApi::Outcome outcome = api.Answer(path, request, Now(), password);
        if (!failure) outcome.json = Amend(path, std::move(outcome.json));
        SendAnswer(response, std::move(outcome.json), failure);
        // A call that came before the delivery of this answer is noted would pass for a retry, so the turn lasts.
        if (outcome.kept && !failure)
            HttpListener::ReportDelivery(
                [this, turn, token = request.access_token, place = *outcome.kept](bool wasRead) {
                    const std::lock_guard lock(mutex);
                    if (wasRead) api.Delivered(place, token);
                });
    }

    // `reader` is empty, except for the news.
    void ServeFile(const std::string& path, const std::string& reader, httplib::Response& response) {
        std::unique_lock lock(mutex);
        const auto failure = Admit(path);
        const std::set<std::string> missing = withheld;
        lock.unlock();

        const auto file = Files::Below(served, path);
        auto bytes = file && !missing.contains(path) ? SharedBytes::MapFile(*file) : std::unexpected("");
        if (bytes && !missing.empty() && path.ends_with(versionList))
            bytes = SharedBytes::Of(Without(missing, path, std::string(bytes->view)));
        if (bytes && !reader.empty()) bytes = SharedBytes::Of(NewsOf(reader, std::string(bytes->view)));
        if (auto page = GachaRatesPage(api.GetTables(), path)) bytes = SharedBytes::Of(std::move(*page));
        if (failure == Failure::Fatal)
            response.status = 500;
        else if (failure == Failure::Refused || !bytes)
            response.status = file ? 404 : 400;
        else
            SendFile(response, *bytes, TypeOf(*file), failure);
    }

    std::string NewsOf(const std::string& reader, std::string page) {
        const std::lock_guard lock(mutex);
        api.Transact(Now(), [&](Call& call) { page = NewsFor(call, reader, std::move(page)); });
        return page;
    }

    void NoteReader(const std::string& reader) {
        const std::lock_guard lock(mutex);
        api.Transact(Now(), [&](Call& call) { NoteNewsRead(call, reader); });
    }

    const std::filesystem::path served;
    const bool remembersCalls; // A server that runs for months must not.
    int port = 0;

    Turns turns, passwords;
    std::mutex mutex; // Guards the seven below.
    std::optional<std::int64_t> fixedTime;
    std::multimap<std::string, Failure> failures;
    std::map<std::string, JsonValue> amendments;
    std::map<std::string, Nonsense> distortions;
    std::set<std::string> withheld;
    std::vector<std::string> calls;
    GameApi api;

    CoopHall hall;
    HttpListener listener; // Last, so that it stops first.
};

SampleServer::SampleServer(Options options)
    : parts(std::make_unique<Parts>(options.content.empty() ? Folders::Content() : options.content, options)) {}

SampleServer::~SampleServer() = default;

int SampleServer::Port() const {
    return parts->port;
}

std::string SampleServer::ApiAddress() const {
    return parts->api.operation.apiAddress;
}

std::string SampleServer::AssetAddress() const {
    return parts->api.operation.assetAddress;
}

std::string SampleServer::RoomAddress() const {
    return parts->hall.Address();
}

CoopHall& SampleServer::Hall() {
    return parts->hall;
}

void SampleServer::SetTime(std::int64_t now) {
    const std::lock_guard lock(parts->mutex);
    parts->fixedTime = now;
}

void SampleServer::AdvanceTime(std::int64_t seconds) {
    SetTime(Time() + seconds);
}

std::int64_t SampleServer::Time() const {
    const std::lock_guard lock(parts->mutex);
    return parts->Now();
}

void SampleServer::SetMaintenance(bool isOn) {
    const std::lock_guard lock(parts->mutex);
    const api::Maintenance window{CommonConstant::MAINTENANCE_TYPE::REGULAR, parts->Now(),
                                  parts->Now() + maintenanceSeconds,
                                  "ただいまメンテナンス中です。\n終了までしばらくお待ちください。"};
    parts->api.operation.maintenance = isOn ? window : api::Maintenance();
}

void SampleServer::TeachNewcomers() {
    const std::lock_guard lock(parts->mutex);
    parts->api.operation.teachesNewcomers = true;
}

void SampleServer::SetNewVersion(std::string version) {
    const std::lock_guard lock(parts->mutex);
    parts->api.operation.newVersion = std::move(version);
}

void SampleServer::SetTermsVersion(int version) {
    const std::lock_guard lock(parts->mutex);
    parts->api.operation.termsVersion = version;
}

void SampleServer::FailNext(std::string path, Failure failure) {
    const std::lock_guard lock(parts->mutex);
    parts->failures.emplace(std::move(path), failure);
}

void SampleServer::AmendNext(std::string path, std::string_view members) {
    const std::lock_guard lock(parts->mutex);
    parts->amendments.insert_or_assign(std::move(path), FromJson<JsonValue>(members).value());
}

void SampleServer::DistortNext(std::string path, Nonsense nonsense) {
    const std::lock_guard lock(parts->mutex);
    parts->distortions.insert_or_assign(std::move(path), nonsense);
}

void SampleServer::Withhold(std::string path) {
    const std::lock_guard lock(parts->mutex);
    parts->withheld.insert(std::move(path));
}

void SampleServer::ChangeTables(const std::function<void(Tables&)>& change) {
    const std::lock_guard lock(parts->mutex);
    parts->api.ChangeTables(change);
}

std::vector<std::string> SampleServer::Calls() const {
    const std::lock_guard lock(parts->mutex);
    return parts->calls;
}

std::int64_t SampleServer::CreatePlayer(int platformType, std::string_view platformUserId) {
    const std::lock_guard lock(parts->mutex);
    return parts->api.CreatePlayer(DeviceName(platformType, platformUserId), parts->Now());
}

Player SampleServer::PlayerWith(std::int64_t userId) const {
    const std::lock_guard lock(parts->mutex);
    return parts->api.Find(userId).value();
}

void SampleServer::Change(std::int64_t userId, const std::function<void(Player&, Possessions)>& change) {
    const std::lock_guard lock(parts->mutex);
    parts->api.Change(userId, parts->Now(), change);
}

void SampleServer::Give(std::int64_t userId, int type, int id, int number) {
    Change(userId, [&](Player&, Possessions owned) { owned.Receive({type, id, number}); });
}

void SampleServer::Interrupt(std::int64_t userId, bool isInBattle) {
    Change(userId, [&](Player& player, Possessions) {
        const api::UserQuest& quest = player.quests.at(0);
        player.Area<QuestProgress>().attempt = {quest.user_quest_id};
        OpenRun(player, {.questId = quest.quest_id});
        player.Area<MapRun>().openBattle =
            isInBattle ? std::optional(OpenBattle{RandomText(16), {.stage_id = 1, .player_party = {.party_no = 2}}})
                       : std::nullopt;
    });
}

} // namespace orvane::sample
