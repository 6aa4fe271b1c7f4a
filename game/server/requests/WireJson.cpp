// The JSON of every record and request. They nest so deeply that separate files would each compile most of the others
// again, so all stand in this one.

#include "engine/data/Record.h"
#include "game/server/records/AccountRecords.h"
#include "game/server/records/BattleRecords.h"
#include "game/server/records/BonusRecords.h"
#include "game/server/records/CommonRecords.h"
#include "game/server/records/CurrencyRecords.h"
#include "game/server/records/Envelope.h"
#include "game/server/records/GachaRecords.h"
#include "game/server/records/MapRecords.h"
#include "game/server/records/MasterRecords.h"
#include "game/server/records/MasterTables.h"
#include "game/server/records/MultiRecords.h"
#include "game/server/records/PartyRecords.h"
#include "game/server/records/ProgressRecords.h"
#include "game/server/records/PvpRecords.h"
#include "game/server/records/ResultRecords.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/AccountRequests.h"
#include "game/server/requests/BattleRequests.h"
#include "game/server/requests/CharacterRequests.h"
#include "game/server/requests/CurrencyRequests.h"
#include "game/server/requests/FriendRequests.h"
#include "game/server/requests/GachaRequests.h"
#include "game/server/requests/GuardianRequests.h"
#include "game/server/requests/ItemRequests.h"
#include "game/server/requests/MapRequests.h"
#include "game/server/requests/MasterRequests.h"
#include "game/server/requests/MultiRequests.h"
#include "game/server/requests/NovelRequests.h"
#include "game/server/requests/PartyRequests.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/server/requests/PvpRequests.h"
#include "game/server/requests/QuestRequests.h"
#include "game/server/requests/RewardRequests.h"
#include "game/server/requests/WeaponRequests.h"

using namespace orvane::api;

// The macro is given nothing but a type, and the keys are the names of the type's members.
// Renaming a member in a header therefore changes the JSON with no edit here. The types are named
// without their namespace thanks to the using directive above.
ORVANE_RECORD(CommonRequest);
ORVANE_RECORD(RequestBase);
// Short names like this one are found through the using directive. If an included header also
// declared an `Error` in the global namespace, the name would be ambiguous and this line would not
// compile; writing `orvane::api::Error` would settle it.
ORVANE_RECORD(Error);
ORVANE_RECORD(Maintenance);
ORVANE_RECORD(CommonResponse);
ORVANE_RECORD(ResponseBase);

ORVANE_RECORD(RewardDetailWeapon);
// Shared by the three reward lists of `quest/result` and by `receive_reward_list` of
// `challenge/receive_reward`. A member added for one of them becomes a key of the others too.
ORVANE_RECORD(RewardArray);
ORVANE_RECORD(Stamina);
// Part of three answers that otherwise differ: `quest/stamina_check`, `present/receive` and
// `challenge/receive_reward`. Each holds it under the key `quartz`.
ORVANE_RECORD(Quartz);
// The element of `currency_list` in the answer of `weapon/buy_possession`. The list's key comes
// from that member, so this type could be renamed without touching the JSON, while its own members
// could not.
ORVANE_RECORD(Currency);
ORVANE_RECORD(HeaderUi);
ORVANE_RECORD(LoadingInformation);
ORVANE_RECORD(NowLoading);

// The `Master` types here and the `CacheMaster` types further down have lines of their own even
// where the rest of the name agrees, as with `MasterWeapon` and `CacheMasterWeapon`. A member
// added to one is not thereby added to the other.
ORVANE_RECORD(MasterCharacter);
ORVANE_RECORD(MasterSkill);
ORVANE_RECORD(MasterSpecialAttack);
ORVANE_RECORD(MasterSupportAction);
ORVANE_RECORD(MasterLeaderSkill);
ORVANE_RECORD(WeaponSkillBuff);
ORVANE_RECORD(MasterWeaponSkillDetail);
// Sent by `weapon/get` in a list beside `master_weapon`, not only as part of some other record, so
// it has to be readable by itself.
ORVANE_RECORD(MasterWeaponSkill);
ORVANE_RECORD(MasterWeapon);
ORVANE_RECORD(MasterGuardian);
ORVANE_RECORD(MasterGuardianAbility);
ORVANE_RECORD(MasterGuardianGrowth);
ORVANE_RECORD(MasterItem);
ORVANE_RECORD(MasterMaterial);
ORVANE_RECORD(MasterGoods);
// Both `challenge/get` and `challenge/receive_reward` bring a list of these, together with the
// rewards in the next type. A change of its keys has to suit both calls.
ORVANE_RECORD(MasterChallenge);
ORVANE_RECORD(MasterRewardChallenge);
ORVANE_RECORD(MasterGradePvp);
ORVANE_RECORD(MasterNovel);

