#pragma once

#include "engine/data/Json.h"
#include "game/server/records/Envelope.h"
#include "sample/server/Accounts.h"
#include "sample/server/Possessions.h"
#include "sample/server/Rows.h"

namespace orvane::sample {

// What the operator of the server decides.
struct Operation {
    std::string apiAddress;
    std::string assetAddress;
    int termsVersion = 1;
    api::Maintenance maintenance;
    std::string newVersion; // Empty while every client is welcome.
};

// One call, as the function that answers it sees it. It runs in a transaction of its own.
struct Call {
    Possessions Owned() { return {player, tables, now}; }

    const Tables& tables;
    const api::MasterPack& master;
    const Operation& operation;
    Accounts& accounts;
    std::int64_t now;
    bool isClientOutdated;

    Player player;        // The caller, who is saved afterwards; blank in a call that needs no login.
    std::string newToken; // Set by a login.
};

template <class Request> using Reply = Request::ResponseParam;

// Hands table rows to a member of an answer, whose record has fewer members of the same names.
template <class Rows> struct Abridged {
    template <class Member> operator Member() const { return isWanted ? ConvertRecord<Member>(rows) : Member(); }

    const Rows& rows;
    bool isWanted = true;
};

// The paths that the server answers.
class Routes {
public:
    enum class Access { AfterLogin, Open };

    struct Route {
        Access access;
        std::function<std::string(Call&, std::string_view content)> answer; // From JSON to JSON.
    };

    template <class Request>
    void Add(Reply<Request> (*answer)(Call&, const Request&), Access access = Access::AfterLogin) {
        routes[Request::path] = {access, [answer](Call& call, std::string_view content) {
                                     Request request;
                                     Read(content, &request.param, shapeOf<decltype(request.param)>);
                                     return ToJson(answer(call, request));
                                 }};
    }

    // Null when nobody answers that path.
    const Route* Find(std::string_view path) const;

    // Rejects the call when the content is not a JSON object.
    static void Read(std::string_view content, void* record, const Shape& shape);

private:
    std::map<std::string_view, Route> routes;
};

// One function for each file in calls/.
void AddAccountCalls(Routes& routes);
void AddCharacterCalls(Routes& routes);
void AddGuardianCalls(Routes& routes);
void AddHomeCalls(Routes& routes);
void AddItemCalls(Routes& routes);
void AddPartyCalls(Routes& routes);
void AddProfileCalls(Routes& routes);
void AddSystemCalls(Routes& routes);
void AddWeaponCalls(Routes& routes);

} // namespace orvane::sample
