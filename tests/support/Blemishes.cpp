/*
 * Looks over the drawn scene for what would trouble a player: raw or tiny texts, texts that leave
 * their box, are cut off, covered or pale, missing pictures, and buttons too small or too hidden
 * to hit. One Inspection walks the drawn items in their order, and the index in that order ties
 * together what can be seen, the state it was drawn with and what lies above it. Texts that can be
 * read are collected on the way and compared with each other at the end. The colours come from the
 * given picture, the places from the live scene, so both must show the same frame.
 */
#include "tests/support/Blemishes.h"

#include "engine/draw/Layer.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Tag.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/TapArea.h"
#include "engine/ui/Text.h"
#include "game/framework/tween/TweenBase.h"
#include "game/ui/view/TextFieldScroll.h"
#include "tests/support/Picture.h"
#include "tests/support/Sight.h"
#include "tests/support/TouchMap.h"

#include <fmt/format.h>

#include <cmath>
#include <map>
#include <regex>

namespace orvane::test {
namespace {

constexpr float readable = 0.35f;  // From this visibility on, a player reads a text.
constexpr float smallestText = 18; // Units. On a phone that is two millimetres.
constexpr double palestText = 4;   // Contrast to the ground, of which soft edges take a little.
constexpr float finger = 64;       // Units.
constexpr float tolerance = 2;     // Units that a letter may stick out.

// A text that a player reads.
struct SeenText {
    std::size_t index; // In the draw order.
    const Text* text;
    std::vector<Rect> letters;
    // Around all the letters; it grows as Read adds them.
    Rect bounds;

    const Node& Part() const { return text->GetNode(); }
    // Line breaks become spaces, so that each report stays on one line.
    std::string Words() const {
        std::string words = text->GetText();
        std::ranges::replace(words, '\n', ' ');
        return '"' + words + '"';
    }
};

// A world is larger than what its camera shows, and what rises from its figures mingles.
bool IsInWorld(const Node& node) {
    // Begins with the node itself, so a part that carries the camera's scope counts too.
    for (const Node* above = &node; above; above = above->Parent())
        if (const auto scope = above->Get<CameraScope>(); scope && scope->GetCamera()) return true;
    return false;
}

// On its way in or out a part may be small, or pass over others.
bool IsMoving(const Node& node) {
    // Endless tweens do not count, or a part that pulses all the time would never be inspected.
    const auto isMoving = [](const Handle<TweenBase>& tween) { return tween->IsRunning() && !tween->IsEndless(); };
    for (const Node* above = &node; above; above = above->Parent())
        if (std::ranges::any_of(above->GetAll<TweenBase>(), isMoving)) return true;
    return false;
}

// The relative luminance of WCAG, from 0 for black to 1 for white. Each channel is first turned
// from sRGB into linear light, as the eye's weights for red, green and blue apply to that.
double Luminance(Color color) {
    const auto light = [](double share) {
        return share <= 0.04 ? share / 12.92 : std::pow((share + 0.055) / 1.055, 2.4);
    };
    return 0.2126 * light(color.r) + 0.7152 * light(color.g) + 0.0722 * light(color.b);
}

// The contrast ratio of WCAG, whichever of the two is lighter: 1 for equal lights, 1.05 / 0.05 =
// 21 for black on white.
double Contrast(double one, double other) {
    return (std::max(one, other) + 0.05) / (std::min(one, other) + 0.05);
}

// Finds what should have been replaced before it was shown: places for values such as {0} or %d,
// keys such as STAGE_NAME or stage_name, leftover tags, words like null and nan, a written-out \n,
// and the limits of a 32-bit integer.
bool IsRaw(const std::string& words) {
    static const std::regex raw(R"(\{[A-Za-z0-9_:.]*\}|%[0-9.]*[dsf]|[A-Z]+_[A-Z0-9_]+|[a-z]+_[a-z0-9_]+)"
                                R"(|</[a-z]+>|<[a-z]+=|\b(null|nan|inf|NaN)\b|\\n|-?214748364[78])");
    constexpr std::size_t mostSearched = 5000; // The search needs some stack for each letter.
    return std::regex_search(words.substr(0, mostSearched), raw);
}

// Serves for one run, as Run gives its list away. It keeps a reference to the picture, which must
// outlive it.
class Inspection {
public:
    explicit Inspection(const Snapshot& picture) : picture(picture) {}

