/*
 * Serves the game over HTTP: a POST below /api/ goes through `AnswerCall` to the `GameApi`, a GET
 * through `ServeFile` to the packed files, and both pass the middleman if there is one. Requests
 * run on the listener's threads, so calls are answered under one mutex, which the methods that
 * change players, tables or switches take too. Passwords are hashed while that mutex is free. The
 * constructor holds it until the addresses and switches are set.
 */
#include "sample/server/SampleServer.h"

#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/data/SharedBytes.h"
#include "game/server/requests/AccountRequests.h"
#include "sample/server/GameApi.h"
#include "sample/server/HttpListener.h"
#include "sample/server/News.h"
#include "sample/server/coop/CoopHall.h"
#include "sample/server/gacha/GachaRatesPage.h"

#include <fmt/format.h>

#include <ctime>
#include <mutex>
#include <semaphore>

namespace orvane::sample {
namespace {

constexpr const char* jsonType = "application/json; charset=utf-8";

// With an `original` the new server starts from a copy of it, and neither the tables folder nor
// the database option is looked at.
GameApi MakeApi(const SampleServer::Options& options, const std::filesystem::path& content, std::int64_t now) {
    if (options.original) return GameApi(*options.original);
    auto tables = Tables::Load(content / "tables");
    if (!tables) throw TablesError(tables.error());
    return GameApi(std::move(*tables), options.database, now);
}

// A lock that so many may hold at once.
struct Places : private std::counting_semaphore<> {
    using counting_semaphore::counting_semaphore;
    // These names are the ones `std::unique_lock` calls, so a place is given back on every way out
    // of the scope.
    void lock() { acquire(); }
    bool try_lock() { return try_acquire(); }
    void unlock() { release(); }
};

const char* TypeOf(const std::filesystem::path& file) {
    if (file.extension() == ".html") return "text/html; charset=utf-8";
    if (file.extension() == ".css") return "text/css; charset=utf-8";
    if (file.extension() == ".png") return "image/png";
    return file.extension() == ".json" ? jsonType : "application/octet-stream";
}

void SendAnswer(httplib::Response& response, std::string json) {
    response.set_header("Content-Type", jsonType);
    response.body = std::move(json);
}

// However many read slowly, a file takes no memory.
void SendFile(httplib::Response& response, const SharedBytes& bytes, const char* type) {
    if (bytes.view.empty()) return response.set_header("Content-Type", type);
    // httplib asks for the pieces after the handler has returned, so the lambda keeps its own
    // `SharedBytes`; a reference would dangle by then.
    response.set_content_provider(bytes.view.size(), type,
                                  [bytes](std::size_t offset, std::size_t length, httplib::DataSink& sink) {
                                      return sink.write(bytes.view.data() + offset, length);
                                  });
}

} // namespace

struct SampleServer::Parts {
    Parts(const std::filesystem::path& content, const Options& options, Middleman* middleman)
        : served(content / "served"),
          clock(options.clock ? options.clock : [] { return std::int64_t(std::time(nullptr)); }),
          middleman(middleman),
          api(MakeApi(options, content, clock())),
          hall(api, mutex, clock, options.isLive ? std::optional(options.port) : std::nullopt) {
        hall.SetStandIns(options.isLive);
        listener.Post("/api/(.*)", [this](const auto& request, auto& response, const httplib::ContentReader& reader) {
            const std::string path = request.matches[1];
            const api::CommonRequest call = HttpListener::ReadForm(request, reader);
            const std::string name = request.get_header_value("Idempotency-Key");
            Pass(path, &call, response, [&] { AnswerCall(path, name, call, response); });
        });
        listener.Get("/(.*)", [this](const auto& request, auto& response) {
            const std::string path = request.matches[1];
            Pass(path, nullptr, response, [&] { ServeFile(path, request.get_param_value("reader"), response); });
        });

        // The listener's threads run as soon as `Start` returns, but the addresses need the port
        // that it returns. A call that comes in between waits here until everything below is set.
        const std::lock_guard lock(mutex);
        port = listener.Start(options.port);
        api.operation.assetAddress =
            options.address.empty() ? fmt::format("http://{}:{}/", HttpListener::host, port) : options.address;
        // "api/" is put straight behind the address, so one given in the options must end with a
        // slash.
        api.operation.apiAddress = api.operation.assetAddress + "api/";
        api.operation.newsItems = CountNews(Files::Read(served / newsPath).value_or(""));
        api.operation.switches = options.switches;
    }

    // `answer` and `call` refer to locals of the handler. They are valid only until this returns,
    // so a middleman must not keep them for later.
    void Pass(const std::string& path, const api::CommonRequest* call, httplib::Response& response,
              const std::function<void()>& answer) {
        middleman ? middleman->Pass(path, call, response, answer) : answer();
    }

