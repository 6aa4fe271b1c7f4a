/*
 * Plays the entry tweens only if the component is active.
 */
#include "game/screens/home/parts/MyPagePart.h"

#include "game/framework/tween/NamedTweens.h"

namespace orvane {

void MyPagePart::StartTweenIn() {
    if (IsActive()) PlayNamed(GetNode(), entryTween);
}

} // namespace orvane