    std::vector<std::string> Run() {
        for (std::size_t index = 0; index < sight.Items().size(); ++index) {
            const Drawable& drawable = *sight.Items()[index].drawable;
            // Moving parts and those under an "AsMeant" tag are not inspected themselves, and
            // CheckCover does not blame them for hiding a text either.
            if (IsMeant(drawable.GetNode()) || IsMoving(drawable.GetNode())) continue;
            if (const auto* text = dynamic_cast<const Text*>(&drawable)) Read(index, *text);
            if (const auto* image = dynamic_cast<const Image*>(&drawable)) LookAt(index, *image);
            if (const auto* button = dynamic_cast<const TapArea*>(&drawable)) Feel(index, *button);
        }
        // Needs the complete list, so it follows the loop. Texts were added in draw order, so of
        // each pair the later one lies above, and each pair comes up once.
        for (std::size_t above = 0; above < texts.size(); ++above)
            for (std::size_t below = 0; below < above; ++below) Compare(texts[below], texts[above]);
        return std::move(blemishes);
    }

private:
    bool IsMeant(const Node& node) const {
        return std::ranges::any_of(meant, [&](const Handle<Node>& part) { return node.IsInside(*part); });
    }

    template <class... Args>
    void Report(const Node& part, fmt::format_string<const Args&...> what, const Args&... arguments) {
        blemishes.push_back(part.Path() + ' ' + fmt::format(what, arguments...));
    }

    void Read(std::size_t index, const Text& text) {
        SeenText seen{index, &text, sight.Pieces(index), {}};
        // The pieces are trimmed by the outline and one unit more, so that soft edges touch
        // nothing. With an outline of 2, a piece 20 wide keeps 20 - 2 * 3 = 14.
        const float edge = text.Style().outline + 1;
        for (Rect& letter : seen.letters) letter = {letter.min + Vec2{edge, edge}, letter.max - Vec2{edge, edge}};
        // What the trimming used up, such as a very narrow piece, has no inside left to look at.
        std::erase_if(seen.letters, [](const Rect& letter) { return letter.IsEmpty(); });
        // One letter whose middle can be read is enough for the whole text to count. A text
        // without letters ends here as well.
        if (std::ranges::none_of(seen.letters, [&](const Rect& letter) { return IsRead(index, letter.Center()); }))
            return;

        for (const Rect& letter : seen.letters) seen.bounds = Around(seen.bounds, letter);
        if (IsRaw(text.GetText())) Report(seen.Part(), "reads {}", seen.Words());
        // A text in a world may be cut off or crossed by figures, so its place, cover and contrast
        // are left alone. It is still collected, because a text above it may hide it.
        if (!IsInWorld(seen.Part())) {
            CheckPlace(seen);
            CheckCover(seen);
            CheckContrast(seen);
        }
        // Comes last, since the text is moved away here.
        texts.push_back(std::move(seen));
    }

    bool IsRead(std::size_t index, Vec2 point) const { return sight.Visibility(index, point) > readable; }

    void CheckPlace(const SeenText& seen) {
        const Node& part = seen.Part();
        const DrawState& state = sight.Items()[seen.index].state;
        const TextStyle& style = seen.text->Style();
        // The size after layout, which may differ from the style's, times the vertical scale on
        // the canvas: 24 units at half scale are 12, and that is reported.
        const float size =
            TextLayout(seen.text->GetMarkup(), style, part.Size()).FontSize() * state.toCanvas.yAxis.Length();
        if (size < smallestText - 0.1f) Report(part, "is too small to read, at {:.0f} units: {}", size, seen.Words());

        const Rect box = state.toCanvas.Bounds(part.LocalRect());
        // Slanted letters lean out to the right by about a fifth of their size, so at 30 units the
        // right side is granted 6 more.
        const float slant = style.italic ? size * 0.2f : 0;
        // The greater overhang of the two sides; negative when the text lies inside its box.
        const float wide = std::max(box.min.x - seen.bounds.min.x, seen.bounds.max.x - slant - box.max.x);
        const float high = std::max(box.min.y - seen.bounds.min.y, seen.bounds.max.y - box.max.y);
        // A box without width sets no limit to the line, and the same goes for the height below.
        if (part.Size().x > 0 && wide > tolerance)
            Report(part, "is {:.0f} units wider than its box: {}", wide, seen.Words());
        if (part.Size().y > 0 && high > tolerance)
            Report(part, "is {:.0f} units higher than its box: {}", high, seen.Words());
        CheckClip(seen, state.clip);
    }

