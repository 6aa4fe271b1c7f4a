/*
 * Opens the character detail for a character built from master data alone, raised to its maximum,
 * and hands it the callback for closing.
 */
#include "game/screens/gacha/CharacterPreview.h"

#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/screens/character/detail/CharacterDetail.h"

namespace orvane {

bool ShowCharacterPreview(Node& canvas, int characterId, Callback<> closed) {
    const auto master = MasterContainer::GetCharacterMaster(characterId);
    // Nothing has opened yet, so `closed` is dropped and will not run.
    if (!master) return false;
    const auto character = MakeShared<CharacterData>(master);
    CharacterDetail& detail = CharacterDetail::Open(canvas, {character});
    detail.SetCharacterDataMax(character);
    detail.SetOnCloseCallBack(std::move(closed));
    return true;
}

} // namespace orvane
