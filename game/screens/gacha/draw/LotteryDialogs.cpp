/*
 * Picks and opens the dialogs that lead from an offer to its draw. OpenBonusOrPayment looks for a
 * due free draw first; OpenPayment then goes by what the player can cover, to the choice of means,
 * to a confirmation or to the shop notice. The choice opens a confirmation through a copied
 * LotteryDialogs, and the confirmation sends the draw with PlayGacha. Scene and offer are handed
 * on from step to step, while the player's holdings are read anew in each dialog that shows or
 * charges them.
 */
#include "game/screens/gacha/draw/LotteryDialogs.h"

#include "engine/ui/Image.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/gacha/draw/GachaCalls.h"
#include "game/screens/gacha/draw/GachaPayment.h"
#include "game/screens/gacha/draw/LotteryCharacterSelectDialog.h"
#include "game/server/CommonConstant.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/dialog/CommonDialogs.h"

namespace orvane {

namespace {

using CommonConstant::GACHA_PAYMENT_TYPE;
using enum DialogSizeType;

// The choice between Quartz and tickets. It stays open under the confirmation that either leads to.
class LotteryItemSelectDialog final : public CommonDialogBase {
public:
    LotteryItemSelectDialog(Handle<SceneBaseController> scene, MasterGachaContainer::Offer gacha)
        : scene(std::move(scene)), gacha(std::move(gacha)) {}

private:
    void Initialize() override;

    Handle<SceneBaseController> scene;
    MasterGachaContainer::Offer gacha;
};

struct ItemSelectParts {
    Part<Text> quartzNumber{"QuartzNumber"};
    Part<Text> quartzCharge{"QuartzCharge"};
    Part<Button> quartzButton{"QuartzButton"};
    Part<Text> ticketNumber{"TicketNumber"};
    Part<Text> ticketCharge{"TicketCharge"};
    Part<Image> ticketIcon{"TicketIcon"};
    Part<Image> ticketButtonIcon{"TicketButtonIcon"};
    Part<Button> ticketButton{"TicketButton"};
};

// The template name must stay the one that OpenItemSelectDialog passes to OpenDialog, or the check
// would cover another template than the one whose parts are bound.
const auto lotteryItemSelectDialogCheck =
    PartsCheck::Of<ItemSelectParts>(Archives::lotteryDialogs, "LotteryCheckDialog");

// Otherwise only what was bought.
bool TakesAnyQuartz(const api::MasterGacha& gacha) {
    // FREE is here a means of payment that the offer lists. It is not the free draw, which is sent
    // as BONUS.
    return MasterGachaContainer::ExistsPaymentType(gacha, GACHA_PAYMENT_TYPE::FREE);
}

void LotteryItemSelectDialog::Initialize() {
    const auto parts = BindParts<ItemSelectParts>(Front());
    SetText("確認");

    const GachaPayment quartz = GachaPayment::InQuartz(*gacha);
    const api::UserGachaGoods goods = HeldGachaGoods();
    // If the offer lists FREE, the player sees the total of their Quartz, otherwise just the
    // amount that this payment counts.
    parts.quartzNumber->SetText(
        std::to_string(TakesAnyQuartz(*gacha) ? UserGachaContainer::TotalQuartz(goods) : quartz.held));
    parts.quartzCharge->SetText(std::to_string(quartz.price));
    // OpenItemSelectDialog is public and checks nothing itself, so each button is also disabled
    // here when its means does not cover the price.
    parts.quartzButton->SetInteractable(quartz.IsCovered());

    const GachaPayment ticket = GachaPayment::InTickets(*gacha);
    parts.ticketNumber->SetText(std::to_string(ticket.held));
    parts.ticketCharge->SetText(std::to_string(ticket.price));
    for (const auto& icon : {parts.ticketIcon, parts.ticketButtonIcon}) icon->SetSprite(ticket.TicketSprite());
    parts.ticketButton->SetInteractable(ticket.IsCovered());

    // The handlers run long after this method has returned, so they capture the object by value.
    // Each copy carries its own scene handle and offer.
    const LotteryDialogs dialogs(*scene, gacha);
    SetButtonEvent(*parts.quartzButton, {this, [dialogs] { dialogs.OpenQuartzUseDialog(); }});
    SetButtonEvent(*parts.ticketButton, {this, [dialogs] { dialogs.OpenTicketUseDialog(); }});
}

// The last question before a paid draw: what it costs, and what will be left. After a refusal it can be answered again.
class LotteryUseCheckDialog final : public CommonDialogBase {
public:
    // Set by whoever opens the dialog and fixed from then on. It selects the visible block, the
    // question and the check for the draw button.
    enum class Form { Quartz, Ticket };

