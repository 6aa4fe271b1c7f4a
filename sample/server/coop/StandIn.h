#pragma once

#include "game/server/room/CoopRoom.h"
#include "sample/server/coop/CoopBattle.h"

#include <random>

namespace orvane::sample {

// One of the server's other players, as a client: it calls the game server with its own token and sits in rooms through
// the room protocol, like anybody. What it does there is up to its present `Role`. It runs on the room service's
// thread, so it uses no `Clock`, `Random` or other service.
class StandIn {
public:
    // What the server does for a stand-in.
    struct Backstage {
        // From a request's JSON to the answer's content; nothing when it is refused.
        std::function<std::optional<std::string>(std::string_view path, std::string token, std::string content)> answer;
        // Fills the player's stamina, hands over what hosting costs, and gives a new token.
        std::function<std::string(std::int64_t userId)> logIn;
        std::function<std::optional<Player>(std::int64_t userId)> find;
        std::function<std::int64_t()> now;
        std::function<std::vector<CoopBattle>()> battles; // Those that are running.
        const Tables& tables;
        std::string roomAddress;
    };

    // One stretch of a stand-in's doings: gathering, then fighting.
    class Role {
    public:
        virtual ~Role() = default;
        // False when it is over; the stand-in then disconnects and is free again.
        virtual bool Update() = 0;
        virtual void Hear(const CoopRoom::Event& event) = 0;
    };

    StandIn(const Backstage& backstage, std::int64_t userId, std::uint32_t seed);

    template <class Request> std::optional<Reply<Request>> Ask(const Request& request) {
        const auto content = backstage.answer(Request::path, token, ToJson(request.param));
        if (!content) return std::nullopt;
        return FromJson<Reply<Request>>(*content).value();
    }

    bool IsFree() const { return !role && !nextRole; }
    // Logs in and connects; the role finds the room busy at first.
    void Begin(std::unique_ptr<Role> first);
    // Takes over after the present `Update` or `Hear`.
    void Become(std::unique_ptr<Role> next) { nextRole = std::move(next); }
    void Update(double secondsPassed);

    // Seconds since it was made.
    double Time() const { return time; }
    // From `least` up to `most`.
    double Roll(double least, double most) { return std::uniform_real_distribution(least, most)(random); }

    const Backstage& backstage;
    Player player; // As at `Begin`.
    CoopRoom room;

private:
    std::string token;
    std::mt19937 random;
    double time = 0;
    std::unique_ptr<Role> role, nextRole;
};

// The role in the battle, for a stand-in who is in the room and has had that answer to "multi/start".
std::unique_ptr<StandIn::Role> FightIn(StandIn& standIn, api::MultiBattleStage stage);

} // namespace orvane::sample
