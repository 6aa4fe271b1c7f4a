#pragma once

#include "engine/base/Signal.h"
#include "engine/draw/Drawable.h"
#include "engine/ui/PointerEvents.h"

#include <memory>
#include <string>

namespace orvane {

class Page;
class PagePicture;
class ScrollArea;

// Shows a web page in its rectangle: HTML with style sheets and PNG pictures, no scripts. The page scrolls, with the
// scroll bar that lies below this part if there is one, and a tap follows a link. A page that takes its time says so,
// and meanwhile no other link is followed. One that cannot be fetched is replaced by a notice with a link that tries
// again.
class PageView : public Drawable, public PressReceiver {
public:
    PageView();
    ~PageView() override;

    // What the page tells the game: a tap on a link to "app:close" is the message "close".
    Signal<const std::string&> Message;

    // Only http and https addresses are fetched.
    void Load(std::string url);
    const std::string& Url() const { return url; }
    bool IsLoading() const { return fetchDue; }
    // All the words of the page that is shown, run together.
    std::string PageText() const;

    void Read(const Attributes& attributes) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnShapeChanged() override { RequestLayout(); }
    void OnLayout() override;
    void OnPointerClick(const PointerInfo& pointer) override;

private:
    Routine Fetch();
    Routine TellThatItLoads();
    // Pages of our own.
    std::unique_ptr<Page> Notice(std::string_view html) const;
    std::string FailureNotice() const;
    void Show(std::unique_ptr<Page> next);
    void Replace(std::unique_ptr<Page> next);
    void ShowLayout();
    Routine Fit();
    void Follow(const std::string& link);
    void ScrollToFragment();

    std::string url;
    std::string loadingText = "読み込んでいます…";
    std::string failureText = "ページを読み込めませんでした。";
    std::string retryText = "再読み込み";
    RunningRoutine loading;
    RunningRoutine loadingNotice;
    RunningRoutine fitting;
    bool fetchDue = false; // The address is not shown yet; a hidden view fetches it when it appears.
    std::unique_ptr<Page> page;
    Handle<PagePicture> picture;
    Handle<ScrollArea> scroll;
};

} // namespace orvane
