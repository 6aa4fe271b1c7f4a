#pragma once

#include "engine/base/Color.h"
#include "game/media/sound/AppSound.h"
#include "game/server/CommonConstant.h"

#include <string_view>

namespace orvane {

// How a kind of support action shows, in the lists and in a battle. A new kind is a new row.
struct SupportActionLook {
    std::string_view icon;     // A sprite.
    std::string_view entrance; // The effect with which the member comes on.
    std::string_view cue;
    Color gauge; // The ring that charges.
    Color blink; // Once it is full.

    // An unknown kind has neither icon nor cue.
    static constexpr SupportActionLook Of(int supportActionType) {
        using enum CommonConstant::SUPPORT_ACTION_TYPE;
        switch (supportActionType) {
        case ATTACK:
            return {"cmnicn_sup_atk_l", "SupportAttack", AppSound::se_battle_support_01, Color::FromHex(0xe61211),
                    Color::FromHex(0xe7310e)};
        case HEAL:
            return {"cmnicn_sup_heal_l", "SupportHeal", AppSound::se_battle_support_02, Color::FromHex(0x289baa),
                    Color::FromHex(0x14ce56)};
        case BUFF:
            return {"cmnicn_sup_buff_l", "SupportBuff", AppSound::se_battle_support_03, Color::FromHex(0xff892b),
                    Color::FromHex(0xaa4d25)};
        case DEBUFF:
            return {"cmnicn_sup_debuff_l", "SupportDebuff", AppSound::se_battle_support_04, Color::FromHex(0x934aff),
                    Color::FromHex(0x4c00e3)};
        default: return {{}, "SupportDebuff", {}, Color::FromHex(0xe61211), Color::FromHex(0xe7310e)};
        }
    }
};

} // namespace orvane
