#include "sample/server/coop/StandIn.h"

#include "sample/server/rooms/RoomService.h"

namespace orvane::sample {

StandIn::StandIn(const Backstage& backstage, std::int64_t userId, std::uint32_t seed)
    : backstage(backstage),
      player{.id = userId},
      room([this](const CoopRoom::Event& event) {
          // What comes in the same poll as the cause of a change is already the next role's business.
          if (const auto& hearer = nextRole ? nextRole : role) hearer->Hear(event);
      }),
      random(seed) {}

void StandIn::Begin(std::unique_ptr<Role> first) {
    token = backstage.logIn(player.id);
    player = backstage.find(player.id).value();
    room.Connect({.address = backstage.roomAddress, .appId = std::string(RoomService::appId), .accessToken = token});
    role = std::move(first);
}

void StandIn::Update(double secondsPassed) {
    time += secondsPassed;
    if (!role) return;
    room.Poll(secondsPassed);
    if (nextRole) role = std::move(nextRole);
    if (role->Update() || nextRole) return;
    role.reset();
    room.Disconnect();
}

} // namespace orvane::sample
