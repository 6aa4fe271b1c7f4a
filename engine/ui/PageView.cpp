/*
 * Fetches a page, lays it out, fetches the files that the layout finds missing and lays it out
 * again, until none is missing or a limit is reached, and only then shows it in place of the old
 * one. Load, OnEnable and a followed link lead to Fetch, and fetchDue stays set from Load until
 * Show. The fetch, the loading notice and the refitting to a new size are separate routines, so
 * Show and Replace first stop those that would interfere with the new page. Scrolling is left to a
 * ScrollArea built in OnCreate.
 */
#include "engine/ui/PageView.h"

#include "engine/base/Log.h"
#include "engine/draw/Clip.h"
#include "engine/net/HttpClient.h"
#include "engine/net/Url.h"
#include "engine/scene/ElementType.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/ScrollBar.h"
#include "engine/ui/page/PagePicture.h"

#include <deque>
#include <span>

namespace orvane {

namespace {

const auto pageViewElement = ElementType::Part<PageView>("PageView");

constexpr std::string_view messageScheme = "app:";
// However many files a page and its style sheets ask for, it is shown after this many.
constexpr int mostFiles = 64;
constexpr double unnoticedWait = 0.3;                                // Seconds. A notice for less would only flicker.
constexpr std::int64_t largestFile = 2 << 20, largestSum = 32 << 20; // Bytes.

} // namespace

// Page is only declared in the header, and unique_ptr needs its definition to delete it, so these
// cannot be defaulted there.
PageView::PageView() = default;
PageView::~PageView() = default;

void PageView::Load(std::string address) {
    url = std::move(address);
    fetchDue = true;
    loading.Stop();
    if (IsActive()) loading = Start(Fetch());
}

std::string PageView::PageText() const {
    return picture ? picture->Text() : "";
}

Routine PageView::Fetch() {
    loadingNotice.Stop();
    loadingNotice = Start(TellThatItLoads());
    const auto html = co_await HttpClient::Get(WithoutFragment(url));
    if (!html) Log::Warn("{}: {} cannot be fetched: {}", Describe(), WithoutQuery(url), html.error());
    auto next = std::make_unique<Page>(html ? *html : FailureNotice(), WithoutFragment(url));

    std::expected<void, std::string> laidOut;
    std::int64_t room = largestSum;
    for (int fetched = 0;;) {
        laidOut = co_await next->LayOut(GetNode().Size());
        std::vector<std::string> files = next->MissingFiles();
        if (!laidOut || files.empty() || fetched == mostFiles) break;
        // With 60 files fetched and 10 missing, 4 are taken; the page is then laid out once more
        // with them and shown.
        files.resize(std::min<std::size_t>(files.size(), mostFiles - fetched));
        fetched += static_cast<int>(files.size());
        // The room left sets the size of a batch: 32 MiB allow 16 files at once, 5 MiB allow 2,
        // and below 2 MiB they go one by one, each limited to what is left.
        for (std::span<const std::string> rest = files; !rest.empty();) {
            // So few at once that there is room for each, however large.
            const auto batch = rest.first(std::clamp<std::int64_t>(room / largestFile, 1, std::ssize(rest)));
            rest = rest.subspan(batch.size());
            std::deque<HttpTransfer> transfers;
            for (const std::string& file : batch)
                transfers.emplace_back(HttpCall{.url = file, .longestAnswer = std::min(largestFile, room)});
            co_await Until([&] { return std::ranges::all_of(transfers, &HttpTransfer::IsDone); });
            for (std::size_t index = 0; index < batch.size(); ++index) {
                HttpReply reply = transfers[index].TakeReply();
                room -= std::ssize(reply.body);
                if (!reply.error.empty()) Log::Warn("{}: {}", WithoutQuery(batch[index]), reply.error);
                // A file that failed is provided as empty, so the page goes on without it.
                next->Provide(batch[index], reply.status == 200 ? std::move(reply.body) : "");
            }
        }
    }
    if (!laidOut) {
        Log::Error("{}: the page {}", WithoutQuery(url), laidOut.error());
        next = Notice(FailureNotice());
    }
    Show(std::move(next));
}

Routine PageView::TellThatItLoads() {
    co_await RealSeconds(unnoticedWait);
    // Replace and not Show, which would clear fetchDue and stop this very routine.
    Replace(Notice(fmt::format(R"(<center style="margin-top: 4em"><p>{}</p></center>)", loadingText)));
    scroll->SetVerticalPosition(1);
}

std::unique_ptr<Page> PageView::Notice(std::string_view html) const {
    auto notice = std::make_unique<Page>(std::string(html), WithoutFragment(url));
    notice->LayOutHere(GetNode().Size());
    return notice;
}

// The empty link leads to the page's own address.
std::string PageView::FailureNotice() const {
    return fmt::format(R"(<center style="margin-top: 4em"><p>{}</p><p><a href="">{}</a></p></center>)", failureText,
                       retryText);
}

void PageView::Show(std::unique_ptr<Page> next) {
    loadingNotice.Stop();
    fetchDue = false;
    Replace(std::move(next));
    ScrollToFragment();
    RequestLayout(); // Its size may have changed meanwhile.
}

void PageView::Replace(std::unique_ptr<Page> next) {
    // Fit may still be waiting for the layout of the old page, which the next line destroys.
    fitting.Stop();
    page = std::move(next);
    ShowLayout();
}

void PageView::ShowLayout() {
    picture->Show(*page);
    picture->GetNode().SetSize({page->ViewSize().x, page->Layout().height});
}

// Until it is laid out anew the page stays as it was.
Routine PageView::Fit() {
    if (const auto laidOut = co_await page->LayOut(GetNode().Size()); !laidOut)
        Log::Error("{}: the page {}", WithoutQuery(url), laidOut.error());
    ShowLayout();
    // Leads back to OnLayout, which starts no second fit while one runs and so has to compare the
    // sizes again afterwards.
    RequestLayout();
}

void PageView::ScrollToFragment() {
    scroll->SetVerticalPosition(1);
    const std::size_t hash = url.find('#');
    const std::optional<float> top = hash == url.npos ? std::nullopt : page->TopOf(url.substr(hash + 1));
    // A position of 1 is the top, 0 the bottom. A page 1000 high in a view of 400 has a range of
    // 600, so an anchor at -300 gives 0.5, and one at -900, within the last screenful, gives 0.
    const float range = page->Layout().height - GetNode().Size().y;
    if (top && range > 0) scroll->SetVerticalPosition(std::max(1 + *top / range, 0.f));
}

void PageView::Follow(const std::string& link) {
    // Comes before the test of fetchDue, so messages go out even while a page loads.
    if (link.starts_with(messageScheme)) return Message.Fire(link.substr(messageScheme.size()));
    if (!IsWebAddress(link) || fetchDue) return;
    // A link to the same address without a fragment loads it again, which the retry link relies
    // on; with a fragment it only scrolls.
    if (!link.contains('#') || WithoutFragment(link) != WithoutFragment(url)) return Load(link);
    url = link;
    ScrollToFragment();
}

void PageView::Read(const Attributes& attributes) {
    loadingText = attributes.String("loadingText", loadingText);
    failureText = attributes.String("failureText", failureText);
    retryText = attributes.String("retryText", retryText);
    if (attributes.Has("url")) Load(attributes.String("url"));
}

void PageView::OnCreate() {
    Node& viewport = GetNode().AddChild("Viewport");
    viewport.SetPlacement(Placement::Filling());
    viewport.Add<Clip>();
    Node& content = viewport.AddChild("Content");
    // Held by its upper left corner, the content grows downwards when ShowLayout sets its height.
    content.SetPlacement({.anchorMin = {0, 1}, .anchorMax = {0, 1}, .pivot = {0, 1}});
    picture = content.Add<PagePicture>();
    // On a node of its own, so that a drag there cancels the tap on a link.
    scroll = viewport.Add<ScrollArea>();
    scroll->SetContent(content);
    viewport.MoveToBack();
    if (const auto bar = GetNode().GetBelow<ScrollBar>()) scroll->SetBar(*bar);
}

void PageView::OnEnable() {
    // Load on an inactive view only marks the fetch as due; it starts here.
    if (fetchDue && !loading.IsRunning()) loading = Start(Fetch());
    RequestLayout();
}

void PageView::OnLayout() {
    if (page && !fitting.IsRunning() && page->ViewSize() != GetNode().Size()) fitting = Start(Fit());
}

void PageView::OnPointerClick(const PointerInfo& pointer) {
    if (const auto link = page ? page->LinkAt(pointer.PositionIn(picture->GetNode())) : std::nullopt) Follow(*link);
}

} // namespace orvane
