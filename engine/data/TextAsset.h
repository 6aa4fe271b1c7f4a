#pragma once

#include "engine/data/AssetArchive.h"

namespace orvane {

// An asset that is used as it stands: a text, a table, a script or plain bytes.
struct TextAsset {
    static constexpr std::string_view extension = ".txt .json .tsv .csv .lua .html .bytes";

    static std::expected<std::shared_ptr<const TextAsset>, std::string> Decode(const AssetFile& file) {
        return std::make_shared<const TextAsset>(file.name, file.path, std::string(file.bytes));
    }

    std::string name;
    std::string path; // For messages.
    std::string text;
};

} // namespace orvane
