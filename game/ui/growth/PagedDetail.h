#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/ui/Button.h"
#include "game/ui/InputLock.h"
#include "game/ui/paging/PagedStrip.h"

namespace orvane {

// A screen over the scene that shows one character or guardian of several, large. It has the picture, which a tap shows
// whole, the browsing by arrow and flick, round and round, and the way back. A subclass fills in the rest. Its template
// holds a "DetailStage".
class PagedDetail : public Component {
public:
    // Runs last of all when the screen closes.
    void SetOnCloseCallBack(Callback<> callback) { afterClosing = std::move(callback); }

    struct StageParts {
        Part<PagedStrip> pages{"Pages"};
        Part<Node> leaving{"Anim"};
        Part<Image> leavingPicture{"Illust"};
        Part<Node> coming{"AnimFadeIn"};
        Part<Image> picture{"IllustFadeIn"};
        Part<Button> back{"BackButton"};
    };

protected:
    // Loads what every detail needs, and one more archive.
    static Task<LoadedAssets> LoadWith(std::string_view own);

    // Shows the first of `count` entries. The input is held until its picture is there. `closed` gets the id that
    // was shown last.
    void Begin(int count, Callback<std::int64_t> closed);
    int Index() const { return stage.pages->CurrentPage(); }
    // Off while something is open that belongs to the shown entry.
    void SetBrowsing(bool allowed) { stage.pages->SetHeld(!allowed); }
    const StageParts& Stage() const { return stage; }

    // Of the entry at `Index`.
    virtual std::int64_t ShownId() const = 0;
    virtual std::string ShownArchive() const = 0;
    virtual void ShowEntry() = 0;

    virtual void OnPictureShown() {}
    // After `closed`, just before the screen is destroyed.
    virtual void OnClose() {}

private:
    void Change(int direction);
    void BringInPicture(int direction);
    void Close();

    StageParts stage;
    Callback<std::int64_t> closed;
    Callback<> afterClosing;
    std::optional<InputHold> opening;
};

} // namespace orvane
