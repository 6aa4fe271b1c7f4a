#pragma once

#include "game/ui/dialog/ChoiceDialog.h"

namespace orvane {

struct AnnounceEditData;

enum class PvpMapMakeAnnounceChoice { Confirm, EditMapName, EditMapComment };

// Shows a map's name and comment as they are being edited, and asks what to do next.
class PvpMapMakeAnnounceDialog : public ChoiceDialog<PvpMapMakeAnnounceChoice> {
public:
    static PvpMapMakeAnnounceDialog& Create(const AnnounceEditData& data);

private:
    void SetContent(const AnnounceEditData& data);
};

} // namespace orvane
