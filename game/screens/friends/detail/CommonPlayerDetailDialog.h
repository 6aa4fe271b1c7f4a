#pragma once

#include "game/screens/friends/CommonPlayerInfo.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// Another player's profile and party, with the buttons to follow that player. What they change is written into the
// record. Screens that have only a user id take `CommonPlayerDetailManager`.
class CommonPlayerDetailDialog : public CommonDialogBase {
public:
    // They must stay loaded while it is open.
    static std::vector<std::string> ArchivesFor(const PlayerRecord& player);
    static CommonPlayerDetailDialog& Open(Shared<PlayerRecord> player);

    explicit CommonPlayerDetailDialog(Shared<PlayerRecord> player) : player(std::move(player)) {}

    // No caller yet.
    int GetFollowCondition() const { return player->player_information.follow_condition; }
    int GetFavoriteFlag() const { return player->player_information.favorite_flag; }

private:
    void Initialize() override;

    Shared<PlayerRecord> player;
};

} // namespace orvane