ORVANE_RECORD(UserWeaponSkill);
// `weapon/get` reads a list of these and `weapon/lock` a single one, both under the key
// `user_weapon`. This line describes one weapon; whether one or many are read follows from the
// type of the member that holds it.
ORVANE_RECORD(UserWeapon);
ORVANE_RECORD(UserSkill);
ORVANE_RECORD(UserSpecialAttack);
ORVANE_RECORD(UserCharacterVoice);
// `quest/helper/regist` holds this type twice in one answer, as `user_character` and
// `release_user_character`. One line serves both, since the key belongs to the member and the
// layout to the type.
ORVANE_RECORD(UserCharacter);
ORVANE_RECORD(UserGuardian);
ORVANE_RECORD(UserGuardianAbility);
ORVANE_RECORD(UserItem);
ORVANE_RECORD(UserMaterial);
ORVANE_RECORD(UserGoods);
// The widest reach of the records here: it opens each answer of the quest, reward and weapon
// calls, and it is the whole content of `UpdateUserOnly`. A change to its keys is felt in all of
// those answers at once.
ORVANE_RECORD(UpdateUser);
ORVANE_RECORD(UserPartyMember);
ORVANE_RECORD(UserPartyQuest);
// `RequestParamPartyMember` is a struct with a name of its own. It is not to be confused with the
// nested `RequestParam` of a request, which is written with `::` and makes up the whole content
// sent.
ORVANE_RECORD(RequestParamPartyMember);
ORVANE_RECORD(RequestParamMaterial);

ORVANE_RECORD(UserQuestMission);
// Five quest answers carry this type. `quest/get` and `quest/character/get` hold a list, while
// `quest/buy`, `quest/begin` and `quest/result` hold one object, all under `user_quest`.
ORVANE_RECORD(UserQuest);
ORVANE_RECORD(UserQuestCharacter);
ORVANE_RECORD(UserChallenge);
// History entries are a separate type from `UserChallenge`, and the challenge answers carry both
// lists side by side. A key meant for both has to be added to both structs.
ORVANE_RECORD(UserChallengeHistory);
ORVANE_RECORD(UserCharacterChallenge);
ORVANE_RECORD(UserNovel);
ORVANE_RECORD(CharacterNovel);
ORVANE_RECORD(UserPresent);
ORVANE_RECORD(UserComment);
ORVANE_RECORD(UserMedal);
ORVANE_RECORD(UserStamp);
ORVANE_RECORD(UserFriend);
ORVANE_RECORD(UserGradePvp);
ORVANE_RECORD(UserRanking);

ORVANE_RECORD(Account);
ORVANE_RECORD(AppResume);
ORVANE_RECORD(GachaContent);
ORVANE_RECORD(Tutorial);
ORVANE_RECORD(Setting);
ORVANE_RECORD(AppUpdate);
ORVANE_RECORD(KeyValue);
ORVANE_RECORD(Banner);
// In spite of the word Request in its name, this is registered as a plain record. A real request
// never gets a line for itself: its `path` is static and only its nested parameter types turn into
// JSON.
ORVANE_RECORD(MultiSupportRequestBalloon);
ORVANE_RECORD(PlayerInformation);
ORVANE_RECORD(PlayerPartyCharacter);
ORVANE_RECORD(PlayerPartyGuardian);
ORVANE_RECORD(PlayerParty);
ORVANE_RECORD(FavoriteCharacter);

ORVANE_RECORD(LoginBonusDetail);
// The answer of `bonus/get_login` has one member for each of this type and the three below. They
// are four separate structs, so a key added to one of them is not known to the others.
ORVANE_RECORD(LoginBonus);
ORVANE_RECORD(LoginBonusBeginner);
ORVANE_RECORD(LoginBonusComeback);
ORVANE_RECORD(LoginBonusLimitedComeback);

