#pragma once

#include "engine/base/Routine.h"
#include "engine/scene/Part.h"

namespace orvane {

class PartyMemberEditor;
class PartyOrderTopController;
struct PartyTotals;

// The automatic order: it asks for a policy, shows the party that this gives beside the present one's totals, and saves
// it if the player takes it. It lies beside the editor.
class AutoOrderController : public Component {
public:
    AutoOrderController(PartyOrderTopController& editor, PartyMemberEditor& members);

    void OnCreate() override;

private:
    Routine Recommend(int index);
    // True when the player takes the proposal.
    Task<bool> Compare(PartyTotals present, PartyTotals proposed);

    Handle<PartyOrderTopController> editor;
    Handle<PartyMemberEditor> members;
    Part<Node> panel;
};

} // namespace orvane
