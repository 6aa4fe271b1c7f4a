#pragma once

#include "engine/base/Signal.h"
#include "game/server/records/AccountRecords.h"

namespace orvane {

// The player's options for the whole run. A getter hands out the live group, so changing a field changes the options
// at once; only `Save` stores them. The member names are the keys of the stored record.
class OptionSetting {
public:
    // In percent.
    struct GameOptionParamVolume {
        int bgm = 100;
        int voice = 100;
        int se = 100;
    };
    struct GameOptionParamAttr {
        int ShowAttr = 1;
    };
    // 1 is on, 0 off. `Stamina` is known to this device only; the server keeps the others.
    struct GameOptionParamPush {
        int Stamina = 1;
        int PvpResult = 1;
        int MultiHelp = 1;
        int Notice = 1;
    };
    struct GameOptionParamAlign {
        enum OptionAlign { Center, Left, Right };
        int Align = Center;
    };
    // Each is the index of a choice in the battle's auto-setting panel.
    struct GameOptionParamBattleAutoSetting {
        int gearSpeedType = 0;
        int specialFrequencyType = 1;
        int clockBreakTargetType = 0;
    };
    struct GameOptionBattleStartConfirm {
        int Show = 1;
    };
    struct GameOptionParamCutIn {
        int ShowCutIn = 1;
    };
    struct GameOptionParamMultiPlay {
        int YellRequestNotify = 1;
    };
    struct GameOptionParam {
        GameOptionParamVolume Volumn;
        GameOptionParamAttr Attr;
        GameOptionParamPush Push;
        GameOptionParamAlign Align;
        GameOptionParamBattleAutoSetting battleAutoSetting;
        GameOptionBattleStartConfirm BattleStart;
        GameOptionParamCutIn CutIn;
        GameOptionParamMultiPlay Multi;
    };

    // Reads the stored options, once in a run.
    static void Initialize();
    static void Save();
    static Signal<>& Saved();

    static GameOptionParamVolume& GetVolume() { return Param().Volumn; }
    static void SetVolume(const GameOptionParamVolume& group) { Param().Volumn = group; }
    static GameOptionParamAttr& GetAttr() { return Param().Attr; }
    static void SetAttr(const GameOptionParamAttr& group) { Param().Attr = group; }
    static GameOptionParamPush& GetPush() { return Param().Push; }
    static void SetPush(const GameOptionParamPush& group) { Param().Push = group; }
    static GameOptionParamAlign& GetAlign() { return Param().Align; }
    static void SetAlign(const GameOptionParamAlign& group) { Param().Align = group; }
    static GameOptionParamBattleAutoSetting& GetBattleAutoSetting() { return Param().battleAutoSetting; }
    static void SetBattleAutoSetting(const GameOptionParamBattleAutoSetting& group) {
        Param().battleAutoSetting = group;
    }
    static GameOptionBattleStartConfirm& GetBattleStartConfirm() { return Param().BattleStart; }
    static void SetBattleStartConfirm(const GameOptionBattleStartConfirm& group) { Param().BattleStart = group; }
    static GameOptionParamCutIn& GetCutInSetting() { return Param().CutIn; }
    static void SetCutInSetting(const GameOptionParamCutIn& group) { Param().CutIn = group; }
    static GameOptionParamMultiPlay& GetMultiPlaySetting() { return Param().Multi; }
    static void SetMultiPlaySetting(const GameOptionParamMultiPlay& group) { Param().Multi = group; }

    // A volume from 0 to 1 as the options keep it. The percent that a volume was made from comes back unchanged.
    static int VolumeToPercent(float volume);

private:
    static GameOptionParam& Param();
};

// Converts between the push switches of the options and the list in which the server keeps three of them.
class PushSettings {
public:
    static std::vector<api::Setting> MakePostData(const OptionSetting::GameOptionParamPush& push);
    // Into the options in memory. A switch that the list does not name is on; an empty list changes nothing.
    static void SavePostData(const std::vector<api::Setting>& settings);
};

} // namespace orvane
