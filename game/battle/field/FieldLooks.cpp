/*
 * Looks a picture up in the archive that a character's resource path names, passing a missing
 * archive on as null.
 */
#include "game/battle/field/FieldLooks.h"

#include "engine/data/AssetLibrary.h"
#include "game/data/character/CharacterData.h"

namespace orvane {

SpritePtr Portrait(const CharacterData& character, std::string_view name) {
    const auto archive = AssetLibrary::FindArchive(character.ResourcePath());
    return archive ? archive->Get<Sprite>(name) : nullptr;
}

} // namespace orvane
