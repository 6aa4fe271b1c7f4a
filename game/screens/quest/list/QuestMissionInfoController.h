#pragma once

#include "engine/scene/Component.h"

namespace orvane {

class QuestContent;

// The popup that names a quest's missions while a finger rests on its stars. One serves all rows.
class QuestMissionInfoController : public Component {
public:
    // To the right of the row's stars, and moved inwards when the row lies near the top or the bottom.
    void Show(const QuestContent& row);
    void Hide();

private:
    void Fill(const QuestContent& row) const;
    void Place(const QuestContent& row) const;
};

} // namespace orvane
