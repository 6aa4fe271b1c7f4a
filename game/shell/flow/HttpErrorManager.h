#pragma once

#include "engine/scene/Component.h"
#include "game/server/ApiSession.h"
#include "game/ui/Caption.h"

namespace orvane {

class CommonDialogBase;
class WebApiRequest;

// The one place that tells the player of trouble, and sees to it that there is always a way on:
// - A failed request halts all traffic. A dialog then offers the retry or the title; the title scene has notices of its
//   own and gets the failure as a refusal. A login that has ended is such a failure.
// - A refusal that its screen does not handle shows the server's message, and then the screen goes on. Under the closed
//   cover the dialog also offers the retry. A scene that cannot open without the answer goes back to the one before;
//   where the scene table has no such way, the dialog offers the title.
// - An error of our own that leaves the cover closed offers the title.
class HttpErrorManager : public Component {
public:
    static void Initialize();

    // Drops all that is under way, logs out and jumps to the title behind the closed cover.
    static void BackToTitleScene();
    // A dialog above the cover whose only button leads to the title.
    static CommonDialogBase& ShowDeadEnd(const Caption& title = "エラー", const Caption& text = "エラーが発生しました");

    HttpErrorManager() : Component(UpdatePhase::RequestErrors) {}
    void OnCreate() override;
    void OnUpdate() override;

private:
    static HttpErrorManager& Instance();
    static Task<AfterRefusal> ShowRefusal(Refusal refusal);

    // The dialog itself leads to the title; whoever awaits its answer tries again after a yes.
    static CommonDialogBase& OfferRetry(const Caption& title, const Caption& text);

    Routine Report(Shared<WebApiRequest> request);
    Routine OfferTitleWhileCovered();

    RunningRoutine report; // Of the failed request.
    RunningRoutine coverWatch;
};

} // namespace orvane
