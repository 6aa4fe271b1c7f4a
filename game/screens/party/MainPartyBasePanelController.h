#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Part.h"

namespace orvane {

class PartyMemberEditor;
class PartyOrderTopController;
class PartySkillListPanelController;

// The root of the party screen: the editor, and all that opens over it. That is the lists from which a slot is filled,
// a member's details, the list of all parties and the list of a party's skills.
class MainPartyBasePanelController : public Component {
public:
    static MainPartyBasePanelController& Create(Node& canvas);

    // Of characters or of guardians.
    bool IsListOpen() const { return bool(list); }
    void CloseList();

    void OnCreate() override;

    struct Parts {
        Part<Node> editor{"PartyOrderTop"};
        Part<Node> skillList{"PartySkillListPanel"};
    };

private:
    void OpenCharacterList(int slot);
    void OpenGuardianList();
    Node& OpenList(std::string name);
    void OpenCharacterDetail(int slot);
    void OpenGuardianDetail();
    void ShowSkillList(bool shown);
    Callback<std::int64_t> Refresher();

    Parts parts;
    Handle<PartyOrderTopController> editor;
    Handle<PartyMemberEditor> members;
    Handle<PartySkillListPanelController> skillList;
    Handle<Node> list;
};

} // namespace orvane
