#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/icon/CharacterMarks.h"
#include "game/ui/list/SortedList.h"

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

// The player's characters. On the strengthening screen a tap opens the detail. As a slot's picker a tap reports the
// character, a long press opens the detail, and the slot's own member is the first cell, which takes it out.
// Both uses share the saved sort key and order.
class CharacterList : public SortedList<CharacterData> {
public:
    enum class SortType { Rarity, Attribute, Kind, Lv, Atk, Speed, Hp };

    CharacterList();

    // The detail opens below `canvas`.
    void Initialize(Node& canvas);
    // The party counts from 0; `userCharacterId` is 0 for an empty slot.
    void InitializeParty(Node& canvas, int partyIndex, std::int64_t userCharacterId, Callback<std::int64_t> picked);

    SortType GetCharacterSortType() const { return static_cast<SortType>(KeyIndex()); }

private:
    Records Owned() const override;
    std::unique_ptr<FilterOf<CharacterData>> SavedFilter() const override;
    std::optional<Rank> RankOf(const CharacterData& character) const override;
    void Fill(Node& cell, int place) override;
    void OnTap(int place) override;
    void OnHold(int place) override;

    Routine Inspect(int place);
    void OpenDetail(Records characters);

    ListUse use = ListUse::Strengthen;
    Handle<Node> canvas;
    int partyIndex = 0;
    std::int64_t slotMemberId = 0;
    Callback<std::int64_t> picked;
};

} // namespace orvane
