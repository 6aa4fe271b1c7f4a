#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "game/screens/defence/dialogs/PvpMapMakeDialogs.h"

namespace orvane {

namespace api {
struct MapBg;
struct MapVignette;
} // namespace api

class PvpMapMakeDataController;

// The content of a list of vignettes or of grounds. A tap moves the one frame to an entry and reports it, and a long
// press explains the entry. A list opens at its start, with nothing chosen; its pictures must be loaded.
class PvpMapMakePictureList : public Component {
public:
    explicit PvpMapMakePictureList(Handle<PvpMapMakeDataController> data) : data(data) {}

    void ShowVignettes(Callback<const api::MapVignette&> onChosen);
    void ShowBgs(Callback<const api::MapBg&> onChosen);

private:
    void Clear();
    void AddEntry(int id, PvpMapMakeDetailDialog::Content detail, std::function<void()> onChosen);

    Handle<PvpMapMakeDataController> data;
    Handle<Node> shownFrame;
};

} // namespace orvane
