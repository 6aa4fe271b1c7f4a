/*
 * Turns buff codes into sprite names and shows a unit's buffs in two ways, as pages of signs and
 * as a plate with two counts. For the signs, Refresh stores the codes, and ShowPage draws the
 * current page and restarts its time, which OnUpdate checks to turn the page. The plate remembers
 * whether it is shown, so that its fade plays on a change and not on each call of SetCounts.
 */
#include "game/battle/hud/BuffIcons.h"

#include "engine/base/Clock.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Node.h"
#include "game/framework/tween/NamedTweens.h"

#include <fmt/format.h>

namespace orvane {
namespace {

// The codes from `first` to `last` have the signs from `icon` on.
struct IconRange {
    int first;
    int last;
    int icon;
};

constexpr int firstDebuff = 500;
// No two ranges overlap, so a code matches one at most. Signs run on within a range: 211 lies in
// the one that begins at 210 with sign 5, and 5 + 211 - 210 gives icn_battle_buff006. The start of
// the range alone picks buff or debuff, so no range may cross 500.
constexpr IconRange iconRanges[] = {
    {100, 100, 17}, {101, 101, 1},  {102, 102, 3},  {103, 103, 2},  {110, 113, 4},  {200, 200, 3},
    {201, 201, 1},  {203, 203, 2},  {210, 212, 5},  {300, 319, 8},  {320, 324, 18}, {500, 500, 6},
    {510, 510, 8},  {520, 520, 7},  {530, 530, 9},  {540, 540, 10}, {550, 550, 11}, {560, 560, 12},
    {571, 575, 13}, {580, 580, 18}, {590, 590, 19}, {600, 600, 20}, {610, 610, 21}, {620, 620, 22},
};

constexpr std::size_t signsAPage = 4;
constexpr float iconSize = 56;
constexpr double pageSeconds = 1;

const auto buffInfoElement = ElementType::Behaviour<BuffInfo>("BuffInfo");

constexpr Vec2 countsFromFeet{0, -66};

void ShowCount(Node& arrow, Text& number, int count, float arrowX, float numberX) {
    arrow.SetActive(count > 0);
    arrow.SetLocalPosition({arrowX, -1});
    number.GetNode().SetActive(count > 0);
    number.GetNode().SetLocalPosition({numberX, -1});
    number.SetText(std::to_string(count));
}

} // namespace

std::optional<std::string> BuffIcons::Find(int buffType) {
    for (const auto [first, last, icon] : iconRanges)
        if (buffType >= first && buffType <= last)
            return fmt::format("icn_battle_{}{:03}", first < firstDebuff ? "buff" : "debuff", icon + buffType - first);
    return std::nullopt;
}

std::string BuffIcons::GetBuffIcon(int buffType) {
    return Find(buffType).value_or("icn_battle_buff001");
}

void BuffIcons::OnCreate() {
    Node& row = GetNode().AddChild("icon_base");
    row.SetLocalPosition({0, 80});
    row.SetZ(-500);
    for (std::size_t index = 0; index < signsAPage; ++index) {
        Node& icon = row.AddChild(fmt::format("icon_{}", index));
        icon.SetSize({iconSize, iconSize});
        icon.SetLocalPosition({iconSize * static_cast<float>(index) - 44, 0});
        icons.emplace_back(icon.Add<WorldSprite>());
    }
    // An empty list hides all four signs until there are codes to show.
    Refresh({});
}

void BuffIcons::Refresh(std::vector<int> buffTypes) {
    buffs = std::move(buffTypes);
    page = 0;
    ShowPage();
}

void BuffIcons::OnUpdate() {
    if (Clock::Time() - pageTime <= pageSeconds) return;
    // Turns only if the next page has an entry: 9 codes go through pages 0, 1 and 2 and back to 0,
    // while 8 codes go back after page 1 and show no blank page.
    page = (page + 1) * signsAPage < buffs.size() ? page + 1 : 0;
    ShowPage();
}

void BuffIcons::ShowPage() {
    pageTime = Clock::Time();
    std::size_t entry = page * signsAPage;
    // The entry moves on only while codes are left, so the signs after the last one are hidden.
    for (const Handle<Image>& icon : icons) {
        icon->GetNode().SetActive(entry < buffs.size());
        if (entry < buffs.size()) icon->SetSprite(GetBuffIcon(buffs[entry++]));
    }
}

void BuffInfo::OnCreate() {
    parts = BindParts<Parts>(GetNode());
}

void BuffInfo::SetCounts(int buffs, int debuffs, Vec2 feet) {
    const bool any = buffs + debuffs > 0;
    // The place is taken only as the plate appears; while it is shown, other feet do not move it.
    if (any && !isShown) {
        GetNode().SetActive(true);
        GetNode().SetLocalPosition(feet + countsFromFeet);
        PlayNamed(GetNode(), "In");
    } else if (!any && isShown) {
        PlayNamedReverse(GetNode(), "In");
    }
    isShown = any;

    const bool both = buffs > 0 && debuffs > 0;
    // A count that is alone sits at -11 and 10. With both, the buffs go left to -36 and -16, and
    // the debuffs right to 11 and 32.
    ShowCount(*parts.buffArrow, *parts.buffCount, buffs, both ? -36 : -11, both ? -16 : 10);
    ShowCount(*parts.debuffArrow, *parts.debuffCount, debuffs, both ? 11 : -11, both ? 32 : 10);
}

} // namespace orvane
