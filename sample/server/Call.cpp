#include "sample/server/Call.h"

namespace orvane::sample {

const Routes::Route* Routes::Find(std::string_view path) const {
    const auto found = routes.find(path);
    return found == routes.end() ? nullptr : &found->second;
}

void Routes::Read(std::string_view content, void* record, const Shape& shape) {
    Require(ReadJson(content, record, shape).has_value(), ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_TYPE,
            "通信内容を読み取れませんでした。");
}

} // namespace orvane::sample
