// Exits with 0 when the compiler destroys each temporary of a co_await expression exactly once.
#include <coroutine>

namespace {

int alive = 0;

struct Counted {
    Counted() { ++alive; }
    Counted(const Counted&) { ++alive; }
    ~Counted() { --alive; }
};

struct Inner {
    Counted counted;
};

struct Outer {
    Inner inner;
};

struct Job {
    struct promise_type {
        Job get_return_object() { return {}; }
        std::suspend_never initial_suspend() { return {}; }
        std::suspend_never final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() {}
    };
};

std::suspend_never Take(Outer) {
    return {};
}

Job Run() {
    co_await Take(Outer{{.counted = Counted{}}});
}

} // namespace

int main() {
    Run();
    return alive == 0 ? 0 : 1;
}
