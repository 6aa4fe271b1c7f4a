#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"

namespace orvane {

// The card of a character that can be picked. It lies on an instance of the template of its name.
class LotterySelectCharacterItem : public Component {
public:
    explicit LotterySelectCharacterItem(std::int64_t characterId) : characterId(characterId) {}

    std::int64_t CharacterId() const { return characterId; }

    Signal<> Tapped;

    void OnCreate() override;

private:
    std::int64_t characterId;
};

} // namespace orvane
