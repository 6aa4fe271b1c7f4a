/*
 * Builds the page on which the player chooses an offer. Initialize makes one set per gacha group,
 * consisting of a large banner, a panel for drawing and a small banner in the list, and shows one
 * set at a time. The group changes in two ways, by a tap on a small banner or by the list snapping
 * to a slot, and both end in ChangeCurrentGachaGroup. The list knows nothing of the sets: it reads
 * the group's number from the name of the item in the frame and hands it to its callback.
 */
#include "game/screens/gacha/top/LotteryBaseController.h"

#include "engine/base/FindOrNull.h"
#include "engine/base/Log.h"
#include "engine/base/Parsing.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollArea.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/screens/gacha/GachaCharacters.h"
#include "game/screens/gacha/draw/GachaPayment.h"
#include "game/screens/gacha/top/BannerController.h"
#include "game/screens/gacha/top/LotteryGachaPanels.h"
#include "game/server/CommonConstant.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/dialog/CommonDialogWebView.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

// The list of small banners. When a drag ends it snaps to the nearest slot, and reports the group that is then in the
// frame. Its items are named with their group's number.
class LotteryScrollRect : public ScrollArea {
public:
    // Also the distance that MakeSelectBanner puts between neighbours; snapping fits the items as
    // long as both use this value.
    static constexpr float slotHeight = 130;
    static constexpr float firstSlotY = 273; // The content's position with the first item in the frame.

    // Takes the content's active children as its items. `frameY` is where on the canvas the current one stands.
    void Initialize(float frameY);
    void SetChangeCurrentGachaCallBack(Callback<int> callback) { onChangeCurrent = std::move(callback); }
    // Brings the item at that local y into the frame, and reports nothing.
    void SetScrollPositionY(float y);

    // A list of one does not move.
    bool TakesDrags() const override { return items.size() > 1; }
    void OnDragEnd(const PointerInfo& pointer) override;
    void OnWheel(Vec2 notches) override;

private:
    void SettleNear(float y);

    std::vector<Handle<Node>> items;
    float selectPosition = 0;
    Callback<int> onChangeCurrent;
};

namespace {

const auto lotteryScrollRectElement = ElementType::Part<LotteryScrollRect>("LotteryScrollRect");

} // namespace

void LotteryScrollRect::Initialize(float frameY) {
    selectPosition = frameY;
    items.clear();
    for (Node* child : Content()->Children())
        if (child->IsActive()) items.emplace_back(child);
}

void LotteryScrollRect::SetScrollPositionY(float y) {
    // The content moves against the item's own offset: with the frame at 50, an item at -130 needs
    // the content at 180.
    Content()->SetWorldPosition({Content()->WorldPosition().x, selectPosition - y});
}

void LotteryScrollRect::OnDragEnd(const PointerInfo& pointer) {
    // A release that ends no drag must not snap the list or report a group.
    if (!IsDragging()) return;
    // The base class goes first, so that StopMovement in SettleNear can end whatever movement it
    // leaves.
    ScrollArea::OnDragEnd(pointer);
    SettleNear(Content()->Position().y);
}

// A notch is a slot, so that the list never rests between two.
void LotteryScrollRect::OnWheel(Vec2 notches) {
    // Just the sign of the notches counts, so one event moves one slot: at 403 a positive value
    // aims at 273 and a negative one at 533.
    if (TakesDrags() && !IsDragging() && notches.y != 0)
        SettleNear(Content()->Position().y - std::copysign(slotHeight, notches.y));
}

// Rounds y to a slot, keeps it within the list and reports the group there. For y 400, pastSlot is
// 127, more than half of 130, so the target is 403; for y 300 it is 27 and the target is 273. A y
// below the first slot gives a negative remainder, and the clamp brings the result back to 273.
// The list must not be empty, since the upper bound and front() both count on an item.
void LotteryScrollRect::SettleNear(float y) {
    const float pastSlot = std::fmod(y - firstSlotY, slotHeight);
    const float nearest = y - pastSlot + (pastSlot > slotHeight / 2 ? slotHeight : 0);
    const float target = std::clamp(nearest, firstSlotY, firstSlotY + (items.size() - 1) * slotHeight);
    Content()->SetPosition({Content()->Position().x, target});
    StopMovement();

    Handle<Node> current = items.front();
    // The last item that is nearer to the content's origin than the target wins, so the items must
    // run from top to bottom. With items at -200 and -330, a target of 273 picks the first and 403
    // the second.
    for (const Handle<Node>& item : items)
        if (target > std::abs(item->LocalPosition().y)) current = item;
    Log::Debug("index position : {}", current->LocalPosition().y);
    // MakeSelectBanner writes the group into the node's name. A name that is not a number reports
    // nothing.
    if (const auto group = ParseNumber<int>(current->Name())) onChangeCurrent(*group);
}

