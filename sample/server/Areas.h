#pragma once

#include "engine/data/Json.h"
#include "sample/server/PastTime.h"

#include <any>
#include <optional>

namespace orvane::sample {

// What the areas of the game keep of one player, one struct each. An area names its struct and nobody else has to:
//
//     struct BonusLog {
//         static constexpr std::string_view area = "bonuses";    // the key under which it is stored
//         int bonusDays = 0;
//     };
//     ++call.player.Area<BonusLog>().bonusDays;
//
// The struct is a record (engine/data/Record.h). It is read when it is first asked for, and saved with the player.
class Areas {
public:
    template <class T> T& Get() const {
        auto [place, isNew] = open.try_emplace(T::area);
        if (isNew) {
            const auto text = stored.find(T::area);
            T record = text == stored.end() ? T() : FromJson<T>(text->second).value();
            if (now) LeaveTheFuture(record, *now);
            place->second = {std::move(record), Write<T>, TakeBack<T>};
        }
        return std::any_cast<T&>(place->second.record);
    }

    // From now on a `PastTime` is none later than this.
    void SetNow(std::int64_t time) {
        now = time;
        for (auto& [key, area] : open) area.takeBack(area.record, time);
    }

    // What is wrong with the first text that is no JSON object.
    std::optional<std::string> FindFault() const;

    // The JSON of each area, by its key.
    std::map<std::string, std::string, std::less<>>& Stored() const;

private:
    struct Open {
        std::any record;
        std::string (*write)(const std::any&) = nullptr;
        void (*takeBack)(std::any&, std::int64_t now) = nullptr;
    };

    // Empty for an area that holds nothing yet, so that a look at it changes no player.
    template <class T> static std::string Write(const std::any& record) {
        std::string text = ToJson(std::any_cast<const T&>(record));
        return text == ToJson(T()) ? "" : text;
    }

    template <class T> static void TakeBack(std::any& record, std::int64_t now) {
        LeaveTheFuture(std::any_cast<T&>(record), now);
    }

    mutable std::map<std::string, std::string, std::less<>> stored;
    mutable std::map<std::string_view, Open> open;
    std::optional<std::int64_t> now;
};

} // namespace orvane::sample

template <> struct orvane::ShapeOf<orvane::sample::Areas> {
    static auto& Stored(const void* areas) { return static_cast<const sample::Areas*>(areas)->Stored(); }
    static void* Entry(void* areas, std::string_view key) { return &Stored(areas)[std::string(key)]; }
    static void Visit(const void* areas, const Shape::EntryVisitor& visit) {
        for (const auto& [key, text] : Stored(areas)) visit(key, &text);
    }
    static consteval Shape Make() {
        return {.kind = Shape::Kind::Map,
                .size = sizeof(sample::Areas),
                .element = &shapeOf<std::string>,
                .entry = Entry,
                .visitEntries = Visit};
    }
};