ORVANE_RECORD(CurrencyProductBonus);
ORVANE_RECORD(CurrencyProduct);
ORVANE_RECORD(CurrencyBuyResult);
ORVANE_RECORD(MonthTotalPayment);
ORVANE_RECORD(PurchaseAgeLimit);

ORVANE_RECORD(MasterPaymentGacha);
ORVANE_RECORD(GachaStep);
ORVANE_RECORD(MasterGacha);
ORVANE_RECORD(UserGacha);
ORVANE_RECORD(UserGachaGoods);
ORVANE_RECORD(GachaResult);

ORVANE_RECORD(PartyCharacter);
ORVANE_RECORD(PartyGuardian);
ORVANE_RECORD(PartyHelper);
ORVANE_RECORD(SortieParty);
ORVANE_RECORD(GuardianGauge);
ORVANE_RECORD(GearGauge);
// `quest/helper/get` answers with a list of these. The request that follows, `quest/begin`, takes
// only a `user_helper_id`, so the record is read from the server and does not go back in that
// call.
ORVANE_RECORD(HelperUserCharacter);
ORVANE_RECORD(LeaderEnemy);
ORVANE_RECORD(BattleEnemy);
ORVANE_RECORD(EnemyParty);
ORVANE_RECORD(LeaderPlayerEnemy);
ORVANE_RECORD(PlayerEnemyParty);

ORVANE_RECORD(Town);
ORVANE_RECORD(MapBg);
ORVANE_RECORD(MapVignette);
ORVANE_RECORD(SetBuffItem);
ORVANE_RECORD(SetBuffAttribute);
ORVANE_RECORD(SetBuffBonus);
ORVANE_RECORD(SetEnemySwap);
ORVANE_RECORD(SetComment);
ORVANE_RECORD(PvpSaveStage);
ORVANE_RECORD(StageCondition);
ORVANE_RECORD(StageBuff);
ORVANE_RECORD(Stage);
ORVANE_RECORD(RoutePoint);
ORVANE_RECORD(StageRoute);
ORVANE_RECORD(MapPlayer);
ORVANE_RECORD(TreasureBox);
ORVANE_RECORD(PvpDetail);
// Another name short enough to clash. A `Map` at global scope in any header included above would
// make this line ambiguous, while `std::map` does not matter, being spelled differently and kept
// in its own namespace.
ORVANE_RECORD(Map);

ORVANE_RECORD(BuffEffect);
ORVANE_RECORD(BuffEffectItem);
ORVANE_RECORD(BuffEffectAttribute);
ORVANE_RECORD(BuffEffectBonus);
ORVANE_RECORD(DropTreasureBox);
ORVANE_RECORD(BattleStage);
ORVANE_RECORD(MapMoveResult);
ORVANE_RECORD(RequestParamEnemyStatus);
ORVANE_RECORD(RequestParamPartySupportCharacterStatus);
ORVANE_RECORD(RequestParamPartyHelperCharacterStatus);
ORVANE_RECORD(RequestParamPartyStatus);
ORVANE_RECORD(RequestParamBattleScoreParty);
ORVANE_RECORD(RequestParamBattleScoreCharacter);
ORVANE_RECORD(ActivateBuff);
ORVANE_RECORD(BattleResult);
ORVANE_RECORD(BattleContinue);

// `quest/result` reads one of these for the player and a list of the next type for the characters.
// The two are separate structs, so their keys may differ.
ORVANE_RECORD(LevelUpUser);
ORVANE_RECORD(LevelUpCharacter);
ORVANE_RECORD(LevelUpGuardian);
// The answer of `quest/buy` holds this as an object under `change_coin`. The selling and receiving
// calls use a bare `coin` number instead, so the two cannot be read the same way.
ORVANE_RECORD(ChangeCoin);
ORVANE_RECORD(ChangeCurrency);
ORVANE_RECORD(ChangeResult);
ORVANE_RECORD(RewardTreasureBox);
ORVANE_RECORD(RewardMission);
// A record that merely sounds like the `quest/result` call. That call's answer is
// `QuestResultRequest::ResponseParam`, which lists its rewards itself and has no member of this
// type.
ORVANE_RECORD(QuestResult);
ORVANE_RECORD(GradePoint);
ORVANE_RECORD(GradeChange);
ORVANE_RECORD(RewardGradePoint);
ORVANE_RECORD(RewardPvpGrade);
ORVANE_RECORD(YellPoint);
ORVANE_RECORD(YellResult);
ORVANE_RECORD(PvpResult);

