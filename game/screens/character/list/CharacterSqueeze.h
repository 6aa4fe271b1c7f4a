#pragma once

#include "game/data/settings/StoredRecords.h"
#include "game/ui/list/ListFilter.h"

namespace orvane {

class CharacterData;

// The character filter: rarity, attribute and kind of weapon. A row never ends up admitting nobody.
class CharacterSqueeze : public FilterOf<CharacterData> {
public:
    explicit CharacterSqueeze(ListUse use);

    bool Admits(const CharacterData& character) const override;
    void Save() const override;

private:
    ListUse use;
    CharacterSqueezeConditionData flags;
};

} // namespace orvane
