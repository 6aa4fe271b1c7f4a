#pragma once

#include <fmt/format.h>

#include <string>
#include <variant>
#include <vector>

namespace orvane::kernel {

// The form fields and the query of a request. Both keep the order in which they were added.
class HttpParameter {
public:
    using Value = std::variant<int, std::string>;
    struct Field {
        std::string name;
        Value value;
    };
    using Form = std::vector<Field>;

    // Throws when the form has that field already.
    void SetForm(std::string name, Value value);
    void SetForm(Form fields) { form = std::move(fields); }
    // Changes a field, if the form has it.
    void ReplaceField(std::string_view name, Value value);
    // The request as a JSON document. It is only kept: the form and the query are what is sent.
    void SetJson(std::string text) { json = std::move(text); }

    // Replaces an earlier value of that name.
    void AddQueryString(std::string name, std::string value);
    template <class T> void AddQueryString(std::string name, const T& value) {
        AddQueryString(std::move(name), fmt::to_string(value));
    }

    // "?a=1&b=2", or nothing.
    std::string MakeQueryString() const;
    // The URL-encoded body.
    std::string MakeForm() const;
    const std::string& MakeJson() const { return json; }
    std::vector<std::uint8_t> MakeBytes() const { return {json.begin(), json.end()}; }

private:
    Form form;
    Form query;
    std::string json;
};

} // namespace orvane::kernel
