#pragma once

// Routines: functions that take several frames.
//
//     Routine TitleScreen::Open() {
//         co_await Seconds(0.5f);
//         co_await Until([this] { return ready; });
//         const bool agreed = co_await AskTerms();      // a Task<bool>
//     }
//     Start(Open());
//
// A routine does nothing until an owner starts it or another routine awaits it. Its first stretch runs inside that
// call; then it is resumed at most once a frame, in the order in which the routines were started.
//
// Anything may be destroyed during a `co_await`. The compiler refuses parameters that could dangle, but it cannot see
// local references: what `Instantiate`, `Copy`, `AddChild` or `OpenDialog` gives is kept in a `Handle` if it is used
// after the next `co_await`.
//
//     const Handle<Node> row = Instantiate("Row", list);      // not `Node& row`
//     co_await Seconds(1);
//     if (row) row->Destroy();

#include "engine/base/Owner.h"

#include <coroutine>
#include <exception>
#include <functional>
#include <optional>
#include <span>
#include <string_view>
#include <type_traits>
#include <utility>

namespace orvane {

// One call in a chain of routines that await each other.
struct RoutineCall {
    // False once the object whose member this is has gone, or has stopped its routines.
    bool MayGoOn() const { return !self || (self->alive && self->routines == generation); }
    void BelongTo(const Owner& owner);
    // Both return the coroutine that runs next.
    std::coroutine_handle<> Enter(RoutineCall& awaiting);
    std::coroutine_handle<> Leave() noexcept;

    std::coroutine_handle<> coroutine;
    Fiber* fiber = nullptr;
    RoutineCall* caller = nullptr;
    std::exception_ptr error;
    std::shared_ptr<const Life> self;
    std::uint32_t generation = 0;
};

template <class T> struct RoutineResult : RoutineCall {
    void return_value(T result) { value.emplace(std::move(result)); }
    std::optional<T> value;
};

template <> struct RoutineResult<void> : RoutineCall {
    void return_void() {}
};

[[noreturn]] void ThrowRoutineCutShort();

// A routine with a result: a member function of an owner, or a free function such as `Send`. An error in it passes on
// to the routine that awaits it. If its owner goes while another's routine awaits it, the wait ends: quietly when
// there is no result, with an error otherwise.
template <class T = void> class [[nodiscard]] Task {
public:
    struct Promise : RoutineResult<T> {
        Promise() = default;
        template <class Self, class... Args>
            requires std::is_base_of_v<Owner, Self>
        Promise(Self& owner, Args&...) {
            this->BelongTo(owner);
        }

        Task get_return_object() {
            this->coroutine = std::coroutine_handle<Promise>::from_promise(*this);
            return Task(*this);
        }
        std::suspend_always initial_suspend() { return {}; }
        auto final_suspend() noexcept {
            struct Return : std::suspend_always {
                auto await_suspend(std::coroutine_handle<Promise> done) noexcept { return done.promise().Leave(); }
            };
            return Return{};
        }
        void unhandled_exception() { this->error = std::current_exception(); }
    };

    Task(Task&& other) noexcept : promise(std::exchange(other.promise, nullptr)) {}
    ~Task() {
        if (promise) promise->coroutine.destroy();
    }

    bool await_ready() const { return false; }
    template <class Awaiting> std::coroutine_handle<> await_suspend(std::coroutine_handle<Awaiting> awaiting) {
        return promise->Enter(awaiting.promise());
    }
    T await_resume() {
        if (promise->error) std::rethrow_exception(promise->error);
        if constexpr (!std::is_void_v<T>) {
            if (!promise->value) ThrowRoutineCutShort();
            return std::move(*promise->value);
        }
    }

private:
    friend Fiber;
    explicit Task(Promise& promise) : promise(&promise) {}

    Promise* promise;
};

// A routine without a result that is a member function of its owner.
class [[nodiscard]] Routine : public Task<> {
public:
    Routine(Task<>&& task) : Task(std::move(task)) {}
};

// Base of the things a routine waits for. The wait is asked once a frame, from the frame after the one it began in.
class Wait {
public:
    virtual bool IsOver() = 0;
    virtual bool IsOverAtOnce() { return false; }
    virtual bool IsForEndOfFrame() const { return false; }

