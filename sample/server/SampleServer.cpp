#include "sample/server/SampleServer.h"

#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/data/JsonValue.h"
#include "sample/server/Distortion.h"
#include "sample/server/GameApi.h"
#include "sample/server/HttpListener.h"
#include "sample/server/News.h"
#include "sample/server/Secrets.h"
#include "sample/server/coop/CoopHall.h"
#include "sample/server/gacha/GachaRatesPage.h"
#include "sample/server/maps/MapRun.h"

#include <fmt/format.h>

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <set>

namespace orvane::sample {
namespace {

constexpr const char* jsonType = "application/json; charset=utf-8";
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

void SendBody(httplib::Response& response, std::string body, const char* type, std::optional<Failure> failure) {
    if (failure == Failure::ClosedConnection)
        return response.set_content_provider(body.size() + 1, type, [](auto, auto, auto&) { return false; });
    if (failure == Failure::BrokenJson) body.resize(body.size() / 2);
    response.set_header("Content-Type", type);
    response.body = std::move(body);
}

JsonValue WithMembers(const JsonValue& object, const JsonValue::Object& changes) {
    JsonValue::Object members = object.Members();
    for (const auto& change : changes) {
        std::erase_if(members, [&](const auto& member) { return member.first == change.first; });
        members.push_back(change);
    }
    return JsonValue(std::move(members));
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
            ServeFile(path, response);
            if (path == newsPath && !response.body.empty()) NoteReader(request.get_param_value("reader"));
        });

        const std::lock_guard lock(mutex);
        port = listener.Start(options.port);
        api.operation.assetAddress = fmt::format("http://{}:{}/", HttpListener::host, port);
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

    void AnswerCall(const std::string& path, const api::CommonRequest& request, httplib::Response& response) {
        std::unique_lock lock(mutex);
        // A call that comes before the delivery of the last answer is noted would pass for a retry.
        deliveryIsOver.wait(lock, [&] { return !deliveries.contains(request.access_token); });
        const auto failure = Admit(path);
        if (failure == Failure::Refused || failure == Failure::Fatal) {
            const auto status = failure == Failure::Refused ? CommonConstant::RESPONSE_STATUS_NG
                                                            : CommonConstant::RESPONSE_STATUS_FATAL;
            const Rejection reason{ERROR_CODE::FAILED, "処理に失敗しました。\nもう一度お試しください。"};
            return SendBody(response, api.Decline(status, reason, request, Now()), jsonType, std::nullopt);
        }

        GameApi::Outcome outcome = api.Answer(path, request, Now());
        if (!failure) outcome.json = Amend(path, std::move(outcome.json));
        if (failure || !outcome.kept) return SendBody(response, std::move(outcome.json), jsonType, failure);
        deliveries.insert(request.access_token);
        HttpListener::SendAndReport(response, std::move(outcome.json), jsonType,
                                    [this, token = request.access_token, place = *outcome.kept](bool wasSent) {
                                        NoteDelivery(token, place, wasSent);
                                    });
    }

    void NoteDelivery(const std::string& token, const KeptAnswers::Place& place, bool wasSent) {
        const std::lock_guard lock(mutex);
        deliveries.erase(token);
        if (wasSent) api.Delivered(place, token);
        deliveryIsOver.notify_all();
    }

    void ServeFile(const std::string& path, httplib::Response& response) {
        std::unique_lock lock(mutex);
        const auto failure = Admit(path);
        lock.unlock();

        const auto file = Files::Below(served, path);
        auto bytes = file ? Files::Read(*file) : std::unexpected("");
        if (auto page = GachaRatesPage(api.GetTables(), path)) bytes = std::move(*page);
        if (failure == Failure::Fatal)
            response.status = 500;
        else if (failure == Failure::Refused || !bytes)
            response.status = file ? 404 : 400;
        else
            SendBody(response, std::move(*bytes), TypeOf(*file), failure);
    }

    void NoteReader(const std::string& reader) {
        const std::lock_guard lock(mutex);
        api.Transact(Now(), [&](Call& call) { NoteNewsRead(call, reader); });
    }

    const std::filesystem::path served;
    const bool remembersCalls; // A server that runs for months must not.
    int port = 0;

    std::condition_variable deliveryIsOver;
    std::mutex mutex; // Guards the seven below.
    // The tokens of those to whom an answer is being sent that is kept until then. Nobody else waits for them.
    std::set<std::string> deliveries;
    std::optional<std::int64_t> fixedTime;
    std::multimap<std::string, Failure> failures;
    std::map<std::string, JsonValue> amendments;
    std::map<std::string, Nonsense> distortions;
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
    return parts->api.Find(userId);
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
        OpenRun(player, {});
        player.Area<MapRun>().openBattle =
            isInBattle ? std::optional(OpenBattle{RandomText(16), {.stage_id = 1, .player_party = {.party_no = 2}}})
                       : std::nullopt;
    });
}

} // namespace orvane::sample
