/*
 * Fills and animates the pieces of the home screen. Each piece takes what it needs from the home
 * controller in Initialize, hides itself if its data is missing, and connects its taps back to the
 * controller's OnClick methods. The archives must be loaded before that, since pictures and voices
 * are looked up in the controller's assets. Entry tweens come later through StartTweenIn, and the
 * breathing waits for StartScale. The blur and the clouds are plain components that work from
 * their own OnUpdate.
 */
#include "game/screens/home/MyPageParts.h"

#include "engine/base/Log.h"
#include "engine/data/Json.h"
#include "engine/data/TextAsset.h"
#include "engine/draw/Filter.h"
#include "engine/scene/Node.h"
#include "engine/ui/TapArea.h"
#include "engine/ui/Text.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/home/MyPageSceneController.h"
#include "game/ui/Button.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/ShowSprite.h"

#include <cmath>
#include <filesystem>
#include <numbers>

namespace orvane {

void MyPagePart::StartTweenIn() {
    if (IsActive()) PlayNamed(GetNode(), entryTween);
}

namespace {

// Softens the picture on its node, except around one point of the world, which stays where it is when the picture
// moves. While the picture stands still it is blurred only once.
class MapTextureBlur : public Component {
public:
    // All in units.
    void Initialize(float size, Vec2 worldTarget, float radius);

