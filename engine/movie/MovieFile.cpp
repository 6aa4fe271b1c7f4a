/*
 * Reads a WebM file into a `MovieFile`, without decoding its pictures. `Decode` lets the library
 * parse the bytes through a `ViewReader`, while a `FrameCollector` notes size, rate and frames of
 * the first VP9 track. Colour frames are views into the file's bytes, kept alive by `storage`;
 * opacity is copied, as the library hands it over in memory of its own. What the collector cannot
 * accept it leaves at zero or answers with an error, and `Decode` turns both into a message.
 */
#include "engine/movie/MovieFile.h"

#include "engine/draw/PictureSize.h"

#include <webm/callback.h>
#include <webm/webm_parser.h>

#include <cstring>

namespace orvane {
namespace {

using webm::Status;

constexpr int highestRate = 240; // Frames a second.
// At 30 frames a second these last about 11 minutes.
constexpr std::size_t mostFrames = 20'000;
constexpr std::size_t largestFrame = 512 * 1024; // Bytes, which cost more than pixels. A painted scene has 300,000.

// Reads bytes where they lie; the library's own reader would copy the whole file.
class ViewReader final : public webm::Reader {
public:
    explicit ViewReader(std::string_view bytes) : bytes(bytes) {}

    Status Read(std::size_t wanted, std::uint8_t* buffer, std::uint64_t* got) override {
        // Noted before `Skip` moves the position; `Skip` also cuts the count to what is left, so
        // the copy stays within the bytes.
        const char* from = bytes.data() + position;
        const Status status = Skip(wanted, got);
        std::memcpy(buffer, from, *got);
        return status;
    }
    Status Skip(std::uint64_t wanted, std::uint64_t* got) override {
        *got = std::min<std::uint64_t>(wanted, bytes.size() - position);
        position += *got;
        // With 3 bytes left, a wish for 8 gets 3 and is partial; the next gets none and meets the
        // end of the file. A wish for 0 is complete even there.
        return Status(*got == wanted ? Status::kOkCompleted : *got > 0 ? Status::kOkPartial : Status::kEndOfFile);
    }
    std::uint64_t Position() const override { return position; }

private:
    std::string_view bytes;
    std::size_t position = 0;
};

// Notes the first VP9 track, and where its frames lie.
class FrameCollector final : public webm::Callback {
public:
    FrameCollector(std::string_view bytes, MovieFile& movie) : bytes(bytes), movie(movie) {}

    // The library takes an element's memory before it reads it.
    Status OnElementBegin(const webm::ElementMetadata& element, webm::Action* action) override {
        // An element cannot be larger than the file that holds it. One of unknown size names no
        // number to check.
        if (element.size != webm::kUnknownElementSize && element.size > bytes.size())
            return Status(Status::kInvalidElementSize);
        return Callback::OnElementBegin(element, action);
    }
    // Later tracks are passed over once one is chosen. An unreasonable size or a missing frame
    // length leaves zeros, which `Decode` refuses. The rate is rounded to thousandths: 33,333,333
    // nanoseconds give 30.00000003 and so exactly 30.
    Status OnTrackEntry(const webm::ElementMetadata&, const webm::TrackEntry& entry) override {
        if (track || entry.codec_id.value() != "V_VP9") return Status(Status::kOkCompleted);
        track = entry.track_number.value();
        const std::uint64_t width = entry.video.value().pixel_width.value();
        const std::uint64_t height = entry.video.value().pixel_height.value();
        if (IsReasonableSize(width, height)) {
            movie.width = int(width);
            movie.height = int(height);
        }
        // A frame's length is given in whole nanoseconds, which a thirtieth of a second is not.
        if (const auto length = entry.default_duration.value()) movie.rate = std::round(1e12 / length) / 1e3;
        return Status(Status::kOkCompleted);
    }
    Status OnSimpleBlockBegin(const webm::ElementMetadata&, const webm::SimpleBlock& block,
                              webm::Action* action) override {
        return Choose(block, action);
    }
    Status OnBlockBegin(const webm::ElementMetadata&, const webm::Block& block, webm::Action* action) override {
        return Choose(block, action);
    }
    Status OnFrame(const webm::FrameMetadata& frame, webm::Reader* reader, std::uint64_t* remaining) override {
        // An error here ends the parsing, so the list cannot grow beyond the limit.
        if (movie.frames.size() == mostFrames) return Status(Status::kInvalidElementSize);
        // The reader counts from the start of the same bytes, so its position serves as an index
        // into them.
        movie.frames.push_back({.color = bytes.substr(frame.position, frame.size)});
        return Callback::OnFrame(frame, reader, remaining);
    }
    Status OnBlockGroupEnd(const webm::ElementMetadata&, const webm::BlockGroup& group) override {
        const auto& additions = group.additions.value().block_mores;
        // The group ends after its frame was read, so the opacity belongs to the last one noted.
        // Groups of other tracks must not touch it.
        if (group.block.value().track_number == track && !additions.empty() && !movie.frames.empty()) {
            const std::vector<std::uint8_t>& data = additions.front().value().data.value();
            movie.frames.back().alpha.assign(reinterpret_cast<const char*>(data.data()), data.size());
        }
        return Status(Status::kOkCompleted);
    }

private:
    // Skipped blocks do not reach `OnFrame`. Until a track is chosen, `track` is empty and equals
    // no number, so blocks before it are skipped too.
    Status Choose(const webm::Block& block, webm::Action* action) const {
        *action = block.track_number == track ? webm::Action::kRead : webm::Action::kSkip;
        return Status(Status::kOkCompleted);
    }

    std::string_view bytes;
    MovieFile& movie;
    std::optional<std::uint64_t> track;
};

} // namespace

std::expected<std::shared_ptr<const MovieFile>, std::string> MovieFile::Decode(const AssetFile& file) {
    MovieFile movie{.path = file.path, .storage = file.storage};
    ViewReader reader(file.bytes);
    FrameCollector collector(file.bytes, movie);
    // Only a parse that reaches the proper end counts; a partial one means that bytes are lacking.
    if (!webm::WebmParser().Feed(&collector, &reader).completed_ok())
        return std::unexpected("the movie is cut short or no WebM file");
    if (movie.frames.empty() || movie.width == 0 || movie.height == 0 || !(movie.rate > 0 && movie.rate <= highestRate))
        return std::unexpected(fmt::format(
            "the movie has no VP9 pictures of up to {} pixels at a fixed rate of up to {}", mostPixels, highestRate));
    // The limit holds for colour and opacity separately, not for their sum.
    if (std::ranges::any_of(movie.frames, [](const Frame& frame) {
            return std::max(frame.color.size(), frame.alpha.size()) > largestFrame;
        }))
        return std::unexpected(fmt::format("the movie has pictures of more than {} bytes", largestFrame));
    // Moving the film leaves its views valid, as they point into the file's bytes and not into the
    // film.
    return std::make_shared<const MovieFile>(std::move(movie));
}

} // namespace orvane
