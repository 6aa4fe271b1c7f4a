/*
 * Edits one line of text, kept as code points with a caret that counts them from 0 to the length.
 * BeginEditing takes the shared focus and turns updates on; each update then passes the keystrokes
 * through Apply, Insert and Accepted. ReportIfChanged redraws the line and tells the listeners.
 * Text still being composed stays out of the stored characters: Show merges it into the label, and
 * EndEditing inserts it for good.
 */
#include "engine/ui/InputField.h"

#include "engine/base/Ascii.h"
#include "engine/base/Clock.h"
#include "engine/base/Services.h"
#include "engine/base/Utf8.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Clip.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/scene/ElementType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace orvane {

namespace {

const auto inputFieldElement = ElementType::Part<InputField>("InputField");

constexpr float sideMargin = 18;
constexpr float markWidth = 2;
constexpr double blinkSeconds = 1;
constexpr Color defaultColor = Color::FromHex(0x323C46);
constexpr float placeholderAlpha = 0.7f;

// There is one keyboard, so one field is edited at a time.
struct Focus {
    Handle<InputField> field;
};

// A Japanese input method gives "５" for the key 5.
char32_t HalfWidth(char32_t character) {
    // The full-width forms lie in the same order as ASCII from '!' to '~', so a shift is enough:
    // '５' is 20 places after '！', and 20 places after '!' is '5'.
    return character >= U'！' && character <= U'～' ? character - U'！' + '!' : character;
}

Text& AddText(Node& parent, std::string name) {
    Node& node = parent.AddChild(std::move(name));
    node.SetPlacement(Placement::Filling());
    Text& text = node.Add<Text>();
    text.SetAlign(TextAlign::Left);
    return text;
}

Node& AddMark(Node& parent, std::string name) {
    Node& node = parent.AddChild(std::move(name));
    node.Add<Image>().SetCatchesTouches(false);
    node.SetActive(false);
    return node;
}

void Cover(Node& mark, const Rect& rect, Color color) {
    mark.SetSize(rect.Size());
    mark.SetLocalPosition(rect.Center());
    mark.Get<Image>()->SetColor(color);
}

} // namespace

std::string InputField::GetText() const {
    return utf8::Encode(characters);
}

void InputField::SetText(std::string_view value) {
    // The old text is kept for the comparison, so setting the same text again does not fire
    // Changed.
    const std::u32string before = std::exchange(characters, {});
    caret = 0;
    Insert(value);
    ReportIfChanged(before);
}

void InputField::SetPlaceholder(std::string_view value) {
    if (placeholder) placeholder->SetText(value);
}

void InputField::SetCharacterLimit(int units) {
    limit = units;
    // Inserting the text anew cuts it to the new limit and leaves the caret at its end.
    SetText(GetText());
}

// Editing

void InputField::BeginEditing() {
    if (editing || !IsActive() || !IsInteractable()) return;
    // The former holder may be this very field or one that has long finished; EndEditing returns
    // at once for both.
    if (const Handle<InputField> former = std::exchange(Service<Focus>().field, this)) former->EndEditing();
    editing = true;
    caret = characters.size();
    blinkStart = Clock::RealTime();
    SetUpdating(true);
    Show();
}

void InputField::EndEditing() {
    if (!editing) return;
    // What the player sees is what they typed, whether or not they have confirmed it.
    const std::u32string before = characters;
    Insert(Input::Composition());
    // Editing is switched off before the signals fire, so the redraw hides the caret and a
    // listener that calls EndEditing again does nothing.
    LeaveTextEntry();
    ReportIfChanged(before);
    EditEnded.Fire(GetText());
}

void InputField::LeaveTextEntry() {
    // Only a field that was being edited gives up the text entry area; an idle one must not take
    // it from the field that has it now.
    if (std::exchange(editing, false)) Input::SetTextEntryArea(std::nullopt);
}

bool InputField::IsTouchedElsewhere() const {
    return std::ranges::any_of(Input::Touches(), [this](const Touch& touch) {
        return touch.phase == TouchPhase::Began && PointerEvents::PressTargetAt(touch.position).Get() != &GetNode();
    });
}

void InputField::Apply(const Keystroke& stroke) {
    // Restarting the blink keeps the caret visible right after a key.
    blinkStart = Clock::RealTime();
    // A stroke that carries text is inserted as text, and its key is not looked at.
    if (!stroke.text.empty()) return Insert(stroke.text);
    if (stroke.withControl && stroke.key == Key{'v'}) return Insert(Platform::ClipboardText());
    switch (stroke.key) {
    case Key::Backspace:
        if (caret > 0) characters.erase(--caret, 1);
        break;
    // With the caret at the end this erases nothing.
    case Key::Delete: characters.erase(caret, 1); break;
    case Key::Left: caret -= caret > 0; break;
    case Key::Right: caret += caret < characters.size(); break;
    case Key::Home: caret = 0; break;
    case Key::End: caret = characters.size(); break;
    case Key::Enter:
    case Key::Escape: EndEditing(); break;
    default: break;
    }
}

void InputField::Insert(std::string_view typed) {
    // The limit counts UTF-16 units, not characters. With a limit of 3 and "ab" present, an emoji
    // outside the basic plane would make 4, so it is refused whole, together with all that follows
    // it. A character that is merely not accepted is skipped, and the rest goes on.
    std::size_t units = utf8::Utf16Length(GetText());
    for (const char32_t offered : utf8::Decode(typed)) {
        const char32_t character = Accepted(offered);
        if (!character) continue;
        units += character > 0xFFFF ? 2 : 1;
        if (limit > 0 && units > static_cast<std::size_t>(limit)) return;
        characters.insert(caret++, 1, character);
    }
}

