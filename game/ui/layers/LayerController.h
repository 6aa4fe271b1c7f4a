#pragma once

#include "engine/base/Markup.h"

#include <memory>

namespace orvane {

class Node;
class Sprite;
class Template;

// Everything that is drawn over the scene and outlives it: menus, dialogs, the tutorial, the loading cover, the waiting
// indicator, error dialogs and the tap effect. Screens reach all of it through these functions; the layers are made at
// the first call. What is placed on a layer keeps its local place.
class LayerController {
public:
    enum class IllustType { None, Summary, Tips, Ads };

    static void Initialize();

    // Dialogs stack up; a dark mask below the newest keeps touches from all else. Hiding destroys at once, and
    // destroying a dialog is as good as hiding it.
    static void ShowDialog(Node& dialog);
    static void HideDialogFront();
    static void HideAllDialog();
    static int DialogCount();

    // The same for the error layer, which lies above the loading cover.
    static void ShowErrorDialog(Node& dialog);
    static void HideAllErrorDialog();
    static int ErrorDialogCount();

    // Nothing covers the screen, holds the input or awaits an answer, and no finger is down: whatever the player looks
    // at may change by itself.
    static bool IsPlayerFree();

    // The loading cover. The names speak of the scene: it fades *out* as the cover closes. `finished` skips the ten
    // steps of the fade. Poll the matching question until it is true: its answer raises the step rate under the closed
    // cover, and puts the layer to rest after the opened one.
    static void SceneFadeOut(bool finished = false);
    static bool IsSceneFadeOutFinish();
    static void SceneFadeIn(bool finished = false);
    static bool IsSceneFadeInFinish();
    // True while the cover is closing or closed, so that an ordinary dialog would not be seen.
    static bool IsCovered();

    // The waiting indicator blocks touches at once and appears after 1.5 s. While the cover is shown it stays away, and
    // comes when that has gone, if a wait still lasts. Whoever waits has a `WaitingIndicator`; these two are for the
    // tutorial's scripts, which wait from one command to another, or until the cover closes.
    static void ShowWaiting();
    static void HideWaiting();
    static bool IsWaiting();

    // The illustration on the closed cover. It stays at least two seconds.
    static void InitLoadIllust(const Template& uiOrigin);
    // There is something to read on the cover, which stays closed for it.
    static bool IsIllustRead();
    static void SetLoadingIllustNone();
    static void SetLoadingIllustSummary(std::shared_ptr<const Sprite> picture, const Markup& text);
    static void SetLoadingIllustTips(const Markup& text);
    static void SetLoadingIllustAds(std::shared_ptr<const Sprite> picture);

    // The header and its menus.
    static void SetMenu(Node& menu);
    static void ShowMenu(Node& menu); // Places it and opens it.
    static void HideAllMenu();        // At once.

    // The tutorial's objects.
    static void ShowTutorial(Node& object);
    static void HideTutorial(Node& object);
    static void HideAllTutorial();
    static Node& GetTutorialCanvas();

    // No caller yet.
    static void HideDialog(Node& dialog); // Does nothing to a dialog of another layer.
    static void HideErrorDialog(Node& dialog);
    static void HideErrorDialogFront();
    static void HideMenu(Node& menu); // Closes it; it stays on the layer.
    static void HideTutorialFront();
    static void SetTutorialVisibleMask(bool isVisible);
    // A dialog on the loading layer, without a mask.
    static void ShowWaitingDialog(Node& dialog);
    static void HideWaitingDialog(Node& dialog);
};

} // namespace orvane
