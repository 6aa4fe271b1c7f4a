#pragma once

#include "engine/ui/PointerEvents.h"

#include <vector>

namespace orvane {

// The receivers of one kind on the nearest node that has any.
template <class Receiver> class Audience {
public:
    Audience() = default;
    explicit Audience(const Handle<Node>& hit) {
        for (Node* candidate = hit.Get(); candidate && members.empty(); candidate = candidate->Parent())
            for (const auto& component : candidate->Components())
                if (Listens(*component)) members.emplace_back(*component);
        if (!members.empty()) node = members.front()->GetNode();
    }

    const Handle<Node>& GetNode() const { return node; }

    // Those that have gone or been switched off since are passed over.
    template <class Method, class Event> void Tell(Method method, const Event& event) const {
        for (const Handle<Component>& member : members)
            if (member && member->IsActive())
                Guard::Run(*member, [&] { (dynamic_cast<Receiver&>(*member).*method)(event); });
    }

private:
    static bool Listens(const Component& component) {
        const auto* receiver = component.IsActive() ? dynamic_cast<const Receiver*>(&component) : nullptr;
        if constexpr (std::is_same_v<Receiver, DragReceiver>) return receiver && receiver->TakesDrags();
        return receiver != nullptr;
    }

    Handle<Node> node;
    std::vector<Handle<Component>> members;
};

} // namespace orvane