    void OnUpdate() override;

private:
    Handle<Filter> filter;
    FilterLook look;
    Vec2 target;
};

void MapTextureBlur::Initialize(float size, Vec2 worldTarget, float radius) {
    filter = GetNode().GetOrAdd<Filter>();
    look = {.blur = size, .focusRadius = radius};
    target = worldTarget;
    // Sets the look right away, so the picture does not wait for the first update to be softened.
    OnUpdate();
}

void MapTextureBlur::OnUpdate() {
    if (!filter) return;
    // The focus is relative to the picture: with the target at (388, -51) and the picture at (100,
    // 0) it is (288, -51). It is worked out anew each frame because the picture may move.
    look.focus = target - GetNode().WorldPosition();
    filter->SetLook(look);
}

constexpr float depth = 500;
constexpr float blurSize = 3;
constexpr Vec2 blurTarget{388, -51};
constexpr float blurRadius = 170;

// Written as {"x":0,"y":0}. A text that says nothing leaves the picture in the middle.
Vec2 ReadCoordinate(std::string_view json) {
    int x = 0;
    int y = 0;
    // On failure x and y are dropped, so a half-read pair cannot place the picture.
    if (!ReadJsonMembers(json, {{"x", &x, &shapeOf<int>}, {"y", &y, &shapeOf<int>}})) return {};
    return {float(x), float(y)};
}

void ShowArea(Node& node, const api::CacheMasterQuest& quest, const LoadedAssets& assets) {
    const auto archive = assets.Archive(quest.mypage_resource_path);
    // The sprite is named like its archive, without folder and last extension: "area/town.bin"
    // would give "town".
    const std::string name = std::filesystem::path(quest.mypage_resource_path).stem();
    const SpritePtr picture = archive ? archive->Get<Sprite>(name) : nullptr;
    // Returning before anything is touched leaves the template's picture, size and place as they
    // were.
    if (!picture) return;

    Image& image = *node.Get<Image>();
    image.SetSprite(picture);
    image.SetNativeSize();
    node.SetWorldPosition(ReadCoordinate(quest.mypage_coordinate));
    node.SetZ(depth);
}

} // namespace

void MyPageBgController::Initialize(MyPageSceneController& home) {
    if (const auto quest = home.AreaQuest()) ShowArea(GetNode(), *quest, home.Assets());
    // Comes after ShowArea, so that the first focus is worked out from the place the picture has
    // just been given.
    GetNode().Add<MapTextureBlur>().Initialize(blurSize, blurTarget, blurRadius);
}

namespace {

constexpr Vec2 drift{-0.0002f, 0.0002f}; // Shares of the picture, a frame.

} // namespace

void MyPageCloudController::OnStart() {
    image = GetNode().GetOrAdd<Image>();
    // Kept from the start, so that the far corner is derived afresh each frame and the shown size
    // cannot creep through rounding.
    shownSize = image->TextureRect().Size();
}

void MyPageCloudController::OnUpdate() {
    const Vec2 moved = image->TextureRect().min + drift;
    // Whole turns are dropped, or after some hours the steps would be too fine for a float.
    const Vec2 corner{std::fmod(moved.x, 1.f), std::fmod(moved.y, 1.f)};
    // At 0.0002 a frame a whole turn takes 5000 frames. The remainder keeps its sign, so x runs
    // down from 0 towards -1 and jumps back by exactly one picture, which a repeating image does
    // not show.
    image->SetTextureRect({corner, corner + shownSize});
}

namespace {

constexpr float breathDepth = 0.01f;
constexpr float breathDegreesAFrame = 0.8f;

struct CharacterParts {
    Part<TapArea> touch{"Touch"};
    Part<Image> picture{"Picture"};
};

const auto myPageCharacterCheck = MyPagePart::Check<CharacterParts>("Character");

// Null if the archive or the asset in it is missing, so callers test one result.
template <class T> auto AssetOf(const MyPageSceneController& home, std::string_view path, std::string_view name) {
    const auto archive = home.Assets().Archive(path);
    return archive ? archive->Get<T>(name) : nullptr;
}

} // namespace

void MyPageCharacterController::Initialize(MyPageSceneController& home) {
    SetUpdating(false);
    const auto master = home.FavoriteMaster();
    // Without a favourite, picture and userCharacterId stay unset. Greet and PlayRandomVoice rely
    // on that to do nothing for the hidden character.
    if (!master) return GetNode().SetActive(false);
    const int id = master->character_id;
    // A master row is found only through a favourite, so Favorite() needs no test of its own here.
    userCharacterId = home.Favorite()->user_character_id;

    const auto parts = BindParts<CharacterParts>(GetNode());
    picture = parts.picture;
    // Kept beyond this call because Greet hands it to BeamIn.
    archive = UserContainer::GetCharacterKey(id);
    ShowSprite(picture, AssetOf<Sprite>(home, archive, SpriteConstant::CharImage::BodyHalf));
    parts.touch->Clicked.Connect(&home, [&home] { home.OnClickCharacter(); });

    if (const auto sheet = AssetOf<TextAsset>(home, UserContainer::GetCharacterKeyVoice(id), "main"))
        AppSound::AddSound(home.CueSheetName(), sheet->text);
    else
        Log::Warn("ボイスのキューシートがありません：{}", home.CueSheetName());
}

void MyPageCharacterController::Greet() {
    if (picture) BeamIn(*picture, archive);
    PlayRandomVoice();
}

void MyPageCharacterController::PlayRandomVoice() {
    const Handle<Tutorial> tutorial = GlobalMemoryData::TutorialManager();
    // Without a tutorial manager the tutorial counts as over, and the voice may play.
    if (tutorial && !tutorial->IsInitialTutorialAllClear())
        Log::Info("[TUTORIAL]初期チュートリアル中のため、ボイスは再生されません");
    else if (userCharacterId)
        AppSound::PlayVoiceUserCharacter(*userCharacterId, AppSound::VoiceTarget::player, AppSound::Situation::HOME,
                                         "mypage");
}

void MyPageCharacterController::OnUpdate() {
    // The angle moves in whole degrees. At 45.6 it is taken as 45, which gives a scale of 1 + 0.01
    // × 0.707 = 1.007; the peak at 90 is 1.01.
    GetNode().SetScale(1 + breathDepth * std::sin(std::floor(breathDegrees) * std::numbers::pi_v<float> / 180));
    breathDegrees += breathDegreesAFrame;
    // The sine is about 0 at both ends, so the restart does not jump. One breath takes some 225
    // frames.
    if (breathDegrees > 180) breathDegrees = 0;
}

namespace {

struct StatusParts {
    Part<Text> name{"CharacterName"};
    Part<Text> level{"CharacterParam"};
    Part<Node> star{"Rarity"};
    Part<Image> attribute{"AttributeIcon"};
    Part<Image> weapon{"WeaponTypeIcon"};
};

constexpr int mostStars = 5;

const auto myPageStatusCheck = MyPagePart::Check<StatusParts>("Status");

} // namespace

void MyPageStatusController::Initialize(MyPageSceneController& home) {
    const auto master = home.FavoriteMaster();
    if (!master) return GetNode().SetActive(false);

    const auto parts = BindParts<StatusParts>(GetNode());
    parts.name->SetText(Format(Localization::GetText(Labels::KEY_UNIT_MINI_PARM01), master->name));
    parts.level->SetText(Format(Localization::GetText(Labels::KEY_UNIT_MINI_PARM02), home.Favorite()->level));
    ShowSprite(parts.attribute, SpriteConstant::GetAttrBaseSpriteName(master->attribute));
    ShowSprite(parts.weapon, SpriteConstant::GetWeaponSpriteName(master->weapon_category));
    // The star in the template is just the pattern. It is hidden first, and each copy is switched
    // on by itself.
    parts.star.SetActive(false);
    // A rarity of 3 makes three copies, 7 is cut to five, and 0 makes none.
    for (int star = 0; star < std::min(master->rarity, mostStars); ++star) parts.star->Copy().SetActive(true);
}

namespace {

struct QuestParts {
    Part<Button> base{"Base"};
    Part<Text> header{"Text"};
    Part<Text> place{"CityName"};
};

const auto myPageQuestCheck = MyPagePart::Check<QuestParts>("Quest");

} // namespace

void MyPageQuestController::Initialize(MyPageSceneController& home) {
    // An id of 0 means that no quest is under way. The panel then hides, whereas AreaQuest falls
    // back to an opened quest for the background.
    const int questId = home.CurrentQuest() ? home.CurrentQuest()->quest_id : 0;
    const auto quest = questId != 0 ? MasterContainer::GetQuestMaster(questId) : nullptr;
    GetNode().SetActive(bool(quest));
    if (!quest) return;

    const auto parts = BindParts<QuestParts>(GetNode());
    parts.header->SetText(quest->quest_header);
    parts.place->SetText(quest->mypage_place_name);
    parts.base->Clicked.Connect(&home, [&home] { home.OnClickQuest(); });
    parts.base->SetEnableButtonAnimation(false);
}

void MyPageEventController::Initialize(MyPageSceneController& home) {
    isEventOpen = home.EventFlag() == 1;
    if (isEventOpen) GetNode().GetOrAdd<Button>().Clicked.Connect(&home, [&home] { home.OnClickEvent(); });
}

void MyPageEventController::StartTweenIn() {
    // Has to come before the base method, which plays nothing on a hidden part.
    GetNode().SetActive(isEventOpen);
    MyPagePart::StartTweenIn();
}

} // namespace orvane
