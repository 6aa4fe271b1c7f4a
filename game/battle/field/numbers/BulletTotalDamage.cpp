/*
 * Adds up damage and shows the sum as a row of digit images. StartNum clears the count and brings
 * the row in, AddNum raises it, and NumBreak lays an additive copy over the row and starts Leave,
 * which hides it all after two paced seconds. Write adds digit nodes but removes none, so ResetNum
 * has to cut the list back to one before the next count.
 */
#include "game/battle/field/numbers/BulletTotalDamage.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Pace.h"
#include "engine/ui/Image.h"
#include "game/battle/field/numbers/Digits.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"

namespace orvane {
namespace {

const auto bulletTotalDamageElement = ElementType::Behaviour<BulletTotalDamage>("BulletTotalDamage");
const auto bulletTotalDamageCheck = PartsCheck::Of<BulletTotalDamage::Parts>(Archives::battleUi, "BulletTotalDamage");

constexpr int digitSpacing = 37;
constexpr int rowX = 157;

// Shows `total` on a row that holds these digits, the ones first, and adds those that it lacks.
void Write(std::int64_t total, Node& row, std::vector<Handle<Node>>& digits) {
    const std::vector<int> values = DigitsOf(total);
    while (digits.size() < values.size()) digits.emplace_back(digits.front()->Copy());
    // The row moves left by half its width and its digits spread round its middle, so the ones
    // stay at x 157. With three digits half is 37: the row stands at 120, the digits at 37, 0 and
    // -37.
    const int half = (static_cast<int>(values.size()) - 1) * digitSpacing / 2;
    row.SetLocalPosition({static_cast<float>(rowX - half), 0});
    for (int index = 0; index < std::ssize(values); ++index) {
        digits[index]->SetLocalPosition({static_cast<float>(half - digitSpacing * index), 0});
        digits[index]->Get<Image>()->SetSprite(DigitSprite("battle_num_bullet_", values[index]));
    }
}

} // namespace

void BulletTotalDamage::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    digits = {*parts.firstDigit};
    ResetNum();
}

void BulletTotalDamage::StartNum() {
    // A Leave that still waits would reset the new count halfway.
    leaving.Stop();
    ResetNum();
    parts.main.SetActive(true);
    PlayNamed(*parts.main, "Start", nullptr, TweenScope::Node);
}

void BulletTotalDamage::AddNum(int value) {
    if (value <= 0) return;
    total += value;
    UpdateNum();
    PlayNamed(*parts.number, "CountUp", nullptr, TweenScope::Node);
}

void BulletTotalDamage::NumBreak() {
    // A second break does nothing while the first flash exists.
    if (flash) return;
    flash = parts.number->Copy();
    std::vector<Handle<Node>> flashDigits{flash->Find("Num1")};
    Write(total, *flash, flashDigits);
    for (const auto& image : flash->GetAllBelow<Image>()) image->SetAdditive(true);
    PlayNamed(*parts.main, "Result", nullptr, TweenScope::Node);
    PlayNamed(*flash, "Result", nullptr, TweenScope::Node);
    leaving = Start(Leave());
}

Routine BulletTotalDamage::Leave() {
    co_await PacedSeconds(GetNode(), 1);
    PlayNamed(*parts.main, "End", nullptr, TweenScope::Node);
    co_await PacedSeconds(GetNode(), 1);
    ResetNum();
}

void BulletTotalDamage::ResetNum() {
    total = 0;
    for (; digits.size() > 1; digits.pop_back()) digits.back()->Destroy();
    if (flash) flash->Destroy();
    UpdateNum();
    parts.main->SetScale(1);
    parts.main.SetActive(false);
}

void BulletTotalDamage::UpdateNum() {
    Write(total, *parts.number, digits);
}

} // namespace orvane
