/*
 * Lets the player choose an attribute and an order in a dialog and hands both back as one policy.
 * A tap on an attribute is written to the policy at once and redrawn, while the order stays in its
 * button group until OK reads it. The OK handler joins the two and passes the policy to Decide.
 */
#include "game/screens/party/auto/AutoOrderModalController.h"

#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/ui/button/ChangeButtonGroup.h"

namespace orvane {

namespace {

struct AutoOrderModalParts {
    Part<ChangeButtonGroup> orders{"ParamSelectPanel"};
    Part<Button> anyAttribute{"AttributeAll"};
    Part<Node> anyOn{"OnText"};
    Part<Node> anyOff{"OffText"};
    Part<Button> ok{"OkButton"};
};

struct AttributeChoice {
    PartyData::Attribute attribute;
    const char* button;
    const char* mark;
};

constexpr char content[] = "PartySqueezePanel";
const auto autoOrderModalCheck = PartsCheck::Of<AutoOrderModalParts>(Archives::party, content);

using Attribute = PartyData::Attribute;
// All has no row, since its button is a bound part with an on and an off text instead of a mark.
// Initialize and ShowPolicy both walk this table.
constexpr AttributeChoice attributeChoices[]{
    {Attribute::Fire, "AttributeFirePanel", "AttributeFireOn"},
    {Attribute::Water, "AttributeWaterPanel", "AttributeWaterOn"},
    {Attribute::Wind, "AttributeWindPanel", "AttributeWindrOn"},
    {Attribute::Light, "AttributeLightPanel", "AttributeLightOn"},
    {Attribute::Darkness, "AttributeDarknessPanel", "AttributeDarknessOn"},
};

} // namespace

AutoOrderModalController& AutoOrderModalController::Create() {
    return OpenDialog<AutoOrderModalController>(content, DialogSizeType::MEDIUM);
}

void AutoOrderModalController::Initialize() {
    const auto parts = BindParts<AutoOrderModalParts>(Front());
    SetText(Localization::GetText(Labels::KEY_PARTY_TXT_08));

    const auto offer = [this](Button& button, Attribute attribute) {
        SetButtonEvent(button, {this, [this, attribute] {
                                    policy.attribute = attribute;
                                    ShowPolicy();
                                }});
    };
    offer(*parts.anyAttribute, Attribute::All);
    for (const AttributeChoice& choice : attributeChoices)
        offer(*Part<Button>(Front(), choice.button), choice.attribute);

    // The group is captured by copy because the local parts are gone when OK is tapped. Its index
    // is cast straight to the order type, so the buttons must stand in the sequence of the
    // enumerators' values: index 1 gives the enumerator of value 1.
    const auto decide = [this, orders = parts.orders] {
        policy.order = static_cast<PartyData::OrderType>(orders->NowSelectButtonIdx());
        Decide(policy);
    };
    SetButtonEvent(*parts.ok, {this, decide});
    ShowPolicy();
}

void AutoOrderModalController::ShowPolicy() {
    const auto parts = BindParts<AutoOrderModalParts>(Front());
    const bool isAny = policy.attribute == Attribute::All;
    parts.anyAttribute->SetButtonImage(isAny ? "cmntabbtn_60_on" : "cmntabbtn_60_all");
    parts.anyOn.SetActive(isAny);
    parts.anyOff.SetActive(!isAny);
    // With All chosen no row matches, so this loop turns off the mark of whichever attribute was
    // chosen before.
    for (const AttributeChoice& choice : attributeChoices)
        Part<Node>(Front(), choice.mark).SetActive(choice.attribute == policy.attribute);
}

} // namespace orvane