ORVANE_RECORD(RankingResult);
ORVANE_RECORD(PvpMatch);
ORVANE_RECORD(PvpPoint);
ORVANE_RECORD(PvpGradeReward);
ORVANE_RECORD(PvpNotify);
ORVANE_RECORD(PvpTop);
ORVANE_RECORD(PvpMatching);
ORVANE_RECORD(PvpRecord);
// The second P is a capital, unlike in the neighbouring names, and C++ tells the two spellings
// apart. The name of a type does not enter the JSON, so only code that uses it depends on the
// spelling.
ORVANE_RECORD(PvPOpponentUser);
ORVANE_RECORD(PvpRecordParty);
ORVANE_RECORD(PvpRecordPartyHp);
ORVANE_RECORD(PvpRecordBattle);
ORVANE_RECORD(PvpRecordStage);
ORVANE_RECORD(MvpParty);
ORVANE_RECORD(MvpCharacter);
ORVANE_RECORD(PvpRecordMap);
ORVANE_RECORD(PvpMapEntry);
ORVANE_RECORD(PvpMapGroup);
ORVANE_RECORD(PvpDefaultMap);
ORVANE_RECORD(PvpMap);
ORVANE_RECORD(PvpSave);

ORVANE_RECORD(MultiResume);
ORVANE_RECORD(MultiResumeStatus);
ORVANE_RECORD(MultiBattleGoods);
ORVANE_RECORD(MultiBattleList);
ORVANE_RECORD(MultiMatchingRoomList);
ORVANE_RECORD(MultiStartCheck);
// This and the next line are stand-alone structs like `RequestParamPartyMember` above. They are
// therefore named without a request in front, and a second request could hold them as well.
ORVANE_RECORD(RequestParamMultiRoomConditions);
ORVANE_RECORD(RequestParamMultiUpdateRoomInfo);
ORVANE_RECORD(MultiBattleStage);
ORVANE_RECORD(MultiContinue);
ORVANE_RECORD(RequestParamMultiClearMember);
ORVANE_RECORD(MultiResultMember);
ORVANE_RECORD(MultiRewardArray);
ORVANE_RECORD(MultiResult);
ORVANE_RECORD(MultiYell);
// A record again, not a call. The calls with similar names, `MultiSendSupportRequestRequest` and
// `MultiGetSupportRequestRequest`, end in a second Request and are covered through their nested
// types.
ORVANE_RECORD(MultiSupportRequest);
ORVANE_RECORD(UserYellTreasure);
ORVANE_RECORD(MultiYellTreasure);

