/*
 * Fills the draw panels of the gacha top from the stores of offers and of the player's state.
 * Initialize gives a panel its owner and group and then runs SetUp, in which the selling kinds
 * look up offers by type and draw count, write the prices and wire the buttons through Sell. An
 * absent offer goes through the same calls as a null one and ends as price 0 and a hidden button.
 * Prices and flags are read once, in SetUp, and a button keeps the offer that was found then.
 */
#include "game/screens/gacha/top/LotteryGachaPanels.h"

#include "engine/base/Log.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/media/assets/Archives.h"
#include "game/screens/gacha/draw/GachaPayment.h"
#include "game/screens/gacha/top/LotteryBaseController.h"

namespace orvane {

namespace {

using CommonConstant::GACHA_TYPE;

// BonusBalloon counts down from this by the state's bonus_count.
constexpr int playsForBonus = 5;

} // namespace

// Owner and group must be stored before SetUp runs, since FindOffer filters by the group and Sell
// reaches the scene through Top.
void LotteryGachaControllerBase::Initialize(LotteryBaseController& top, int group) {
    lotteryBase = top;
    gachaGroup = group;
    SetUp();
}

void LotteryGachaControllerBase::OnShow() {
    Top().SetTicketOff(true);
}

LotteryBaseController& LotteryGachaControllerBase::Top() const {
    return *lotteryBase;
}

MasterGachaContainer::Offer LotteryGachaControllerBase::FindOffer(int type, int number) const {
    const Offer own = MasterGachaContainer::GetGachaAll().First([&](const api::MasterGacha& gacha) {
        return gacha.gacha_group == gachaGroup && gacha.gacha_type == type && gacha.number == number;
    });
    // Groups as (own || type != DAILY) ? own : the wider search. A missing limited offer therefore
    // stays null, while a missing daily one is looked up by type and number alone.
    return own || type != GACHA_TYPE::DAILY ? own : MasterGachaContainer::GetGachaGachaTypeAndNumber(type, number);
}

// Passes an absent offer on as a null state, so callers can chain this with FindOffer without a
// check between.
UserGachaContainer::State LotteryGachaControllerBase::StateOf(const Offer& offer) {
    return offer ? UserGachaContainer::GetGacha(offer->gacha_id) : nullptr;
}

// The dialogs object is built now and the callback holds its own copy, so a tap acts on the offer
// passed here. The button's state follows from the offer's presence alone; a caller with a
// narrower condition has to apply it after this call, or it is overwritten.
void LotteryGachaControllerBase::Sell(Button& button, const Offer& offer, void (LotteryDialogs::*open)() const) {
    button.GetNode().SetActive(bool(offer));
    button.SetInteractable(bool(offer));
    button.Clicked.Connect(this,
                           [dialogs = LotteryDialogs(Top().SceneController(), offer), open] { (dialogs.*open)(); });
}

int LotteryGachaControllerBase::QuartzPrice(const Offer& offer) {
    return offer ? MasterGachaContainer::QuartzPrice(*offer) : 0;
}

int LotteryGachaControllerBase::TicketPrice(const Offer& offer) {
    return offer ? MasterGachaContainer::TicketPrice(*offer) : 0;
}

// With bonus_count 3 the text names 5 - 3 = 2 plays to go. Without a state the count is taken as
// 0, which gives 5. A bonus that is due is answered first and never reaches the countdown.
std::string LotteryGachaControllerBase::BonusBalloon(const Offer& offer) {
    if (IsBonusDue(offer)) return "1回無料！";
    const UserGachaContainer::State state = StateOf(offer);
    return fmt::format("あと{}回で1回無料！", playsForBonus - (state ? std::int64_t{state->bonus_count} : 0));
}

namespace {

struct QuartzParts {
    Part<Node> one{"OneQuartz"};
    Part<Node> eleven{"ElevenQuartz"};
    Part<Node> elevenOr{"ElevenOr"};
};

const auto lotteryQuartzChecks = {PartsCheck::Of<QuartzParts>(Archives::lottery, "LotteryBasePanel", "NormalButton"),
                                  PartsCheck::Of<QuartzParts>(Archives::lottery, "LotteryBasePanel", "LimitedButton")};

// True for 1 ticket and 0 Quartz; false for 1 ticket and 300 Quartz, and false when both are 0. An
// absent offer is false too, so its Quartz parts stay active and only Sell hides its button.
bool IsForTicketsAlone(const MasterGachaContainer::Offer& offer) {
    return offer && MasterGachaContainer::TicketPrice(*offer) > 0 && MasterGachaContainer::QuartzPrice(*offer) == 0;
}

// A draw that is free this time has its price in Quartz all the same, and keeps its "0".
void HideQuartzWhereOnlyTicketsCount(const Node& panel, const MasterGachaContainer::Offer& one,
                                     const MasterGachaContainer::Offer& eleven) {
    const auto parts = BindParts<QuartzParts>(panel);
    parts.one.SetActive(!IsForTicketsAlone(one));
    parts.eleven.SetActive(!IsForTicketsAlone(eleven));
    // Shares the condition of the eleven draws' Quartz part, so that the two come and go together.
    parts.elevenOr.SetActive(!IsForTicketsAlone(eleven));
}

struct NormalParts {
    Part<Button> one{"OneButton"};
    Part<Text> oneQuartz{"OneQuartzPriceText"};
    Part<Text> oneTickets{"OneTicketText"};
    Part<Button> eleven{"ElevenButton"};
    Part<Text> elevenQuartz{"ElevenQuartzPriceText"};
    Part<Node> elevenTicketArea{"ElevenTicketArea"};
    Part<Image> elevenTicketIcon{"ElevenTicketIcon"};
    Part<Text> elevenTickets{"ElevenTicketText"};
    Part<Text> balloon{"ElevenBalloonText"};
    Part<Button> daily{"DailyButton"};
    Part<Text> dailyQuartz{"DailyPriceText"};
};

const auto lotteryNormalGachaCheck = PartsCheck::Of<NormalParts>(Archives::lottery, "LotteryBasePanel", "NormalButton");

void ShowPrice(const Part<Text>& text, int price) {
    text->SetText(fmt::format("×{}", price));
}

} // namespace

void LotteryNormalGachaController::OnShow() {
    Top().SetTicketOff(false);
}

void LotteryNormalGachaController::SetUp() {
    const auto parts = BindParts<NormalParts>(GetNode());

    const Offer daily = FindOffer(GACHA_TYPE::DAILY, single);
    ShowPrice(parts.dailyQuartz, QuartzPrice(daily));
    Sell(*parts.daily, daily, &LotteryDialogs::OpenQuartzPayment);
    // Has to follow Sell, which turns the button on for any offer that is present. Here the
    // player's daily flag decides instead, so the button can be visible and still off.
    parts.daily->SetInteractable(UserGachaContainer::DailyGachaFlag(StateOf(daily)));

    const Offer one = FindOffer(GACHA_TYPE::NORMAL, single);
    ShowPrice(parts.oneQuartz, QuartzPrice(one));
    ShowPrice(parts.oneTickets, TicketPrice(one));
    Sell(*parts.one, one, &LotteryDialogs::OpenPayment);

    const Offer many = FindOffer(GACHA_TYPE::NORMAL, eleven);
    // A due bonus changes only what is displayed: both prices read ×0 and the balloon turns red.
    // The offer handed to Sell stays the same.
    const bool isFree = IsBonusDue(many);
    ShowPrice(parts.elevenQuartz, isFree ? 0 : QuartzPrice(many));
    ShowPrice(parts.elevenTickets, isFree ? 0 : TicketPrice(many));
    // Asks the offer's own price, not the displayed one. With a price of 10 tickets and a free
    // play due, the area stays and shows ×0.
    parts.elevenTicketArea.SetActive(TicketPrice(many) > 0);
    // The icon needs a real offer to dereference; without one the sprite is left as it was.
    if (many) parts.elevenTicketIcon->SetSprite(GachaPayment::InTickets(*many).TicketSprite());
    parts.balloon->SetText(BonusBalloon(many));
    parts.balloon->SetColor(isFree ? Color{1, 0, 0} : Color{0, 0, 0});
    HideQuartzWhereOnlyTicketsCount(GetNode(), one, many);
    // The only button of this panel that can meet a free play, hence a different dialog call from
    // the single draw's.
    Sell(*parts.eleven, many, &LotteryDialogs::OpenBonusOrPayment);
}

namespace {

struct LimitedParts {
    Part<Button> one{"GachaButton"};
    Part<Text> oneQuartz{"QuartzPrice"};
    Part<Text> oneTickets{"TicketPrice"};
    Part<Button> eleven{"MultiGachaButton"};
    Part<Text> elevenQuartz{"MultiQuartzPrice"};
    Part<Node> elevenTicketArea{"MultiTicketArea"};
    Part<Image> elevenTicketIcon{"MultiTicketIcon"};
    Part<Text> elevenTickets{"MultiTicketPrice"};
    Part<Text> balloon{"MultiBalloonText"};
    Part<Text> term{"TermText"};
};

const auto lotteryLimitedGachaCheck =
    PartsCheck::Of<LimitedParts>(Archives::lottery, "LotteryBasePanel", "LimitedButton");

} // namespace

// Both offers must exist, but the term is read from the single draw only, which stands for the
// pair.
bool LotteryLimitedGachaController::CanDisplay() const {
    const Offer one = FindOffer(GACHA_TYPE::LIMITED, single);
    return one && FindOffer(GACHA_TYPE::LIMITED, eleven) && MasterGachaContainer::InTerm(*one);
}

void LotteryLimitedGachaController::SetUp() {
    const auto parts = BindParts<LimitedParts>(GetNode());

    const Offer one = FindOffer(GACHA_TYPE::LIMITED, single);
    parts.oneQuartz->SetText(std::to_string(QuartzPrice(one)));
    parts.oneTickets->SetText(std::to_string(TicketPrice(one)));
    // The single draw's term is shown for the whole panel; without that offer the text is emptied
    // rather than left with the template's wording.
    parts.term->SetText(one ? MasterGachaContainer::TermToString(*one) : "");
    Sell(*parts.one, one, &LotteryDialogs::OpenPayment);

    const Offer many = FindOffer(GACHA_TYPE::LIMITED, eleven);
    const bool isFree = IsBonusDue(many);
    parts.elevenQuartz->SetText(std::to_string(isFree ? 0 : QuartzPrice(many)));
    parts.elevenTickets->SetText(std::to_string(isFree ? 0 : TicketPrice(many)));
    // As on the normal panel, the real ticket price decides, so a free play does not make the area
    // vanish.
    parts.elevenTicketArea.SetActive(TicketPrice(many) > 0);
    if (many) parts.elevenTicketIcon->SetSprite(GachaPayment::InTickets(*many).TicketSprite());
    parts.balloon->SetText(BonusBalloon(many));
    HideQuartzWhereOnlyTicketsCount(GetNode(), one, many);
    Sell(*parts.eleven, many, &LotteryDialogs::OpenBonusOrPayment);
}

namespace {

struct StepupParts {
    Part<Button> draw{"StepUpButton"};
    Part<Text> price{"QuartzPriceText"};
};

const auto lotteryStepupGachaCheck = PartsCheck::Of<StepupParts>(Archives::lottery, "LotteryBasePanel", "StepUpButton");

} // namespace

bool LotteryStepupGachaController::CanDisplay() const {
    const Offer offer = FindOffer(GACHA_TYPE::STEP, eleven);
    // StateOf gives null for a null offer, so a state that is present proves the offer is too, and
    // the next line may dereference it.
    const UserGachaContainer::State state = StateOf(offer);
    return state && state->step_loop_count < offer->step_max_number;
}

void LotteryStepupGachaController::SetUp() {
    const auto parts = BindParts<StepupParts>(GetNode());
    const Offer offer = FindOffer(GACHA_TYPE::STEP, eleven);
    // Comes before the early return, because Sell is also what hides the button when there is no
    // offer.
    Sell(*parts.draw, offer, &LotteryDialogs::OpenQuartzPayment);
    if (!offer) return;

    // Past the last step there is no price.
    parts.price->SetText(std::to_string(QuartzPrice(offer)));
    // Narrows what Sell has just set: the offer is present, but a price of 0 turns its button off
    // while leaving it visible.
    parts.draw->SetInteractable(QuartzPrice(offer) > 0);
}

namespace {

const auto lotteryExchangeGachaCheck =
    PartsCheck::Of<LotteryExchangeGachaController::Parts>(Archives::lottery, "LotteryBasePanel", "SelectButton");

} // namespace

// Either flag is enough, so a pick that is still open counts even when the flag for drawing is not
// set.
bool LotteryExchangeGachaController::CanDisplay() const {
    const UserGachaContainer::State state = StateOf(FindOffer(gachaType, eleven));
    return UserGachaContainer::SelectGachaFlag(state) || UserGachaContainer::SelectFlag(state);
}

// The fixed frame for both exchange panels: wire the two buttons, stop if there is no offer, then
// let the subclass set texts and button states in Fill. Fill must come after both Sell calls,
// since they would undo its SetInteractable.
void LotteryExchangeGachaController::SetUp() {
    const auto parts = BindParts<Parts>(GetNode());
    const Offer offer = FindOffer(gachaType, eleven);
    Sell(*parts.draw, offer, &LotteryDialogs::OpenQuartzPayment);
    Sell(*parts.receive, offer, &LotteryDialogs::OpenCharacterSelectDialog);
    if (!offer) return;

    Fill(parts, QuartzPrice(offer), StateOf(offer));
    // The label keeps the template's wording unless the offer also accepts the FREE payment type.
    if (MasterGachaContainer::ExistsPaymentType(*offer, CommonConstant::GACHA_PAYMENT_TYPE::FREE))
        parts.paidOnly->SetText("");
}

// An open pick blocks the next draw until it has been made. The receive button is not touched, so
// it stays on as Sell left it.
void LotterySelectGachaController::Fill(const Parts& parts, int price, const UserGachaContainer::State& state) {
    const bool mayPick = UserGachaContainer::SelectFlag(state);
    parts.price->SetText(std::to_string(price));
    parts.balloon->SetText(mayPick ? "交換可能" : "11連ガチャでボーナス！");
    parts.draw->SetInteractable(!mayPick);
}

// Unlike the select panel, the receive button is on only while a pick is open. The draw button
// depends on select_gacha_flag and not on the pick, so both can be on at once; without a state the
// draw is off.
void LotteryStartDashGachaController::Fill(const Parts& parts, int price, const UserGachaContainer::State& state) {
    const bool mayPick = UserGachaContainer::SelectFlag(state);
    Log::Debug("SelectFlag={}", mayPick ? "True" : "False");
    Log::Debug("BonusGachaFlag={}", UserGachaContainer::BonusGachaFlag(state) ? "True" : "False");
    parts.price->SetText(fmt::format("×{}", price));
    parts.balloon->SetText(mayPick ? "交換可能" : "11連でボーナス！");
    parts.receive->SetInteractable(mayPick);
    parts.draw->SetInteractable(state && state->select_gacha_flag != 0);
}

// Looks up no offer and does not use Sell: the tap opens no dialog and only reports the step to
// the tutorial.
void LotteryTutorialGachaController::SetUp() {
    Part<Button>(GetNode(), "GachaButton")->Clicked.Connect(this, [] {
        Log::Debug("チュートリアル召喚ボタンをタップ");
        ReportToInitialTutorial(Tutorial::Step::LotteryButtonTap);
    });
}

} // namespace orvane