namespace {

using CommonConstant::GACHA_TYPE;

// Added to the x of the current small banner, which thus stands further left than the others.
constexpr float currentBannerShift = -20;

struct GoodsParts {
    Part<Text> quartz{"QuartzNumber"};
    Part<Text> paidQuartz{"QuartzCharge"};
    Part<Text> freeQuartz{"QuartzFree"};
    Part<Text> tickets{"TicketNumber"};
    Part<Text> multiTickets{"MultiTicketNumber"};
};

struct BannerParts {
    Part<BannerController> rotation{"BannerController", Presence::Optional};
    Part<Node> period{"PeriodText", Presence::Optional};
    Part<Button> characterDetail{"CharaDetailButton", Presence::Optional};
    Part<Button> lotteryDetail{"LotteryDetailButton", Presence::Optional};
};

const auto lotteryBaseCheck = PartsCheck::Of<LotteryBaseController::Parts>(Archives::lottery, "LotteryBasePanel");
const auto goodsCheck = PartsCheck::Of<GoodsParts>(Archives::lottery, "LotteryBasePanel");

// An offer's assets are named after its archive.
template <class T> std::shared_ptr<const T> AssetOf(const api::MasterGacha& gacha, std::string_view suffix = {}) {
    // A path such as "x/offer_7.bin" gives "offer_7", and with the suffix "_S" it gives
    // "offer_7_S", the name of the small banner's sprite.
    const std::string name = std::filesystem::path(gacha.resource_path).stem().string().append(suffix);
    return AppAssetManager::GetAsset<T>(gacha.resource_path, name);
}

} // namespace

void LotteryBaseController::Initialize(SceneBaseController& sceneController, Node& canvasRoot) {
    MasterGachaContainer::Print();
    scene = sceneController;
    canvas = canvasRoot;
    parts = BindParts<Parts>(GetNode());

    for (const auto& gacha : MasterGachaContainer::GetGachaAll()) {
        // Offers of one group share a set, which is made from the first of them in the container's
        // order.
        if (FindSet(gacha->gacha_group)) continue;
        Node& selectBanner = MakeSelectBanner(*gacha);
        // Cancels the parent's own x: with the parent at 40 the small banner rests at -40, and
        // Show moves it to -60.
        const float restingX = -selectBanner.Parent()->Position().x;
        sets.emplace_back(gacha->gacha_group, MakeBanner(*gacha), selectBanner, MakePanel(*gacha), restingX).Hide();
    }
    // Has to stay between the loop and the list's Initialize. MakeSelectBanner does not switch its
    // copies on, so the pattern must be active while it is copied; the list then takes active
    // children as items and must not find the pattern among them.
    parts.selectBase.SetActive(false);
    parts.selectFrame.SetActive(!sets.empty());
    parts.noOffers.SetActive(sets.empty());
    if (!sets.empty()) ChangeCurrentGachaGroup(sets.front().group);

    List().Initialize(parts.selectFrame->LocalPosition().y);
    List().SetChangeCurrentGachaCallBack({this, [this](int group) { ChangeCurrentGachaGroup(group); }});
    ShowGoods();
}

Node& LotteryBaseController::MakeBanner(const api::MasterGacha& gacha) {
    const auto look = AssetOf<Template>(gacha);
    // Show and Hide use the banner without a check, so a missing asset still needs a node. The
    // empty one has no rotation and no buttons.
    if (!look) {
        Log::Error("[GACHA]:MasterGachaに設定された召喚バナーのアセットバンドルがありませんでした。"
                   "空オブジェクトを表示します。");
        return parts.banner->AddChild("Dummy");
    }
    Node& node = look->Instantiate(*parts.banner);
    const auto banner = BindParts<BannerParts>(node);
    if (gacha.start_time == 0) banner.period.SetActive(false);
    // The id is asked for at the click, because the pictures take turns and the resting one
    // changes.
    banner.characterDetail->Clicked.Connect(
        this, [this, rotation = banner.rotation] { OnClickCharacterDetail(rotation->GetCurrentCharacterId()); });
    // Address and name are copied, so the handler needs nothing of the offer later. An offer
    // without a name gets the general title.
    banner.lotteryDetail->Clicked.Connect(this, [address = gacha.character_list_url, name = gacha.name] {
        const Caption title = name.empty() ? Localization::GetText(Labels::KEY_LOTTERY_SELECT_TITLE) : Caption(name);
        CommonDialogWebView::Create(address, title).Show();
    });
    if (banner.rotation) banner.rotation->Initialize();
    return node;
}

// Picks pattern and controller by the offer's type. Select and start offers copy the same pattern
// but run different controllers. A type not listed gives no panel, which Show and Hide allow for.
Handle<Node> LotteryBaseController::MakePanel(const api::MasterGacha& gacha) {
    const int group = gacha.gacha_group;
    switch (gacha.gacha_type) {
    case GACHA_TYPE::NORMAL:
    case GACHA_TYPE::DAILY: return MakePanel<LotteryNormalGachaController>(parts.normalPanel, group);
    case GACHA_TYPE::LIMITED: return MakePanel<LotteryLimitedGachaController>(parts.limitedPanel, group);
    case GACHA_TYPE::STEP: return MakePanel<LotteryStepupGachaController>(parts.stepUpPanel, group);
    case GACHA_TYPE::SELECT: return MakePanel<LotterySelectGachaController>(parts.selectPanel, group);
    case GACHA_TYPE::START: return MakePanel<LotteryStartDashGachaController>(parts.selectPanel, group);
    case GACHA_TYPE::TUTORIAL: return MakePanel<LotteryTutorialGachaController>(parts.tutorialPanel, group);
    default: return nullptr;
    }
}