ORVANE_RECORD(CacheMasterBgm);
ORVANE_RECORD(CacheMasterBuff);
ORVANE_RECORD(CacheMasterCharacter);
ORVANE_RECORD(CacheMasterCharacterGrowth);
ORVANE_RECORD(CacheMasterCharacterLimitBreakDefault);
ORVANE_RECORD(CacheMasterCharacterLimitBreakExtra);
ORVANE_RECORD(CacheMasterCharacterPvpRole);
ORVANE_RECORD(CacheMasterCharacterType);
ORVANE_RECORD(CacheMasterCharacterVoice);
ORVANE_RECORD(CacheMasterCharacterVoiceSchedule);
ORVANE_RECORD(CacheMasterComment);
ORVANE_RECORD(CacheMasterEnemy);
ORVANE_RECORD(CacheMasterEnemyActionNumber);
ORVANE_RECORD(CacheMasterEnemyAi);
ORVANE_RECORD(CacheMasterGoods);
ORVANE_RECORD(CacheMasterGradePvp);
ORVANE_RECORD(CacheMasterGuardian);
ORVANE_RECORD(CacheMasterGuardianAbility);
ORVANE_RECORD(CacheMasterGuardianGrowth);
ORVANE_RECORD(CacheMasterGuardianLimitBreak);
ORVANE_RECORD(CacheMasterItem);
ORVANE_RECORD(CacheMasterLeaderSkill);
ORVANE_RECORD(CacheMasterLoadingSynopsis);
ORVANE_RECORD(CacheMasterLoadingTips);
ORVANE_RECORD(CacheMasterMapBg);
ORVANE_RECORD(CacheMasterMapStageBg);
ORVANE_RECORD(CacheMasterMapVignette);
ORVANE_RECORD(CacheMasterMaterial);
ORVANE_RECORD(CacheMasterMedal);
ORVANE_RECORD(CacheMasterMessageFormat);
ORVANE_RECORD(CacheMasterMultiBattleEnemyAiPattern);
ORVANE_RECORD(CacheMasterMultiBattleYellBenefit);
ORVANE_RECORD(CacheMasterNovel);
ORVANE_RECORD(CacheMasterQuest);
ORVANE_RECORD(CacheMasterQuestChapter);
ORVANE_RECORD(CacheMasterQuestMission);
ORVANE_RECORD(CacheMasterRewardYellTreasure);
ORVANE_RECORD(CacheMasterSkill);
ORVANE_RECORD(CacheMasterSkillDetail);
ORVANE_RECORD(CacheMasterSkillEnhance);
ORVANE_RECORD(CacheMasterSpecialAttack);
ORVANE_RECORD(CacheMasterSpecialAttackDetail);
ORVANE_RECORD(CacheMasterSpecialAttackEnhance);
ORVANE_RECORD(CacheMasterStamp);
ORVANE_RECORD(CacheMasterSupportAction);
ORVANE_RECORD(CacheMasterSupportActionDetail);
ORVANE_RECORD(CacheMasterTutorial);
ORVANE_RECORD(CacheMasterWeapon);
ORVANE_RECORD(CacheMasterWeaponSkill);
ORVANE_RECORD(CacheMasterWeaponSkillDetail);
ORVANE_RECORD(CacheMasterWorld);
ORVANE_RECORD(CacheMasterYellTreasure);
ORVANE_RECORD(CacheMasterYellTreasureGrowth);
ORVANE_RECORD(MasterPack);

// One line for every request that declares `using RequestParam = NoMembers`. An alias makes no new
// type, so `PresentGetRequest`, `WeaponGetRequest`, `QuestHelperGetRequest` and the like have no
// `RequestParam` line below. Once such a request gets members and a struct of its own, it needs
// one.
ORVANE_RECORD(NoMembers);
// Likewise covers the answers that are an alias of this type, such as those of
// `challenge/remove_new_flag` and `weapon/remove_new_flag`.
ORVANE_RECORD(UpdateUserOnly);

// From here on the types are nested, and each is written with its request in front, because
// `RequestParam` and `ResponseParam` are names that the requests have in common. Two requests may
// use equal members and still be different types, so each struct gets its own line.
ORVANE_RECORD(AccountLoginRequest::RequestParam);
ORVANE_RECORD(AccountLoginRequest::ResponseParam);
ORVANE_RECORD(AccountMigrationIssueRequest::RequestParam);
ORVANE_RECORD(AccountMigrationIssueRequest::ResponseParam);
ORVANE_RECORD(AccountMigrationEnforceRequest::RequestParam);
ORVANE_RECORD(AccountMigrationEnforceRequest::ResponseParam);
ORVANE_RECORD(TitleGetRequest::RequestParam);
ORVANE_RECORD(TitleGetRequest::ResponseParam);
ORVANE_RECORD(SystemGetLoadingRequest::RequestParam);
ORVANE_RECORD(SystemGetLoadingRequest::ResponseParam);
ORVANE_RECORD(SystemCacheClearRequest::RequestParam);
ORVANE_RECORD(SystemClientReportRequest::RequestParam);

ORVANE_RECORD(MasterGetRequest::RequestParam);
ORVANE_RECORD(MasterGetRequest::ResponseParam);

ORVANE_RECORD(MypageGetRequest::RequestParam);
ORVANE_RECORD(MypageGetRequest::ResponseParam);
ORVANE_RECORD(PlayerGetRequest::RequestParam);
ORVANE_RECORD(PlayerGetRequest::ResponseParam);
ORVANE_RECORD(PlayerChangeNameRequest::RequestParam);
ORVANE_RECORD(PlayerChangeCommentRequest::RequestParam);
ORVANE_RECORD(PlayerChangeFavoriteCharacterRequest::RequestParam);
ORVANE_RECORD(PlayerChangeMedalRequest::RequestParam);

