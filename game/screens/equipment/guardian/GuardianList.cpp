/*
 * Lists the player's guardians as cards, either to strengthen them or to pick one for a party.
 * `use` makes the difference: it selects the saved filter, the look of a card, and whether a tap
 * opens the detail or calls `picked`. The base list asks for the owned records, the filter, a rank
 * for each guardian and the contents of each cell. In the picker an extra head cell stands for the
 * party's present guardian. Closing the detail rebuilds the list, since the guardians may have
 * grown there.
 */
#include "game/screens/equipment/guardian/GuardianList.h"

#include "engine/base/Clock.h"
#include "engine/ui/Text.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/equipment/guardian/GuardianDetail.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/GuardianRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/PartyBadge.h"
#include "game/ui/icon/ShowSprite.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

// One card of the guardian list. For a guardian in both a quest party and a PvP party, the badge changes each second.
class GuardianSimple : public Component {
public:
    void Show(const GuardianData& guardian, ListUse use);
    // The card that takes the party's guardian out.
    void ShowRemoveEntry(std::int64_t userGuardianId);

    // Show and ShowRemoveEntry write to these parts, so they have to be bound before either is
    // called.
    void OnCreate() override { parts = BindParts<Parts>(GetNode()); }
    void OnUpdate() override;

    struct Parts {
        Part<Node> background{"Background"};
        Part<Node> removeBackground{"SelectGuardianBackground"};
        Part<Image> picture{"GuardianThumbnail"};
        Part<Image> attribute{"AttributeIcon"};
        Part<Image> attributeSign{"AttributePictIcon"};
        Part<Image> badge{"PartySelect"};
        Part<Text> name{"GuardianName"};
        Part<Text> level{"GuardianLevel"};
        Part<Node> newMark{"NewIconPanel"};
    };

private:
    void ShowBadge();

    Parts parts;
    std::vector<SpritePtr> badges;
    float badgeSeconds = 0;
};

const auto guardianSimpleCheck = PartsCheck::Of<GuardianSimple::Parts>(Archives::strength, "GuardianSimple");

// A cell can be filled again after showing the remove entry, so this sets both backgrounds and
// replaces the badges instead of relying on the state before.
void GuardianSimple::Show(const GuardianData& guardian, ListUse use) {
    const bool isPicker = use == ListUse::PartyPicker;
    // The picker names the node by the player's own record, the other list by the guardian's
    // master id.
    GetNode().SetName(fmt::format("GuardianSimple_{}", isPicker ? guardian.UserGuardianId() : guardian.GuardianId()));
    parts.background.SetActive(true);
    parts.removeBackground.SetActive(false);

    ArchivePicture::Show(*parts.picture, guardian.ResourcePath(), SpriteConstant::GuardianIcon::Ring);
    // The WIND attribute is drawn with the wood sprites, which are named here directly instead of
    // through SpriteConstant.
    const bool isWood = guardian.Attribute() == CommonConstant::ATTRIBUTE::WIND;
    ShowSprite(parts.attribute,
               isWood ? "cmnicn_atbwood_base" : SpriteConstant::GetAttrBaseSpriteName(guardian.Attribute()));
    ShowSprite(parts.attributeSign,
               isWood ? "cmnicn_atbwood_pict" : SpriteConstant::GetAttrPictSpriteName(guardian.Attribute()));
    parts.name->SetText(guardian.MasterData()->name);
    parts.level->SetText(fmt::format("{}{}", isPicker ? "Lv" : "Lv.", guardian.GetLevel()));
    parts.newMark.SetActive(!isPicker && guardian.GetGuardianData()->new_flag == 1);

    badges.clear();
    // An empty name adds no badge, so the list ends up with none, one or two sprites, the quest
    // party's first.
    for (const std::string& name :
         {PartyBadge::SpriteName("PT", guardian.QuestPartyNo()), PartyBadge::SpriteName("PvP", guardian.PvpPartyNo())})
        if (!name.empty()) badges.push_back(Sprite::Named(name));
    ShowBadge();
}

