#include "game/waiting/storage/LenientJson.h"

#include "engine/base/Ascii.h"
#include "engine/base/Parsing.h"
#include "engine/base/Utf8.h"

namespace orvane {
namespace {

// What follows a backslash, and what it stands for.
constexpr std::string_view escapeLetters = "\"\\bfnrt";
constexpr std::string_view escapedCharacters = "\"\\\b\f\n\r\t";

constexpr char32_t highSurrogates = 0xD800;
constexpr char32_t lowSurrogates = 0xDC00;
constexpr char32_t surrogateCount = 0x400; // Of each of the two kinds.
constexpr char32_t firstPairedCharacter = 0x10000;

class Reader {
public:
    Reader(std::string_view text, bool useFloat) : rest(text), useFloat(useFloat) {}

    JsonValue ReadValue(int depthLeft = 200) {
        SkipSpace();
        if (depthLeft == 0 || rest.empty()) return Fail();
        if (Take('{')) return ReadObject(depthLeft - 1);
        if (Take('[')) return ReadList(depthLeft - 1);
        if (Take('"')) return JsonValue(ReadText());
        if (std::string_view("-0123456789").contains(rest.front())) return ReadNumber();
        if (TakeWord("true")) return JsonValue(true);
        if (TakeWord("false")) return JsonValue(false);
        return TakeWord("null") ? JsonValue() : Fail();
    }

private:
    JsonValue ReadObject(int depthLeft) {
        JsonValue::Object members;
        while (!Take('}')) {
            if (Take(',')) continue;
            if (!Take('"')) return Fail();
            std::string key = ReadText();
            if (!ok || !Take(':')) return Fail();
            JsonValue value = ReadValue(depthLeft);
            if (!ok) return {};

            const auto earlier = std::ranges::find(members, key, &JsonValue::Object::value_type::first);
            if (earlier == members.end())
                members.emplace_back(std::move(key), std::move(value));
            else
                earlier->second = std::move(value);
        }
        return JsonValue(std::move(members));
    }

    JsonValue ReadList(int depthLeft) {
        JsonValue::List elements;
        while (!Take(']')) {
            if (Take(',')) continue;
            elements.push_back(ReadValue(depthLeft));
            if (!ok) return {};
        }
        return JsonValue(std::move(elements));
    }

    // After the opening quote.
    std::string ReadText() {
        std::string text;
        while (ok && !rest.empty()) {
            const char letter = Next();
            if (letter == '"') return text;
            if (letter != '\\')
                text += letter;
            else if (!rest.empty())
                ReadEscape(text);
        }
        ok = false;
        return "";
    }

    // An unknown one is dropped.
    void ReadEscape(std::string& text) {
        const char32_t letter = utf8::TakeFirst(rest);
        if (letter == 'u')
            utf8::Append(text, ReadCodePoint());
        else if (letter == '/')
            text += '/';
        else if (letter < 0x80 && escapeLetters.contains(static_cast<char>(letter)))
            text += escapedCharacters[escapeLetters.find(static_cast<char>(letter))];
    }

    char32_t ReadCodePoint() {
        const char32_t unit = ReadUnit();
        if (unit - highSurrogates >= 2 * surrogateCount) return unit;
        if (unit >= lowSurrogates || !rest.starts_with("\\u")) return U'\uFFFD';
        rest.remove_prefix(2);
        const char32_t low = ReadUnit() - lowSurrogates;
        return low < surrogateCount ? firstPairedCharacter + (unit - highSurrogates) * surrogateCount + low : U'\uFFFD';
    }

    char32_t ReadUnit() {
        const auto unit = rest.size() < 4 ? std::nullopt : ParseNumber<std::uint16_t>(rest.substr(0, 4), 16);
        if (unit) rest.remove_prefix(4);
        ok = ok && unit;
        return unit.value_or(0);
    }

    JsonValue ReadNumber() {
        const std::string_view digits = rest.substr(0, rest.find_first_not_of("0123456789+-.eE"));
        rest.remove_prefix(digits.size());
        if (!digits.contains('.')) return JsonValue(Checked(ParseNumber<std::int64_t>(digits)));
        if (useFloat) return JsonValue(static_cast<double>(Checked(ParseNumber<float>(digits))));
        return JsonValue(Checked(ParseNumber<double>(digits)));
    }

    template <class Number> Number Checked(std::optional<Number> number) {
        ok = ok && number;
        return number.value_or(0);
    }

    JsonValue Fail() {
        ok = false;
        return {};
    }

    void SkipSpace() { rest.remove_prefix(std::min(rest.find_first_not_of(" \t\n\r"), rest.size())); }

    char Next() { return std::exchange(rest, rest.substr(1)).front(); }

    bool Take(char mark) {
        SkipSpace();
        return rest.starts_with(mark) && Next();
    }

    bool TakeWord(std::string_view word) {
        if (!ascii::EqualsIgnoringCase(rest.substr(0, word.size()), word)) return false;
        rest.remove_prefix(word.size());
        return true;
    }

    std::string_view rest;
    bool useFloat;
    bool ok = true;
};

class Writer {
public:
    void operator()(std::monostate) { json += "null"; }
    void operator()(bool flag) { json += flag ? "true" : "false"; }
    void operator()(std::int64_t number) { json += std::to_string(number); }

    void operator()(double number) {
        ok = ok && std::isfinite(number);
        json += fmt::format("{:.15G}", number);
    }

    void operator()(const std::string& text) {
        json += '"';
        for (const char32_t character : utf8::Decode(text)) WriteCharacter(character);
        json += '"';
    }

    void operator()(const JsonValue::List& elements) {
        json += '[';
        for (const JsonValue& element : elements) {
            if (&element != &elements.front()) json += ", ";
            std::visit(*this, element.Get());
        }
        json += ']';
    }

    void operator()(const JsonValue::Object& members) {
        json += '{';
        for (const auto& member : members) {
            if (&member != &members.front()) json += ", ";
            (*this)(member.first);
            json += ':';
            std::visit(*this, member.second.Get());
        }
        json += '}';
    }

    std::string json;
    bool ok = true;

private:
    void WriteCharacter(char32_t character) {
        if (character < 0x80 && escapedCharacters.contains(static_cast<char>(character))) {
            json += {'\\', escapeLetters[escapedCharacters.find(static_cast<char>(character))]};
        } else if (character >= ' ' && character <= '~') {
            json += static_cast<char>(character);
        } else if (character < firstPairedCharacter) {
            json += fmt::format("\\u{:04x}", static_cast<unsigned>(character));
        } else {
            WriteCharacter(highSurrogates + (character - firstPairedCharacter) / surrogateCount);
            WriteCharacter(lowSurrogates + character % surrogateCount);
        }
    }
};

} // namespace

JsonValue LenientJson::Decode(std::string_view text, bool useFloat) {
    return Reader(text, useFloat).ReadValue();
}

std::optional<std::string> LenientJson::Encode(const JsonValue::Object& table) {
    Writer writer;
    writer(table);
    return writer.ok ? std::optional(std::move(writer.json)) : std::nullopt;
}

} // namespace orvane
