#pragma once

#include "engine/base/Color.h"
#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/data/character/StrengthType.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/ui/button/CommonTabGroupController.h"

namespace orvane {

class CharacterList;
class GuardianList;
class WeaponList;

// The panel with the three lists: characters, guardians and weapons. The strengthening screen shows it with its tabs;
// the party editor shows one list of it as a picker. Each panel is initialised once, in one of the three ways.
class StrengthMainController : public Component {
public:
    // All that the lists and the details behind them need. Keep it for as long as they may be shown.
    static Task<LoadedAssets> LoadResources();
    // It fills its parent, with the common backdrop.
    static StrengthMainController& Create(Node& parent);

    // Details open below `canvas`.
    void Initialize(Node& canvas, StrengthType tab);
    // `picked` gets the id that the player tapped: the slot's own one to take that member out. An empty slot's id is 0.
    void InitializeCharacter(Node& canvas, int partyIndex, std::int64_t userCharacterId, Callback<std::int64_t> picked);
    void InitializeGuardian(Node& canvas, std::int64_t userGuardianId, Callback<std::int64_t> picked);

    // No caller yet.

    // Leaves the player only the tab with that number, from 1; any other frees them all. Only 0 replaces a number that
    // is not 0, and the number starts as 1. False tells of a refusal.
    bool TabLock(int number);
    // From 0xRRGGBB, or from 0xRRGGBBAA for a number too big for that.
    static Color GetRgbColor(std::uint32_t packed);

    void OnCreate() override { parts = BindParts<Parts>(GetNode()); }

    struct Parts {
        Part<CommonTabGroupController> tabs{"Tab"};
        Part<Text> pickerHint{"PickerHint"};
        Part<Node> characters{"CharacterListPanel"};
        Part<Node> guardians{"GuardianListPanel"};
        Part<Node> weapons{"WeaponListPanel"};
        Part<Node> emptyNotice{"NoneItemBase"};
        Part<Text> emptyText{"NoneText"};
    };

private:
    template <class List> List& AddList(Node& panel, StrengthType tab);
    void OpenTab(StrengthType tab);
    void ShowPanel(StrengthType tab);
    void ShowAsPicker(StrengthType tab);

    Parts parts;
    Handle<Node> canvas;
    Handle<CharacterList> characters;
    Handle<GuardianList> guardians;
    Handle<WeaponList> weapons;
    int tabLock = 1;
};

} // namespace orvane
