/*
 * Keeps the fixed wording of the login bonus as compiled-in constants, beside a lookup that
 * fetches localised text by its label.
 */
#pragma once

#include "game/data/text/Localization.h"

namespace orvane {

// The fixed texts of the login bonus. Those with places are patterns for `Format`.
struct LoginBonusTexts {
    static constexpr char TitleEN[] = "Login Bonus！！";
    static constexpr char RewardTitle[] = "ログイン報酬";
    static constexpr char Cancel[] = "キャンセル";
    static constexpr char Yes[] = "はい";
    static constexpr char No[] = "いいえ";
    static constexpr char DialogErrorTitle[] = "エラー";
    // Day 3 gives "ログイン：3日目".
    static constexpr char LoginDayFormat[] = "ログイン：{0}日目";
    static constexpr char Notice01[] = "プレゼントBOXから受け取れます。";
    static constexpr char Notice02[] = "プレゼントBOXから受け取って下さい。";
    static constexpr char Message01[] = "{0}を獲得！";
    static constexpr char Message02[] = "メッセージ文字列";
    // The name must be passed before the number: "A" and 5 give "A 5個を獲得！", with the pointer to
    // the present box on a second line.
    static constexpr char EarnedReward[] = "{0} {1}個を獲得！\nプレゼントBOXから受け取ってください。";

    static const Markup& SampleText() { return GetText(Labels::KEY_LOGIN_BONUS_TITLE); }
    static const Markup& GetText(Labels label) { return Localization::GetText(label); }
};

} // namespace orvane
