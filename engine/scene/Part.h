#pragma once

// A screen states what it needs from its template in one struct, and binds it to an instance:
//
//     struct TitleParts {
//         Part<Button> start{"Start/Group"};
//         Part<Node> notice{"Notice"};
//     };
//     const auto titleCheck = PartsCheck::Of<TitleParts>("ab/builtin/title.ab", "TitleTop");   // in the source file
//
//     parts = BindParts<TitleParts>(GetNode());
//     parts.start->Clicked.Connect(this, [this] { Login(); });

#include "engine/scene/Node.h"

#include <string>
#include <string_view>
#include <vector>

namespace orvane {

// While one lives, every `Part` that is constructed looks itself up below its root.
class PartBinding {
public:
    explicit PartBinding(const Node& root) : root(root), outer(current) { current = this; }
    ~PartBinding() { current = outer; }

    static const Node* Root() { return current ? &current->root : nullptr; }
    static void ReportMissing(const Node* root, std::string_view path, const std::type_info& type);
    // A new, hidden node that takes what is meant for a missing part.
    static Node& StandIn();

private:
    static inline const PartBinding* current = nullptr;
    const Node& root;
    const PartBinding* outer;
};

enum class Presence { Required, Optional };

// A node of a template, or a component on one. A part that is missing or gone is logged once and acts as an empty,
// hidden widget. An optional one is not logged.
template <class T> class Part {
public:
    Part() = default;
    explicit Part(std::string path, Presence presence = Presence::Required)
        : path(std::move(path)), presence(presence) {
        if (const Node* root = PartBinding::Root()) Bind(*root);
    }
    // For a part whose name is made at run time.
    Part(const Node& root, std::string path, Presence presence = Presence::Required)
        : path(std::move(path)), presence(presence) {
        Bind(root);
    }

    explicit operator bool() const { return bool(target); }
    operator Handle<T>() const { return target; }
    T* Get() const { return target.Get(); }

    T& operator*() const { return *operator->(); }
    T* operator->() const {
        if (T* found = target.Get()) return found;
        if (!std::exchange(reported, true) && presence == Presence::Required)
            PartBinding::ReportMissing(nullptr, path, typeid(T));
        if constexpr (std::is_same_v<T, Node>)
            return &PartBinding::StandIn();
        else if constexpr (std::is_default_constructible_v<T>)
            return &PartBinding::StandIn().Attach<T>();
        else
            ThrowAbsent(typeid(T));
    }

    // Shows or hides the part's node.
    void SetActive(bool active) const { GetNode().SetActive(active); }
    Node& GetNode() const {
        if constexpr (std::is_same_v<T, Node>)
            return **this;
        else
            return (*this)->GetNode();
    }

private:
    void Bind(const Node& root) {
        if constexpr (std::is_same_v<T, Node>)
            target = root.Find(path);
        else
            target = root.Find<T>(path);
        reported = !target;
        if (!target && presence == Presence::Required) PartBinding::ReportMissing(&root, path, typeid(T));
    }

    std::string path;
    Handle<T> target;
    Presence presence = Presence::Required;
    mutable bool reported = false;
};

template <class Parts> Parts BindParts(const Node& root) {
    const PartBinding binding(root);
    return Parts{};
}

// Says which template a struct of parts is meant for. One test binds them all against the sample content.
struct PartsCheck {
    // `part` names where in the template the struct is bound; empty is its root.
    template <class Parts> static PartsCheck Of(std::string archive, std::string templateName, std::string part = {}) {
        return All().emplace_back(PartsCheck{std::move(archive), std::move(templateName), std::move(part),
                                             [](const Node& root) { BindParts<Parts>(root); }});
    }
    static std::vector<PartsCheck>& All();

    std::string archive;
    std::string templateName;
    std::string part;
    void (*bind)(const Node&);
};

} // namespace orvane
