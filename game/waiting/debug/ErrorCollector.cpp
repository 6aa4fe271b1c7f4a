/*
 * Keeps the registered errors, a queue of names and a flag for the error in hand in one shared
 * service. A call raises the flag or joins the queue; ending an error lowers the flag and moves
 * the queue on. The handles are only stored here.
 */
#include "game/waiting/debug/ErrorCollector.h"

#include "engine/base/Services.h"

namespace orvane {
namespace {

struct Errors {
    std::map<std::string, ErrorHandle> handles;
    std::deque<std::string> waiting;
    bool processing = false;
};

} // namespace

void ErrorCollector::RegisterErrorHandle(const std::string& name, ErrorHandle handle) {
    Service<Errors>().handles[name] = std::move(handle);
}

void ErrorCollector::RemoveErrorHandle(const std::string& name) {
    Service<Errors>().handles.erase(name);
}

void ErrorCollector::CallErrorContext(const std::string& name) {
    Errors& errors = Service<Errors>();
    if (!errors.handles.contains(name)) return;
    // `EndErrorHandle` lowers the flag before it calls this, so a name from the queue is not
    // queued again.
    if (errors.processing) errors.waiting.push_back(name);
    errors.processing = true;
}

void ErrorCollector::EndErrorHandle() {
    Errors& errors = Service<Errors>();
    // With a removed A and a registered B waiting, A is ignored and popped, then B raises the
    // flag, is popped and ends the loop.
    errors.processing = false;
    // One that was removed while it waited must not strand those behind it.
    for (; !errors.processing && !errors.waiting.empty(); errors.waiting.pop_front())
        CallErrorContext(errors.waiting.front());
}

bool ErrorCollector::IsErrorProcessing() {
    return Service<Errors>().processing;
}

} // namespace orvane