ORVANE_RECORD(FriendGetListRequest::RequestParam);
ORVANE_RECORD(FriendGetListRequest::ResponseParam);
ORVANE_RECORD(FriendAddFollowRequest::RequestParam);
ORVANE_RECORD(FriendRemoveFollowRequest::RequestParam);
ORVANE_RECORD(FriendAddFavoriteRequest::RequestParam);
ORVANE_RECORD(FriendRemoveFavoriteRequest::RequestParam);

ORVANE_RECORD(PresentGetRequest::ResponseParam);
// Needed even though a blank parameter is left out: with `user_present_id` 7 the content is sent,
// and then the id must be written as JSON.
ORVANE_RECORD(PresentReceiveRequest::RequestParam);
ORVANE_RECORD(PresentReceiveRequest::ResponseParam);
ORVANE_RECORD(ChallengeGetRequest::ResponseParam);
ORVANE_RECORD(ChallengeReceiveRewardRequest::RequestParam);
// Repeats the five lists of the `challenge/get` answer and adds the rewards, the count, the code
// and the balances. The two are unrelated structs, so a list added to one has to be added to the
// other by hand.
ORVANE_RECORD(ChallengeReceiveRewardRequest::ResponseParam);
// Only the sent half appears, since the answer is `UpdateUserOnly`.
ORVANE_RECORD(ChallengeRemoveNewFlagRequest::RequestParam);
// Only the received half appears for this call and the next, since both send `NoMembers`.
ORVANE_RECORD(BonusGetLoginRequest::ResponseParam);
ORVANE_RECORD(BonusGetLeaveRequest::ResponseParam);

ORVANE_RECORD(CurrencyGetRequest::ResponseParam);
ORVANE_RECORD(CurrencyIssueTransactionRequest::RequestParam);
ORVANE_RECORD(CurrencyIssueTransactionRequest::ResponseParam);
ORVANE_RECORD(CurrencyBuyRequest::RequestParam);
ORVANE_RECORD(CurrencyBuyRequest::ResponseParam);

ORVANE_RECORD(ItemGetRequest::RequestParam);
ORVANE_RECORD(ItemGetRequest::ResponseParam);
ORVANE_RECORD(ItemUseRequest::RequestParam);
ORVANE_RECORD(ItemUseRequest::ResponseParam);

ORVANE_RECORD(NovelGetRequest::ResponseParam);
ORVANE_RECORD(NovelBuyRequest::RequestParam);
ORVANE_RECORD(NovelBuyRequest::ResponseParam);
ORVANE_RECORD(NovelUpdateRequest::RequestParam);
ORVANE_RECORD(NovelUpdateRequest::ResponseParam);

ORVANE_RECORD(GachaGetRequest::RequestParam);
ORVANE_RECORD(GachaGetRequest::ResponseParam);
ORVANE_RECORD(GachaPlayRequest::RequestParam);
ORVANE_RECORD(GachaPlayRequest::ResponseParam);
ORVANE_RECORD(GachaSelectCharacterRequest::RequestParam);
ORVANE_RECORD(GachaSelectCharacterRequest::ResponseParam);

ORVANE_RECORD(CharacterGetRequest::RequestParam);
ORVANE_RECORD(CharacterGetRequest::ResponseParam);
ORVANE_RECORD(CharacterGetOtherUsersRequest::RequestParam);
ORVANE_RECORD(CharacterGetOtherUsersRequest::ResponseParam);
ORVANE_RECORD(CharacterAddExpRequest::RequestParam);
ORVANE_RECORD(CharacterAddExpRequest::ResponseParam);
ORVANE_RECORD(CharacterEditSkillRequest::RequestParam);
ORVANE_RECORD(CharacterEditSkillRequest::ResponseParam);
ORVANE_RECORD(CharacterEnhanceSkillRequest::RequestParam);
ORVANE_RECORD(CharacterEnhanceSkillRequest::ResponseParam);
ORVANE_RECORD(CharacterEnhanceSpecialAttackRequest::RequestParam);
ORVANE_RECORD(CharacterEnhanceSpecialAttackRequest::ResponseParam);
ORVANE_RECORD(CharacterLimitBreakRequest::RequestParam);
ORVANE_RECORD(CharacterLimitBreakRequest::ResponseParam);
ORVANE_RECORD(CharacterEquipWeaponRequest::RequestParam);
ORVANE_RECORD(CharacterEquipWeaponRequest::ResponseParam);
ORVANE_RECORD(CharacterRemoveNewFlagRequest::RequestParam);

