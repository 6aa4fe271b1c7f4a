/*
 * Holds three dialogs for making a defence map: one explains a part, one picks the base map and
 * one picks the party for a stage. The first is filled by SetContent after it opens, while the
 * other two take their data in the constructor and build themselves in Initialize. In the map
 * dialog, page turns and taps both end in Select, which sets the id that the decision button
 * gives. The party dialog reads the shared map data but leaves any change to its caller.
 */
#include "game/screens/defence/dialogs/PvpMapMakeDialogs.h"

#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/data/text/Localization.h"
#include "game/framework/resource/CacheControl.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/screens/quest/map/QuestMapPartyContent.h"
#include "game/ui/InputLock.h"
#include "game/ui/icon/ShowSprite.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

using Model = PvpMapMakeShareData;

constexpr char mapDetailTemplate[] = "PvpMapMakeDetailDialog";

// Every DetailType must have a case, as running past the switch is undefined behaviour.
Labels TitleOf(PvpMapMakeDetailDialog::DetailType type) {
    using enum PvpMapMakeDetailDialog::DetailType;
    switch (type) {
    case Bg: return Labels::KEY_DEFENSE_MAP_014;
    case Vignette: return Labels::KEY_DEFENSE_MAP_013;
    case Attr: return Labels::KEY_DEFENSE_MAP_038;
    case Item: return Labels::KEY_DEFENSE_MAP_040;
    case Bonus: return Labels::KEY_DEFENSE_MAP_042;
    }
    std::unreachable();
}

struct DetailParts {
    Part<Text> description{"InformationText"};
    Part<Image> bg{"Bg"};
    Part<Image> vignette{"Vignette"};
    Part<Node> attributes{"BuffAttr"};
    Part<Node> items{"BuffItem"};
    Part<Node> bonus{"BuffBonus"};
};

const auto pvpMapMakeDetailDialogCheck = PartsCheck::Of<DetailParts>(Archives::pvpMapEdit, mapDetailTemplate);

constexpr char selectMapTemplate[] = "PvpMapMakeSelectMapDialog";
constexpr int fadeSteps = 10;

const auto pvpMapMakeSelectMapDialogCheck =
    PartsCheck::Of<PvpMapMakeSelectMapDialog::Parts>(Archives::pvpMapEdit, selectMapTemplate);

// Runs eleven steps, 0 to 10, one a frame, so that both ends are reached exactly. From 1 to 0,
// step 3 gives 0.7. The cast matters: whole-number division would give 0 until the last step.
// `node` is taken by value, so the coroutine keeps its own handle while it waits.
Task<> Fade(Handle<Node> node, float from, float to) {
    for (int step = 0; step <= fadeSteps; ++step) {
        node->SetOpacity(std::lerp(from, to, static_cast<float>(step) / fadeSteps));
        co_await NextFrame();
    }
}

} // namespace

PvpMapMakeDetailDialog& PvpMapMakeDetailDialog::Create(const Content& content) {
    auto& dialog = OpenDialog<PvpMapMakeDetailDialog>(mapDetailTemplate, DialogSizeType::MEDIUM);
    dialog.SetContent(content);
    return dialog;
}

void PvpMapMakeDetailDialog::SetContent(const Content& content) {
    using enum DetailType;
    const auto parts = BindParts<DetailParts>(Front());
    SetText(Localization::GetText(TitleOf(content.type)));
    parts.description->SetText(content.description);
    // Both images get the picture, but only the one that fits the type is switched on, and neither
    // is if the picture is null.
    parts.bg->SetSprite(content.picture);
    parts.bg.SetActive(content.type == Bg && content.picture);
    parts.vignette->SetSprite(content.picture);
    parts.vignette.SetActive(content.type == Vignette && content.picture);
    parts.attributes.SetActive(content.type == Attr);
    parts.items.SetActive(content.type == Item);
    parts.bonus.SetActive(content.type == Bonus);
}

PvpMapMakeSelectMapDialog& PvpMapMakeSelectMapDialog::Create(std::vector<api::PvpMapGroup> groups) {
    return OpenDialog<PvpMapMakeSelectMapDialog>(selectMapTemplate, DialogSizeType::LARGE, std::move(groups));
}

void PvpMapMakeSelectMapDialog::Initialize() {
    parts = BindParts<Parts>(Front());
    SetText(Localization::GetText(Labels::KEY_DEFENSE_MAP_005));
    // Reads selectedMapId at the press, so it gives whatever map is selected by then.
    SetButtonEvent(*parts.decision, {this, [this] { Decide(selectedMapId); }});
    parts.pager->SetPages(static_cast<int>(groups.size()));
    parts.pager->Turned.Connect(this, [this](int page) { Start(FadeThrough(parts.page, MakeGroupPage(page))); });
    // The first page is made without a fade, and so without the input hold of FadeThrough. A tap
    // can therefore come while its preview is still loading.
    Start(MakeGroupPage(0));
}

// The group's first map is selected. Without one there is nothing to decide.
Task<> PvpMapMakeSelectMapDialog::MakeGroupPage(int page) {
    // `buttons` is emptied before the nodes are destroyed, so it doesn't hold on to any of them.
    for (const MapButton& button : std::exchange(buttons, {})) button.node->Destroy();
    // Initialize asks for page 0 even if there are no groups. An empty group then stands in, with
    // no buttons.
    const api::PvpMapGroup group = page < std::ssize(groups) ? groups[page] : api::PvpMapGroup();
    parts.stageCount->SetText(Format(Localization::GetText(Labels::KEY_DEFENSE_MAP_006), group.stage_num));
    // An empty group leaves selectedMapId as it was, perhaps from another page, so the button must
    // not be pressed then.
    parts.decision->SetInteractable(!group.pvp_map_list.empty());
    ShowSprite(parts.preview, SpritePtr());

    for (const api::PvpMapEntry& entry : group.pvp_map_list) {
        Node& node = parts.button->Copy();
        node.SetActive(true);
        buttons.push_back({entry, node});
        // The id is copied, because `group` and its entries are gone once the page is made.
        Part<Button>(node, "MapButton")->Clicked.Connect(this, [this, mapId = entry.map_id] {
            // A tap on the map that is already selected does nothing, which spares a fade and a
            // load.
            if (mapId != selectedMapId) Start(FadeThrough(parts.preview.GetNode(), Select(mapId)));
        });
    }
    if (!buttons.empty()) co_await Select(buttons.front().entry.map_id);
}

