/*
 * Keeps two kinds of constants: literals that can be shown as they are, and Labels keys that have
 * to go through Localization::GetText first.
 */
#pragma once

#include "game/data/text/Localization.h"

// The words of the item box that its template does not hold.
namespace orvane::ItemBoxTexts {

inline constexpr char ButtonText1[] = "使用する";
inline constexpr char DialogErrorTitle[] = "エラー";
inline constexpr char ErrorText1[] = "エラーのためアイテムを使えませんでした";
inline constexpr char ResultTitle[] = "アイテム使用結果";
// Carries its own colour tag, so the text that shows it must read markup.
inline constexpr char CellTextExpired[] = "<color=#ff1f1f>期限切れ</color>";

inline constexpr Labels ButtonText0 = Labels::KEY_WARNING_ANDROID_04;
inline constexpr Labels DialogUseTitle = Labels::KEY_ITEM_USE_01;
inline constexpr Labels DialogUseConfirm = Labels::KEY_ITEM_USE_02;
inline constexpr Labels ItemUseResStamina = Labels::KEY_ITEM_USE_03;
inline constexpr Labels ErrorStaminaMax = Labels::KEY_ITEM_USE_04;
inline constexpr Labels CellTextAmount = Labels::KEY_ITEM_USE_08;

} // namespace orvane::ItemBoxTexts
