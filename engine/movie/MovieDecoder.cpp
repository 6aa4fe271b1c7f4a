/*
 * Decodes the VP9 frames of a film, colour and opacity, and joins them into one bitmap with
 * premultiplied colours. `Picture` feeds the stored frames in order to two `Stream`s, as a frame
 * may build on those before it, and `ToBitmap` converts only the last one reached. A `Stream`
 * wraps one codec, lends it memory of limited size and refuses images that do not match the film.
 * Those images belong to the codec and last until its next call, so they are converted before
 * `Picture` returns.
 */
#include "engine/movie/MovieDecoder.h"

#include "engine/draw/FreshPixels.h"

#include <fmt/format.h>
#include <vpx/vp8dx.h>
#include <vpx/vpx_decoder.h>

#include <algorithm>
#include <deque>

namespace orvane {
namespace {

// BT.709 in limited range, in 64ths, so that every sum fits 16 bits and the compiler can take eight pixels at a time.
constexpr int fractionBits = 6;
// Luma is stretched by 255/219, which is 74.5 in 64ths; doubled, it is the whole number 149.
constexpr int lumaGainTwice = 149, redByV = 115, greenByU = 14, greenByV = 34, blueByU = 135;

// These loops touch every pixel of every frame; checked by a sanitizer they would dominate each test.
[[clang::no_sanitize("address", "undefined")]] void ConvertRow(const std::uint8_t* __restrict y,
                                                               const std::uint8_t* __restrict u,
                                                               const std::uint8_t* __restrict v, int width,
                                                               std::uint8_t* __restrict out) {
    for (int x = 0; x < width; ++x) {
        // Halved, as bright blue would not fit otherwise.
        const auto luma = std::int16_t((std::uint16_t(y[x] * lumaGainTwice) >> 2) - 4 * lumaGainTwice + 16);
        // Colour samples are centred on 128, so a grey pixel has 0 in both and its three channels
        // equal its luma.
        const auto blue = std::int16_t(u[x] - 128);
        const auto red = std::int16_t(v[x] - 128);
        const std::int16_t parts[] = {std::int16_t(red * redByV), std::int16_t(-blue * greenByU - red * greenByV),
                                      std::int16_t(blue * blueByU)};
        for (int channel = 0; channel < 3; ++channel) {
            // For white, Y = 235: 235 * 149 >> 2 is 8753, less 596 plus 16 is 8173, and 8173 >> 5
            // is 255. At Y = 255 and U = 255 the halved sum for blue is 8918 + 8572 = 17490;
            // unhalved it would be near 35,000, above the 32,767 that fit.
            const auto value = std::int16_t(std::int16_t(luma + (parts[channel] >> 1)) >> (fractionBits - 1));
            out[4 * x + channel] = value < 0 ? 0 : value > 255 ? 255 : value;
        }
        out[4 * x + 3] = 255;
    }
}

// Writes twice `count` values, so `out` needs that much room.
[[clang::no_sanitize("address", "undefined")]] void Widen(const std::uint8_t* __restrict samples, int count,
                                                          std::uint8_t* __restrict out) {
    for (int x = 0; x < count; ++x) out[2 * x] = out[2 * x + 1] = samples[x];
}

// Adding 255 before the shift makes the ends exact: opacity 255 keeps each value, as (255 * 255 +
// 255) >> 8 is 255, and opacity 0 gives 0. The fourth byte must be 255 beforehand, so that it
// becomes the opacity itself.
[[clang::no_sanitize("address", "undefined")]] void Premultiply(const std::uint8_t* __restrict opacity, int width,
                                                                std::uint8_t* __restrict out) {
    for (int x = 0; x < width; ++x)
        for (int channel = 0; channel < 4; ++channel)
            out[4 * x + channel] = std::uint16_t(out[4 * x + channel] * opacity[x] + 255) >> 8;
}

// A frame full of noise takes longer for its bytes than for its pixels.
float PixelsFor(const MovieFile::Frame& frame, const MovieFile& movie) {
    // A frame of 640 by 360 pixels counts 230,400; 20,000 bytes of data add another 200,000.
    constexpr float pixelsForAByte = 10;
    return movie.width * movie.height + pixelsForAByte * (frame.color.size() + frame.alpha.size());
}

Bitmap ToBitmap(const vpx_image& color, const vpx_image* alpha) {
    const auto row = [](const vpx_image& image, int plane, int y) {
        return image.planes[plane] + std::ptrdiff_t(y) * image.stride[plane];
    };
    Bitmap bitmap(color.d_w, color.d_h);
    const int samples = (bitmap.Width() + 1) / 2; // Of colour, one for two by two pixels.
    // A width of 5 has 3 samples, which widen to 6 values; the last stays unused.
    std::vector<std::uint8_t> u(2 * samples), v(2 * samples);
    for (int y = 0; y < bitmap.Height(); ++y) {
        // Two rows of pixels share one row of colour samples, so the odd row finds it still
        // widened from the row above.
        if (y % 2 == 0) {
            Widen(row(color, VPX_PLANE_U, y / 2), samples, u.data());
            Widen(row(color, VPX_PLANE_V, y / 2), samples, v.data());
        }
        ConvertRow(row(color, VPX_PLANE_Y, y), u.data(), v.data(), bitmap.Width(), bitmap.Row(y));
        if (alpha) Premultiply(row(*alpha, VPX_PLANE_Y, y), bitmap.Width(), bitmap.Row(y));
    }
    return bitmap;
}

} // namespace

class MovieDecoder::Stream {
public:
    Stream() {
        vpx_codec_dec_init(&codec, vpx_codec_vp9_dx(), nullptr, 0);
        // The codec keeps `this` for its callbacks, so a `Stream` must stay at its address;
        // `MovieDecoder` holds it by pointer.
        vpx_codec_set_frame_buffer_functions(&codec, TakeBuffer, ReturnBuffer, this);
    }
    // Runs before the members are destroyed, so the codec can still give its buffers back.
    ~Stream() { vpx_codec_destroy(&codec); }

