/*
 * Fills the dialog in which the player picks one of two yells. Open makes the dialog, SetContent
 * binds its parts and writes its texts, and the caller gets the reference back to wait for the
 * answer. Each button carries an answer of its own, so the answer alone tells which kind was
 * picked.
 */
#include "game/screens/arena/result/YellSendModalController.h"

#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/screens/arena/result/Yells.h"
#include "game/server/CommonConstant.h"

namespace orvane {
namespace {

struct YellSendParts {
    Part<Text> prompt{"SelectMessageText"};
    Part<Button> nice{"Yell1"};
    Part<Button> strong{"Yell2"};
    Part<Text> description{"DescriptionText"};
};

const auto yellSendModalCheck = PartsCheck::Of<YellSendParts>(Archives::pvpResult, "YellSendDialog");

} // namespace

YellSendModalController& YellSendModalController::Open(const std::vector<api::YellPoint>& yells) {
    auto& dialog = OpenDialog<YellSendModalController>("YellSendDialog", DialogSizeType::SMALL);
    dialog.SetContent(yells);
    return dialog;
}

void YellSendModalController::SetContent(const std::vector<api::YellPoint>& yells) {
    const auto parts = BindParts<YellSendParts>(Front());
    using namespace CommonConstant;
    SetText(Localization::GetText(Labels::KEY_PVP_046));
    parts.prompt->SetText(Localization::GetText(Labels::KEY_PVP_047));

    // A kind that is missing from the list counts as used up: find then gives end(), and the &&
    // keeps entry from being read.
    const auto offer = [&](Button& button, int type, DialogAnswer answer) {
        const auto entry = std::ranges::find(yells, type, &api::YellPoint::yell_type);
        button.SetInteractable(entry != yells.end() && entry->point >= 1);
        SetAnswerButton(button, answer);
    };
    offer(*parts.nice, YELL_TYPE::NICE, nice);
    offer(*parts.strong, YELL_TYPE::STRONG, strong);

    const std::int64_t used = YellsUsed(yells);
    Markup description = Format(Localization::GetText(Labels::KEY_PVP_086), SEND_YELL_POINT_PER_DAY_MAX - used);
    // The bonus line is added while the bonus count is not yet reached, so the number in it is at
    // least 1.
    if (used < SEND_YELL_BONUS_COUNT_PER_DAY_MAX)
        description += Format(Localization::GetText(Labels::KEY_PVP_050), SEND_YELL_BONUS_COUNT_PER_DAY_MAX - used);
    parts.description->SetText(description);
}

} // namespace orvane