// Sets the id and the buttons at once, and the preview only after the load, which may take several
// frames.
Task<> PvpMapMakeSelectMapDialog::Select(int mapId) {
    selectedMapId = mapId;
    for (const auto& [entry, node] : buttons) {
        const bool isSelected = entry.map_id == mapId;
        const Part<Button> button(*node, "MapButton");
        button->SetButtonImage(isSelected ? "cmntabbtn_70_on" : "cmntabbtn_70_off");
        button->SetLabelText(Format(
            Markup(isSelected ? "<color=#FFFFFFFF>{0}</color>" : "<color=#323C46FF>{0}</color>"), entry.map_name));
    }
    // The first load has recorded every published archive. To ask for another would only fail, again and again.
    const std::string path = Archives::PvpBase(mapId);
    // Stays empty if the archive has no version above 0, and then nothing is waited for.
    LoadedAssets loaded;
    if (CacheControl::Instance().VersionOf(path) > 0) loaded = co_await AppAssetManager::Load(path);
    // Another map may have been selected during the load. If map 5 is loading when map 7 is
    // tapped, the call for 5 stops here and can't put its picture over that of 7.
    if (mapId != selectedMapId) co_return;
    // Kept in a member, so that the archive stays loaded after this call, along with the sprite
    // taken from it.
    previewArchive = std::move(loaded);
    ShowSprite(parts.preview, previewArchive.Get<Sprite>(fmt::format("pvp_base_{}", mapId)));
}

// The node is out of sight while it changes, and no button acts meanwhile.
Routine PvpMapMakeSelectMapDialog::FadeThrough(Handle<Node> node, Task<> change) {
    // Both objects last as long as the coroutine, so they cover the two fades and the change, and
    // are released even if it is destroyed halfway.
    const InputHold hold;
    const WaitingIndicator waiting;
    co_await Fade(node, 1, 0);
    co_await change;
    co_await Fade(node, 0, 1);
}

PvpMapMakeSortieDialog& PvpMapMakeSortieDialog::Create(int currentPartyNo) {
    return OpenDialog<PvpMapMakeSortieDialog>("PvpMapMakePartyDialog", DialogSizeType::LARGE, currentPartyNo);
}

void PvpMapMakeSortieDialog::Initialize() {
    parts = BindParts<Parts>(Front());
    SetText("パーティ選択");
    SetChoiceButton(*parts.remove, Model::noParty);
    SetButtonEvent(*parts.place, {this, [this] {
                                      // A press while the strip slides is dropped, so a party can
                                      // be chosen only when the strip is at rest.
                                      if (parts.pager->IsSliding()) return;
                                      Decide(Model::GetPartyNoFromIndex(parts.pager->CurrentPage()));
                                  }});
    MakeCards();
    // Opens at the page of the party that is on the stage now. The page number is an index into
    // the party list, not a party number, hence the conversions both ways.
    parts.pager->SetPages(static_cast<int>(Model::GetUserPartyList().size()),
                          Model::GetPartyIndexFromNo(currentPartyNo));
    parts.pager->Turned.Connect(this, [this](int page) { UpdateButtonAndTotalPower(page); });
    // The opening page gets its buttons and totals from this direct call; later pages get theirs
    // from Turned.
    UpdateButtonAndTotalPower(parts.pager->CurrentPage());
}

// Makes one card for each party in list order, so that card and page n belong to the same party.
void PvpMapMakeSortieDialog::MakeCards() {
    const api::PvpMap& map = Model::MapData();
    for (const api::SortieParty& party : Model::GetUserPartyList()) {
        Node& node = parts.card->Copy();
        node.SetActive(true);
        auto& card = node.Add<QuestMapPartyContent>();
        card.Initialize(party, map.character_list, map.guardian_list);
        card.SetPvpMapPartyStatus(map.stage_list);
    }
}

void PvpMapMakeSortieDialog::UpdateButtonAndTotalPower(int page) {
    const int partyNo = Model::GetPartyNoFromIndex(page);
    // Free means on no stage of this map. A party that holds another stage can't be placed here as
    // well.
    const bool isFree = partyNo > 0 && !QuestMapPartyContent::IsPvpMapSortieParty(partyNo, Model::MapData().stage_list);
    // Without the test for above 0, a page with no party would match a stage with none, as 0
    // equals 0.
    const bool isHere = partyNo > 0 && partyNo == currentPartyNo;
    parts.place->SetInteractable(isFree);
    parts.remove->SetInteractable(isHere);

    // With party 2 on the stage, a free party 5 gives the total with 5 in and 2 out. The page of
    // party 2 itself gives the total with 2 out. A party from another stage changes nothing, so
    // neither comes nor goes.
    const int comes = isFree ? partyNo : Model::noParty;
    const int goes = isFree || isHere ? currentPartyNo : Model::noParty;
    parts.before->SetText(std::to_string(Model::GetPvpMapTotalPower()));
    parts.after->SetText(std::to_string(Model::GetPvpMapTotalPower(comes, goes)));
}

} // namespace orvane