ORVANE_RECORD(WeaponGetRequest::ResponseParam);
ORVANE_RECORD(WeaponLockRequest::RequestParam);
ORVANE_RECORD(WeaponLockRequest::ResponseParam);
// The one weapon parameter here that holds a list: its `user_weapon_id` is a JSON array, where the
// lock call has a number under the same key.
ORVANE_RECORD(WeaponSaleRequest::RequestParam);
ORVANE_RECORD(WeaponSaleRequest::ResponseParam);
ORVANE_RECORD(WeaponRemoveNewFlagRequest::RequestParam);
// Buying room for weapons sends nothing of its own, so just the answer is listed. It holds both
// `upper_limit` and `upper_limit_max`, and their similar keys must not be exchanged.
ORVANE_RECORD(WeaponBuyPossessionRequest::ResponseParam);

ORVANE_RECORD(GuardianGetRequest::RequestParam);
ORVANE_RECORD(GuardianGetRequest::ResponseParam);
ORVANE_RECORD(GuardianAddExpRequest::RequestParam);
ORVANE_RECORD(GuardianAddExpRequest::ResponseParam);
ORVANE_RECORD(GuardianLimitBreakRequest::RequestParam);
ORVANE_RECORD(GuardianLimitBreakRequest::ResponseParam);
ORVANE_RECORD(GuardianEquipAbilityRequest::RequestParam);
ORVANE_RECORD(GuardianEquipAbilityRequest::ResponseParam);
ORVANE_RECORD(GuardianRemoveNewFlagRequest::RequestParam);

ORVANE_RECORD(PartyGetRequest::RequestParam);
ORVANE_RECORD(PartyGetRequest::ResponseParam);
ORVANE_RECORD(PartyUpdateRequest::RequestParam);
ORVANE_RECORD(PartyUpdateRequest::ResponseParam);

// The quest calls follow in the order of their header, which makes it easy to compare the two when
// a call is added. A call whose parameter is `NoMembers` shows up with its answer alone.
ORVANE_RECORD(QuestGetRequest::RequestParam);
ORVANE_RECORD(QuestGetRequest::ResponseParam);
ORVANE_RECORD(QuestGetCurrentMissionRequest::ResponseParam);
ORVANE_RECORD(QuestStaminaCheckRequest::RequestParam);
ORVANE_RECORD(QuestStaminaCheckRequest::ResponseParam);
ORVANE_RECORD(QuestBuyRequest::RequestParam);
ORVANE_RECORD(QuestBuyRequest::ResponseParam);
ORVANE_RECORD(QuestBeginRequest::RequestParam);
ORVANE_RECORD(QuestBeginRequest::ResponseParam);
ORVANE_RECORD(QuestResultRequest::RequestParam);
// The largest of the quest answers. It draws on records from several groups above: the user
// update, the level-up types, `RewardArray` and `UserQuest`. `treasure_rarity` is a plain number
// and needs no line of its own.
ORVANE_RECORD(QuestResultRequest::ResponseParam);
ORVANE_RECORD(QuestHelperGetRequest::ResponseParam);
ORVANE_RECORD(QuestHelperRegisterRequest::RequestParam);
ORVANE_RECORD(QuestHelperRegisterRequest::ResponseParam);
ORVANE_RECORD(QuestCharacterGetRequest::RequestParam);
ORVANE_RECORD(QuestCharacterGetRequest::ResponseParam);
// Shares the key `character_quest_not_cleared_count` with the answer of `quest/get`. The count is
// declared in both structs, so renaming it in one would leave the two calls with different keys.
ORVANE_RECORD(QuestCharacterListRequest::ResponseParam);

