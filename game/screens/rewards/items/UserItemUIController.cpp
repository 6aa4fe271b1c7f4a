/*
 * Runs the item box: three tab areas, the filter buttons of each and the rows of their lists.
 * OnCreate words the buttons and builds the areas. After that, new holdings, a change of tab and a
 * press on a filter each end in ShowList, which refills the current tab's list from the stored
 * holdings, tab and mute bits. A press on a row's use button travels as a signal from the row to
 * the screen and on to its listeners. The holdings can be set only after OnCreate, because the
 * areas are made there.
 */
#include "game/screens/rewards/items/UserItemUIController.h"

#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/screens/rewards/items/ItemBoxTexts.h"
#include "game/screens/rewards/items/UserItemUseDialog.h"
#include "game/ui/button/CommonTabGroupController.h"

namespace orvane {
namespace {

using enum Localization::Labels;

const auto userItemConsumeListViewCellCheck =
    PartsCheck::Of<UserItemConsumeListViewCell::Parts>(Archives::itemBox, "ItemListItem");

struct ScreenParts {
    Part<CommonTabGroupController> tabs{"TabArea"};
    Part<Node> consume{"ConsumeArea"};
    Part<Node> enhance{"EnhanceArea"};
    Part<Node> skill{"SkillArea"};
};

const auto userItemUICheck = PartsCheck::Of<ScreenParts>(Archives::itemBox, "Item");

// A button's words when it is lit, and when it is not.
struct Wording {
    // Writes both labels up front, so that a press on a filter has only to show or hide the
    // "Front" node.
    void WriteOn(const Node& button) const {
        Part<Text>(button, "Text")->SetText(Localization::GetText(text));
        Part<Text>(button, "Front/Text")->SetText(Localization::GetText(frontText));
    }

    Labels text;
    Labels frontText;
};

constexpr std::pair<const char*, Wording> tabButtons[] = {{"ConsumeTab", {KEY_ITEM_USE_10, KEY_ITEM_USE_22}},
                                                          {"EnhanceTab", {KEY_ITEM_USE_11, KEY_ITEM_USE_23}},
                                                          {"SkillTab", {KEY_ITEM_USE_12, KEY_ITEM_USE_24}}};

struct Filter {
    std::string_view button;
    ItemMuteFilter bit;
    Wording wording;
};

// LabelFilter looks up the button names here by the names of the template's nodes, so the two must
// agree. The bits for all three tabs go into the same muteBits.
constexpr Filter filters[] = {{"RecoverButton", Consume_Recover, {KEY_ITEM_USE_13, KEY_ITEM_USE_25}},
                              {"TicketButton", Consume_Ticket, {KEY_ITEM_USE_14, KEY_ITEM_USE_26}},
                              {"EventButton", Consume_Event, {KEY_ITEM_USE_15, KEY_ITEM_USE_27}},
                              {"ExpButton", Enhance_ExpChara, {KEY_ITEM_USE_16, KEY_ITEM_USE_28}},
                              {"SkillsButton", Enhance_Special_Skill, {KEY_ITEM_USE_12, KEY_ITEM_USE_24}},
                              {"GuardianButton", Enhance_ExpGuardian, {KEY_ITEM_USE_18, KEY_ITEM_USE_30}},
                              {"OrbButton", Enhance_Orb, {KEY_ITEM_USE_19, KEY_ITEM_USE_31}},
                              {"BuffButton", Skill_Up, {KEY_ITEM_USE_20, KEY_ITEM_USE_32}},
                              {"DebuffButton", Skill_Others, {KEY_ITEM_USE_21, KEY_ITEM_USE_33}}};

// Words the button and gives its bit. One that is not in the table keeps its words and acts as the first.
int LabelFilter(const Node& button) {
    const Filter* filter = std::ranges::find(filters, button.Name(), &Filter::button);
    if (filter == std::end(filters)) return Consume_Recover;
    filter->wording.WriteOn(button);
    return filter->bit;
}

} // namespace

void UserItemConsumeListViewCell::Show(const Data& row) {
    // The copy is what the button handlers pass on, so it has to change together with the texts.
    shown = row;
    parts.name->SetText(row.name);
    parts.description->SetText(row.description);
    parts.amount->SetText(Format(Localization::GetText(ItemBoxTexts::CellTextAmount), row.holding.number));
    const float days = row.GetExpiryDateCount();
    parts.expiry->SetText(row.ExpiryText());
    parts.expiry.GetNode().Parent()->SetActive(days != 0);
    // Expired items stay in view without their button. 0 passes the test because it stands for no
    // expiry.
    parts.use.SetActive(row.IsUsable() && days >= 0);
    row.ShowIcon(*parts.icon);
}

void UserItemConsumeListViewCell::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    // Connected once for the life of the row. The handler reads the copy at the time of the press,
    // not the data of the moment it was connected.
    parts.use->Clicked.Connect(this, [this] { UsePressed.Fire(shown); });
    parts.iconButton->SetOnLongClickEvent({this, [this](Button&) { UserItemUseDialog::ShowInformation(shown); }});
}

