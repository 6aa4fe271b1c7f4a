#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Node.h"
#include "game/screens/story/MainNovelData.h"

namespace orvane {

// The passages of a chapter or a character, a row each: `<PassageListController/>` on a part with an `InfiniteScroll`
// below it. The last row, where the story begins, is named "FirstPassage" for the tutorial to point at.
class PassageListController : public Component {
public:
    static constexpr int NoScrollItemNum = 4;

    Signal<const api::UserNovel&> Chosen;

    // The newest passage that can be read is in view.
    void Show(const MainNovelData::Passages& passages);

private:
    void Fill(Node& row, const api::UserNovel& passage);
};

} // namespace orvane
