/*
 * Builds the hand-over page of the scene and handles its buttons. LoadResources must finish before
 * CreateView, which connects the buttons and shows the entry page; a successful SetPassword then
 * stores the ticket and turns to the result page. CopyTicket reads that stored ticket, and both
 * ways out go back through the controller.
 */
#include "game/waiting/migration/MigrationTask.h"

#include "engine/base/Utf8.h"
#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/PathConstant.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/Clipboard.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {

namespace {

using Content = PathConstant::Common::Dialog::Migration;

constexpr std::size_t shortestPassword = 8;

// The id that this scene shows and copies. The dialogs use the player's `userId` instead.
const std::string& UserKey() {
    return GlobalMemoryData::Player().header.user_key;
}

// Empty for a player without a favourite.
std::string FavoriteArchive() {
    const int characterId = GlobalMemoryData::Player().favoriteCharacter.character_id;
    return characterId > 0 ? UserContainer::GetCharacterKeyIcon(characterId) : "";
}

} // namespace

MigrationTask::MigrationTask(SceneBaseController& controller) : controller(controller) {}

Routine MigrationTask::LoadResources() {
    // Held in a member because ShowFavoriteCharacter takes the picture from it after this routine
    // has ended.
    assets = co_await AppAssetManager::Load(std::vector<std::string>{Content::Path, FavoriteArchive()});
}

void MigrationTask::CreateView() {
    Node& canvas = *GetNode().Child("Canvas");
    Instantiate(PathConstant::Common::UI::AssetBG, canvas);
    view = Instantiate("accountMigration", canvas).Add<MigrationView>();

    // The parts are already bound here: MigrationView does that in OnCreate when it is added.
    const MigrationView::Parts& parts = view->parts;
    parts.set->Clicked.Connect(this, [this] { Start(SetPassword()); });
    parts.cancel->Clicked.Connect(this, [this] { ExitBack(); });
    parts.explanation->Clicked.Connect(this, &MigrationView::OpenHelp);
    parts.close->Clicked.Connect(this, [this] { ExitBack(); });
    parts.copy->Clicked.Connect(this, [this] { CopyTicket(); });

    view->ShowEntryPage(UserKey());
    // ShowEntryPage does not touch the message, so each page's text is set here and in
    // SetPassword.
    parts.message->SetText(Localization::GetText(Labels::KEY_SUCCESSION_02));
    ShowFavoriteCharacter();
    PlayNamed(view->GetNode(), "TweenIn");
}

void MigrationTask::ShowFavoriteCharacter() {
    const SpritePtr picture = assets.Get<Sprite>(SpriteConstant::CharImage::Quest);
    view->parts.character->SetSprite(picture);
    // Without a picture the image is hidden, so no empty frame is left on the page.
    view->parts.character.SetActive(picture != nullptr);
}

Routine MigrationTask::SetPassword() {
    // Stops a short password before anything is sent. The length is counted in UTF-16 units, so a
    // character outside the basic plane counts as two: four such characters reach 8 and pass. The
    // error text shown here is hidden again by Issue at the next valid try.
    if (utf8::Utf16Length(view->parts.password->GetText()) < shortestPassword)
        co_return view->parts.error.SetActive(true);

    const std::optional<MigrationTicket> issued = co_await view->Issue();
    if (!issued) co_return;
    // Kept beyond this routine, because the copy button may be pressed at any later time.
    ticket = *issued;
    view->ShowResultPage(UserKey(), ticket);
    view->parts.message->SetText(Localization::GetText(Labels::KEY_SUCCESSION_10));
}

void MigrationTask::CopyTicket() const {
    const Markup& pattern = Localization::GetText(Labels::KEY_SUCCESSION_13);
    // The pattern receives the user key, the code and the password in this order, so a translated
    // text has to fit it. PlainText drops the markup, which has no use on the clipboard.
    Clipboard::SetText(Format(pattern, UserKey(), ticket.code, ticket.password).PlainText());
}

void MigrationTask::ExitBack() {
    controller->ChangeScene(SceneFlow::Trigger::Back);
}

void MigrationTask::EndTask() {
    // Only starts the animation; it neither waits for its end nor removes the view.
    PlayNamed(view->GetNode(), "TweenOut");
}

} // namespace orvane
