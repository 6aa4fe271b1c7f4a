#pragma once

#include "engine/data/Shape.h"
#include "game/framework/http/WebApiRequest.h"

namespace orvane {

namespace api {
struct CommonResponse;
}

// The envelope of every call of the game server. Out goes a form of five fields with the parameters as JSON in one of
// them; back comes {"header": ..., "content": ...}, whose header updates the `ApiSession`. Its status decides: "ng" is
// a refusal, "fatal" a failure, and anything else went through. Screens use `Send`.
class WebAppApiRequest : public WebApiRequest {
public:
    // Takes the token, the request id and the cleared tutorials as they are now. `parameterJson` is a JSON object.
    void InitializeApi(std::string path, std::string_view parameterJson = "{}");
    // The record that the answer's content is read into.
    void SetResponse(std::shared_ptr<void> record, const Shape& shape);

    bool IsSingle() const { return isSingle; }
    void SetSingle(bool value) { isSingle = value; }

    // Absent until an answer was read.
    Shared<const api::CommonResponse> Header() const { return header; }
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
    std::expected<Shared<api::CommonResponse>, std::string> ReadEnvelope(std::string_view body) const;

    std::shared_ptr<void> content;
    const Shape* contentShape = nullptr;
    Shared<api::CommonResponse> header;
    bool completed = false;
};

} // namespace orvane
