/*
 * Plays a queue of films by the clock and draws the picture that is due. `CurrentPlace` works out
 * film and frame anew from the time since `Play`, so there is no position to keep in step. `Draw`
 * compares that place with the decoder's and decodes only when they differ. A player that is Ready
 * uses its draws to rehearse, which takes the costly first pictures out of the way before it
 * plays.
 */
#include "engine/movie/MoviePlayer.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"
#include "engine/movie/MovieDecoder.h"
#include "engine/scene/ElementType.h"

namespace orvane {
namespace {

const auto moviePlayerElement = ElementType::Part<MoviePlayer>("Movie");

// Steps and frames are equally long, so without this lead rounding would show some frames twice and skip others.
constexpr double leadSeconds = 0.001;
// For each of these a decoder takes new memory, which costs more than the decoding.
constexpr int costlyPictures = 3;
constexpr Rect topRowFirst{{0, 1}, {1, 0}};

// One is shared by the players, so that two do not prepare in the same frame.
struct Preparations {
    // True for the first who asks in a frame.
    bool TakeTurn() { return std::exchange(lastFrame, Clock::FrameCount()) != Clock::FrameCount(); }

    std::int64_t lastFrame = -1;
};

} // namespace

MoviePlayer::MoviePlayer() {
    SetCatchesTouches(false);
}

MoviePlayer::~MoviePlayer() = default;

void MoviePlayer::SetFile(std::shared_ptr<const MovieFile> file, SetMode mode) {
    if (mode == SetMode::New) {
        queue.clear();
        status = Status::Stop;
    }
    // A null file is not queued, so the code that reads the queue needs no check for null.
    repeatsLast = mode == SetMode::AppendRepeatedly;
    if (file)
        queue.push_back(std::move(file));
    else
        status = Status::Error;
}

void MoviePlayer::Prepare() {
    if (status == Status::Stop) status = queue.empty() ? Status::Error : Status::Ready;
}

void MoviePlayer::Play() {
    Prepare();
    // `GetStatus` and not `status`, which is still Playing after the end: so a film that has ended
    // starts again.
    if (status == Status::Error || GetStatus() == Status::Playing) return;
    status = Status::Playing;
    startTime = Clock::Time();
}

void MoviePlayer::Stop() {
    if (status != Status::Error) status = Status::Stop;
}

void MoviePlayer::Release() {
    queue.clear();
    status = Status::Stop;
    decoder = nullptr;
    // The next decoder is a new one and has to be rehearsed again.
    rehearsed = 0;
    texture = nullptr;
}

MoviePlayer::Status MoviePlayer::GetStatus() const {
    return CurrentPlace().isPastEnd ? Status::PlayEnd : status;
}

MoviePlayer::Place MoviePlayer::CurrentPlace() const {
    Place place;
    if (status != Status::Playing) return place;
    double seconds = Clock::Time() - startTime + leadSeconds;

    // Playing implies a queue that is not empty, as `Prepare` sees to it; otherwise this would
    // wrap around.
    const std::size_t last = queue.size() - 1;
    if (loops && !repeatsLast) {
        double whole = 0;
        for (const auto& file : queue) whole += file->Duration();
        // Films of 2 and 3 seconds after 12.5 seconds: two whole rounds give part 4 and leave 2.5,
        // and the loop below moves on to the second film, part 5, at 0.5.
        place.part = int(seconds / whole) * int(queue.size());
        seconds = std::fmod(seconds, whole);
    }
    for (; place.file < last && seconds >= queue[place.file]->Duration(); ++place.file, ++place.part)
        seconds -= queue[place.file]->Duration();

    const MovieFile& file = *queue[place.file];
    if (place.file == last && repeatsLast) {
        // A film of 2 seconds, then a repeated one of 3, after 9 seconds: 7 are left, so part 1
        // becomes 3, at second 1.
        place.part += int(seconds / file.Duration());
        seconds = std::fmod(seconds, file.Duration());
    }
    place.isPastEnd = seconds >= file.Duration() && !loops;
    // The last picture stays once the time is past the end: 60 frames stop at 59.
    place.frame = int(std::min(seconds * file.rate, file.FrameCount() - 1.0));
    return place;
}

void MoviePlayer::Draw(Painter& painter) {
    const Rect rect = GetNode().LocalRect();
    if ((status != Status::Ready && status != Status::Playing) || !painter.IsVisible(rect)) return;

    if (status == Status::Ready) return Rehearse(painter);
    if (const Place place = CurrentPlace(); !HasPictureOf(place)) DecodePicture(place);
    // Asked again because decoding may just have failed. If it fell behind, the texture still
    // shows an earlier picture.
    if (status == Status::Playing && texture) painter.DrawRegion({texture, topRowFirst}, rect, GetColor());
}

void MoviePlayer::Rehearse(Painter& painter) {
    auto& preparations = Service<Preparations>();
    if (rehearsed < costlyPictures) {
        // Frames 0, 1 and 2, one a turn; a shorter film repeats its last.
        if (preparations.TakeTurn()) DecodePicture({.frame = std::min(rehearsed++, queue.front()->FrameCount() - 1)});
        return;
    }
    // Back to the first picture, so that `Play` finds it decoded.
    if (!HasPictureOf({}) && preparations.TakeTurn()) DecodePicture({});
    if (HasPictureOf({})) painter.Warm({texture, topRowFirst});
}

bool MoviePlayer::HasPictureOf(const Place& place) const {
    return decoder && decoder->IsAt(*queue[place.file], place.frame);
}

void MoviePlayer::DecodePicture(const Place& place) {
    if (!decoder) decoder = std::make_unique<MovieDecoder>();
    auto decoded = decoder->Picture(queue[place.file], place.frame);
    if (!decoded) {
        Log::Error("{}", decoded.error());
        // `Draw` does nothing in this state, so the message is not logged again in each frame.
        status = Status::Error;
        return;
    }
    std::optional<Bitmap>& picture = *decoded;
    // The decoder has not come to a new picture yet; the texture keeps the old one.
    if (!picture) return;
    if (!texture || texture->Width() != picture->Width() || texture->Height() != picture->Height())
        texture = std::make_shared<Texture>(picture->Width(), picture->Height());
    texture->Write(0, 0, std::move(*picture));
}

} // namespace orvane
