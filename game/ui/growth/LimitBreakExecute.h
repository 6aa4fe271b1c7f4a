#pragma once

#include "engine/base/Shared.h"
#include "engine/ui/Image.h"
#include "game/ui/dialog/CommonDialogBase.h"
#include "game/ui/growth/ValueTexts.h"

namespace orvane {

class CharacterData;
class GuardianData;

// The dialog that shows what a limit break costs and brings, and asks the server for it. It stays open until the answer
// is there; then it tells its opener, who finds the new record in the store, starts the fanfare and goes.
class LimitBreakExecute : public CommonDialogBase {
public:
    // One break. `done` gets the values from before.
    static void Open(Shared<CharacterData> character, int materialId, Callback<CharacterValues> done);
    // As many as the material pays for. `done` gets the count of breaks and the highest level from before.
    static void Open(Shared<GuardianData> guardian, int materialId, Callback<int, int> done);

    struct Parts {
        Part<Text> explanation{"Explanation"};
        Part<Node> iconBefore{"CharacterIconPanel"};
        Part<Node> iconAfter{"CharacterIconPanelAfter"};
        Part<Node> marksBefore{"BeforeStars"};
        Part<Node> marksAfter{"AfterStars"};
        Part<Node> characterValues{"ParamPanel"};
        ValueTexts before{"BeforeHp", "BeforeAtk", "BeforeSpd"};
        ValueTexts after{"AfterHp", "AfterAtk", "AfterSpd"};
        Part<Node> guardianValues{"GuardianParamPanel"};
        Part<Text> levelMaxBefore{"BeforeLimitLv"};
        Part<Text> levelMaxAfter{"AfterLimitLv"};
        Part<Image> material{"Item"};
        Part<Text> cost{"RequiredSum"};
        Part<Text> held{"NumberMax"};
        Part<Button> cancel{"CancelButton"};
        Part<Button> ok{"OkButton"};
    };

private:
    void Initialize() override;
    void ShowCharacter(const CharacterData& character);
    void ShowMarks(int before, std::int64_t after, int total);
    void ShowCost(int materialId, int number);
    // Makes OK send the request. `store` takes its answer in, and `done` follows.
    template <class Request, class Store> void SetRequest(Request request, Store store, std::function<void()> done);
    template <class Request, class Store> Routine Execute(Request request, Store store, std::function<void()> done);

    Parts parts;
};

} // namespace orvane
