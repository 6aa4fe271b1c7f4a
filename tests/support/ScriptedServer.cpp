/*
 * Runs an HTTP server on a thread of its own within the test process. The test leaves replies
 * under a path, and each GET or POST goes through Inside::Serve, which has Take log the call and
 * pick the reply. Both sides share the replies and the log, so these are touched under the mutex.
 */
#include "tests/support/ScriptedServer.h"

#include <httplib.h>

#include <mutex>
#include <thread>
#include <utility>

namespace orvane::test {

struct ScriptedServer::Inside {
    Reply Take(const httplib::Request& request) {
        const std::lock_guard lock(mutex);
        calls.push_back({request.method,
                         request.target.substr(1),
                         request.body,
                         {request.params.begin(), request.params.end()},
                         request.get_header_value("Idempotency-Key"),
                         request.remote_port});
        // The reply is chosen by the path without its query, though the logged target keeps it. A
        // queued reply goes before the standing one; once[path] makes an empty queue for a new
        // path, hence the test for empty.
        const std::string path = request.path.substr(1);
        if (auto& first = once[path]; !first.empty()) {
            const Reply reply = first.front();
            first.pop_front();
            return reply;
        }
        return standing.contains(path) ? standing[path] : Reply{.status = 404};
    }

    void Serve(const httplib::Request& request, httplib::Response& response) {
        const Reply reply = Take(request);
        response.status = reply.status;
        for (const auto& [name, value] : reply.headers) response.set_header(name, value);
        if (!reply.breaksOff) return response.set_content(reply.body, "application/octet-stream");
        // The full length is announced but half the body is sent: of 10 bytes 5 go out, and
        // returning false makes httplib drop the connection.
        response.set_content_provider(reply.body.size(), "application/octet-stream",
                                      [body = reply.body](std::size_t, std::size_t, httplib::DataSink& sink) {
                                          sink.write(body.data(), body.size() / 2);
                                          return false;
                                      });
    }

    httplib::Server server;
    int port = 0;
    std::thread thread;
    std::mutex mutex;
    std::map<std::string, Reply> standing;
    std::map<std::string, std::deque<Reply>> once;
    std::vector<Call> calls;
};

ScriptedServer::ScriptedServer(int callsPerConnection) : inside(std::make_unique<Inside>()) {
    inside->server.set_keep_alive_max_count(callsPerConnection);
    const httplib::Server::Handler serve = std::bind_front(&Inside::Serve, inside.get());
    inside->server.Get(".*", serve).Post(".*", serve);
    // The port is bound before the thread starts, so Address is right once the constructor
    // returns, and a failure throws while there is no thread to join.
    inside->port = inside->server.bind_to_any_port("127.0.0.1");
    if (inside->port < 0) throw std::runtime_error("no free port");
    inside->thread = std::thread([this] { inside->server.listen_after_bind(); });
    while (!inside->server.is_running()) std::this_thread::yield(); // Until then it could not be stopped.
}

ScriptedServer::~ScriptedServer() {
    inside->server.stop();
    // A thread that is still joinable when destroyed would end the program, so this waits for the
    // listening loop to return.
    inside->thread.join();
}

std::string ScriptedServer::Address() const {
    return "http://127.0.0.1:" + std::to_string(inside->port) + "/";
}

void ScriptedServer::Answer(const std::string& path, Reply reply) {
    const std::lock_guard lock(inside->mutex);
    inside->standing[path] = std::move(reply);
}

void ScriptedServer::AnswerOnce(const std::string& path, Reply reply) {
    const std::lock_guard lock(inside->mutex);
    inside->once[path].push_back(std::move(reply));
}

std::vector<ScriptedServer::Call> ScriptedServer::TakeCalls() {
    const std::lock_guard lock(inside->mutex);
    return std::exchange(inside->calls, {});
}

std::vector<std::string> ScriptedServer::TakeTargets() {
    std::vector<std::string> targets;
    for (const Call& call : TakeCalls()) targets.push_back(call.target);
    return targets;
}

} // namespace orvane::test
