#pragma once

#include "game/ui/icon/CommonIconFrameCharacter.h"

namespace orvane {

namespace api {
struct GachaResult;
}
class CharacterData;
class GuardianData;
class PartyBadge;
class Template;

// The square icon of a character or a guardian that fetches its own picture. It lies on an instance of
// "CommonIconFrameCharacter". Each `Initialize` fills all of it, so a list may use one icon again and again.
class CharacterIconFrame : public Component {
public:
    // From the icon frames' archive, which must be loaded.
    static CharacterIconFrame& Create(Node& parent);

    // The plain icon: no party badge, no new mark, no level.
    void Initialize(const CharacterData& character);
    // With the badges of its parties, and the new mark.
    void InitializeList(const CharacterData& character);
    // With the badges, of which that of the edited party is lit; a support's icon has none. The level is filled in,
    // but left hidden.
    void InitializeParty(const CharacterData& character, int partyIndex, bool supportIcon);
    // The result screen has loaded the picture, so it is there at once.
    void InitializeQuestResult(const CharacterData& character) { Initialize(character); }
    // With the new mark, or the limit-break item that a duplicate has turned into.
    void InitializeGachaResult(const api::GachaResult& result);
    void InitializeGuardian(const GuardianData& guardian, bool isLevelUp = false);
    void InitializeEmpty() { SetEmpty(true); }

    void SetEmpty(bool isEmpty);

    // No caller yet.
    void SetRareEffect(const Template& effect);

    void OnCreate() override;

private:
    void ShowCharacter(const api::CacheMasterCharacter& master);
    void HideMarks();

    CommonIconFrameCharacter::Parts parts;
    Handle<CommonIconFrameCharacter> frame;
    Handle<PartyBadge> badge;
};

} // namespace orvane
