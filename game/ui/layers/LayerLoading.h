#pragma once

#include "game/ui/layers/Loading.h"
#include "game/ui/layers/Waiting.h"

namespace orvane {

// The layer of the loading cover and the waiting indicator, which are never shown together. It is active while one of
// them is, and sets the step rate: under the closed cover the game runs four times as many steps, to load sooner.
class LayerLoading : public Component {
public:
    struct Parts {
        Part<Node> canvas{"Canvas"};
        Part<Node> load{"Canvas/Load"};
        Part<Node> wait{"Canvas/Wait"};
    };

    void CloseCover(bool finished);
    bool PollClosed();
    void OpenCover(bool finished);
    bool PollOpened();
    bool IsCovered() const;

    void ShowWaiting();
    void HideWaiting();
    bool IsWaiting() const { return waiting->IsShown(); }

    void ShowDialog(Node& dialog);
    void HideDialog(Node& dialog);

    void InitLoadIllust(const Template& uiOrigin) { cover->InitLoadIllust(uiOrigin); }
    // Empty while it could not be seen.
    Handle<LoadingIllust> Illust() const;

    void OnCreate() override;

private:
    void DeactivateIfEmpty();

    Parts parts;
    Handle<Loading> cover;
    Handle<Waiting> waiting;
};

} // namespace orvane
