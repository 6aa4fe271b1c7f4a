/*
 * Shows the drawn characters in turn on two sets of players: even indices use channel 0 and odd
 * ones channel 1, so the next is prepared while the present one plays. A tap leads to
 * ShowNextCharacter, which calls off the routines still running, fills the picture, status and
 * sounds, and starts one routine for each star and one for the shake. The shake and the tap check
 * both measure from shownTime, and the end of the shake sets hasSettled, which lets the next
 * character come.
 */
#include "game/screens/gacha/presentation/LotteryProductionResultState.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/ui/Text.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/framework/tween/TweenKinds.h"
#include "game/media/assets/Archives.h"
#include "game/screens/gacha/presentation/GachaMedia.h"
#include "game/server/records/MasterTables.h"
#include "game/shell/flow/AppHandheld.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

constexpr double secondsBetweenTaps = 0.5;
constexpr double shakeSeconds = 1;
constexpr float secondVibrationDelay = 0.5f;

constexpr float starWidth = 230;
constexpr float starRowY = -236;
constexpr float starStartY = 400;
constexpr float starCrossing = -2.5f; // Each falls in from the other side, and from further out.
constexpr float starFallSeconds = 0.2f;

struct StatusParts {
    Part<Text> name{"Name"};
    Part<Text> nickname{"Nickname"};
    Part<Image> elementBase{"ElementBase"};
    Part<Image> elementPict{"ElementPict"};
    Part<Node> newMark{"New"};
};

const auto lotteryProductionResultStateCheck =
    PartsCheck::Of<StatusParts>(Archives::scenes, "LotteryProductionScene", "Status");

void StartTweens(Node& node) {
    PlayNamed(node, "", nullptr, TweenScope::Node);
}

} // namespace

void LotteryProductionResultState::OnStart() {
    ListenForTaps([this] { OnTap(); });
    ShowNextCharacter();
}

// An effect ends in black, which adds no light but would still be drawn over the whole screen.
void LotteryProductionResultState::OnUpdate() {
    for (const GachaContainer::Channel& channel : Container().channels)
        if (channel.front->GetStatus() == MoviePlayer::Status::PlayEnd) channel.front->Stop();
}

// For all but the last character the one-second shake is the longer wait, so hasSettled decides.
// For the last one the half second is the only wait, and a tap may end the show while it still
// shakes.
void LotteryProductionResultState::OnTap() {
    if (Clock::Time() - shownTime < secondsBetweenTaps) return;
    // The count already includes the character on screen: with ten results it is 10 while the
    // tenth is shown, and there is no index 10 to go on to.
    if (shownCount >= Container().results.size())
        SetResult("Next");
    else if (hasSettled)
        ShowNextCharacter();
}

void LotteryProductionResultState::ShowNextCharacter() {
    // A tap can come after 1 second, but the jingle and the stars wait 1.3. Without this they
    // would still arrive, over the next character.
    StopRoutines();
    shownTime = Clock::Time();
    const std::size_t index = shownCount++;
    const DrawnCharacter& drawn = Container().results.at(index);
    const RarityShow show = RarityShow::Of(drawn.master->rarity);

    PrepareChannels(index);
    // The first two characters were prepared by the load state, and each later one by
    // PrepareChannels while the character before it was shown.
    const GachaContainer::Channel& channel = Container().channels[index % 2];
    channel.back->Play();
    channel.front->Play();
    ShowPicture(drawn, show.zoom);
    ShowStatus(drawn);
    PlaySounds(drawn, show);
    // There are only five star players and five sparkles, so a higher rarity still gets five
    // stars. A rarity of zero or less gets none.
    const int stars = std::min(drawn.master->rarity, GachaContainer::starsInARow);
    for (int slot = 0; slot < stars; ++slot) Start(LandStar(channel.stars[slot], slot, stars));
    Start(Shake(show.shake));
}

// Clears the character before this one away, and gives its players to the one after.
void LotteryProductionResultState::PrepareChannels(std::size_t index) const {
    const GachaContainer& show = Container();
    // With index 3 on channel 1, this is channel 0: it showed index 2 and is now prepared for
    // index 4. After the last index it is only stopped.
    const GachaContainer::Channel& other = show.channels[(index + 1) % 2];
    other.back->Stop();
    other.front->Stop();
    if (index + 1 < show.results.size()) show.PrepareCharacter(other, show.results[index + 1].master->rarity);
    for (const Handle<MoviePlayer>& star : other.stars) show.PrepareStar(*star);
    // The sparkles are shared by both channels, so those of the character before must be hidden
    // before new stars land.
    for (const Handle<Node>& effect : show.starEffects) effect->SetActive(false);
}