void GuardianSimple::ShowRemoveEntry(std::int64_t userGuardianId) {
    GetNode().SetName(fmt::format("GuardianSimple_Select_{}", userGuardianId));
    parts.background.SetActive(false);
    parts.removeBackground.SetActive(true);
    badges.clear();
    ShowBadge();
}

void GuardianSimple::OnUpdate() {
    badgeSeconds += Clock::DeltaTime();
    ShowBadge();
}

// Only two badges need the clock, so updating stops for fewer. The whole seconds choose the
// sprite: with two badges, 3.4 seconds give 3 % 2 = 1, the PvP badge, and 4.1 give 0, the quest
// badge. The test for an empty list also keeps the remainder from dividing by zero.
void GuardianSimple::ShowBadge() {
    SetUpdating(badges.size() > 1);
    parts.badge.SetActive(!badges.empty());
    if (!badges.empty()) parts.badge->SetSprite(badges[static_cast<std::size_t>(badgeSeconds) % badges.size()]);
}

// The guardian filter, which knows only the attribute.
class GuardianSqueeze : public FilterOf<GuardianData> {
public:
    explicit GuardianSqueeze(ListUse use);

    bool Admits(const GuardianData& guardian) const override;
    void Save() const override;

private:
    ListUse use;
    GuardianSqueezeConditionData flags;
};

GuardianSqueeze::GuardianSqueeze(ListUse use) : FilterOf("GuardianSqueezePanel", EmptyRow::AdmitsNothing), use(use) {
    using CommonConstant::ATTRIBUTE;
    rows.push_back({"Attribute",
                    1,
                    flags.isAttributeAll,
                    {{ATTRIBUTE::FIRE, flags.isAttributeFire},
                     {ATTRIBUTE::WATER, flags.isAttributeWater},
                     {ATTRIBUTE::WIND, flags.isAttributeWind},
                     {ATTRIBUTE::LIGHT, flags.isAttributeLight},
                     {ATTRIBUTE::DARK, flags.isAttributeDarkness}}});
    // Comes before the load so that it cannot overwrite the saved condition. If nothing was saved,
    // value_or keeps the flags as they stand at this point.
    Reset();
    flags = (use == ListUse::Strengthen ? AppLocalSettings::GetGuardianSqueezeCondition()
                                        : AppLocalSettings::GetGuardianPartySqueezeCondition())
                .value_or(flags);
}

bool GuardianSqueeze::Admits(const GuardianData& guardian) const {
    return rows.front().Admits(guardian.Attribute());
}

// Each use has a saved condition of its own, so filtering in the picker leaves the strengthening
// list's filter alone. The choice here must match the one in the constructor.
void GuardianSqueeze::Save() const {
    if (use == ListUse::Strengthen)
        AppLocalSettings::SaveGuardianSqueezeCondition(flags);
    else
        AppLocalSettings::SaveGuardianPartySqueezeCondition(flags);
}

// The order must match `keys`, because RankOf compares these values with the index of the chosen
// key: index 3 is Lv in both. A key added to one has to be added at the same place in the other.
enum SortType { Rarity, Attribute, Kind, Lv, Atk, Speed, Hp };
constexpr SortBar::Key keys[] = {{"Rarity", "並び替え/レアリティ"},
                                 {"Attribute", "並び替え/キャラ属性"},
                                 {"Kind", "並び替え/装備武器種類"},
                                 {"Lv", "並び替え/キャラレベル"},
                                 {"Atk", "並び替え/攻撃力"},
                                 {"Speed", "並び替え/スピード"},
                                 {"Hp", "並び替え/HP"}};

} // namespace

GuardianList::GuardianList() : SortedList({.keys = keys}) {}