char32_t InputField::Accepted(char32_t character) const {
    // Dropping control characters, line breaks among them, keeps pasted text on one line.
    if (character < ' ' || character == 0x7F) return 0;
    if (contentType == ContentType::Integer) {
        character = HalfWidth(character);
        // A minus is taken only at the very start, and nothing may go in front of one that is
        // there: with "-12" and the caret at 0, both "5" and "-" are refused.
        const bool isBeforeSign = caret == 0 && characters.starts_with('-');
        if (isBeforeSign || !(ascii::IsDigit(character) || (character == '-' && caret == 0))) return 0;
    } else if (contentType == ContentType::Alphanumeric) {
        character = HalfWidth(character);
        if (!ascii::IsDigit(character) && !ascii::IsLetter(character)) return 0;
    }
    // The filter comes last, so for integers and alphanumerics it sees the half-width character.
    // What it returns is not checked again.
    return filter ? filter(character) : character;
}

void InputField::ReportIfChanged(const std::u32string& before) {
    // The label is brought up to date first, so listeners to Changed find the new text on show.
    Show();
    if (characters != before) Changed.Fire(GetText());
}

// Showing

void InputField::MakeParts() {
    // Both Read and OnCreate come here; whichever is first builds the parts.
    if (label) return;
    Node& window = GetNode().AddChild("Window");
    window.SetPlacement({.anchorMin = {0, 0}, .anchorMax = {1, 1}, .sizeDelta = {-2 * sideMargin, 0}});
    window.Add<Clip>();
    placeholder = AddText(window, "Placeholder");
    label = AddText(window, "Text");
    label->SetColor(defaultColor);
    // The marks are children of the label's node, so they slide along with a long line.
    caretMark = AddMark(label->GetNode(), "Caret");
    compositionMark = AddMark(label->GetNode(), "Composition");
}

std::string InputField::Shown(std::u32string_view part) const {
    // One star for each code point keeps the label's positions in step with the caret.
    return contentType == ContentType::Password ? std::string(part.size(), '*') : utf8::Encode(part);
}

void InputField::Show() {
    // Text can be set before the parts exist; OnCreate or Read makes them later.
    if (!label) return;
    const std::u32string composition = editing ? utf8::Decode(Input::Composition()) : U"";
    label->SetText(Shown(std::u32string(characters).insert(caret, composition)));
    placeholder->SetColor(label->GetColor().WithAlpha(placeholderAlpha));
    placeholder->SetEnabled(characters.empty() && composition.empty());
    // The caret is visible for the first half of every second since the last key.
    caretMark->SetActive(editing && std::fmod(Clock::RealTime() - blinkStart, blinkSeconds) < blinkSeconds / 2);
    compositionMark->SetActive(!composition.empty());

    // When idle, the line returns to its start. While editing, a caret at x = 170 in a line whose
    // right edge is at 150 moves it by 150 - 2 - 170 = -22; a caret that fits moves it by 0.
    Node& line = label->GetNode();
    if (!editing) return line.SetPosition({});
    const Rect start = label->CaretRect(static_cast<int>(caret));
    const Rect end = label->CaretRect(static_cast<int>(caret + composition.size()));
    Cover(*caretMark, {end.min, end.max + Vec2{markWidth, 0}}, label->GetColor());
    Cover(*compositionMark, {start.min, end.min + Vec2{0, markWidth}}, label->GetColor());
    // A long line slides to the left to keep the caret in view.
    line.SetPosition({std::min(line.LocalRect().max.x - markWidth - end.min.x, 0.f), 0});
    Input::SetTextEntryArea(ViewOf(GetNode()).Bounds(GetNode().WorldRect()));
}

// Life

void InputField::Read(const Attributes& attributes) {
    using enum ContentType;
    TapArea::Read(attributes);
    MakeParts();
    label->SetColor(attributes.GetColor("color", defaultColor));
    label->SetFontSize(attributes.Float("fontSize", label->FontSize()));
    placeholder->SetFontSize(label->FontSize());
    limit = attributes.Int("limit");
    contentType = attributes.Choice(
        "content", {{"any", Any}, {"integer", Integer}, {"alphanumeric", Alphanumeric}, {"password", Password}}, Any);
    SetPlaceholder(attributes.String("placeholder"));
    // The limit and content type must be set by now, as the first text passes through them. Insert
    // is used directly, so Changed does not fire.
    Insert(attributes.String("text"));
}

void InputField::OnCreate() {
    MakeParts();
    Show();
}

void InputField::OnUpdate() {
    if (!editing) return SetUpdating(false);
    for (const Keystroke& stroke : Input::Keystrokes()) {
        // Enter, Escape or a listener may have ended the editing; the remaining strokes are then
        // dropped.
        if (!editing) break;
        const std::u32string before = characters;
        Apply(stroke);
        ReportIfChanged(before);
    }
    if (IsTouchedElsewhere() || !IsInteractable()) EndEditing();
    // Runs in each update while editing, since the blinking and the composition change without a
    // keystroke.
    Show();
}

void InputField::OnDisable() {
    TapArea::OnDisable();
    EndEditing();
}

void InputField::OnDestroy() {
    // Unlike OnDisable, this fires no signals and inserts nothing.
    LeaveTextEntry();
}

void InputField::OnPointerClick(const PointerInfo& pointer) {
    const bool wasEditing = editing;
    BeginEditing();
    // The tap that begins the editing leaves the caret at the end; later taps move it. During a
    // composition it stays put, because the label then holds characters that the stored text
    // lacks.
    if (wasEditing && Input::Composition().empty())
        caret = std::min<std::size_t>(label->IndexAt(pointer.PositionIn(label->GetNode())), characters.size());
    TapArea::OnPointerClick(pointer);
}

} // namespace orvane
