#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "game/ui/Button.h"

#include <map>

namespace orvane {

// One support member on the support panel: a face in a ring that charges. It is dim while it charges, and lit and
// blinking when the member is ready.
class SupportIcon : public Component {
public:
    struct Member {
        SpritePtr face;
        int actionType = 0; // SUPPORT_ACTION_TYPE
        bool isHelper = false;
    };

    explicit SupportIcon(Member member) : member(std::move(member)) {}

    void SetMaxCoolDown(int count) { maxCoolDown = count; }
    void SetCoolDown(int count) { coolDown = count; }

    void Standby();
    void Action();
    void ActionEnd();
    bool IsStandby() const { return standby; }

    // Whether the panel lets it be tapped; it must be ready as well.
    void SetEnable(bool value);
    Button& GetButton() const { return *parts.button; }

    void OnCreate() override;
    void OnUpdate() override;

    struct Parts {
        Part<Button> button{"Button"};
        Part<Image> frame{"CharacterIconBase"};
        Part<Image> face{"CharacterIcon"};
        Part<Image> gauge{"CharacterIconGauge"};
        Part<Image> blink{"supportStandby"};
        Part<Image> kind{"ActionType"};
        Part<Node> helperLabel{"helperText"};
    };

private:
    void SetStandby(bool value);
    void SetLit(bool lit);

    Member member;
    Parts parts;
    int maxCoolDown = 100;
    int coolDown = 0;
    bool standby = false;
    bool tappable = false;
};

// The support panel: a button that fans out one icon for each support member, and a badge that counts those who are
// ready. Members are named by their member ids; one without an icon is passed over. `<SupportInfo/>`.
class SupportInfo : public Component {
public:
    // The player has tapped a ready member.
    Signal<int> Ordered;
    // Asked before any tap counts.
    std::function<bool()> takesInput = [] { return true; };

    // The panel shows from its first member on.
    void AddSupport(SupportIcon::Member member, int memberId);

    void SetMaxCoolDown(int memberId, int count);
    void UpdateCoolDown(int memberId, int count);
    void Standby(int memberId);
    // The panel is away from the start of an action to its end.
    void Invocation(int memberId);
    void EndSupportAction(int memberId);
    int SupportNum() const;

    // What a locking call has faded out, only a locking call brings back.
    void FadeOut(bool isLock);
    void FadeIn(bool isLock);
    void FadeInAnimation();

    void SetEnable(bool value);
    void SetInteractable(bool value);
    void Pause();
    void PauseRelease();

    // No caller yet.
    void FadeOutAnimation();
    bool IsOpen() const { return isOpen; }

    void OnCreate() override;

    struct Parts {
        Part<Node> iconTemplate{"SupportIcon"};
        Part<Button> open{"SupportOpen"};
        Part<Node> badge{"ReadyBadge"};
        Part<Node> flash{"BadgeEff"};
        Part<Image> number{"Num"};
    };

private:
    Handle<SupportIcon> IconOf(int memberId) const;
    void OnClick();
    void FinishMoving();
    void UpdateNum();

    Parts parts;
    std::map<int, Handle<SupportIcon>> icons;
    int shownNum = 0;
    bool isEnabled = true;
    bool fadeLock = false;
    bool isOpen = false;
    bool isMoving = false;
    bool isPaused = false;
};

} // namespace orvane
