/*
 * Shows one topic of the battle tutorial from a template that holds the sheets of all topics. The
 * topic chosen at creation selects a run of sheets, and each change of page leaves one of them
 * active, with its title. The OK button appears with the last page.
 */
#include "game/waiting/battle/TutorialBattleDescriptionDialog.h"

#include "engine/scene/Template.h"
#include "game/media/assets/AppAssetManager.h"

#include <fmt/format.h>

namespace orvane {

namespace {

// A title's place here is also the number in its sheet's name, "battle_tutorial_0" and so on, so
// both must keep the same order.
constexpr std::string_view titles[] = {"インビンシブルタイム", "必殺技",         "ギアのモード切り替え",
                                       "チャージモード",       "アクセルモード", "ギアのまとめ",
                                       "シールドモード",       "シールドモード"};

// Of each topic, as places among the titles.
struct Pages {
    int first;
    int count;
};
// Indexed by the value of `TutorialStep`, so the order must match the enum. {2, 4} means titles 2
// to 5.
constexpr Pages pagesOfTopic[] = {{0, 1}, {1, 1}, {2, 4}, {6, 2}};

} // namespace

TutorialBattleDescriptionDialog& TutorialBattleDescriptionDialog::Create(TutorialStep topic) {
    const auto content = AppAssetManager::GetAsset<Template>("Tutorial/Battle/TutorialBattleDescription");
    auto& dialog = CreateDialog<TutorialBattleDescriptionDialog>(content, DialogSizeType::SMALL, topic);
    dialog.GetNode().SetName("TutorialBattleDescriptionDialog");
    return dialog;
}

void TutorialBattleDescriptionDialog::SetOnButtonClickCallBack(Callback<> close, Callback<> ok) {
    SetOnAnswer(DialogAnswer::Closed, std::move(close));
    SetOnAnswer(DialogAnswer::Ok, std::move(ok));
}

void TutorialBattleDescriptionDialog::Initialize() {
    okButton = Part<Button>(Front(), "OkButton");
    SetAnswerButton(*okButton, DialogAnswer::Ok);
    SetVisibleButtonClose(false);
    SetPage(pagesOfTopic[std::to_underlying(topic)].count);
    // Shows the first page and settles the OK button, which a topic of one page needs at once.
    OnChangePage(0, 0);
}

void TutorialBattleDescriptionDialog::OnChangePage(int page, int) {
    const Pages pages = pagesOfTopic[std::to_underlying(topic)];
    for (int id = 0; id < std::ssize(titles); ++id) {
        const Part<Node> sheet(Front(), fmt::format("battle_tutorial_{}", id), Presence::Optional);
        // A sheet that the template lacks is passed over, and its title with it.
        if (!sheet) continue;
        // For `GearChange`, page 1 is sheet 2 + 1 = 3; the others are switched off.
        sheet.SetActive(id == pages.first + page);
        if (sheet->IsActive()) SetText(titles[id]);
    }
    okButton.SetActive(page == pages.count - 1);
}

} // namespace orvane
