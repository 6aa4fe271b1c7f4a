/*
 * Checks what a text field keeps of typed, composed and pasted input, and when its editing begins
 * and ends. TappedField builds a field and taps it, so a test starts with the field being edited.
 * Input then comes through Type, HitKey and InputFeed, and the tests compare the field's text, the
 * shown Text and the Changed and EditEnded signals. A composition, as from a Japanese input
 * method, is shown before it belongs to the text.
 */
#include "engine/ui/InputField.h"
#include "engine/platform/Platform.h"
#include "engine/ui/Text.h"
#include "tests/support/Content.h"
#include "tests/support/TestWorld.h"
#include "tests/support/Touch.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;

InputField& TappedField(std::string_view attributes) {
    Node& root = Build(fmt::format(R"(<Template name="T"><InputField size="300 60" {}/></Template>)", attributes));
    InputField& field = *root.GetBelow<InputField>();
    Tap(field.GetNode());
    return field;
}

class Typing : public testing::Test {
protected:
    Typing() { MountBuiltinArchives(); }
};

TEST_F(Typing, PassesThroughTheLimitAndTheContentType) {
    // In the second case the rare character takes two of the three places, as in UTF-16, and does
    // not fit after two others. The "a" behind it is dropped too, though it would fit alone. For
    // integers a full-width digit becomes a plain one, a minus counts at the front only, and it
    // takes up one of the five places. The last case loses its line break but keeps its tag as
    // plain text.
    const struct {
        const char* attributes;
        const char* typed;
        const char* kept;
    } cases[] = {
        {R"(limit="3")", "とけいとう", "とけい"},
        {R"(limit="3")", "とけ𠮷a", "とけ"},
        {R"(content="integer" limit="5")", "-1a２-3456", "-1234"},
        {R"(content="alphanumeric")", "aあＢ 1", "aB1"},
        {"", "<b>a\nb", "<b>ab"},
    };
    for (const auto& [attributes, typed, kept] : cases) {
        const InputField& field = TappedField(attributes);
        Type(typed);
        EXPECT_EQ(field.GetText(), kept);
        EXPECT_EQ(field.GetNode().Find<Text>("Text")->GetText(), kept);
    }
}

TEST_F(Typing, ACompositionIsShownAndCountsOnceItIsConfirmed) {
    InputField& field = TappedField(R"(text="大" placeholder="名前")");
    std::vector<std::string> changes;
    field.Changed.Connect(&field, [&](const std::string& text) { changes.push_back(text); });

    InputFeed::Composition("とけい");
    // While a composition is open, these keys belong to it: Backspace must not take away the "大",
    // and Enter must not end the editing.
    HitKey(Key::Backspace);
    HitKey(Key::Enter);
    EXPECT_EQ(field.GetNode().Find<Text>("Text")->GetText(), "大とけい");
    Type("時計");
    // The confirmed text replaces the composition, and the intermediate state was not reported as
    // a change.
    EXPECT_THAT(changes, ElementsAre("大時計"));
    EXPECT_TRUE(field.IsEditing());
}

TEST_F(Typing, ACompositionCountsAsItStandsWhenTheEditingEnds) {
    Node& root = Build(R"(<Template name="T">
        <InputField name="Name" size="300 60" text="山" limit="3"/>
        <InputField name="Id" size="300 60" at="0 100" content="integer"/></Template>)");
    const Handle<InputField> name = root.Find<InputField>("Name");
    std::vector<std::string> heard;
    name->Changed.Connect(&root, [&](const std::string& text) { heard.push_back("changed " + text); });
    name->EditEnded.Connect(&root, [&](const std::string& text) { heard.push_back("ended " + text); });

    Tap(name->GetNode());
    InputFeed::Composition("だとけ");
    // Lets the field take up the composition before the press ends it.
    Step();
    Press(Vec2{0, 100}); // At the press: what it works by its click reads the whole name.
    // The composition is confirmed as it stands and cut to the limit of 3, and the change is told
    // before the end.
    EXPECT_THAT(heard, ElementsAre("changed 山だと", "ended 山だと"));
    Release();
    EXPECT_EQ(Input::Composition(), "");

    InputFeed::Composition("１２3");
    Step();
    // Id has been in editing since the press. Switching it off ends that too, and its composition
    // passes through the content type, which makes the digits plain.
    root.Find("Id")->SetActive(false);
    EXPECT_EQ(root.Find<InputField>("Id")->GetText(), "123");
}

TEST_F(Typing, EditsAtTheCaretAndKeepsItInView) {
    InputField& field = TappedField(R"(text="あいう")");
    // Returning 0 drops the character.
    field.SetFilter([](char32_t character) { return character == 'x' ? 0 : character; });
    // Left and Backspace remove "い", Home and Delete remove "あ". Backspace at the front and Right
    // at the end find nothing to do, so "う" remains with the caret behind it.
    for (const Key key : {Key::Left, Key::Backspace, Key::Home, Key::Backspace, Key::Delete, Key::End, Key::Right})
        HitKey(key);
    Platform::SetClipboardText("1x2");
    InputFeed::KeyDown(Key::Control);
    HitKey(Key{'v'});
    EXPECT_EQ(field.GetText(), "う12");

    Type("ながいながいながいながいながいなまえ");
    // The text is too long for the field, so it has to scroll along with the caret.
    EXPECT_TRUE(field.GetNode().WorldRect().Contains(field.GetNode().Find("Caret")->WorldPosition()));
}

TEST_F(Typing, EndsByEnterOrATouchElsewhereOrWithTheField) {
    InputField& field = TappedField(R"(content="password")");
    std::vector<std::string> ends;
    field.EditEnded.Connect(&field, [&](const std::string& text) { ends.push_back(text); });
    Type("ab");
    EXPECT_EQ(field.GetNode().Find<Text>("Text")->GetText(), "**");
    HitKey(Key::Enter);
    // Enter has ended the editing, so this must not reach the text. The later "c" goes behind the
    // "ab" that was kept.
    Type("ignored");
    Tap(Vec2{});
    Type("c");
    // The field is 300 wide around the centre, so x 500 lies outside it.
    Tap(Vec2{500, 0});
    EXPECT_THAT(ends, ElementsAre("ab", "abc"));

    Tap(Vec2{});
    EXPECT_TRUE(Input::TextEntryArea());
    field.GetNode().Destroy();
    // A field that is destroyed in the midst of editing must not leave its entry area behind.
    EXPECT_FALSE(Input::TextEntryArea());
}

} // namespace
} // namespace orvane::test
