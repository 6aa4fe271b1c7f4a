/*
 * Builds the stage of the draw's presentation by copying patterns from the scene, and queues films
 * on its movie players. BuildStage has to run first, as it binds the parts and makes the players
 * of each channel. The Prepare methods then load those players with films looked up by name, and
 * AllPlayers gathers them for handling as a group.
 */
#include "game/screens/gacha/presentation/GachaContainer.h"

#include "game/media/assets/Archives.h"
#include "game/screens/gacha/presentation/GachaMedia.h"
#include "game/server/records/MasterTables.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {

namespace {

using SetMode = MoviePlayer::SetMode;

const auto gachaContainerCheck = PartsCheck::Of<GachaContainer::Parts>(Archives::scenes, "LotteryProductionScene");

Node& CopyInto(Node& parent, const Node& pattern, std::string name) {
    Node& copy = pattern.Copy(parent);
    copy.SetName(std::move(name));
    return copy;
}

} // namespace

void GachaContainer::BuildStage(Node& root) {
    parts = BindParts<Parts>(root);
    const auto copyPlayer = [&](const Node& pattern, std::string name) {
        Node& copy = CopyInto(*parts.product, pattern, std::move(name));
        // Switched on here, so the pattern itself may lie inactive in the scene.
        copy.SetActive(true);
        return copy.Get<MoviePlayer>();
    };
    for (int number = 0; Channel & channel : channels) {
        channel.back = copyPlayer(parts.backPlayer.GetNode(), fmt::format("ResultBack{:03}", number));
        channel.front = copyPlayer(parts.frontPlayer.GetNode(), fmt::format("ResultFront{:03}", number));
        channel.front->SetAdditive(true);
        // Star numbers run on across the channels: with five in a row, slot 2 of channel 1 would
        // be Star007.
        for (int slot = 0; slot < starsInARow; ++slot)
            channel.stars[slot] = copyPlayer(*parts.star, fmt::format("Star{:03}", number * starsInARow + slot));
        ++number;
    }
    // There is a single row of effects, shared by all channels, unlike the stars themselves.
    for (int slot = 0; slot < starsInARow; ++slot)
        starEffects[slot] = CopyInto(*parts.product, *parts.starEffect, fmt::format("StarEffect{:03}", slot));

    parts.status.SetActive(false);
    parts.charaImg.SetActive(false);
    parts.charaImgEffect.SetActive(false);
    gesture = root.AddChild("Gesture").Add<Gesture>();
}

std::vector<Handle<MoviePlayer>> GachaContainer::AllPlayers() const {
    std::vector<Handle<MoviePlayer>> all{parts.backPlayer, parts.frontPlayer, parts.loadPlayer};
    for (const Channel& channel : channels) {
        all.insert(all.end(), {channel.back, channel.front});
        all.insert(all.end(), channel.stars.begin(), channel.stars.end());
    }
    // Drops empty handles, such as those of channels not built yet, so callers can use each entry
    // without a check.
    std::erase_if(all, [](const auto& player) { return !player; });
    return all;
}

void GachaContainer::Queue(MoviePlayer& player, const std::vector<PartInfo>& films) const {
    // The first film starts a new queue and the rest join it: three films are set as New, Append,
    // Append. An empty list sets no file, yet Prepare still runs.
    for (SetMode mode = SetMode::New; const PartInfo& film : films)
        player.SetFile(movies.Find(film.movieName), std::exchange(mode, SetMode::Append));
    player.Prepare();
}

// The first film leads in and the second then repeats. The order matters, because the second is
// appended to what the first call has set.
void GachaContainer::QueueThenRepeat(MoviePlayer& player, std::string_view first, std::string_view repeated) const {
    player.SetFile(movies.Find(first));
    player.SetFile(movies.Find(repeated), SetMode::AppendRepeatedly);
    player.Prepare();
}

void GachaContainer::PrepareCharacter(const Channel& channel, int rarity) const {
    // The rarity picks the films. The background goes on in its loop, while the effect in front is
    // queued once.
    const RarityShow show = RarityShow::Of(rarity);
    QueueThenRepeat(*channel.back, show.background, show.backgroundLoop);
    Queue(*channel.front, {{show.effect}});
}

// A prepared player shows nothing, so the star can wait where it is.
void GachaContainer::PrepareStar(MoviePlayer& star) const {
    QueueThenRepeat(star, GachaMovies::StarIN, GachaMovies::StarLOOP);
}

// Returns null if the archive is not there, so the caller must cope with having no picture. The
// drawn character's master must be set, as it is read unchecked.
SpritePtr GachaContainer::PictureOf(const DrawnCharacter& drawn) const {
    const auto archive = characterAssets.Archive(drawn.master->resource_path);
    return archive ? archive->Get<Sprite>(SpriteConstant::CharImage::BodyHalf) : nullptr;
}

} // namespace orvane
