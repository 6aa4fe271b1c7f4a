#pragma once

#include "engine/draw/Sprite.h"
#include "game/data/master/MasterRow.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

class MyPageBannerController;
class MyPageCharacterController;
class MyPagePart;

// The home screen, to which the game returns between activities. Every visit asks the server anew, makes a detour when
// a login bonus is waiting, and then builds the screen from its parts. A part that has nothing to show is hidden.
class MyPageSceneController : public SceneBaseController {
public:
    // What this visit shows. Each may be absent.
    const Shared<api::UserQuest>& CurrentQuest() const { return content.current_quest; }
    const Shared<api::UserCharacter>& Favorite() const { return content.favorite_character; }
    MasterRow<api::CacheMasterCharacter> FavoriteMaster() const;
    // The quest whose area is pictured: the current one, or for a player who has cleared them all the latest.
    MasterRow<api::CacheMasterQuest> AreaQuest() const;
    int EventFlag() const { return content.event_quest_flag; }
    // Those whose picture has arrived.
    const std::vector<api::Banner>& BannerList() const { return content.banner; }
    static SpritePtr GetBannerSprite(const std::string& url);
    // Of the favourite's voices.
    const std::string& CueSheetName() const { return cueSheetName; }
    const LoadedAssets& Assets() const { return assets; }

    void OnClickEvent();
    void OnClickQuest();
    void OnClickCharacter();
    void OnClickBanner();

    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override;
    void SceneDestroy() override;

    Routine StartUp();
    bool IsLoginBonusWaiting() const;
    Task<> LoadArchives();
    Routine LoadBanners();
    void MakeContent();
    void ShowYellNotice();
    template <class T> T& AddPart(Node& node);
    void StartTweenIn();
    void SetRun();

    Handle<Node> uiPanel;
    api::MypageGetRequest::ResponseParam content;
    std::string cueSheetName;
    LoadedAssets assets;

    std::vector<Handle<MyPagePart>> parts; // In the order in which they come in.
    Handle<MyPageCharacterController> character;
    Handle<MyPageBannerController> banner;
};

} // namespace orvane
