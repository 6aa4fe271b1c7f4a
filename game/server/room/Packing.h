/*
 * Writes values as plain bytes and reads them back by walking their types. `Pack` and `Unpack` are
 * the ways in; the overloads of `Put` and `Take` call each other for members, items and
 * alternatives until numbers and text remain. The bytes hold no names or types, so the order of a
 * struct's members and of a variant's alternatives is itself the format, and both ends must agree
 * on it.
 */
#pragma once

// Structs to bytes and back, in the form that RoomProtocol.h describes.

#include "engine/base/Numbers.h"
#include "engine/data/Record.h"

#include <algorithm>
#include <optional>
#include <string>
#include <variant>
#include <vector>

namespace orvane::relay {

// Visits in the order of declaration. A const record gives const members for packing, a mutable
// one lets `Take` fill them. An empty struct takes no bytes.
template <class Record, class Visit> void ForEachMember(Record& record, Visit visit) {
    using Plain = std::remove_const_t<Record>;
    if constexpr (!std::is_empty_v<Plain>) {
        namespace pfr = boost::pfr::detail;
        constexpr std::size_t count = reflection::CountMembers<Plain, 0, 8>();
        const auto members = pfr::tie_as_tuple(record, pfr::size_t_<count>{});
        [&]<std::size_t... I>(std::index_sequence<I...>) {
            (visit(pfr::sequence_tuple::get<I>(members)), ...);
        }(std::make_index_sequence<count>{});
    }
}

struct Packer {
    using Length = std::uint16_t;

    template <std::integral T> void Put(T number) {
        // The highest byte goes first: a 16-bit 258 becomes 1, 2. Negative numbers keep their
        // two's complement bytes.
        for (int byte = sizeof(T) - 1; byte >= 0; --byte) bytes += char(std::uint64_t(number) >> 8 * byte);
    }
    void Put(const std::string& text) { bytes.append(text, 0, PutLength(text.size())); }
    template <class T> void Put(const std::vector<T>& list) {
        for (const T& item : std::span(list).first(PutLength(list.size()))) Put(item);
    }
    template <class... T> void Put(const std::variant<T...>& choice) {
        // One byte names the alternative, which limits a variant to 256.
        Put(std::uint8_t(choice.index()));
        std::visit([&](const auto& chosen) { Put(chosen); }, choice);
    }
    template <class T>
        requires std::is_aggregate_v<T>
    void Put(const T& record) {
        ForEachMember(record, [&](const auto& member) { Put(member); });
    }

    std::size_t PutLength(std::size_t size) {
        // What is too long is cut, not refused: a text of 70000 bytes is written as 65535, and the
        // returned length keeps the prefix and the content in step.
        const Length length = Length(std::min<std::size_t>(size, Length(-1)));
        Put(length);
        return length;
    }

    std::string bytes;
};

// Each `Take` is false when the bytes do not hold such a thing. No length is believed beyond the bytes that are there.
struct Unpacker {
    template <std::integral T> bool Take(T& number) {
        // A failure here leaves the number and the remaining bytes as they were.
        if (bytes.size() < sizeof(T)) return false;
        number = T(BigEndian(bytes.substr(0, sizeof(T))));
        bytes.remove_prefix(sizeof(T));
        return true;
    }
    bool Take(std::string& text) {
        Packer::Length length = 0;
        if (!Take(length) || length > bytes.size()) return false;
        text = bytes.substr(0, length);
        bytes.remove_prefix(length);
        return true;
    }
    template <class T> bool Take(std::vector<T>& list) {
        Packer::Length length = 0;
        if (!Take(length)) return false;
        // The list grows by one item at a time, with nothing reserved for the claimed length, and
        // must be empty at the start.
        while (list.size() < length)
            if (!Take(list.emplace_back())) return false;
        return true;
    }
    template <class... T> bool Take(std::variant<T...>& choice) {
        std::uint8_t kind = 0;
        int index = 0;
        // Counts through the alternatives until the index matches: for kind 2 the first two are
        // passed over and the third is built and read. A kind beyond the last gives false.
        return Take(kind) && ((kind == index++ && Take(choice.template emplace<T>())) || ...);
    }
    template <class T>
        requires std::is_aggregate_v<T>
    bool Take(T& record) {
        bool isWhole = true;
        // The walk cannot stop early, so after a failure the remaining members are skipped by the
        // short circuit.
        ForEachMember(record, [&](auto& member) { isWhole = isWhole && Take(member); });
        return isWhole;
    }

    std::string_view bytes;
};

template <class T> std::string Pack(const T& value) {
    Packer packer;
    packer.Put(value);
    return std::move(packer.bytes);
}

template <class T> std::optional<T> Unpack(std::string_view bytes) {
    Unpacker unpacker{bytes};
    T value{};
    // Left-over bytes count as failure too: five bytes do not unpack as a 32-bit number.
    if (!unpacker.Take(value) || !unpacker.bytes.empty()) return std::nullopt;
    return value;
}

} // namespace orvane::relay
