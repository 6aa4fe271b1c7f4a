#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace orvane {

class Fiber;
class RunningRoutine;
template <class T> class Task;

// What is left of an owner for those who refer to it.
struct Life {
    bool alive = true;
    bool freed = false; // A node or a component is freed only at the end of the frame in which it was destroyed.
    std::uint32_t connections = 0; // How often its connections were ended.
    std::uint32_t routines = 0;    // How often its routines were ended.
};

// Something with a life of its own: a node, a component, a scene's state, a service. Handles to it empty themselves,
// and its routines and connections end, when it goes.
class Owner {
public:
    Owner() = default;
    virtual ~Owner();
    Owner(const Owner&) = delete;
    Owner& operator=(const Owner&) = delete;

    // Runs the routine up to its first wait, and from then on once a frame, for as long as this owner lives.
    RunningRoutine Start(Task<void> routine);
    void StopRoutines();
    // Ends every connection made so far with this owner.
    void DisconnectAll();

    // How the log names it.
    virtual std::string Describe() const;

    bool IsDestroyed() const { return destroyed; }
    const std::shared_ptr<Life>& GetLife() const;

protected:
    // Ends its life now, although its memory may stay a little longer. This runs nobody's code; `StopRoutines`, which
    // must follow, does: it destroys the routines' locals.
    void EndLife();
    virtual bool CanRunRoutines() const { return true; }

private:
    mutable std::shared_ptr<Life> life; // Made when first asked for: most nodes are never referred to.
    std::vector<std::weak_ptr<Fiber>> fibers;
    bool destroyed = false;
};

// The name of a type as a person would write it.
std::string TypeName(const std::type_info& type);

} // namespace orvane
