/*
 * Asks for the last confirmation of a paid draw and sends it. The form chosen by the opener
 * decides which block, question and check apply. Initialize shows the cost and the remainder, and
 * OnClickLottery works out the payment afresh before it calls PlayGacha.
 */
#include "game/screens/gacha/draw/LotteryUseCheckDialog.h"

#include "engine/ui/Image.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/gacha/draw/GachaCalls.h"
#include "game/screens/gacha/draw/GachaPayment.h"
#include "game/server/CommonConstant.h"

namespace orvane {

namespace {

using Form = LotteryUseCheckDialog::Form;

struct UseCheckParts {
    // The lines of one means of payment.
    struct Block {
        // Builds the four part names from one prefix, so "Ticket" binds TicketInfo,
        // TicketExplanation, TicketBeforeNumber and TicketAfterNumber.
        explicit Block(const std::string& means)
            : info(means + "Info"),
              explanation(means + "Explanation"),
              before(means + "BeforeNumber"),
              after(means + "AfterNumber") {}

        Part<Node> info;
        Part<Text> explanation;
        Part<Text> before;
        Part<Text> after;
    };

    Block quartz{"Quartz"};
    Block ticket{"Ticket"};
    Part<Image> ticketIcon{"TicketIcon"};
    Part<Button> cancel{"CancelButton"};
    Part<Button> lottery{"LotteryButton"};
};

const auto lotteryUseCheckDialogCheck =
    PartsCheck::Of<UseCheckParts>(Archives::lotteryDialogs, "LotteryUseCheckDialog");

constexpr auto quartzQuestion =
    "クォーツ<color=#EF0034FF>{0}</color>個を消費して召喚を行います。\nよろしいでしょうか？";
constexpr auto ticketQuestion =
    "チケット<color=#EF0034FF>{0}</color>枚を消費して召喚を行います。\nよろしいでしょうか？";

// Shared by display and click, so that the means shown is also the one charged.
GachaPayment PaymentOf(const api::MasterGacha& gacha, Form form) {
    return form == Form::Quartz ? GachaPayment::InQuartz(gacha) : GachaPayment::InTickets(gacha);
}

} // namespace

void LotteryUseCheckDialog::Initialize() {
    const auto parts = BindParts<UseCheckParts>(Front());
    const bool inQuartz = form == Form::Quartz;
    SetText("召喚実行確認");
    parts.quartz.info.SetActive(inQuartz);
    parts.ticket.info.SetActive(!inQuartz);

    const GachaPayment payment = PaymentOf(*gacha, form);
    const UseCheckParts::Block& block = inQuartz ? parts.quartz : parts.ticket;
    block.explanation->SetText(Format(Markup(inQuartz ? quartzQuestion : ticketQuestion), payment.price));
    // The numbers are filled in only for an offered payment; otherwise the template's text stays.
    if (payment.IsOffered()) {
        block.before->SetText(std::to_string(payment.held));
        // Widened so that the subtraction is done in 64 bits. With 12 held and a price of 10, this
        // shows 2.
        block.after->SetText(std::to_string(std::int64_t{payment.held} - payment.price));
    }
    // Every other type, Quartz included, gets the plain ticket's picture.
    const bool isForEleven = payment.type == CommonConstant::GACHA_PAYMENT_TYPE::TICKET_MULTI_11;
    parts.ticketIcon->SetSprite(isForEleven ? "cmnicn_lotteryticket11" : "cmnicn_lotteryticket");

    const auto canPay = inQuartz ? UserGachaContainer::CanPayFromQuartz : UserGachaContainer::CanPayFromTicket;
    parts.lottery->SetInteractable(canPay(UserGachaContainer::GetGachaGoods(), *gacha));
    SetButtonEvent(*parts.lottery, {this, [this] { OnClickLottery(); }});
    SetAnswerButton(*parts.cancel, DialogAnswer::Closed);
}

// The holdings may have changed since the button was enabled, so cover is tested again and an
// uncovered payment sends nothing.
void LotteryUseCheckDialog::OnClickLottery() {
    const GachaPayment payment = PaymentOf(*gacha, form);
    if (payment.IsCovered()) PlayGacha(*scene, gacha->gacha_id, payment.type);
}

} // namespace orvane
