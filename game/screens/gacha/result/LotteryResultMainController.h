#pragma once

#include "engine/scene/Node.h"

namespace orvane {

namespace api {
struct GachaResult;
}
class SceneBaseController;

// The drawn characters as icons in two rows, and the ways on: back, the items that duplicates turned into, or another
// draw. The initial tutorial has only its OK button.
class LotteryResultMainController : public Component {
public:
    void Initialize(SceneBaseController& sceneController, Node& canvasRoot);

    // Whether the offer that was drawn last can be drawn again from here.
    static bool OneMore();

private:
    void FillCell(Node& cell, const api::GachaResult& result);

    void OnClickGacha();
    void OnClickLotteryBack();
    void OnClickCharacterDetail(std::int64_t userCharacterId);

    Handle<SceneBaseController> scene;
    Handle<Node> canvas;
};

} // namespace orvane
