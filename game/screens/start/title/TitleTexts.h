/*
 * Gives the title's texts names in code. All but one look up a label in `Localization` and pass on
 * the reference they get, so they cost no copy.
 */
#pragma once

#include "game/data/text/Localization.h"

namespace orvane {

// The title's texts, by what they mean.
class TitleTexts {
public:
    static const Markup& GetText(Labels label) { return Localization::GetText(label); }

    static const Markup& AppVersion() { return GetText(Labels::KEY_APPVER_01); }
    static const Markup& News() { return GetText(Labels::KEY_NOTICE_TITLE); }
    // `TitleSupportDialog` uses the same label to head its terms page.
    static const Markup& TermOfUseTag() { return GetText(Labels::KEY_SUPPORT_02); }
    static const Markup& Agree() { return GetText(Labels::KEY_TITLE_WARNING_012); }
    static const Markup& NotAgree() { return GetText(Labels::KEY_TITLE_WARNING_013); }
    static const Markup& GoToStore() { return GetText(Labels::KEY_TITLE_WARNING_014); }
    // Built on the spot from a literal, so it is returned by value: a reference would point to a
    // temporary. No label stands behind it.
    static Markup ConnectionError() { return Markup("通信エラーが発生しました"); }

    // No caller yet.
    static const Markup& ContactUs() { return GetText(Labels::KEY_SUPPORT_10); }
    static const Markup& UserIdTag() { return GetText(Labels::KEY_USERID_01); }
    static const Markup& Sample() { return GetText(Labels::KEY_TITLE_WARNING_004); }
    static const Markup& DialogTextYes() { return GetText(Labels::KEY_PARTY_TXT_18); }
    static const Markup& DialogTextNo() { return GetText(Labels::KEY_PARTY_TXT_19); }
};

} // namespace orvane
