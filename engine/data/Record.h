#pragma once

// Takes a record's fields and their names from the compiler. That costs compile time, so only one source file for each
// record includes this and says, outside of any namespace:
//
//     ORVANE_RECORD(orvane::api::UserWeapon);
//
// Everybody else includes Json.h. Records that are only read as members of another, or only in the file that includes
// this header, need no such line.

#include "engine/data/Json.h"

#include <boost/pfr/core.hpp>

#include <utility>

#define ORVANE_RECORD(...) template std::span<const orvane::Field> orvane::FieldsOf<__VA_ARGS__>()

namespace orvane {
namespace reflection {

template <std::size_t> struct AnyMember {
    template <class T> operator T() const { std::unreachable(); }
    // Otherwise there would be two ways to make a `Shared`.
    template <class T> operator std::shared_ptr<T>() const = delete;
};

template <class Record, std::size_t... I> consteval bool TakesMembers(std::index_sequence<I...>) {
    return requires { Record{AnyMember<I>{}...}; };
}

// PFR's own count searches up to the record's size in bits, which takes most of its time; it can bind 100 at most.
template <class Record, std::size_t Least = 0, std::size_t Most = 100> consteval std::size_t CountMembers() {
    constexpr std::size_t middle = (Least + Most + 1) / 2;
    if constexpr (Least == Most)
        return Least;
    else if constexpr (TakesMembers<Record>(std::make_index_sequence<middle>{}))
        return CountMembers<Record, middle, Most>();
    else
        return CountMembers<Record, Least, middle - 1>();
}

// A record that exists only for the compiler to name its members.
template <class Record> union Specimen {
    constexpr Specimen() : none{} {}
    constexpr ~Specimen() {}
    char none;
    Record value;
};
template <class Record> inline constinit Specimen<Record> specimen;

template <class T> struct Pointer {
    T* to;
};

// "... Members = <Pointer<int>{&specimen.value.id}, Pointer<float>{&specimen.value.rate}>]"
template <auto... Members> const char* Signature() {
    return __PRETTY_FUNCTION__;
}

// Gives each field the name that the signature shows at its place.
std::vector<Field> NameFields(std::span<const Field> fields, std::string_view signature);

template <class Record, std::size_t... I> std::vector<Field> ListFields(std::index_sequence<I...>) {
    namespace pfr = boost::pfr::detail;
    using pfr::sequence_tuple::get;
    static constexpr auto members = pfr::tie_as_tuple(specimen<Record>.value, pfr::size_t_<sizeof...(I)>{});
    const auto* start = reinterpret_cast<const char*>(&specimen<Record>);
    const Field fields[] = {{{},
                             std::size_t(reinterpret_cast<const char*>(&get<I>(members)) - start),
                             &shapeOf<std::remove_cvref_t<decltype(get<I>(members))>>}...};
    return NameFields(fields, Signature<Pointer{&get<I>(members)}...>());
}

} // namespace reflection

template <class Record> std::span<const Field> FieldsOf() {
    if constexpr (std::is_empty_v<Record>) {
        return {};
    } else {
        static const auto fields =
            reflection::ListFields<Record>(std::make_index_sequence<reflection::CountMembers<Record>()>{});
        return fields;
    }
}

} // namespace orvane