void GuardianList::Initialize(Node& detailParent) {
    canvas = detailParent;
    Rebuild();
}

// Everything is set before Initialize, because the rebuild there already reads `use` and the
// party's guardian for the filter, the ranks and the cells. An id of 0 means that the party has no
// guardian, and then there is no head cell.
void GuardianList::InitializeParty(Node& detailParent, std::int64_t userGuardianId, Callback<std::int64_t> onPicked) {
    use = ListUse::PartyPicker;
    partyGuardianId = userGuardianId;
    picked = std::move(onPicked);
    SetHasHead(userGuardianId != 0);
    Initialize(detailParent);
}

GuardianList::Records GuardianList::Owned() const {
    return UserContainer::GetGuardianList();
}

std::unique_ptr<FilterOf<GuardianData>> GuardianList::SavedFilter() const {
    return std::make_unique<GuardianSqueeze>(use);
}

// A guardian has no rarity, weapon, attack or speed: for those keys they stand in the order of the master data.
std::optional<GuardianList::Rank> GuardianList::RankOf(const GuardianData& guardian) const {
    // The party's present guardian gets no rank, as the head cell stands for it.
    if (guardian.UserGuardianId() == partyGuardianId) return std::nullopt;
    switch (KeyIndex()) {
    case Attribute: return Rank{guardian.Attribute(), guardian.UserGuardianId()};
    // Direction turns only the first value round. With -1, levels 30 and 50 become -30 and -50,
    // while guardians of equal level still go by their id in the same order as before.
    case Lv: return Rank{Direction() * guardian.GetLevel(), guardian.UserGuardianId()};
    case Hp: return Rank{Direction() * guardian.GetShield(), guardian.UserGuardianId()};
    default: return Rank{-Direction() * guardian.MasterData()->sort_order, guardian.UserGuardianId()};
    }
}

void GuardianList::Fill(Node& node, int place) {
    auto& cell = node.GetOrAdd<GuardianSimple>();
    // The head is not an index into Shown(), so it has to be told apart before the lookup.
    if (place == head)
        cell.ShowRemoveEntry(partyGuardianId);
    else
        cell.Show(*Shown()[place], use);
}

// Strengthening has no head, because only InitializeParty sets one, so that branch needs no test
// for it.
void GuardianList::OnTap(int place) {
    if (use == ListUse::Strengthen)
        Start(Inspect(place));
    else if (place != head)
        picked(Shown()[place]->UserGuardianId());
    else
        picked(UserContainer::GetGuardian(partyGuardianId) ? partyGuardianId : 0);
}

// In the picker a tap already means the choice, so the detail is reached by holding a card. The
// head has no detail to open.
void GuardianList::OnHold(int place) {
    if (use == ListUse::PartyPicker && place != head) OpenDetail(place);
}

// Clears the "new" mark on the server before opening the detail. If that request fails, the detail
// stays closed and the mark remains. `place` is used again after the wait, so the order of the
// list must not change until then.
Routine GuardianList::Inspect(int place) {
    const InputHold hold;
    if (const auto record = Shown()[place]->GetGuardianData(); record->new_flag == 1) {
        // Runs with the server's answer and keeps its own hold on the record, so the local mark
        // goes only once the server has accepted.
        const auto clear = [record](const auto&) { record->new_flag = 0; };
        const api::GuardianRemoveNewFlagRequest request{{record->user_guardian_id}};
        if (!co_await ShowWaitingFor(Send(request, clear))) co_return;
    }
    OpenDetail(place);
}

// A guardian can be raised there, also from the picker.
void GuardianList::OpenDetail(int place) {
    // The detail shows the first guardian it is given, so the list passed begins at the tapped
    // one. The id it returns is not needed: the whole list is rebuilt, as a new level or shield
    // can move a card.
    GuardianDetail::Open(*canvas, ShownFrom(place), {this, [this](std::int64_t) { Rebuild(); }});
}

} // namespace orvane
