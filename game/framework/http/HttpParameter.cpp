/*
 * Builds the query string and the URL-encoded body of a request from lists of named values. The
 * setters look a name up before they add to a list, so fields added one by one have different
 * names, and the two writers walk the lists in order.
 */
#include "game/framework/http/HttpParameter.h"

#include "engine/net/HttpClient.h"

namespace orvane::kernel {
namespace {

// The pointer leads into the vector, so it holds only until a field is added.
HttpParameter::Field* FindField(HttpParameter::Form& fields, std::string_view name) {
    const auto found = std::ranges::find(fields, name, &HttpParameter::Field::name);
    return found == fields.end() ? nullptr : &*found;
}

// A number becomes decimal text first, so 5 and "5" are sent alike.
std::string Escape(const HttpParameter::Value& value) {
    return HttpClient::Escape(std::visit([](const auto& content) { return fmt::to_string(content); }, value));
}

} // namespace

// It throws before the list is touched, so the earlier value stays.
void HttpParameter::SetForm(std::string name, Value value) {
    if (FindField(form, name)) throw std::invalid_argument("The form has a field " + name + " already");
    form.push_back({std::move(name), std::move(value)});
}

void HttpParameter::ReplaceField(std::string_view name, Value value) {
    if (Field* field = FindField(form, name)) field->value = std::move(value);
}

void HttpParameter::AddQueryString(std::string name, std::string value) {
    if (Field* field = FindField(query, name))
        field->value = std::move(value);
    else
        query.push_back({std::move(name), std::move(value)});
}

std::string HttpParameter::MakeQueryString() const {
    std::string text;
    for (const auto& [name, value] : query) text += (text.empty() ? "?" : "&") + name + "=" + Escape(value);
    return text;
}

std::string HttpParameter::MakeForm() const {
    std::string text;
    for (const auto& [name, value] : form) text += (text.empty() ? "" : "&") + Escape(name) + "=" + Escape(value);
    return text;
}

} // namespace orvane::kernel
