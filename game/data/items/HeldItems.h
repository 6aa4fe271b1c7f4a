#pragma once

#include "engine/base/Numbers.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Shared.h"
#include "game/server/records/UserRecords.h"

namespace orvane {

// Things that are held in a number, under the member `Id` of their record.
template <class Record, auto Id> struct Stock : OrderedMap<Record> {
    void Replace(const Record& record) { this->Set(record.*Id, MakeShared<Record>(record)); }

    void Add(const Record& change) {
        if (const auto held = this->Find(change.*Id))
            held->number = ClampToInt(std::int64_t{held->number} + change.number);
        else
            Replace(change);
    }
};

// What the player holds in a number, `Service<HeldItems>()`. Screens go through `UserContainer`.
struct HeldItems {
    Stock<api::UserItem, &api::UserItem::user_item_id> items;
    Stock<api::UserMaterial, &api::UserMaterial::user_material_id> materials;
    Stock<api::UserGoods, &api::UserGoods::user_goods_id> goods;
};

} // namespace orvane
