#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace orvane::test {

// A real HTTP server on the loopback address that answers as it is told, and with 404 otherwise.
class ScriptedServer {
public:
    struct Reply {
        std::string body;
        int status = 200;
        std::map<std::string, std::string> headers;
        bool breaksOff = false; // Closes the connection in the middle of the body.
    };

    struct Call {
        std::string method;
        std::string target; // With the query, and without the leading "/".
        std::string body;
        std::map<std::string, std::string> fields; // Of the form and the query.
        std::string name;                          // The header `Idempotency-Key`.
        int connection = 0;                        // The client's port.
    };

    // It ends a connection after that many calls. While one waits for more, the server cannot stop.
    explicit ScriptedServer(int callsPerConnection = 1);
    ~ScriptedServer();

    // It ends with "/"; paths are given without that.
    std::string Address() const;
    void Answer(const std::string& path, Reply reply);
    // These come first, in their order.
    void AnswerOnce(const std::string& path, Reply reply);

    // What has arrived since the last time.
    std::vector<Call> TakeCalls();
    std::vector<std::string> TakeTargets();

private:
    struct Inside;
    std::unique_ptr<Inside> inside;
};

} // namespace orvane::test