    // Valid until the next call. Null unless the frame gives a picture of the kind that the film announced.
    const vpx_image* Decode(std::string_view frame, const MovieFile& film) {
        constexpr int mostBorder = 512;
        // Three bytes a pixel are twice what I420 needs. For 640 by 360 the limit is 3 * 1152 *
        // 872 = 3,013,632 bytes.
        largestBuffer = std::size_t(3) * (film.width + mostBorder) * (film.height + mostBorder);
        const auto* bytes = reinterpret_cast<const std::uint8_t*>(frame.data());
        vpx_codec_stream_info_t facts{.sz = sizeof facts};
        vpx_codec_peek_stream_info(vpx_codec_vp9_dx(), bytes, frame.size(), &facts); // Most frames name no size.
        // A frame that names no size leaves zeros here and passes; `TakeBuffer` still checks the
        // memory that it asks for.
        metTooLarge = int(facts.w) > film.width || int(facts.h) > film.height;
        if (metTooLarge || frame.empty() || vpx_codec_decode(&codec, bytes, frame.size(), nullptr, 0) != VPX_CODEC_OK)
            return nullptr;
        vpx_codec_iter_t first = nullptr;
        const vpx_image* image = vpx_codec_get_frame(&codec, &first);
        // `ToBitmap` reads 8-bit planes with halved colour, and walks the opacity by the size of
        // the colour image, so format and size must match exactly.
        const bool fits =
            image && image->fmt == VPX_IMG_FMT_I420 && int(image->d_w) == film.width && int(image->d_h) == film.height;
        return fits ? image : nullptr;
    }

    // Whether the last frame, or one hidden behind it, is larger than the film.
    bool MetTooLarge() const { return metTooLarge; }

private:
    struct Buffer {
        std::vector<std::uint8_t> bytes;
        bool taken = false;
    };

    static int TakeBuffer(void* self, std::size_t size, vpx_codec_frame_buffer_t* taken) {
        Stream& stream = *static_cast<Stream*>(self);
        stream.metTooLarge = size > stream.largestBuffer;
        // The refusal makes the decoding fail, and the flag tells `Picture` why.
        if (stream.metTooLarge) return -1;
        const auto free = std::ranges::find(stream.buffers, false, &Buffer::taken);
        Buffer& buffer = free == stream.buffers.end() ? stream.buffers.emplace_back() : *free;
        // Only a buffer that the codec has given back, or a new one, gets here, so its bytes may
        // move.
        if (buffer.bytes.size() < size) buffer.bytes.assign(size, 0);
        buffer.taken = true;
        *taken = {buffer.bytes.data(), buffer.bytes.size(), &buffer};
        return 0;
    }
    static int ReturnBuffer(void*, vpx_codec_frame_buffer_t* returned) {
        if (returned->priv) static_cast<Buffer*>(returned->priv)->taken = false;
        return 0;
    }

    vpx_codec_ctx_t codec{};
    std::deque<Buffer> buffers; // The codec holds their addresses.
    std::size_t largestBuffer = 0;
    bool metTooLarge = false;
};

MovieDecoder::MovieDecoder() : color(std::make_unique<Stream>()), alpha(std::make_unique<Stream>()) {}

MovieDecoder::~MovieDecoder() = default;

std::expected<std::optional<Bitmap>, std::string> MovieDecoder::Picture(const std::shared_ptr<const MovieFile>& wanted,
                                                                        int frame) {
    // After frame 9, `nextFrame` is 10: asking for 10 decodes one frame, asking for 9 again starts
    // over from 0. Callers therefore ask `IsAt` first.
    if (movie != wanted || frame < nextFrame) nextFrame = 0;
    movie = wanted;
    const vpx_image* colors = nullptr;
    const vpx_image* opacity = nullptr;
    for (; nextFrame <= frame; ++nextFrame) {
        const MovieFile::Frame& stored = movie->frames.at(nextFrame);
        // `nextFrame` is not advanced, so the next call goes on with this same frame.
        if (!FreshPixels::Take(PixelsFor(stored, *movie))) break;
        colors = color->Decode(stored.color, *movie);
        opacity = stored.alpha.empty() ? nullptr : alpha->Decode(stored.alpha, *movie);
        if (!colors || (!opacity && !stored.alpha.empty())) {
            // Forgetting the film makes `IsAt` false and lets the next call begin at frame 0.
            movie = nullptr;
            const bool tooLarge = color->MetTooLarge() || alpha->MetTooLarge();
            return std::unexpected(fmt::format("{}: frame {} is {}", wanted->path, nextFrame,
                                               tooLarge ? "larger than the film" : "damaged"));
        }
    }
    // Nothing was decoded in this call; the frames decoded by earlier calls are not lost.
    if (!colors) return std::nullopt;
    return ToBitmap(*colors, opacity);
}

} // namespace orvane