    // The ground is what most of the picture behind the letters shows; the ink is what differs most from it. On a busy
    // ground that says too much, never too little. A text with an edge of its own or with colours of its own is let
    // pass.
    void CheckContrast(const SeenText& seen) {
        const Handle<TapArea> button = seen.Part().GetAbove<TapArea>();
        // A button that is switched off is pale on purpose, and under a veil the picture does not
        // show the text's own colours.
        const bool isDimmed = (button && !button->IsInteractable()) || IsVeiled(seen);
        if (isDimmed || seen.text->Style().outline > 0 || seen.text->GetMarkup().Source().contains("<color=")) return;
        std::map<int, int> grounds;
        std::vector<double> lights;
        for (const Rect& letter : seen.letters) {
            for (float y = letter.min.y; y < letter.max.y; ++y) {
                for (float x = letter.min.x; x < letter.max.x; ++x) {
                    lights.push_back(Luminance(picture.At({x, y})));
                    // Counts the lights in steps of 1/200, so nearly equal shades of one ground
                    // fall together: 0.502 goes to step 100.
                    ++grounds[int(lights.back() * 200)];
                }
            }
        }
        if (lights.empty()) return;
        const auto most = std::ranges::max_element(grounds, {}, [](const auto& ground) { return ground.second; });
        // The middle of the fullest step: for step 100 it is 100.5 / 200 = 0.5025.
        const double ground = (most->first + 0.5) / 200;
        std::ranges::sort(lights, {}, [&](double light) { return Contrast(light, ground); });
        // Takes the ink from just below the top, so that a few stray points do not save a pale
        // text: of 1000 points it is number 980, counted from 0, and the 19 beyond it are passed
        // over.
        const double contrast = Contrast(lights[lights.size() * 98 / 100], ground);
        if (contrast < palestText) Report(seen.Part(), "has a contrast of {:.1f}: {}", contrast, seen.Words());
    }

    bool IsVeiled(const SeenText& seen) const {
        // One letter that is not fully visible is enough, since its points would be mixed with
        // something else.
        return std::ranges::any_of(
            seen.letters, [&](const Rect& letter) { return sight.Visibility(seen.index, letter.Center()) < 0.99f; });
    }

    // What a list or a marquee cuts off comes by and by.
    void CheckClip(const SeenText& seen, const Rect& clip) {
        if (seen.Part().GetAbove<TextFieldScroll>()) return;
        // A list excuses a cut at the top or bottom whichever way it scrolls, but a cut at the
        // sides just when it scrolls sideways.
        const Handle<ScrollArea> area = seen.Part().GetAbove<ScrollArea>();
        const bool isCutAside = seen.bounds.min.x < clip.min.x - 1 || seen.bounds.max.x > clip.max.x + 1;
        const bool isCutAcross = seen.bounds.min.y < clip.min.y - 1 || seen.bounds.max.y > clip.max.y + 1;
        if ((isCutAside && !(area && area->IsHorizontal())) || (isCutAcross && !area))
            Report(seen.Part(), "is cut off: {}", seen.Words());
    }

    // Of a text that is hidden in part, the rest was meant to be read. What a list has scrolled under its frame comes
    // back.
    void CheckCover(const SeenText& seen) {
        const Handle<ScrollArea> area = seen.Part().GetAbove<ScrollArea>();
        for (const Rect& letter : seen.letters) {
            // Looks left, right, above and below the middle, so a cover over one half of a letter
            // is found. In a letter of 20 x 40 the points are (5, 20), (15, 20), (10, 10) and (10,
            // 30) from its corner.
            for (const Vec2 share : {Vec2{0.25f, 0.5f}, {0.75f, 0.5f}, {0.5f, 0.25f}, {0.5f, 0.75f}}) {
                const Vec2 point = letter.min + letter.Size() * share;
                const Drawable* cover = sight.CoverAt(seen.index, point);
                if (!cover || IsUnderSheet(seen.index, point)) continue;
                const Node& picture = cover->GetNode();
                // For a text in a list, just covers from inside that list count; the others may be
                // the frame under which it was scrolled.
                if (IsMeant(picture) || IsMoving(picture) || (area && !picture.IsInside(area->GetNode()))) continue;
                // Reported under the path of the cover, not of the text, and the first one found
                // ends the search.
                return Report(picture, "hides a part of {} {}", seen.Part().Path(), seen.Words());
            }
        }
    }

