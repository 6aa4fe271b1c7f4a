#pragma once

#include "game/battle/hud/support/SupportIcon.h"

#include <map>

namespace orvane {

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
    void FadeOutAnimation();

    void SetEnable(bool value);
    void SetInteractable(bool value);
    bool IsOpen() const { return isOpen; }
    void Pause();
    void PauseRelease();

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
};

} // namespace orvane