    bool await_ready() { return false; }
    template <class Promise> bool await_suspend(std::coroutine_handle<Promise> waiting) {
        return Begin(waiting.promise());
    }
    void await_resume() {}

protected:
    ~Wait() = default;

private:
    bool Begin(RoutineCall& call); // False when the routine goes straight on.
};

class [[nodiscard]] NextFrame final : public Wait {
public:
    bool IsOver() override { return true; }
};

// Ends after this frame's layout, before it is drawn.
class [[nodiscard]] EndOfFrame final : public Wait {
public:
    bool IsOver() override { return true; }
    bool IsForEndOfFrame() const override { return true; }
};

// Seconds of game time.
class [[nodiscard]] Seconds final : public Wait {
public:
    explicit Seconds(double seconds);
    bool IsOver() override;

private:
    double end;
};

// Seconds of real time: they pass also while the game is stopped.
class [[nodiscard]] RealSeconds final : public Wait {
public:
    explicit RealSeconds(double seconds);
    bool IsOver() override;

private:
    double end;
};

// Tests its condition at once, then once a frame.
class [[nodiscard]] Until final : public Wait {
public:
    explicit Until(std::function<bool()> condition) : condition(std::move(condition)) {}
    bool IsOverAtOnce() override { return condition(); }
    bool IsOver() override { return condition(); }

private:
    std::function<bool()> condition;
};

// Ends the routine here, together with all that await it. Nothing after their `co_await`s runs.
struct [[nodiscard]] Abandon : std::suspend_always {
    template <class Promise> void await_suspend(std::coroutine_handle<Promise> waiting) { Stop(waiting.promise()); }
    static void Stop(RoutineCall& call);
};

// A value that a callback will bring and a routine awaits. Copies share it; the first value given is the one that
// counts.
template <class T> class Pending {
public:
    void Resolve(T result) const {
        if (!*value) value->emplace(std::move(result));
    }
    bool IsResolved() const { return value->has_value(); }

    auto operator co_await() const {
        struct Awaiter final : Wait {
            explicit Awaiter(std::shared_ptr<std::optional<T>> value) : value(std::move(value)) {}
            bool IsOver() override { return value->has_value(); }
            bool IsOverAtOnce() override { return IsOver(); }
            T await_resume() { return **value; }

            std::shared_ptr<std::optional<T>> value;
        };
        return Awaiter(value);
    }

private:
    std::shared_ptr<std::optional<T>> value = std::make_shared<std::optional<T>>();
};

// A started routine, to stop it or to await its end. Dropping this does not stop it.
class RunningRoutine {
public:
    RunningRoutine() = default;
    explicit RunningRoutine(std::weak_ptr<Fiber> fiber) : fiber(std::move(fiber)) {}

    bool IsRunning() const;
    void Stop();

    Until operator co_await() const {
        return Until([routine = *this] { return !routine.IsRunning(); });
    }

private:
    std::weak_ptr<Fiber> fiber;
};

// A routine that its holder steps by hand instead of the frame. Its errors come out of `Step`.
class SteppedRoutine {
public:
    explicit SteppedRoutine(Task<> routine);

    // Runs one stretch if the current wait is over; false once the routine has ended.
    bool Step();
    // Runs all that is left now. For routines that wait for nothing but the next frame.
    void RunToEnd();

private:
    std::shared_ptr<Fiber> fiber;
};

// False of all that only points at something else.
template <class T>
inline constexpr bool outlivesTheCall =
    !std::is_reference_v<T> && (!std::is_pointer_v<T> || std::is_function_v<std::remove_pointer_t<T>>);
template <> inline constexpr bool outlivesTheCall<std::string_view> = false;
template <class T, std::size_t N> inline constexpr bool outlivesTheCall<std::span<T, N>> = false;
template <class T> inline constexpr bool outlivesTheCall<std::initializer_list<T>> = false;
template <class T> inline constexpr bool outlivesTheCall<std::reference_wrapper<T>> = false;

template <class T>
inline constexpr bool isOwnerReference = std::is_reference_v<T> && std::is_base_of_v<Owner, std::remove_cvref_t<T>>;

} // namespace orvane

template <class Self, class... Args> struct std::coroutine_traits<orvane::Routine, Self, Args...> {
    static_assert(orvane::isOwnerReference<Self>, "A routine is a member function of an Owner, never a lambda.");
    static_assert((orvane::outlivesTheCall<Args> && ...),
                  "A routine takes its parameters by value: no pointers, no views.");
    using promise_type = orvane::Task<>::Promise;
};

template <class T> struct std::coroutine_traits<orvane::Task<T>> {
    using promise_type = orvane::Task<T>::Promise;
};

template <class T, class First, class... Args> struct std::coroutine_traits<orvane::Task<T>, First, Args...> {
    static_assert(orvane::isOwnerReference<First> || orvane::outlivesTheCall<First>,
                  "A task is a member function of an Owner or a free function, never a lambda.");
    static_assert((orvane::outlivesTheCall<Args> && ...),
                  "A task takes its parameters by value: no pointers, no views.");
    using promise_type = orvane::Task<T>::Promise;
};
