/*
 * Ends a failed `RequireRow`: the log gets the row type and the id, the player a message with
 * neither.
 */
#include "sample/server/Rows.h"

#include "engine/base/Log.h"
#include "engine/base/Owner.h"

namespace orvane::sample {

void RejectForWantOf(const std::type_info& row, std::int64_t id) {
    Log::Warn("There is no {} with the id {}", TypeName(row), id);
    throw Rejection{ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_MATCH, "指定されたデータが見つかりません。"};
}

} // namespace orvane::sample
