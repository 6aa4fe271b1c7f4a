#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "game/media/assets/Archives.h"
#include "game/screens/rewards/loginbonus/LoginBonusSheet.h"
#include "game/ui/InputLock.h"

namespace orvane {

class LoginBonusContentController;

// The panel of the login bonus. It opens with one kind of bonus, stamps today's reward and closes on OK; then it can
// open with the next kind. It holds the input except while it is open.
class LoginBonusUIController : public Component {
public:
    static constexpr auto& AssetPath = Archives::loginBonus;
    static constexpr char AssetUI[] = "LoginBonus";

    void SetContent(LoginBonusSheet::Answer content);
    // Who hands the bonus over, beside the panel; null for nobody.
    void SetHost(SpritePtr portrait);
    int LoginDayCount() const { return answer.login_count; }
    LoginBonusSheet GetLoginBonusData(LoginBonusType type) const { return LoginBonusSheet::Of(answer, type); }

    // Each kind at most once.
    void Open(LoginBonusType type);
    // What OK does. It is ignored until the stamp has come down, and only then does the button appear.
    void OnBonusClose();
    // It is destroyed when the panel closes.
    void SetTemporaryObject(Node& object) { temporaryObjects.emplace_back(object); }
    Signal<> Closed;

    void OnCreate() override { parts = BindParts<Parts>(GetNode()); }

    struct Parts {
        Part<Node> tweens{"tween"}; // The first opens, the second closes.
        Part<Image> host{"Host"};
        Part<Node> regular{"normal"};
        Part<Node> beginners{"rookie"};
        Part<Node> comeback{"extra_normal"};
        Part<Node> limitedComeback{"extra_special"};
    };

private:
    Node& SheetOf(LoginBonusType type) const;
    Routine DoOpenTween(Handle<LoginBonusContentController> content);
    Routine FakeCloseReOpen();
    void PlayTween(std::size_t index) const;

    Parts parts;
    LoginBonusSheet::Answer answer;
    Handle<Node> openSheet;
    std::vector<Handle<Node>> temporaryObjects;
    std::optional<InputHold> moving;
};

} // namespace orvane
