#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/icon/CharacterMarks.h"

namespace orvane {

class CharacterData;
class CharacterIconFrame;

// One cell of the character list: the icon, the name, the level and one value. It only shows; its list knows what a
// tap means.
class CharacterSimple : public Component {
public:
    enum class Value { Attack, Speed, Hp };

    void Show(const CharacterData& character, Value value);
    // With the badge of the party that is being edited, counted from 0, lit.
    void ShowInPicker(const CharacterData& character, int partyIndex);
    // The cell that takes the slot's member out.
    void ShowRemoveEntry(std::int64_t userCharacterId);

    // The sign of the character's support action, or none. The lists leave it hidden.
    void ShowSupportAction(const CharacterData* character);

    void OnCreate() override;

    struct Parts {
        Part<Node> background{"Background"};
        Part<Node> removeBackground{"SelectCharacterBackground"};
        Part<Node> iconHolder{"CharacterIconPanel"};
        Part<Text> name{"CharacterName"};
        Part<Text> level{"Lv"};
        Part<Text> valueName{"ParamName"};
        Part<Text> value{"AtkNum"};
        Part<Image> supportAction{"LvSupportActionPanel"};
        // A card shows these instead of the icon's small picture and frame.
        Part<Image> cardPicture{"CardPicture", Presence::Optional};
        RarityFrames frames{Presence::Optional};
    };

private:
    void ShowTexts(const CharacterData& character, Value value);

    Parts parts;
    Handle<CharacterIconFrame> icon;
};

} // namespace orvane