    void Compare(const SeenText& below, const SeenText& above) {
        // Comparing the bounds first spares most pairs the walk over their letters. A text in a
        // world that lies above another is let pass.
        if (below.bounds.Intersection(above.bounds).IsEmpty() || IsInWorld(above.Part())) return;
        for (const Rect& letter : below.letters) {
            for (const Rect& other : above.letters) {
                const Rect common = letter.Intersection(other);
                // The letters must share more than a touch, in both directions, and be readable at
                // that very spot: a text that is fully hidden by the upper one does not clash with
                // it.
                if (common.Width() > tolerance && common.Height() > tolerance && IsRead(below.index, common.Center()) &&
                    IsRead(above.index, common.Center()))
                    return Report(above.Part(), "{} lies over {} {}", above.Words(), below.Part().Path(),
                                  below.Words());
            }
        }
    }

    void LookAt(std::size_t index, const Image& image) {
        const Rect place = sight.Items()[index].state.toCanvas.Bounds(image.GetNode().LocalRect());
        const bool isPlaceholder = image.GetSprite() && image.GetSprite()->IsPlaceholder();
        // A white rectangle is a picture that nobody has set, unless it is a thin line or a flash.
        const bool isBlank = !image.GetSprite() && image.GetColor() == Color{} &&
                             std::min(place.Width(), place.Height()) > 20 && place.Width() < canvasSize.x / 2;
        // Just the middle is tested, so a picture that is hidden or faded there is not reported.
        if ((isPlaceholder || isBlank) && IsRead(index, place.Center())) Report(image.GetNode(), "lacks its picture");
    }

    void Feel(std::size_t index, const TapArea& button) {
        const Node& part = button.GetNode();
        const DrawState& state = sight.Items()[index].state;
        const TouchMap::Reach* reach = touches.Of(part);
        // Buttons that do nothing, have no reach on the touch map or are nearly transparent are no
        // targets for a finger.
        if (!button.IsInteractable() || !reach || state.opacity < readable) return;
        // What a list has scrolled half away can be scrolled back.
        const Rect whole = state.toCanvas.Bounds(part.LocalRect());
        // In a list, a button is judged only while the clip leaves it whole.
        if (part.GetAbove<ScrollArea>() && whole.Intersection(state.clip) != whole) return;

        const Vec2 size = reach->whole.Size();
        // Goes by the area that takes the touch, which may differ from the picture. The half unit
        // is for rounding, and the return keeps a small button from being reported twice.
        if (std::min(size.x, size.y) < finger - 0.5f)
            return Report(part, "is smaller than a finger: {:.0f} x {:.0f} units", size.x, size.y);
        // An empty rectangle is taken as zero by zero, so that the report does not show a size
        // without sense.
        const Vec2 free = reach->free.IsEmpty() ? Vec2{} : reach->free.Size();
        // One cell less than a finger still passes: 56 free units are enough, 48 are reported.
        if (std::min(free.x, free.y) < finger - 8 && !IsUnderSheet(index, reach->whole.Center())) // Cells are 8 wide.
            Report(part, "is covered but for {:.0f} x {:.0f} units", free.x, free.y);
    }

    // A dialog and its shade cover what is below on purpose.
    bool IsUnderSheet(std::size_t index, Vec2 point) const {
        const auto isSheet = [&](const DrawItem& item) {
            const Rect place = item.state.toCanvas.Bounds(item.drawable->GetNode().LocalRect());
            // A sheet must catch touches, lie over the point and fill more than a quarter of the
            // canvas, so that a mere button or label on top is not taken for a dialog.
            return item.drawable->CatchesTouches() && place.Contains(point) &&
                   place.Width() * place.Height() > canvasSize.x * canvasSize.y / 4;
        };
        // Starts one past the item itself, since what was drawn earlier lies below it.
        return std::any_of(sight.Items().begin() + std::ptrdiff_t(index) + 1, sight.Items().end(), isSheet);
    }

    const Snapshot& picture;
    // Must stay above the touch map, which is built from its items: members are initialised in the
    // order of their declaration.
    const Sight sight;
    const TouchMap touches{sight.Items()};
    const std::vector<Handle<Node>> meant = Tag::FindActive("AsMeant");
    std::vector<SeenText> texts;
    std::vector<std::string> blemishes;
};

} // namespace

std::vector<std::string> FindBlemishes(const Snapshot& picture) {
    return Inspection(picture).Run();
}

} // namespace orvane::test
