#pragma once

#include "engine/ui/TapArea.h"

#include <string>

namespace orvane {

class Text;
struct Keystroke;

// One line of text that the player types, with the system's input method. A tap begins the editing; Enter, Escape or a
// touch elsewhere ends it, with what is still being converted. What is typed is never read as markup.
class InputField : public TapArea {
public:
    enum class ContentType { Any, Integer, Alphanumeric, Password };
    // Gives the character to insert for a typed one, or 0 to refuse it.
    using Filter = std::function<char32_t(char32_t)>;

    Signal<const std::string&> Changed; // Every change, also one made by code.
    Signal<const std::string&> EditEnded;

    std::string GetText() const;
    // Passes through the limit and the filters as if it were typed.
    void SetText(std::string_view value);
    void SetPlaceholder(std::string_view value);

    // In UTF-16 units; 0 is no limit.
    void SetCharacterLimit(int units);
    void SetFilter(Filter value) { filter = std::move(value); }

    bool IsEditing() const { return editing; }
    void BeginEditing();
    void EndEditing();

    void Read(const Attributes& attributes) override;
    void OnCreate() override;
    void OnUpdate() override;
    void OnDisable() override;
    void OnDestroy() override;
    void OnPointerClick(const PointerInfo& pointer) override;

private:
    void Apply(const Keystroke& stroke);
    void Insert(std::string_view typed);
    char32_t Accepted(char32_t character) const;
    void ReportIfChanged(const std::u32string& before);
    void LeaveTextEntry();
    bool IsTouchedElsewhere() const;
    void MakeParts();
    std::string Shown(std::u32string_view part) const;
    void Show();

    Handle<Text> label;
    Handle<Text> placeholder;
    Handle<Node> caretMark;
    Handle<Node> compositionMark;
    ContentType contentType = ContentType::Any;
    Filter filter;
    int limit = 0;

    std::u32string characters;
    std::size_t caret = 0;
    bool editing = false;
    double blinkStart = 0;
};

} // namespace orvane
