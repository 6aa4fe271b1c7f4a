#pragma once

#include "engine/scene/Placement.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace orvane {

class AssetArchive;
class ElementType;

// One attribute of a template's element. Its text is taken apart once, because it is read at every instantiation.
struct Attribute {
    Attribute(std::string name, std::string text, std::string place);

    // A malformed text is logged and gives the fallback.
    bool AsBool(bool fallback) const;
    float AsFloat(float fallback) const;
    Vec2 AsVector(Vec2 fallback) const;

    // Logs an error that names the file, the line and the attribute.
    void Report(std::string_view problem) const;

    std::string name;
    std::string text;
    std::string place;          // "file:line"
    std::string word;           // What stands before the numbers: "bottom" in "bottom 0 120".
    std::vector<float> numbers; // Empty unless all that follows the word is numbers.
    bool wordAndNumbersOnly = true;
    mutable bool wasRead = false;
};

// One element of a template, as read from its file.
struct Element {
    // Marks the attribute as read; null when absent.
    const Attribute* Find(std::string_view attributeName) const;
    // Works out the members below from the tag and the attributes.
    void Prepare();

    std::string tag;
    std::string place;
    std::weak_ptr<const AssetArchive> archive; // Where the names in its attributes are sought first.
    std::vector<std::shared_ptr<const Attribute>> attributes;
    std::vector<std::shared_ptr<const Element>> children;

    const ElementType* type = nullptr; // None for a plain object.
    bool makesNode = false;
    std::string name;
    Placement placement;
    float opacity = 1;
    bool active = true;
    bool enabled = true;
    std::size_t weight = 1; // What it costs, in plain parts, with its texts and what a behaviour reads.

    // Of a <Use>: the used template's root with this element's attributes and children added. Both know that root.
    mutable std::shared_ptr<const Element> expansion;
    mutable std::weak_ptr<const Element> expandedFrom;
};

} // namespace orvane
