#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

#include <map>

namespace orvane {

namespace api {
struct SortieParty;
}
class CommonMapController;
class CommonMapStage;
class CommonMapUnit;
class Gesture;

// Puts the run that `MapShareData` holds on a stage map: its archives and music, the ground, the stages with what
// awaits a party there, and a figure for each party that is out. Every visit builds it anew.
class QuestMapDataController : public Component {
public:
    explicit QuestMapDataController(Handle<CommonMapController> map) : map(map) {}

    // The map's own while invincible time is left, and a pressing one after it.
    static void PlayMusic();
    Task<> LoadResources();
    void MakeMap(Gesture& gesture, Callback<CommonMapStage&> onClickStage);
    // Lets go of the archives, but for those of the figures in the battle that has been started.
    void DisposeForBattle();

    // Marks the party as out and stands its figure on the start stage. Empty for a party without a figure.
    Handle<CommonMapUnit> SetUnitToStartStage(int partyNo);
    void ClearAllStageCharacter();
    // Of a `BUFF_ITEM_TYPE`; one without an effect shows nothing.
    void ShowBuffItemEffect(CommonMapUnit& unit, int buffItemType);

private:
    void AddFigureCatalogs();
    void Populate(CommonMapStage& stage);
    void PlaceParties();
    Handle<CommonMapStage> FreeStage() const;
    Handle<CommonMapUnit> FigureOf(const api::SortieParty& party);

    Handle<CommonMapController> map;
    std::map<int, Handle<CommonMapUnit>> figures; // By party number.
};

} // namespace orvane
