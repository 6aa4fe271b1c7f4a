#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/data/master/MasterRow.h"
#include "game/server/records/ProgressRecords.h"

namespace orvane {

namespace api {
struct CacheMasterQuest;
}

// One quest of a list: its name, what it costs and allows, and how far the player has come with it.
class QuestContent : public Component {
public:
    static constexpr int missionSlots = 3;

    // The master data must know the quest.
    explicit QuestContent(api::UserQuest quest);

    Signal<> Clicked;
    // A finger rests on its stars, and leaves them again.
    Signal<> MissionsHeld;
    Signal<> MissionsReleased;
    Signal<> Bought;

    const api::UserQuest& Info() const { return info; }
    const api::CacheMasterQuest& Master() const { return *master; }
    int Difficulty() const;
    bool IsEnoughMoney() const { return isEnoughMoney; }
    Node& MissionIndicator() const { return *parts.missions; }

    // Takes the record of the purchase, and shows its time in place of the lock.
    void SetBuyTimeLimitQuest(api::UserQuest quest);

    // "あと2日", "あと24時間" or "あと60分": the largest unit of which there are two, rounded up.
    static Markup RemainTime(int expirationLimitSec);

    void OnCreate() final;

    struct Parts {
        Part<Text> title{"TitleText", Presence::Optional};
        Part<Text> description{"Description"};
        Part<Text> parties{"SortiePartyText"};
        Part<Text> stamina{"StaminaText"};
        Part<Text> invincible{"InvincibleText"};
        Part<Node> missions{"Base/ClearInfoButton"};
        Part<Node> newMark{"NewMark"};
        Part<Node> clearMark{"ClearMark"};
        Part<Node> completeMark{"CompleteMark"};
        Part<Node> treasure{"TreasureInfo"};
    };

protected:
    // What differs between the lists.
    virtual void InitContent() {}

    // For the rows of events and time-limited quests.
    void SetQuestType();
    void SetExpiration();
    void SetLock(const Markup& price);

    Parts parts;
    bool isEnoughMoney = true;

private:
    void SetMission();
    void SetMark();
    void BindEvents();

    api::UserQuest info;
    MasterRow<api::CacheMasterQuest> master;
};

} // namespace orvane
