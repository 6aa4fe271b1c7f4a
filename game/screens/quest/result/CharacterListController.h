#pragma once

#include "engine/base/Handle.h"
#include "engine/scene/Component.h"
#include "game/server/records/ResultRecords.h"

namespace orvane {

class CharaIconController;

// The characters that took part in a quest, in rows of three, those first that gained the most levels.
class CharacterListController : public Component {
public:
    static constexpr int listIconHorizontalNum = 3;
    static constexpr int partyMaxNum = 30;

    // The player's data must hold the characters.
    void Initialize(std::vector<api::LevelUpCharacter> members);

    // Every bar runs through the experience that the first member gained, and then settles on its own values.
    void PlayExpPlus();
    void SkipPlayAddExp();
    bool CheckEndPlayAnimation() const;

private:
    std::vector<Handle<CharaIconController>> icons;
    int gainedExp = 0;
};

} // namespace orvane