void LotteryProductionResultState::ShowPicture(const DrawnCharacter& drawn, float zoom) const {
    const GachaContainer::Parts& parts = Container().parts;
    for (const Part<Image>& image : {parts.charaImg, parts.charaImgEffect}) {
        image.SetActive(true);
        ShowSprite(image, Container().PictureOf(drawn));
    }
    StartTweens(parts.charaImgEffect.GetNode());

    parts.mask.SetActive(true);
    // The flash begins at full white, whatever colour the mask was left with.
    parts.mask->SetColor({1, 1, 1, 1});
    StartTweens(parts.mask.GetNode());

    // IN ends and OUT begins at the same scale, 1.4 for five stars and 1.2 below, so that the
    // picture does not jump between them. Both are edited before they start, and one that is
    // absent is passed over.
    if (const auto in = FindTween<TweenTransformScale>(*parts.product, "IN")) in->EditToScale({zoom, zoom, 1});
    if (const auto out = FindTween<TweenTransformScale>(*parts.product, "OUT")) out->EditFromScale({zoom, zoom, 1});
    StartTweens(*parts.product);
}

void LotteryProductionResultState::ShowStatus(const DrawnCharacter& drawn) const {
    Node& panel = *Container().parts.status;
    const auto parts = BindParts<StatusParts>(panel);
    parts.name->SetText(drawn.master->name);
    parts.nickname->SetText(drawn.master->nickname);
    ShowSprite(parts.elementBase, SpriteConstant::GetAttrBaseSpriteName(drawn.master->attribute));
    ShowSprite(parts.elementPict, SpriteConstant::GetAttrPictSpriteName(drawn.master->attribute));
    // Set either way, as the panel is reused and may still show the mark of the character before.
    parts.newMark.SetActive(drawn.result->new_flag == 1);
    panel.SetActive(true);
    StartTweens(panel);
}

void LotteryProductionResultState::PlaySounds(const DrawnCharacter& drawn, const RarityShow& show) {
    AppSound::Stop(AppSound::Sound::voice);
    PlaySe(show.emergence);
    // The cue is copied into the action because `show` refers to a local of ShowNextCharacter,
    // which is gone when the 1.3 seconds are over.
    After(GachaConfig::ResultJingleDelay, [jingle = show.jingle] { PlaySe(jingle, Overlap::OTHER, "Jingle"); });
    if (show.vibrates) {
        AppHandheld::Vibrate();
        After(secondVibrationDelay, AppHandheld::Vibrate);
    }
    if (drawn.result->new_flag == 1)
        AppSound::PlayVoice(drawn.master->character_id, AppSound::VoiceTarget::player, AppSound::Situation::GACHA,
                            "gacha", /*isInitialFlag=*/true);
}

Routine LotteryProductionResultState::LandStar(Handle<MoviePlayer> star, int slot, int count) {
    co_await Seconds(GachaConfig::ResultStarOffset + slot * GachaConfig::ResultStarInterval);
    // Centres the row on zero. Three stars come to rest at -230, 0 and 230, having started at 575,
    // 0 and -575; four rest at -345, -115, 115 and 345.
    const float x = (slot - (count - 1) / 2.0f) * starWidth;
    const float z = -7 - 0.1f * slot; // Each lies over the one before, and all over their sparkles.
    if (const auto fall = FindTween<TweenTransformPosition>(star->GetNode(), ""))
        fall->EditPosition({starCrossing * x, starStartY, z}, {x, starRowY, z});
    StartTweens(star->GetNode());
    star->Play();

    co_await Seconds(starFallSeconds);
    PlaySe(GachaCues::SE_GA_0005_star_single, Overlap::OTHER);
    Node& sparkle = *Container().starEffects[slot];
    sparkle.SetLocalPosition({x, starRowY});
    // The stars lie at -7 to -7.4 and the sparkles at -6 to -6.4, so even the last sparkle stays
    // behind the first star.
    sparkle.SetZ(z + 1);
    sparkle.SetActive(true);
    StartTweens(sparkle);
}

Routine LotteryProductionResultState::Shake(float range) {
    hasSettled = false;
    const Handle<Node> product = Container().parts.product;
    while (Clock::Time() - shownTime < shakeSeconds) {
        // Each frame takes a new offset from the origin, not from the last position, so the
        // picture cannot drift away.
        product->SetLocalPosition({Random::Range(-range, range), Random::Range(-range, range)});
        co_await NextFrame();
    }
    product->SetLocalPosition({});
    hasSettled = true;
}

} // namespace orvane
