#pragma once

#include "engine/base/Shared.h"

#include <array>
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace orvane {

class JsonValue;
struct Shape;

// One member of a record.
struct Field {
    std::string_view name;
    std::size_t offset;
    const Shape* shape;
};

// What a type looks like to code that fills or writes values without knowing their type. Readers and writers walk
// these tables, so a new record costs a table, not a parser of its own.
struct Shape {
    enum class Kind : std::uint8_t { Flag, Signed, Unsigned, Real, Text, Any, Record, List, Optional, Map };
    using EntryVisitor = std::function<void(std::string_view key, const void* element)>;

    Kind kind;
    std::size_t size; // In bytes.

    std::span<const Field> (*fields)() = nullptr; // Of a record, in the order of their declaration.

    // A list's elements lie side by side. An optional value is a list of at most one.
    const Shape* element = nullptr;
    // Replaces the elements by `count` new ones, or by as many as fit.
    std::span<std::byte> (*reset)(void* list, std::size_t count) = nullptr;
    std::span<const std::byte> (*elements)(const void* list) = nullptr;

    // Of a map from texts to `element`s.
    void* (*entry)(void* map, std::string_view key) = nullptr;
    void (*visitEntries)(const void* map, const EntryVisitor& visit) = nullptr;
};

// Defined in Record.h, which only the source file that instantiates it includes.
template <class Record> std::span<const Field> FieldsOf();

template <class T> struct ShapeOf {
    static consteval Shape Make() {
        using enum Shape::Kind;
        if constexpr (std::is_same_v<T, bool>)
            return {Flag, sizeof(T)};
        else if constexpr (std::is_enum_v<T>)
            return ShapeOf<std::underlying_type_t<T>>::Make();
        else if constexpr (std::is_integral_v<T>)
            return {std::is_signed_v<T> ? Signed : Unsigned, sizeof(T)};
        else if constexpr (std::is_floating_point_v<T>)
            return {Real, sizeof(T)};
        else if constexpr (std::is_same_v<T, std::string>)
            return {Text, sizeof(T)};
        else if constexpr (std::is_same_v<T, JsonValue>)
            return {Any, sizeof(T)};
        else {
            static_assert(std::is_aggregate_v<T>, "A record is a plain struct.");
            return {Record, sizeof(T), &FieldsOf<T>};
        }
    }
};

template <class T> inline constexpr Shape shapeOf = ShapeOf<std::remove_const_t<T>>::Make();

// The shape of a `Holder` of `T`s, which the functions of `Access` reach.
template <class Holder, class T, class Access> consteval Shape HolderShape(Shape::Kind kind) {
    return {.kind = kind,
            .size = sizeof(Holder),
            .element = &shapeOf<T>,
            .reset = [](void* holder, std::size_t count) -> std::span<std::byte> {
                T* first = Access::Reset(*static_cast<Holder*>(holder), count);
                return {reinterpret_cast<std::byte*>(first), count * sizeof(T)};
            },
            .elements = [](const void* holder) -> std::span<const std::byte> {
                const auto& typed = *static_cast<const Holder*>(holder);
                return {reinterpret_cast<const std::byte*>(Access::First(typed)), Access::Count(typed) * sizeof(T)};
            }};
}

template <class T> struct ShapeOf<std::vector<T>> {
    static T* Reset(std::vector<T>& list, std::size_t count) { return (list = std::vector<T>(count)).data(); }
    static const T* First(const std::vector<T>& list) { return list.data(); }
    static std::size_t Count(const std::vector<T>& list) { return list.size(); }
    static consteval Shape Make() { return HolderShape<std::vector<T>, T, ShapeOf>(Shape::Kind::List); }
};

template <class T, std::size_t N> struct ShapeOf<std::array<T, N>> {
    static T* Reset(std::array<T, N>& list, std::size_t& count) {
        if (count > N) count = N;
        return (list = {}).data();
    }
    static const T* First(const std::array<T, N>& list) { return list.data(); }
    static std::size_t Count(const std::array<T, N>&) { return N; }
    static consteval Shape Make() { return HolderShape<std::array<T, N>, T, ShapeOf>(Shape::Kind::List); }
};

template <class T> struct ShapeOf<std::optional<T>> {
    static T* Reset(std::optional<T>& value, std::size_t count) {
        value.reset();
        return count ? &value.emplace() : nullptr;
    }
    static const T* First(const std::optional<T>& value) { return value ? &*value : nullptr; }
    static std::size_t Count(const std::optional<T>& value) { return value.has_value(); }
    static consteval Shape Make() { return HolderShape<std::optional<T>, T, ShapeOf>(Shape::Kind::Optional); }
};

template <class T> struct ShapeOf<Shared<T>> {
    using Writable = std::remove_const_t<T>;
    static Writable* Reset(Shared<T>& value, std::size_t count) {
        auto record = count ? std::make_shared<Writable>() : nullptr;
        Writable* made = record.get();
        value = std::move(record);
        return made;
    }
    static const T* First(const Shared<T>& value) { return value.Get(); }
    static std::size_t Count(const Shared<T>& value) { return bool(value); }
    static consteval Shape Make() { return HolderShape<Shared<T>, Writable, ShapeOf>(Shape::Kind::Optional); }
};

template <class T, class Order> struct ShapeOf<std::map<std::string, T, Order>> {
    using Map = std::map<std::string, T, Order>;
    static void* Entry(void* map, std::string_view key) { return &(*static_cast<Map*>(map))[std::string(key)]; }
    static void Visit(const void* map, const Shape::EntryVisitor& visit) {
        for (const auto& [key, element] : *static_cast<const Map*>(map)) visit(key, &element);
    }
    static consteval Shape Make() {
        return {.kind = Shape::Kind::Map,
                .size = sizeof(Map),
                .element = &shapeOf<T>,
                .entry = Entry,
                .visitEntries = Visit};
    }
};

} // namespace orvane
