/*
 * Holds Japanese wordings as shared constants. Those with {0} are patterns whose value is filled
 * in before they are shown. They do not pass through `Localization`, so `Reword` has no effect on
 * them.
 */
#pragma once

#include "engine/base/Markup.h"

#include <string_view>

// The fixed texts of the PvP top screen and its dialogs, which are not in the text table.
namespace orvane::StringTable {

inline const Markup DialogTextYes{"はい"};
inline const Markup DialogTextNo{"いいえ"};
inline const Markup DialogTextOK{"OK"};
inline const Markup DialogTitleDefenseResult{"防衛結果"};
inline const Markup DialogTextDefenseSuccessText{"防衛成功回数"};
inline const Markup DialogTextDefenseSuccessNumber{"{0}"};
inline const Markup DialogTextGetPointTextNormal{"獲得階級P"};
inline const Markup DialogTextGetPointTextLegend{"獲得LP"};
// With 2 filled in this reads "×2".
inline const Markup DialogTextGetPointTextMultiplier{"×{0}"};
inline const Markup DialogTitleBattleResult{"攻防結果"};
inline const Markup DialogTextDefenseResultAleText{"エール報酬はプレゼントBOXへ送りました。"};
inline const Markup DialogTitleRankingResult{"ランキング結果"};
inline const Markup DialogTextRankingResultReward{"ランキング報酬はプレゼントBOXへ送りました。"};
inline const Markup DialogTextRankingResultPeriod{"開催期間"};
// A date pattern and not a text to show, hence no `Markup`: 5 March 2021 becomes 2021/03/05.
inline constexpr std::string_view DialogTextRankingResultPeriodFormat = "yyyy/MM/dd";
inline const Markup DialogTitleGradeReward{"階級報酬"};
inline const Markup RewardLabelTextNow{"現在のスコア"};
// The sentence breaks off at "another", so the missing amount has to follow it on the screen.
inline const Markup RewardLabelTextNext{"次の報酬区分まであと"};
inline const Markup DialogNextGradeFor{"あと {0}"};
inline const Markup SceneLegendRankPoint{"{0}"};
inline const Markup SceneLegendRanking{"{0}"};
inline const Markup SceneNormalRankPoint{"{0}"};
inline const Markup SceneCommonChallengeRestNumText{"挑戦可能回数"};
inline const Markup SceneRankingPointLegend{"LP {0}"};
inline const Markup SceneRankingPlayerName{"プレイヤー名 {0}"};
inline const Markup ErrorTitleRemainChallengeNum{"回復できません"};
inline const Markup ErrorRemainChallengeNum{"挑戦権がまだ残っています。"};
// The same title as for challenges that are still left; only the message tells the two refusals
// apart.
inline const Markup ErrorTitleNoneRecoveryNum{"回復できません"};
inline const Markup ErrorNoneRecoveryNum{"回復可能上限です。"};
inline const Markup ErrorTitleNoneJewels{"クォーツが不足しています"};
// {0} is the number of quartz that a full recovery costs. The tag colours the name and the amount,
// and the empty line sets off the question whether to buy some.
inline const Markup ErrorNoneJewels{
    "全回復には、<COLOR=#E6003E>クォーツ{0}個</COLOR>が必要です。\n\nクォーツを購入しますか？"};

} // namespace orvane::StringTable
