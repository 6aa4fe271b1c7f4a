/*
 * Fills the form of a game server call from the shared ApiSession and reads the answer back into
 * it. InitializeApi builds the form; Parse reads the body with ReadAnswer, hands the header to the
 * session and decides whether the answer counts as a failure. OnRequestComplete then announces the
 * header, and UpdateFormParam readies the same request for another attempt. The status in the
 * header is what IsNg and Message go by.
 */
#include "game/server/WebAppApiRequest.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/data/Json.h"
#include "game/server/ApiSession.h"
#include "game/server/requests/AccountRequests.h"

namespace orvane {
namespace {

// One JSON object with the call's own members and those that every call has.
std::string ContentOf(std::string_view parameterJson, const ApiSession& session) {
    // Without a tutorialIds function the list is simply empty.
    std::string common = ToJson(api::RequestBase{session.tutorialIds ? session.tutorialIds() : std::vector<int>()});
    if (parameterJson == "{}") return common;
    // Joins two objects by turning the first one's closing brace into a comma and dropping the
    // second one's opening brace: {"a":[1]} and {"b":2} become {"a":[1],"b":2}. An empty second
    // object returns above, since it would leave a comma before the final brace.
    common.back() = ',';
    return common.append(parameterJson.substr(1));
}

// What a client asks before any login, and may ask again later. It carries no token, and one that comes back is not
// kept.
bool IsOutsideSession(std::string_view path) {
    return path == api::TitleGetRequest::path;
}

void ApplyHeader(const api::CommonResponse& header, ApiSession& session, bool isOutside) {
    // An empty token means no change, so the one in use survives such an answer.
    if (!isOutside && !header.access_token.empty()) session.accessToken = header.access_token;
    session.latestVersionApp = header.version_app;
    session.latestVersionRes = header.version_res;

    const api::Maintenance& window = header.maintenance;
    session.isMaintenance = window.type > 0;
    // When no maintenance is on, the earlier window stays in maintenanceData, so isMaintenance
    // must be asked first.
    if (session.isMaintenance)
        session.maintenanceData = MakeShared<api::Maintenance>(window.type, window.start_time, window.end_time);
}

} // namespace

void WebAppApiRequest::InitializeApi(std::string path, std::string_view parameterJson) {
    ApiSession& session = Service<ApiSession>();
    const std::string token = IsOutsideSession(path) ? "" : session.accessToken;
    Initialize(session.apiConnection, std::move(path), "",
               {{"client_version", session.clientVersion},
                {"language", session.language},
                {"access_token", token},
                {"request_id", session.nextRequestId++},
                {"content", ContentOf(parameterJson, session)}});
}

bool WebAppApiRequest::IsNg() const {
    return IsDone() && HasStatus("ng");
}

std::string WebAppApiRequest::Message() const {
    return HasStatus("ng") || HasStatus("fatal") ? answer.header->error.message : WebApiRequest::Message();
}

int WebAppApiRequest::ReturnCode() const {
    return answer.header ? answer.header->error.code : 0;
}

bool WebAppApiRequest::HasContent() const {
    // Compares the content with a fresh record, both as JSON, so one with nothing but default
    // values counts as empty. Both are written out anew at each call.
    return content && WriteJson(content.get(), *type.shape) != WriteJson(type.create().get(), *type.shape);
}

void WebAppApiRequest::UpdateFormParam() {
    // Each attempt goes out under a new number; the token and content in the form are not rebuilt
    // here.
    GetParameter().ReplaceField("request_id", Service<ApiSession>().nextRequestId++);
    // The last answer must not speak for the next attempt.
    answer = {};
    content = nullptr;
    completed = false;
}

// Bodies stay out of the log: they hold the access token and hand-over codes.
bool WebAppApiRequest::Parse(const kernel::HttpResponse& response) {
    Log::Debug("{} response: {} bytes", Path(), response.Body().size());
    if (const auto read = ReadAnswer(response.Body()); !read) {
        Log::Error("Receive Failed: {} {} ({} bytes)", read.error(), Path(), response.Body().size());
        // A made-up fatal header lets Message and ReturnCode work as after a real failure. The
        // session is not touched, since nothing the server said could be read.
        answer.header = MakeShared<api::CommonResponse>(
            api::CommonResponse{.status = "fatal", .error = {.code = -1, .message = "Receive Failed"}});
        return false;
    }
    // Comes before the check for a fatal status, so a fatal answer still updates the token,
    // versions and maintenance state.
    ApplyHeader(*answer.header, Service<ApiSession>(), IsOutsideSession(Path()));
    if (!HasStatus("fatal")) return true;
    Log::Error("Request was Fatal code : {}, message : {}", ReturnCode(), Message());
    return false;
}

bool WebAppApiRequest::OnRequestComplete(const kernel::HttpResponse& response) {
    completed = true;
    // Relies on Parse having stored a header; without one this would dereference null.
    Service<ApiSession>().UpdateServerTimeCallback.Fire(*answer.header);
    return WebApiRequest::OnRequestComplete(response);
}

std::expected<void, std::string> WebAppApiRequest::ReadAnswer(std::string_view body) {
    // The body is read into a new record that becomes the content only once everything has been
    // read, so a half-read one is never seen.
    std::shared_ptr<void> record = type.create();
    answer = {};
    const auto read = ReadJsonMembers(
        body, {{"header", &answer.header, &shapeOf<decltype(answer.header)>}, {"content", record.get(), type.shape}});
    if (!read) return read;
    if (!answer.header) return std::unexpected("the answer has no header");
    content = std::move(record);
    return {};
}

} // namespace orvane
