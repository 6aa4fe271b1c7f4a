#pragma once

#include "engine/draw/Sprite.h"
#include "engine/scene/Node.h"
#include "game/server/records/MapRecords.h"

#include <map>

namespace orvane {

class Template;

// Lays out the stages and roads of a defence map's board with half-size pictures, for a developer to look at or to
// photograph. It draws no ground and writes no picture. Both calls do nothing unless its scene is open.
class CreatePvpBaseSceneController : public Component {
public:
    struct Board {
        api::Map map;
        std::map<int, SpritePtr> vignettes; // By `vignette_id`.
        std::shared_ptr<const Template> stage;
        std::shared_ptr<const Template> roadChip;
    };

    // In place of the board before.
    static void Create(const Board& board);
    // No caller yet.
    static void OnFinish();

private:
    void Lay(const Board& board);
    void Clear();
    void FitToScreen();
};

} // namespace orvane
