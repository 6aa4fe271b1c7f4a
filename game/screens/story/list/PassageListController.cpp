/*
 * Shows passages as rows in a scrolling list and reports a tapped one through `Chosen`. `Show`
 * gives the scroll a callback that fills a row by its index, then moves the view so that the
 * newest open passage can be seen. It relies on the order that `MainNovelData` gives, newest
 * first.
 */
#include "game/screens/story/list/PassageListController.h"

#include "engine/scene/ElementType.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/Text.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/screens/story/NovelUtility.h"
#include "game/screens/story/list/NovelSelectSceneController.h"
#include "game/ui/Button.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ShowSprite.h"
#include "game/ui/list/InfiniteScroll.h"

namespace orvane {

namespace {

const auto passageListElement = ElementType::Behaviour<PassageListController>("PassageListController");

struct RowParts {
    Part<Button> button{"PassageCell"};
    Part<Image> picture{"RowImage"};
    Part<Text> title{"TitleName"};
    Part<Text> number{"PassageName"};
    Part<Text> unlockText{"UnlockText"};
    Part<Node> newBadge{"NewBadge"};
    Part<Node> lock{"PassageCell/LockIcon"};
    Part<Node> openMark{"PassageCell/ClearMark"};
};

const auto passageListCheck = PartsCheck::Of<RowParts>(Archives::novelSelect, "PassagePanel", "Row");

} // namespace

void PassageListController::Show(const MainNovelData::Passages& passages) {
    const int count = static_cast<int>(passages.size());
    // Captures the passages by copy, so the callback does not depend on how long the caller keeps
    // its list.
    const auto fill = [this, passages](int index, Node& row) {
        Fill(row, passages[index]);
        // With the newest on top, the last row holds the story's earliest passage.
        if (index + 1 == std::ssize(passages)) row.SetName("FirstPassage");
    };
    Part<InfiniteScroll>(GetNode(), "Content")->OnInitializeCell(count, {this, fill});

    const Part<ScrollArea> area(GetNode(), "ScrollView");
    area->SetVertical(count > NoScrollItemNum);
    // The first open one from the top is the newest open one. If all are locked this is the end,
    // and `rowsAbove` equals `count`.
    const auto newestOpen = std::ranges::find_if(passages, &api::UserNovel::unlock_flag);
    // Scrolls only if that row lies below the first `NoScrollItemNum`. The two conditions also
    // make `count` greater than `NoScrollItemNum`, so the divisor is never zero. If that constant
    // were 4, index 6 of 10 would give 3 / 6 = 0.5, and the last row, index 9, would give 0.
    if (const auto rowsAbove = newestOpen - passages.begin(); rowsAbove >= NoScrollItemNum && rowsAbove < count)
        area->SetVerticalPosition(float(count - 1 - rowsAbove) / (count - NoScrollItemNum));
}

void PassageListController::Fill(Node& row, const api::UserNovel& passage) {
    const api::MasterNovel& master = passage.master_novel;
    const auto parts = BindParts<RowParts>(row);
    ShowSprite(parts.picture,
               AppAssetManager::GetAsset<Sprite>(master.volume_resource_path, SpriteConstant::CharIcon::Horizontal));
    parts.title->SetText(master.novel_name);
    parts.number->SetText(
        fmt::format("{} 《{}》", NovelUtility::ChapterLabel(master.part, master.chapter), master.volume));
    // The master's unlock text is itself a pattern, into which the price is put.
    if (!passage.unlock_flag) parts.unlockText->SetText(Format(Markup::Plain(master.unlock_text), master.price));
    parts.newBadge.SetActive(!passage.read_flag);
    parts.lock.SetActive(!passage.unlock_flag);
    parts.openMark.SetActive(passage.unlock_flag);
    // Locked rows report a tap too; the receiver tells them apart by `unlock_flag`.
    parts.button->SetOnClickEvent(this, [this, passage] { Chosen.Fire(passage); });
}

} // namespace orvane