    LotteryUseCheckDialog(Handle<SceneBaseController> scene, MasterGachaContainer::Offer gacha, Form form)
        : scene(std::move(scene)), gacha(std::move(gacha)), form(form) {}

private:
    void Initialize() override;
    void OnClickLottery();

    Handle<SceneBaseController> scene;
    MasterGachaContainer::Offer gacha;
    Form form;
};

using Form = LotteryUseCheckDialog::Form;

struct UseCheckParts {
    // The lines of one means of payment.
    struct Block {
        // The prefix gives all four names: "Quartz" leads to QuartzInfo, QuartzExplanation,
        // QuartzBeforeNumber and QuartzAfterNumber. Both blocks of the template must therefore be
        // named by the same pattern.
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

// Initialize puts the price in place of {0}; the tags around it colour that number alone.
constexpr auto quartzQuestion =
    "クォーツ<color=#EF0034FF>{0}</color>個を消費して召喚を行います。\nよろしいでしょうか？";
constexpr auto ticketQuestion =
    "チケット<color=#EF0034FF>{0}</color>枚を消費して召喚を行います。\nよろしいでしょうか？";

// Display and click both go through here, so they use the same means. The result is worked out on
// each call and not kept.
GachaPayment PaymentOf(const api::MasterGacha& gacha, Form form) {
    return form == Form::Quartz ? GachaPayment::InQuartz(gacha) : GachaPayment::InTickets(gacha);
}

void LotteryUseCheckDialog::Initialize() {
    const auto parts = BindParts<UseCheckParts>(Front());
    const bool inQuartz = form == Form::Quartz;
    SetText("召喚実行確認");
    parts.quartz.info.SetActive(inQuartz);
    parts.ticket.info.SetActive(!inQuartz);

    const GachaPayment payment = PaymentOf(*gacha, form);
    // Both operands are members of parts, so this refers to the bound block itself and makes no
    // copy.
    const UseCheckParts::Block& block = inQuartz ? parts.quartz : parts.ticket;
    block.explanation->SetText(Format(Markup(inQuartz ? quartzQuestion : ticketQuestion), payment.price));
    // A payment that is not offered leaves the template's own text in both numbers. Otherwise,
    // with 50 held and a price of 30, they read 50 and 20.
    if (payment.IsOffered()) {
        block.before->SetText(std::to_string(payment.held));
        block.after->SetText(std::to_string(payment.held - payment.price));
    }
    parts.ticketIcon->SetSprite(payment.TicketSprite());

    // The two checks have the same signature, so one line can pick the function and the next can
    // call it for either form.
    const auto canPay = inQuartz ? UserGachaContainer::CanPayFromQuartz : UserGachaContainer::CanPayFromTicket;
    parts.lottery->SetInteractable(canPay(UserGachaContainer::GetGachaGoods(), *gacha));
    SetButtonEvent(*parts.lottery, {this, [this] { OnClickLottery(); }});
    SetAnswerButton(*parts.cancel, DialogAnswer::Closed);
}

// Works out the payment again, because the button's state dates from Initialize and the holdings
// may have changed since. If the price is no longer covered, nothing is sent. The type comes from
// the payment, as the form only tells Quartz from tickets.
void LotteryUseCheckDialog::OnClickLottery() {
    const GachaPayment payment = PaymentOf(*gacha, form);
    if (payment.IsCovered()) PlayGacha(*scene, gacha->gacha_id, payment.type);
}

// Tells that a draw cannot be paid, and offers the way to the shop.
class LotteryQuartzCheckDialog final : public CommonDialogBase {
public:
    LotteryQuartzCheckDialog(Handle<SceneBaseController> scene, MasterGachaContainer::Offer gacha)
        : scene(std::move(scene)), gacha(std::move(gacha)) {}

private:
    void Initialize() override;
    void OnClickShop();

