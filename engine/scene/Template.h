#pragma once

#include "engine/scene/Node.h"

#include <expected>
#include <memory>
#include <string>
#include <vector>

namespace orvane {

class AssetArchive;
struct AssetFile;

// A screen's look as data: a tree of parts, read from XML. docs/content/templates.md describes the format.
class Template {
public:
    static constexpr std::string_view extension = ".xml";

    // `file` is for messages; an error names it and the line.
    static std::expected<std::shared_ptr<const Template>, std::string>
    Parse(std::string_view xml, std::string file, std::weak_ptr<const AssetArchive> archive = {});
    // As an asset.
    static std::expected<std::shared_ptr<const Template>, std::string> Decode(const AssetFile& file);

    const std::string& Name() const;

    // Builds the parts, as the last child of `parent` or without a parent. A bad part is logged and left out.
    Node& Instantiate(Node& parent) const;
    Node& Instantiate() const;

    // After an instantiation: one message for each attribute that no component asked for, most likely a misspelling.
    std::vector<std::string> UnreadAttributes() const;

private:
    friend class TemplateBuilder;
    std::shared_ptr<const Element> root;
};

// Instantiates the template of that name from the open archives. A missing one is logged and gives an empty node.
Node& Instantiate(std::string_view templateName, Node& parent);

} // namespace orvane