    // That takes as long as ten calls, so others are served meanwhile, and one processor at most is busy with it.
    // Nothing when too many wait already: they keep places at the server.
    std::optional<HashedPassword> HashPasswordIn(const std::string& path, const api::CommonRequest& request) {
        // A blank password means that none is needed and the call goes on; `std::nullopt` means
        // that the call is turned away with 503.
        if (!path.starts_with("account/migration/")) return HashedPassword();
        const auto asked = FromJson<GameApi::HandOver>(request.content).value_or(GameApi::HandOver());
        std::unique_lock lock(mutex);
        std::string salt = api.SaltFor(path, request.access_token, asked, clock());
        // The salt is read under the lock, but the hash is made without it, or all other calls
        // would wait as long.
        lock.unlock();
        if (salt.empty()) return HashedPassword();

        // Four requests can hold a place: one hashes and three wait for their turn. A fifth does
        // not wait but gets nothing at once.
        const std::unique_lock place(passwordPlaces, std::try_to_lock);
        if (!place) return std::nullopt;
        const std::lock_guard turn(hashing);
        return HashPassword(asked.migration_pass, std::move(salt));
    }

    void AnswerCall(const std::string& path, const std::string& name, const api::CommonRequest& request,
                    httplib::Response& response) {
        // This has to come before the lock below: it takes the same mutex for the salt, and a
        // thread that locks it twice deadlocks.
        const auto password = HashPasswordIn(path, request);
        if (!password) {
            response.status = 503;
            return;
        }
        const std::lock_guard lock(mutex);
        SendAnswer(response, api.Answer(path, request, clock(), name, *password));
    }

    void ServeFile(const std::string& path, const std::string& reader, httplib::Response& response) {
        const auto file = Files::Below(served, path);
        auto bytes = file ? SharedBytes::MapFile(*file) : std::unexpected("");
        // Only a request that names a reader gets the news made for that player; otherwise the
        // page goes out as it lies on the disk.
        if (bytes && path == newsPath && !reader.empty())
            bytes = SharedBytes::Of(NewsFor(reader, std::string(bytes->view)));
        if (auto page = GachaRatesPage(api.GetTables(), path)) bytes = SharedBytes::Of(std::move(*page));
        // A path for which `Files::Below` gives no file is answered with 400, one whose file could
        // not be mapped with 404.
        if (!bytes)
            response.status = file ? 404 : 400;
        else
            SendFile(response, *bytes, TypeOf(*file));
    }

    // `reader` is the digest of a token, not the token itself. When no player has it, the lambda
    // returns early and the page stays as it was. Takes the mutex, so the caller must not hold it.
    std::string NewsFor(const std::string& reader, std::string page) {
        const std::lock_guard lock(mutex);
        api.Transact(clock(), [&](Call& call) {
            auto player = call.accounts.FindByTokenDigest(reader);
            if (!player) return;
            call.player = std::move(*player);
            page = OpenNews(call, std::move(page));
        });
        return page;
    }

    // Members are built in this order, whatever the constructor's list says: `clock` comes before
    // `api`, whose making asks it for the time, and `api` and `mutex` before the hall, which is
    // handed both.
    const std::filesystem::path served;
    const std::function<std::int64_t()> clock;
    Middleman* const middleman;
    int port = 0;

    Places passwordPlaces{4};
    std::mutex hashing;
    std::mutex mutex; // Guards the one below.
    GameApi api;

    CoopHall hall;
    HttpListener listener; // Last, so that it stops first.
};

SampleServer::SampleServer(Options options, Middleman* middleman)
    : parts(std::make_unique<Parts>(options.content.empty() ? Folders::Content() : options.content, options,
                                    middleman)) {}

// Defined here because `std::unique_ptr` can delete `Parts` only where the type is complete.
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

// A call being answered holds the mutex, so the switches do not change under it.
void SampleServer::Set(Switches switches) {
    const std::lock_guard lock(parts->mutex);
    parts->api.operation.switches = std::move(switches);
}

void SampleServer::TeachNewcomers() {
    const std::lock_guard lock(parts->mutex);
    parts->api.operation.teachesNewcomers = true;
}

void SampleServer::ChangeTables(const std::function<void(Tables&)>& change) {
    const std::lock_guard lock(parts->mutex);
    parts->api.ChangeTables(change);
}

std::int64_t SampleServer::CreatePlayer(int platformType, std::string_view platformUserId) {
    const std::lock_guard lock(parts->mutex);
    return parts->api.CreatePlayer(DeviceName(platformType, platformUserId), parts->clock());
}

// Gives a copy, which later calls do not alter. An unknown id throws.
Player SampleServer::PlayerWith(std::int64_t userId) const {
    const std::lock_guard lock(parts->mutex);
    return parts->api.Find(userId).value();
}

// `change` runs with the mutex held. Calling `PlayerWith`, `Set` or another locking method from
// inside it would deadlock.
void SampleServer::Change(std::int64_t userId, const std::function<void(Player&, Possessions)>& change) {
    const std::lock_guard lock(parts->mutex);
    parts->api.Change(userId, parts->clock(), change);
}

} // namespace orvane::sample
