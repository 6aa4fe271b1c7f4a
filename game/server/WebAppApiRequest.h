#pragma once

#include "game/framework/http/WebApiRequest.h"
#include "game/server/ApiSession.h"
#include "game/server/records/Envelope.h"

namespace orvane {

// The envelope of every call of the game server. Out goes a form of five fields with the parameters as JSON in one of
// them; back comes {"header": ..., "content": ...}, whose header updates the `ApiSession`. Its status decides: "ng" is
// a refusal, "fatal" a failure, and anything else went through. Screens use `Send`.
class WebAppApiRequest : public WebApiRequest {
public:
    explicit WebAppApiRequest(ResponseType type) : type(type) {}

    // Takes the token, the request id and the cleared tutorials as they are now. `parameterJson` is a JSON object.
    void InitializeApi(std::string path, std::string_view parameterJson = "{}");

    bool IsSingle() const { return isSingle; }
    void SetSingle(bool value) { isSingle = value; }
    void SetQuiet(bool value) { isQuiet = value; }

    // Its header is absent until a body has come.
    const api::ResponseBase& ResponseObject() const { return answer; }
    // The content, a record of the response type. Null until a readable answer has come.
    const std::shared_ptr<void>& Response() const { return content; }
    // The content says anything; a refusal's seldom does.
    bool HasContent() const;
    // It has come through all of its callbacks, accepted or refused.
    bool IsCompleted() const { return completed; }

    bool IsNg() const override;
    std::string Message() const override;
    int ReturnCode() const override;
    std::string Describe() const override { return Path(); }

protected:
    void UpdateFormParam() override;
    bool Parse(const kernel::HttpResponse& response) override;
    bool OnRequestComplete(const kernel::HttpResponse& response) override;

private:
    std::expected<void, std::string> ReadAnswer(std::string_view body);
    bool HasStatus(std::string_view status) const { return answer.header && answer.header->status == status; }

    ResponseType type;
    api::ResponseBase answer;
    std::shared_ptr<void> content;
    bool completed = false;
};

} // namespace orvane