// The struct filled by the inner braces of `MapStartRequest{{.map_id = 1}}`. The outer braces
// belong to the request, which is not itself written as JSON.
ORVANE_RECORD(MapStartRequest::RequestParam);
ORVANE_RECORD(MapStartRequest::ResponseParam);
ORVANE_RECORD(MapResumeRequest::RequestParam);
ORVANE_RECORD(MapResumeRequest::ResponseParam);
ORVANE_RECORD(MapRecoveryRequest::ResponseParam);
ORVANE_RECORD(MapRetireRequest::RequestParam);
ORVANE_RECORD(MapRetireRequest::ResponseParam);

ORVANE_RECORD(BattleStartRequest::RequestParam);
ORVANE_RECORD(BattleStartRequest::ResponseParam);
ORVANE_RECORD(BattleEndRequest::RequestParam);
ORVANE_RECORD(BattleEndRequest::ResponseParam);
ORVANE_RECORD(BattleContinueRequest::RequestParam);
ORVANE_RECORD(BattleContinueRequest::ResponseParam);
ORVANE_RECORD(BattleResumeRequest::RequestParam);
ORVANE_RECORD(BattleResumeRequest::ResponseParam);

ORVANE_RECORD(PvpTopRequest::ResponseParam);
ORVANE_RECORD(PvpGetGradeRequest::ResponseParam);
ORVANE_RECORD(PvpGetMatchingRequest::ResponseParam);
ORVANE_RECORD(PvpBuyPointRequest::ResponseParam);
ORVANE_RECORD(PvpGetHistoryRequest::RequestParam);
ORVANE_RECORD(PvpGetHistoryRequest::ResponseParam);
ORVANE_RECORD(PvpGetRecordDetailRequest::RequestParam);
ORVANE_RECORD(PvpGetRecordDetailRequest::ResponseParam);
ORVANE_RECORD(PvpGetMapListRequest::RequestParam);
ORVANE_RECORD(PvpGetMapListRequest::ResponseParam);
ORVANE_RECORD(PvpLoadMapRequest::RequestParam);
ORVANE_RECORD(PvpLoadMapRequest::ResponseParam);
ORVANE_RECORD(PvpSaveMapRequest::RequestParam);
ORVANE_RECORD(PvpSendYellRequest::RequestParam);
ORVANE_RECORD(PvpSendYellRequest::ResponseParam);
ORVANE_RECORD(RankingGetPvpTopRequest::RequestParam);
ORVANE_RECORD(RankingGetPvpTopRequest::ResponseParam);
ORVANE_RECORD(RankingGetPvpOwnRequest::RequestParam);
ORVANE_RECORD(RankingGetPvpOwnRequest::ResponseParam);

ORVANE_RECORD(MultiTopRequest::ResponseParam);
ORVANE_RECORD(MultiGetRequest::ResponseParam);
ORVANE_RECORD(MultiGetRoomListRequest::RequestParam);
ORVANE_RECORD(MultiGetRoomListRequest::ResponseParam);
ORVANE_RECORD(MultiStartCheckRequest::RequestParam);
ORVANE_RECORD(MultiStartCheckRequest::ResponseParam);
ORVANE_RECORD(MultiCreateRequest::RequestParam);
ORVANE_RECORD(MultiCreateRequest::ResponseParam);
ORVANE_RECORD(MultiUpdateRoomInfoRequest::RequestParam);
ORVANE_RECORD(MultiBreakupRequest::RequestParam);
ORVANE_RECORD(MultiStartRequest::RequestParam);
ORVANE_RECORD(MultiStartRequest::ResponseParam);
ORVANE_RECORD(MultiContinueRequest::RequestParam);
ORVANE_RECORD(MultiContinueRequest::ResponseParam);
ORVANE_RECORD(MultiEndRequest::RequestParam);
ORVANE_RECORD(MultiEndRequest::ResponseParam);
ORVANE_RECORD(MultiGetYellRequest::ResponseParam);
// The first Request in this name belongs to the thing being sent and the second marks the type as
// a call. Dropping one would name something else, as `MultiSupportRequest` above is a record.
ORVANE_RECORD(MultiSendSupportRequestRequest::RequestParam);
ORVANE_RECORD(MultiGetSupportRequestRequest::ResponseParam);
ORVANE_RECORD(MultiGetYellTreasureRequest::ResponseParam);
ORVANE_RECORD(MultiSendYellRequest::RequestParam);
ORVANE_RECORD(MultiSendYellRequest::ResponseParam);
ORVANE_RECORD(MultiAuthorizeRequest::RequestParam);
