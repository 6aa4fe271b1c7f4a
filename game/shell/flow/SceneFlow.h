/*
 * Defines the terms in which the screens speak about moving between scenes, and the lookups over
 * them. A trigger is a reason to leave, a `Way` pairs it with the scene it leads to, and a `Row`
 * gathers the ways of one scene with its header and cover picture. Text from data becomes a
 * trigger through `ParseTrigger`, and `Target` then tells where that leads from a given scene. The
 * lookups work without `Initialize`, which only the scene switcher depends on.
 */
#pragma once

#include "game/data/text/Localization.h"
#include "game/ui/layers/LayerController.h"

#include <optional>
#include <string_view>
#include <vector>

namespace orvane {

// The one table of the scenes: what each shows around itself, and the scene that each trigger leads to from there.
class SceneFlow {
public:
    // The scene that a trigger is used in decides where it leads. Several can share a target:
    // Help, Inquiry and StampEdit all lead to PlayerInfoScene, and only the trigger tells them
    // apart. A new one also needs a name in `triggerNames` and a way in each row that is to accept
    // it.
    enum class Trigger {
        // Has its own target in each row that offers it, such as MultiTopScene from
        // MultiReadyScene. Some rows have no Back at all, such as QuestBattleScene.
        Back,
        InitLoad,
        AllResourcesDownLoad,
        AutoRunMode,
        Challenge,
        DataTakeOver,
        EasyTalk,
        Friend,
        StrengthGuardian,
        // Leads to StrengthScene, as StrengthGuardian and Strength do, but PresentBoxScene alone
        // offers it.
        StrengthWeaponSell,
        Help,
        Inquiry,
        LoginBonus,
        LeaveBonus,
        Logo,
        Lottery,
        LotteryProduction,
        LotteryResult,
        MultiTop,
        MultiReady,
        MultiBattle,
        MultiResult,
        MultiYellTreasureBox,
        MyPage,
        OptionSettings,
        NovelSelect,
        Novel,
        Party,
        PlayerInfo,
        PresentBox,
        Pvp,
        PvpMapEdit,
        PvpResult,
        PvpLog,
        PvpLogMap,
        PvpLogMvp,
        Quest,
        RentalUnitSelect,
        QuestMap,
        QuestBattle,
        QuestResult,
        Shop,
        StampEdit,
        Strength,
        TermsOfService,
        Title,
        Tutorial,
        Item,
        Migration,
    };

