#pragma once

#include "engine/draw/Drawable.h"

#include <memory>
#include <vector>

namespace orvane {

class MovieDecoder;
class Texture;
struct MovieFile;

// Shows a queue of films in its node's rectangle, one after the other without a gap: `<Movie>`.
//
//     player.SetFile(archive.Get<MovieFile>("intro"));
//     player.SetFile(archive.Get<MovieFile>("waiting"), MoviePlayer::SetMode::AppendRepeatedly);
//     player.Play();
//
// Where it stands follows from game time alone, also while it is hidden; only what is drawn gets decoded.
class MoviePlayer : public Drawable {
public:
    // It shows a picture while Playing, and the last one at PlayEnd. An Error lasts until a new queue is begun.
    enum class Status { Stop, Ready, Playing, PlayEnd, Error };
    enum class SetMode {
        New,              // Stops, and replaces the queue.
        Append,           // Once, after what is queued.
        AppendRepeatedly, // After what is queued, until the player is stopped or something else is appended.
    };

    MoviePlayer();
    ~MoviePlayer() override;

    // A null file, as an archive gives for a missing or damaged one, is an error.
    void SetFile(std::shared_ptr<const MovieFile> file, SetMode mode = SetMode::New);
    // Repeats the whole queue.
    void SetLoop(bool value) { loops = value; }

    // Makes a stopped player Ready. It then decodes its first pictures, in frames in which no other player does.
    void Prepare();
    // From the beginning, unless it is playing.
    void Play();
    void Stop();
    // Also lets go of the films, the decoder and the texture.
    void Release();

    Status GetStatus() const;
    // How many films have ended since `Play`; each pass of a repeated one counts.
    int PartIndex() const { return CurrentPlace().part; }
    // Within that film.
    int FrameIndex() const { return CurrentPlace().frame; }

    void Draw(Painter& painter) override;

private:
    struct Place {
        int part = 0;
        int frame = 0;
        std::size_t file = 0; // In the queue.
        bool isPastEnd = false;
    };

    Place CurrentPlace() const;
    bool HasPictureOf(const Place& place) const;
    void Rehearse(Painter& painter);
    void DecodePicture(const Place& place);

    std::vector<std::shared_ptr<const MovieFile>> queue;
    bool repeatsLast = false;
    bool loops = false;
    Status status = Status::Stop; // Never PlayEnd, which the time tells.
    double startTime = 0;

    std::unique_ptr<MovieDecoder> decoder;
    std::shared_ptr<Texture> texture;
    int rehearsed = 0; // So many pictures, with this decoder.
};

} // namespace orvane
