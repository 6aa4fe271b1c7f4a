#pragma once

#include "game/ui/dialog/ChoiceDialog.h"

namespace orvane {

// Asks for a map's name, and gives it cleaned of tags and pictographs. A blank one is the default name.
class PvpMapMakeAnnounceNameDialog : public ChoiceDialog<std::string> {
public:
    // `wasRefused` adds the caution that the server would not take the last one.
    static PvpMapMakeAnnounceNameDialog& Create(std::string_view oldName, bool wasRefused);

private:
    void SetContent(std::string_view oldName, bool wasRefused);
};

} // namespace orvane