    // The names of the scenes.
    struct Scene {
        // Rows are found by these exact texts. A new scene needs a constant here and a row in the
        // table; without the row it gets the defaults of `Row` and no trigger leads out of it.
        static constexpr std::string_view ChallengeScene = "ChallengeScene";
        static constexpr std::string_view CharacterInfoScene = "CharacterInfoScene";
        static constexpr std::string_view EasyTalkScene = "EasyTalkScene";
        static constexpr std::string_view FriendScene = "FriendScene";
        static constexpr std::string_view GuardianInfoScene = "GuardianInfoScene";
        static constexpr std::string_view InitLoadScene = "InitLoadScene";
        static constexpr std::string_view ItemScene = "ItemScene";
        static constexpr std::string_view LeaveBonusScene = "LeaveBonusScene";
        static constexpr std::string_view LoginBonusScene = "LoginBonusScene";
        static constexpr std::string_view LogoScene = "LogoScene";
        static constexpr std::string_view LotteryProductionScene = "LotteryProductionScene";
        static constexpr std::string_view LotteryResultScene = "LotteryResultScene";
        static constexpr std::string_view LotteryScene = "LotteryScene";
        static constexpr std::string_view MigrationScene = "MigrationScene";
        static constexpr std::string_view MultiBattleScene = "MultiBattleScene";
        static constexpr std::string_view MultiReadyScene = "MultiReadyScene";
        static constexpr std::string_view MultiResultScene = "MultiResultScene";
        static constexpr std::string_view MultiTopScene = "MultiTopScene";
        static constexpr std::string_view MultiYellTreasureBoxScene = "MultiYellTreasureBoxScene";
        static constexpr std::string_view MyPageScene = "MyPageScene";
        static constexpr std::string_view NoticeScene = "NoticeScene";
        static constexpr std::string_view NovelScene = "NovelScene";
        static constexpr std::string_view NovelSelectScene = "NovelSelectScene";
        static constexpr std::string_view PartyScene = "PartyScene";
        static constexpr std::string_view PlayerInfoScene = "PlayerInfoScene";
        static constexpr std::string_view PresentBoxScene = "PresentBoxScene";
        static constexpr std::string_view PvpLogMapScene = "PvpLogMapScene";
        static constexpr std::string_view PvpLogMvpScene = "PvpLogMvpScene";
        static constexpr std::string_view PvpLogScene = "PvpLogScene";
        static constexpr std::string_view PvpMapEditScene = "PvpMapEditScene";
        static constexpr std::string_view PvpResultScene = "PvpResultScene";
        static constexpr std::string_view PvpScene = "PvpScene";
        static constexpr std::string_view QuestBattleScene = "QuestBattleScene";
        static constexpr std::string_view QuestMapScene = "QuestMapScene";
        static constexpr std::string_view QuestResultScene = "QuestResultScene";
        static constexpr std::string_view QuestScene = "QuestScene";
        static constexpr std::string_view RentalUnitSelectScene = "RentalUnitSelectScene";
        static constexpr std::string_view ShopScene = "ShopScene";
        // Has no row, so `Find` answers with the defaults, and no way in the table leads to it.
        static constexpr std::string_view SoundTestScene = "SoundTestScene";
        static constexpr std::string_view StrengthScene = "StrengthScene";
        static constexpr std::string_view TitleScene = "TitleScene";
        static constexpr std::string_view TutorialScene = "TutorialScene";
    };

    // MyPageScene takes TYPE_MYPAGE; MultiResultScene, QuestResultScene and PvpResultScene take
    // TYPE_QUEST_RESULT. The other rows have TYPE_OTHER by default or no header.
    enum class EnumHeaderType { TYPE_MYPAGE, TYPE_QUEST_RESULT, TYPE_MULTI_BATTLE_RESULT, TYPE_OTHER };

    // The target is a view and not a copy, so it must be a constant of `Scene` or other text that
    // lasts as long as the table.
    struct Way {
        Trigger trigger;
        std::string_view target;
    };

    // The table fills this with designated initializers, so moving a field here means reordering
    // it in the rows as well.
    struct Row {
        std::string_view scene;
        std::optional<Labels> title; // In the header.
        // Empty means no header. A row has to say so with `.header = {}`, since leaving it out
        // gives TYPE_OTHER.
        std::optional<EnumHeaderType> header = EnumHeaderType::TYPE_OTHER;
        // Not always shown: `SceneIllustLoader::Choose` drops Summary unless the scene left last
        // was RentalUnitSelectScene.
        LayerController::IllustType picture = LayerController::IllustType::None; // On the loading cover.
        // Searched from the front, so of two entries with the same trigger the first counts in
        // `Target`.
        std::vector<Way> ways;
    };

    // A developer's scene, which the table lacks, has the defaults and no name.
    static const Row& Find(std::string_view scene);

    // Installs the table in the scene switcher, which adopts the scene on screen. Once in a run.
    static void Initialize();

    // Where the trigger leads from that scene; nothing when the table has no such entry.
    static std::optional<std::string_view> Target(std::string_view scene, Trigger trigger);

    // Throws `std::logic_error` for a trigger that is missing from the list of names.
    static std::string_view NameOf(Trigger trigger);
    // For triggers that come as data, such as a banner's destination. Case is ignored.
    static std::optional<Trigger> ParseTrigger(std::string_view name);
};

} // namespace orvane