    Handle<SceneBaseController> scene;
    MasterGachaContainer::Offer gacha;
};

struct QuartzCheckParts {
    Part<Image> picture{"Picture"};
    Part<Node> advice{"Advice"};
    Part<Node> adviceToBuy{"AdviceToBuy"}; // Where rewards cannot pay.
    Part<Node> adviceOnTickets{"AdviceOnTickets"};
    Part<Button> shop{"ShopButton"};
    Part<Button> cancel{"CancelButton"};
};

const auto lotteryQuartzCheckDialogCheck =
    PartsCheck::Of<QuartzCheckParts>(Archives::lotteryDialogs, "LotteryQuartzCheckDialog");

void LotteryQuartzCheckDialog::Initialize() {
    const auto parts = BindParts<QuartzCheckParts>(Front());
    SetText("確認");
    const bool takesQuartz = GachaPayment::InQuartz(*gacha).IsOffered();
    // An offer that lists FREE gets the general advice, one that takes Quartz without FREE the
    // advice to buy, and one without Quartz the advice on tickets. The advice to buy cannot appear
    // together with either of the others.
    parts.advice.SetActive(TakesAnyQuartz(*gacha));
    parts.adviceToBuy.SetActive(takesQuartz && !TakesAnyQuartz(*gacha));
    parts.adviceOnTickets.SetActive(!takesQuartz);
    // Offers that take Quartz keep the template's picture. For tickets the sprite is replaced
    // first, since the native size has to be that of the new sprite.
    if (!takesQuartz) {
        parts.picture->SetSprite(GachaPayment::InTickets(*gacha).TicketSprite());
        parts.picture->SetNativeSize();
    }
    SetButtonEvent(*parts.shop, {this, [this] { OnClickShop(); }});
    SetButtonEvent(*parts.cancel, {this, [this] { AnswerAtOnce(DialogAnswer::Closed); }});
}

// Leaves with Ok where Cancel gives Closed, so the answer tells whether the player went to the
// shop.
void LotteryQuartzCheckDialog::OnClickShop() {
    scene->ChangeScene(SceneFlow::Trigger::Shop);
    FadeOut(DialogAnswer::Ok);
}

// Offers the free draw that a row of paid ones has earned.
class LotteryBonusDialog final : public CommonDialogYesNo {
private:
    void Initialize() override;
};

void LotteryBonusDialog::Initialize() {
    // The base sets up the dialog first, so that the title and labels given below are the ones
    // that remain.
    CommonDialogYesNo::Initialize();
    SetText("確認");
    ChangeYesButtonLabelText("召喚する！");
    ChangeNoButtonLabelText("キャンセル");
}

// The parameters are values because the coroutine is suspended until the player answers, when the
// LotteryDialogs that started it may be gone. Any answer but Yes ends it without a draw.
Task<> OfferBonus(Handle<SceneBaseController> scene, std::int64_t gachaId) {
    if (co_await OpenDialog<LotteryBonusDialog>("LotteryBonusDialog").Answer() == DialogAnswer::Yes)
        PlayGacha(*scene, gachaId, GACHA_PAYMENT_TYPE::BONUS);
}

} // namespace

LotteryDialogs::LotteryDialogs(SceneBaseController& scene, MasterGachaContainer::Offer gacha)
    : scene(scene), gacha(std::move(gacha)) {}

// Tickets are checked first. Without enough of them, OpenQuartzPayment decides between the
// confirmation and the shop. With enough, the choice appears only if Quartz would also do;
// otherwise the ticket confirmation opens directly.
void LotteryDialogs::OpenPayment() const {
    const UserGachaContainer::Goods goods = UserGachaContainer::GetGachaGoods();
    if (!UserGachaContainer::CanPayFromTicket(goods, *gacha))
        OpenQuartzPayment();
    else if (UserGachaContainer::CanPayFromQuartz(goods, *gacha))
        OpenItemSelectDialog();
    else
        OpenTicketUseDialog();
}

// Called on its own, this can lead to the shop notice even when the player's tickets would pay.
void LotteryDialogs::OpenQuartzPayment() const {
    if (UserGachaContainer::CanPayFromQuartz(UserGachaContainer::GetGachaGoods(), *gacha))
        OpenQuartzUseDialog();
    else
        OpenShopDialog();
}

// A due free draw comes before any payment. If the player declines it, OfferBonus simply ends and
// no payment dialog follows.
void LotteryDialogs::OpenBonusOrPayment() const {
    if (UserGachaContainer::BonusGachaFlag(UserGachaContainer::GetGacha(gacha->gacha_id)))
        OpenBonusDialog();
    else
        OpenPayment();
}

void LotteryDialogs::OpenItemSelectDialog() const {
    OpenDialog<LotteryItemSelectDialog>("LotteryCheckDialog", SMALL, scene, gacha);
}

void LotteryDialogs::OpenQuartzUseDialog() const {
    OpenDialog<LotteryUseCheckDialog>("LotteryUseCheckDialog", SMALL, scene, gacha, Form::Quartz);
}

void LotteryDialogs::OpenTicketUseDialog() const {
    OpenDialog<LotteryUseCheckDialog>("LotteryUseCheckDialog", SMALL, scene, gacha, Form::Ticket);
}

void LotteryDialogs::OpenBonusDialog() const {
    // The scene runs the coroutine, so this object need not live until the answer.
    scene->Start(OfferBonus(scene, gacha->gacha_id));
}

void LotteryDialogs::OpenCharacterSelectDialog() const {
    OpenDialog<LotteryCharacterSelectDialog>("LotteryCharacterSelectDialog", LARGE, scene, gacha);
}

void LotteryDialogs::OpenShopDialog() const {
    OpenDialog<LotteryQuartzCheckDialog>("LotteryQuartzCheckDialog", SMALL, scene, gacha);
}

} // namespace orvane
