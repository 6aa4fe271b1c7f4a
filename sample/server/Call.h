#pragma once

#include "engine/data/Json.h"
#include "game/server/records/Envelope.h"
#include "sample/server/Accounts.h"
#include "sample/server/Possessions.h"
#include "sample/server/Rows.h"
#include "sample/server/Switches.h"

#include <random>

namespace orvane::sample {

// What the operator of the server decides, and where it is.
struct Operation {
    std::string apiAddress;
    std::string assetAddress;
    int newsItems = 0; // On the news page.
    bool teachesNewcomers = false;
    std::string diceKey; // See `DiceFor`.
    Switches switches;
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
    // For a token or a code that the answer brings. The call's retries have the same.
    std::string secret = RandomText();
    HashedPassword password; // That the call has brought.
    // A refusal undoes all that the call has changed. Then this is run, and stays.
    std::function<void()> evenIfRefused;
};

// Dice for what a player wins, which no client can foresee. They fall the same for the same occasion.
std::mt19937 DiceFor(const Call& call, std::string_view occasion);

template <class Request> using Reply = Request::ResponseParam;

// Hands table rows to a member of an answer, whose record has fewer members of the same names.
template <class Rows> struct Abridged {
    template <class Member> operator Member() const { return isWanted ? ConvertRecord<Member>(rows) : Member(); }

    const Rows& rows;
    bool isWanted = true;
};

// A path that the server answers, and the function that does.
struct Route {
    enum class Access { AfterLogin, Open };

    template <class Request>
    Route(Reply<Request> (*function)(Call&, const Request&), Access access = Access::AfterLogin)
        : path(Request::path),
          access(access),
          replyShape(&shapeOf<Reply<Request>>),
          answer([function](Call& call, std::string_view content) {
              Request request;
              Read(content, &request.param, shapeOf<decltype(request.param)>);
              return ToJson(function(call, request));
          }) {}

    // Rejects the call when the content is not a JSON object.
    static void Read(std::string_view content, void* record, const Shape& shape);

    std::string_view path;
    Access access;
    bool onlyReads = false; // See `Reads`.
    const Shape* replyShape;
    std::function<std::string(Call&, std::string_view content)> answer; // From JSON to JSON.
};

// Marks a function that changes nothing. Its retry is answered anew, and every other call runs once.
template <class Request>
Route Reads(Reply<Request> (*function)(Call&, const Request&), Route::Access access = Route::Access::AfterLogin) {
    Route route(function, access);
    route.onlyReads = true;
    return route;
}

// Each file in calls/ ends with its routes, and nothing else has to know of it:
//
//     const Routes routes{Reads(GetItems), UseItem, {Login, Route::Access::Open}};
class Routes {
public:
    Routes(std::initializer_list<Route> routes);

    // Null when nobody answers that path.
    static const Route* Find(std::string_view path);
};

} // namespace orvane::sample
