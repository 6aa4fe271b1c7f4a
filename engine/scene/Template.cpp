/*
 * Turns the XML of a template into a tree of constant, shared elements, from which nodes can be
 * built repeatedly. `Parse` rejects bad syntax, a missing name and a root that makes no node,
 * while `ElementReader` gives each element its line for messages. Building is left to a
 * `TemplateBuilder`. The free `Instantiate` looks a template up by name and returns a node even if
 * there is none.
 */
#include "engine/scene/Template.h"

#include "engine/base/Log.h"
#include "engine/data/AssetLibrary.h"
#include "engine/scene/Element.h"
#include "engine/scene/TemplateBuilder.h"
#include "engine/scene/World.h"

#include <pugixml.hpp>

namespace orvane {

namespace {

// Templates are downloaded, and everything that walks a tree recurses.
constexpr int maxDepth = 64;

// Turns one file's XML into elements that know their lines.
class ElementReader {
public:
    ElementReader(std::string_view xml, std::string file, std::weak_ptr<const AssetArchive> archive)
        : file(std::move(file)), archive(std::move(archive)) {
        for (std::size_t at = 0; (at = xml.find('\n', at)) != xml.npos; ++at) lineEnds.push_back(at);
    }

    std::string Place(std::ptrdiff_t offset) const {
        const auto line = std::ranges::lower_bound(lineEnds, static_cast<std::size_t>(offset)) - lineEnds.begin() + 1;
        return fmt::format("{}:{}", file, line);
    }

    // The root has depth 0. An element at depth 64 is still kept, but each child element of it is
    // logged, with the place of its parent, and dropped.
    std::shared_ptr<const Element> Read(pugi::xml_node xml, std::string tag, int depth = 0) const {
        Element element{.tag = std::move(tag), .place = Place(xml.offset_debug()), .archive = archive};
        for (const pugi::xml_attribute attribute : xml.attributes())
            element.attributes.push_back(
                std::make_shared<Attribute>(attribute.name(), attribute.value(), element.place));
        for (const pugi::xml_node child : xml.children()) {
            // Text between the elements makes no part.
            if (child.type() != pugi::node_element) continue;
            if (depth < maxDepth)
                element.children.push_back(Read(child, child.name(), depth + 1));
            else
                Log::Error("{}: the parts are nested too deeply", element.place);
        }
        element.Prepare();
        return std::make_shared<const Element>(std::move(element));
    }

private:
    std::string file;
    // Weak, so that elements do not keep their archive open.
    std::weak_ptr<const AssetArchive> archive;
    std::vector<std::size_t> lineEnds;
};

// Merged elements of a use share their `Attribute` objects with the use and the template, so what
// is read through a use counts as read here too.
void CollectUnread(const Element& element, std::vector<std::string>& messages) {
    for (const auto& attribute : element.attributes)
        if (!attribute->wasRead)
            messages.push_back(fmt::format("{}: <{}> has no use for {}", element.place, element.tag, attribute->name));
    for (const auto& child : element.children) CollectUnread(*child, messages);
}

} // namespace

std::expected<std::shared_ptr<const Template>, std::string> Template::Parse(std::string_view xml, std::string file,
                                                                            std::weak_ptr<const AssetArchive> archive) {
    const ElementReader reader(xml, std::move(file), std::move(archive));
    pugi::xml_document document;
    const pugi::xml_parse_result parsed = document.load_buffer(xml.data(), xml.size());
    if (!parsed) return std::unexpected(reader.Place(parsed.offset) + ": " + parsed.description());

    const pugi::xml_node top = document.child("Template");
    // Without a `Template` element `top` is a null node, which has no attributes, so this one test
    // covers both cases.
    if (!top.attribute("name")) return std::unexpected(reader.Place(0) + ": expected <Template name=\"...\">");

    auto result = std::make_shared<Template>();
    // The XML name of the root is the same in every file, so its kind comes from `as`.
    result->root = reader.Read(top, top.attribute("as").as_string("Object"));
    // Only the asking matters: it counts as a use, so `UnreadAttributes` does not list `as`.
    result->root->Find("as");
    if (!result->root->makesNode)
        return std::unexpected(result->root->place + ": as=\"" + result->root->tag + "\" is no kind of part");
    return result;
}

std::expected<std::shared_ptr<const Template>, std::string> Template::Decode(const AssetFile& file) {
    return Parse(file.bytes, file.path, file.archive->weak_from_this());
}

const std::string& Template::Name() const {
    return root->name;
}

Node& Template::Instantiate(Node& parent) const {
    return TemplateBuilder().Build(root, parent);
}

Node& Template::Instantiate() const {
    return Instantiate(World::Current().Unplaced());
}

std::vector<std::string> Template::UnreadAttributes() const {
    std::vector<std::string> messages;
    CollectUnread(*root, messages);
    return messages;
}

Node& Instantiate(std::string_view templateName, Node& parent) {
    if (const auto found = AssetLibrary::Find<Template>(templateName)) return found->Instantiate(parent);
    // Of a damaged one its archive has said what is wrong.
    if (!AssetLibrary::Has<Template>(templateName))
        Log::ErrorOnce(fmt::format("no open archive has the template {}", templateName));
    // The empty node bears the template's name, so the caller has something to place and to find.
    return parent.AddChild(std::string(templateName));
}

} // namespace orvane