void UserItemUIController::SetHoldings(api::ItemGetRequest::ResponseParam answer) {
    holdings = std::move(answer);
    // Going through ChangeTab with the tab that is already set also brings the areas in line when
    // the first holdings arrive.
    ChangeTab(tab);
}

void UserItemUIController::ChangeTab(ItemTab wanted) {
    tab = wanted;
    for (const auto& [each, area] : areas) area.node->SetActive(each == tab);
    ShowList();
}

void UserItemUIController::OnCreate() {
    const auto parts = BindParts<ScreenParts>(GetNode());
    // The areas come before the tabs are connected, since ChangeTab looks up the current one with
    // at(), which throws when it is not there.
    areas = {{ItemTab::Consume, SetUpArea(*parts.consume)},
             {ItemTab::Enhancement, SetUpArea(*parts.enhance)},
             {ItemTab::Skill, SetUpArea(*parts.skill)}};
    for (const auto& [name, wording] : tabButtons) wording.WriteOn(*Part<Node>(GetNode(), name));
    // The index is cast as it is, so the order of the tab buttons must be that of ItemTab.
    parts.tabs->Changed.Connect(this, [this](int index) { ChangeTab(ItemTab(index)); });
}

UserItemUIController::Area UserItemUIController::SetUpArea(Node& node) {
    for (const Handle<Button>& button : Part<Node>(node, "LeftArea/FilterTabArea")->GetAllBelow<Button>()) {
        const Part<Node> mutedLook(button->GetNode(), "Front");
        // Every filter starts unmuted, which matches muteBits at 0.
        mutedLook.SetActive(false);
        // LabelFilter runs here, while the handler is being made: it words the button once, and
        // the handler keeps the bit it returned.
        button->Clicked.Connect(
            this, [this, mutedLook, bit = LabelFilter(button->GetNode())] { ToggleFilter(*mutedLook, bit); });
    }
    // The list calls this for each row that it makes, so a row is connected once however often its
    // data changes.
    const auto connect = [this](UserItemConsumeListViewCell& row) {
        row.UsePressed.Connect(this, [this](const UserItemConsumeScrollData& item) { UsePressed.Fire(item); });
    };
    return {node, UserItemConsumeScrollView::Create(*Part<Node>(node, "RightArea"), "ItemListItem",
                                                    Localization::GetText(KEY_ITEM_USE_07), {this, connect})};
}

void UserItemUIController::ToggleFilter(Node& mutedLook, int bit) {
    mutedLook.SetActive(!mutedLook.IsActive());
    // The look has just been flipped and now decides the bit. With muteBits at 0b001 and a bit of
    // 0b100, muting gives 0b101, and the next press gives 0b001 again.
    muteBits = mutedLook.IsActive() ? muteBits | bit : muteBits & ~bit;
    ShowList();
}

void UserItemUIController::ShowList() {
    // Show puts the list back at its top, so a change of filter also loses the scroll position.
    areas.at(tab).list->Show(ListHoldings(holdings, tab, muteBits));
}

} // namespace orvane
