/*
 * Lays a story out in pages and shows one of them with its illustration. Taps, flicks and the
 * menu's slider all end in MovePage, which ignores pages out of range, and SetPage, which draws
 * the page and fires PageChanged. The pages, the font size in the grid and pageNow belong
 * together: when the size changes, the pages are laid out anew and pageNow is scaled to them
 * before anything is drawn.
 */
#include "game/screens/story/reader/NovelViewerController.h"

#include "engine/base/Clock.h"
#include "game/framework/input/Gesture.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/InputLock.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

const auto novelViewerCheck = PartsCheck::Of<NovelViewerController::Parts>(Archives::novel, "Novel");

constexpr double longestPause = 0.1; // Seconds. A finger that rests for longer begins a new move.
constexpr float halfPictureX = 456;  // From the middle of the screen.
constexpr float pictureFrame = 12;

} // namespace

void NovelViewerController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.upper->Clicked.Connect(this, [this] { MenuWanted.Fire(); });
    parts.left->Clicked.Connect(this, [this] { pageNow + 1 < PageMax() ? Turn(+1) : ShowWayOut(); });
    parts.right->Clicked.Connect(this, [this] { Turn(-1); });
}

void NovelViewerController::SetViewText(std::string_view source, NovelSetting::Bookmark start) {
    text = StoryText(source);
    grid.fontSize = start.fontSize == 0 ? PageGrid::initFontSize
                                        : std::clamp(start.fontSize, PageGrid::minFontSize, PageGrid::maxFontSize);
    pages = Paginate(text, grid);
    // Paginate gives at least one page, so the upper bound is never below 0. A bookmark at page 30
    // of a story that now has 25 opens at index 24.
    pageNow = std::clamp(start.page, 0, PageMax() - 1);
    SetPage();
}

void NovelViewerController::MovePage(int page) {
    if (page < 0 || page >= PageMax()) return;
    pageNow = page;
    SetPage();
}

void NovelViewerController::ChangeFont(int size) {
    if (size < PageGrid::minFontSize || size > PageGrid::maxFontSize) return;
    const int oldPageMax = PageMax();
    grid.fontSize = size;
    pages = Paginate(text, grid);
    // Page 10 of 40 becomes 10 * 60 / 40 = 15 when the new size makes 60 pages. As pageNow is
    // below the old count, the result is below the new one, and MovePage always redraws.
    MovePage(static_cast<int>(std::int64_t{pageNow} * PageMax() / oldPageMax));
}

void NovelViewerController::OnDragBegin(const PointerInfo&) {
    moveStart = latestMove = Clock::Time();
}

void NovelViewerController::OnDrag(const PointerInfo&) {
    const double now = Clock::Time();
    // The exchange stores the present time and gives back that of the move before, so one line
    // both measures the pause and prepares the next measurement.
    if (now - std::exchange(latestMove, now) > longestPause) moveStart = now;
}

void NovelViewerController::OnDragEnd(const PointerInfo& pointer) {
    const float way = pointer.position.x - pointer.pressPosition.x;
    const Gesture::Thresholds& limits = Gesture::Limits();
    const bool isFlick = Clock::Time() - moveStart < limits.flickTime && std::abs(way) > limits.flickDistance;
    if (isFlick && !InputLock::IsLock()) Turn(way > 0 ? +1 : -1);
}

void NovelViewerController::Turn(int by) {
    const int before = pageNow;
    MovePage(pageNow + by);
    // MovePage may have refused, so the sound is tied to a page that really changed.
    if (pageNow != before) AppSound::PlaySe(AppSound::se_novel_01, "NovelScene");
}

void NovelViewerController::ShowWayOut() {
    AppSound::PlaySe(AppSound::se_ui_kettei, "NovelScene");
    MenuWanted.Fire();
}

void NovelViewerController::SetPage() {
    const StoryPage& page = pages[pageNow];
    parts.text->Show(page.cells, grid.fontSize,
                     pageNow + 1 < PageMax() ? pages[pageNow + 1].cells : std::vector<TextCell>());
    parts.illustration.SetActive(page.picture.has_value());
    if (page.picture) DisplayIllust(page);
    PageChanged.Fire();
}

void NovelViewerController::DisplayIllust(const StoryPage& page) {
    using enum StoryPage::Picture::Place;
    const auto& [illustration, place] = *page.picture;
    Vec2 size = place == All ? PageGrid::horizontalPictureSize : PageGrid::verticalPictureSize;
    float x = place == All ? 0 : place == FirstHalf ? halfPictureX : -halfPictureX;
    if (place == SecondHalf) {
        // At some font sizes the last column reaches into the picture's place. The picture gives way.
        const float freeUpTo = parts.text.GetNode().LocalPosition().x + grid.ColumnX(page.usedColumns);
        const float overlap = std::max(0.f, x + size.x / 2 + pictureFrame - freeUpTo);
        // The scaling keeps the proportions, and the shift keeps the left edge in place. With a
        // width of 600 and an overlap of 30 the picture becomes 570 wide and its middle moves 15
        // to the left, so only the right edge draws back, by 30.
        size = size * (1 - overlap / size.x);
        x -= overlap / 2;
    }
    ShowSprite(parts.illustration, "illust_" + illustration.id);
    parts.illustration.GetNode().SetSize(size);
    parts.illustration.GetNode().SetLocalPosition({x, 0});
}

} // namespace orvane