template <class Panel> Node& LotteryBaseController::MakePanel(const Part<Node>& pattern, int group) {
    Node& node = pattern->Copy();
    node.SetName(fmt::format("Panel{}", group));
    // The copy is active while its controller is initialized; the Hide that follows in Initialize
    // switches it off again.
    node.SetActive(true);
    node.Add<Panel>().Initialize(*this, group);
    return node;
}

Node& LotteryBaseController::MakeSelectBanner(const api::MasterGacha& gacha) {
    Node& node = parts.selectBase->Copy();
    node.SetName(std::to_string(gacha.gacha_group));
    // The new set is not yet in `sets`, so the size is this banner's slot: 0 for the first, and 2,
    // or 260 down, for the third.
    node.SetPosition(node.Position() - Vec2{0, LotteryScrollRect::slotHeight * sets.size()});
    ShowSprite(Part<Image>(node, "Bg"), AssetOf<Sprite>(gacha, "_S"));
    if (gacha.gacha_type == GACHA_TYPE::NORMAL || gacha.gacha_type == GACHA_TYPE::TUTORIAL)
        Part<Node>(node, "Text").SetActive(false);
    node.Get<Button>()->Clicked.Connect(this, [this, group = gacha.gacha_group] { OnClickGachaSelect(group); });
    return node;
}

// Writes the counts as they stand at this call; a later change needs another call to show.
void LotteryBaseController::ShowGoods() const {
    const auto counters = BindParts<GoodsParts>(GetNode());
    const api::UserGachaGoods held = HeldGachaGoods();
    counters.quartz->SetText(std::to_string(UserGachaContainer::TotalQuartz(held)));
    counters.paidQuartz->SetText(std::to_string(held.quartz_charge));
    counters.freeQuartz->SetText(std::to_string(held.quartz_free));
    const UserGachaContainer::Goods goods = UserGachaContainer::GetGachaGoods();
    counters.tickets->SetText(std::to_string(UserGachaContainer::SingleTicket(goods)));
    counters.multiTickets->SetText(std::to_string(UserGachaContainer::MultiTicket(goods)));
}

void LotteryBaseController::SetTicketOff(bool off) {
    parts.ticketPanel.SetActive(!off);
    parts.multiTicketPanel.SetActive(!off);
}

SceneBaseController& LotteryBaseController::SceneController() const {
    return *scene;
}

// The list's node must carry a LotteryScrollRect, as the result is used without a check.
LotteryScrollRect& LotteryBaseController::List() const {
    return *parts.list->Get<LotteryScrollRect>();
}

const LotteryBaseController::GachaSet* LotteryBaseController::FindSet(int group) const {
    return FindOrNull(sets, group, &GachaSet::group);
}

// An unknown group changes nothing, so the current set stays in view. For the group already shown,
// the set is hidden and shown again, which sends its pictures back to the first.
void LotteryBaseController::ChangeCurrentGachaGroup(int group) {
    const GachaSet* next = FindSet(group);
    if (!next) return;
    if (const GachaSet* current = FindSet(currentGroup)) current->Hide();
    next->Show();
    currentGroup = group;
}

// The early return keeps a tap on the current banner from restarting its pictures.
// SetScrollPositionY reports nothing, so the group has to be changed here too. The lookup finds a
// set because these buttons are made along with one.
void LotteryBaseController::OnClickGachaSelect(int group) {
    if (group == currentGroup) return;
    List().SetScrollPositionY(FindSet(group)->selectBanner->LocalPosition().y);
    ChangeCurrentGachaGroup(group);
}

// The page hides itself only if the preview reports success, and the callback handed over switches
// it on again. Hidden after a failure, it would have nothing here to bring it back.
void LotteryBaseController::OnClickCharacterDetail(int characterId) {
    if (ShowCharacterPreview(*canvas, characterId, {this, [this] { GetNode().SetActive(true); }}))
        GetNode().SetActive(false);
}

void LotteryBaseController::GachaSet::Show() const {
    banner->SetActive(true);
    if (panel) panel->SetActive(true);
    // The rotation begins at the first picture whenever the set comes up. A banner without one,
    // such as the empty node, is passed over.
    if (const auto rotation = banner->Find<BannerController>("BannerController")) rotation->ReStart();
    selectBanner->SetPosition({positionX + currentBannerShift, selectBanner->Position().y});
}

void LotteryBaseController::GachaSet::Hide() const {
    banner->SetActive(false);
    if (panel) panel->SetActive(false);
    selectBanner->SetPosition({positionX, selectBanner->Position().y});
}

} // namespace orvane
