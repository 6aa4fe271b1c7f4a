#pragma once

// The records that `AppLocalSettings` keeps as JSON. Their member names are the stored keys.

#include <vector>

namespace orvane {

// Where the reader stands in each story. Entry i of each list belongs to the same story.
struct NovelDataParamValue {
    std::vector<int> novelIdList;
    std::vector<int> pageList;
    std::vector<int> fontSizeList;
};

struct NovelDataParam {
    NovelDataParamValue Value;
};

// The filters of the lists.
struct CharacterSqueezeConditionData {
    bool isRarityAll{}, isRarity3{}, isRarity4{}, isRarity5{};
    bool isAttributeAll{}, isAttribute1{}, isAttribute2{}, isAttribute3{}, isAttribute4{}, isAttribute5{};
    bool isWeaponTypeAll{}, isWeaponType1{}, isWeaponType2{}, isWeaponType3{}, isWeaponType4{}, isWeaponType5{},
        isWeaponType6{}, isWeaponType7{};
};

struct GuardianSqueezeConditionData {
    bool isAttributeAll{}, isAttributeFire{}, isAttributeWater{}, isAttributeWind{}, isAttributeLight{},
        isAttributeDarkness{};
};

struct WeaponSqueezeConditionData {
    bool isRarityAll = true;
    bool isRarity1{}, isRarity2{}, isRarity3{}, isRarity4{}, isRarity5{};
    bool isWeaponTypeAll = true;
    bool isWeaponType1{}, isWeaponType2{}, isWeaponType3{}, isWeaponType4{}, isWeaponType5{}, isWeaponType6{},
        isWeaponType7{};
    bool isSkillAll = true;
    bool isSkill0{}, isSkill1{}, isSkill2{}, isSkill3{};
    bool isSkillTypeAll = true;
    bool isSkillType1{}, isSkillType2{}, isSkillType3{}, isSkillType4{}, isSkillType5{};
};

// The one-screen tutorials that were seen on this device and that the server may not know of yet.
struct SaveDataTutorialProgress {
    std::vector<int> clearUnitTutorialIds;
};

} // namespace orvane
