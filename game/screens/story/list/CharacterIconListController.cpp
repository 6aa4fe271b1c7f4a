/*
 * Fills the character list with one tappable cell for each story whose character is known, and
 * reports a tap through `Chosen`. The story gives the id and the mark for new, the character's
 * master record the name and the frame, and a loaded archive the picture. `Show` builds everything
 * anew, so it can be called again with another list.
 */
#include "game/screens/story/list/CharacterIconListController.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/screens/story/list/NovelSelectSceneController.h"
#include "game/ui/Button.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/CommonIconFrameCharacter.h"

namespace orvane {

namespace {

const auto characterIconListElement =
    ElementType::Behaviour<CharacterIconListController>("CharacterIconListController");

struct ListParts {
    Part<Node> content{"Content"};
    Part<Node> emptyMessage{"EmptyMessage"};
    Part<Node> invitation{"IconListMessage"};
};

struct CellParts {
    Part<Node> icon{"Icon"};
    Part<Text> name{"Name"};
};

const auto listCheck = PartsCheck::Of<ListParts>(Archives::novelSelect, "PassagePanel", "CharacterIconlList");
const auto characterIconListCellCheck = PartsCheck::Of<CellParts>(Archives::novelSelect, "NovelCharacterCell");

} // namespace

void CharacterIconListController::Show(const std::vector<api::CharacterNovel>& stories) {
    const auto parts = BindParts<ListParts>(GetNode());
    // Without this a second call would add its cells behind the old ones.
    parts.content->DestroyChildren();
    // The message and the invitation exclude each other. Both go by the stories handed in, before
    // any is skipped below.
    parts.emptyMessage.SetActive(stories.empty());
    parts.invitation.SetActive(!stories.empty());

    for (const api::CharacterNovel& story : stories) {
        const auto master = MasterContainer::GetCharacterMaster(static_cast<int>(story.character_id));
        // Name and icon both come from the master record, so without one there is no cell.
        if (!master) continue;
        Node& cell = Instantiate("NovelCharacterCell", *parts.content);
        cell.SetName(fmt::format("Character{}", story.character_id));
        // The id is copied into the handler: the tap comes after the loop, when `story` no longer
        // exists.
        cell.GetOrAdd<Button>().Clicked.Connect(this, [this, id = story.character_id] { Chosen.Fire(id); });

        const auto cellParts = BindParts<CellParts>(cell);
        cellParts.name->SetText(master->name);
        auto& icon = CommonIconFrameCharacter::Create(*cellParts.icon);
        // The scene puts the result of the same lookup into its list of archives, which is why the
        // sprite can be fetched here without a wait.
        const std::string icons = UserContainer::GetCharacterKeyIcon(master->character_id);
        icon.SetDefault(*master, AppAssetManager::GetAsset<Sprite>(icons, SpriteConstant::CharIcon::Square));
        icon.ShowNew(story.new_flag == 1);
    }
}

} // namespace orvane
