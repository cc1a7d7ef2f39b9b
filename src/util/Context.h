#pragma once
#include "lumosdk/utils/TriggerFuture.h"
#include "platform/World.h"

class Node;

// A scope for what a screen, a row or an animation has started in the world around it: callbacks, listeners,
// timers, frames. All of it ends with the scope and waits while the scope is paused, and the owner stays alive
// while one of its callbacks runs.
//
//     Context _context{this};
//     PictureManager::loadImage(url, _context.guard([this](const QImage &picture) { show(picture); }));
//
// Each registration gives a handle that ends it before. Nodes beneath the owner need no scope for their events.
class Context {
public:
    // A scope with a parent closes with it and is paused while it is.
    explicit Context(Node *owner = nullptr, Context *parent = nullptr);
    ~Context() { close(); }
    Context(const Context &) = delete;

    // What happens on a node while the scope is paused is not heard.
    template <class N, class F> SlotPtr on(const N &node, const QByteArray &event, F callback) {
        return keep(node->on(event, whileAlive(std::move(callback))));
    }
    template <class... Args, class F> SlotPtr add(Signal<Args...> &signal, F callback) {
        return keep(signal.add(whileAlive(std::move(callback))));
    }
    template <class... Args, class F> SlotPtr addOnce(Signal<Args...> &signal, F callback) {
        return keep(signal.addOnce(whileAlive(std::move(callback))));
    }
    template <class F> SlotPtr frame(F callback) {
        return keep(World::current().frames.onFrame(whileAlive(std::move(callback))));
    }
    template <class F> SlotPtr nextFrame(F callback) {
        return keep(World::current().frames.nextFrame(whileAlive(std::move(callback))));
    }
    // As smoothly as the display can show it, with the milliseconds since the time before.
    template <class F> SlotPtr animate(F callback) {
        return keep(World::current().frames.onAnimation(whileAlive(std::move(callback))));
    }
    template <class F> SlotPtr every(double milliseconds, F callback) {
        return keep(World::current().clock.every(milliseconds, whileAlive(std::move(callback))));
    }
    // When its time comes while the scope is paused, it runs as the scope resumes.
    template <class F> SlotPtr after(double milliseconds, F callback) {
        const auto slot = std::make_shared<CallbackSlot<>>(std::move(callback), CallbackSlot<>::Calls::One);
        World::current().clock.after(milliseconds, guard([slot] { slot->call(); }));
        return keep(slot);
    }

    // The callback for an answer from outside: calls during a pause wait, those after the end come to nothing.
    template <class F> auto guard(F callback) const { return Guarded<F>{_scope, std::move(callback)}; }
    // The same for all callbacks of a deferred result.
    template <class F>
    requires requires { typename F::Value; }
    auto guard(F future) const {
        TriggerFuture<typename F::Value> guarded;
        future.onResult(guard([guarded](const Either<typename F::Value> &result) { guarded.completeEither(result); }));
        return Future<typename F::Value>(guarded);
    }

    // One that does not keep its callers waiting: it fails as the scope ends. Their callbacks may then find the owner
    // half gone, so they touch nothing of it.
    template <class F> auto safeFuture(F future) {
        if (isClosed())
            return Future<typename F::Value>::failed();
        const TriggerFuture<typename F::Value> safe;
        const SlotPtr end = closed.addOnce([safe] { safe.fail(); });
        future.onResult([safe, end](const Either<typename F::Value> &result) {
            end->remove();
            safe.completeEither(result);
        });
        return Future<typename F::Value>(safe);
    }

    void pause() { setPaused(BySelf, true); }
    void resume() { setPaused(BySelf, false); }
    bool isPaused() const { return _scope->paused != 0; }
    void close();
    bool isClosed() const { return _scope->closed; }
    // Ends what was started and begins afresh, as for a row that now shows another entry.
    void renew();

    // For clean-ups. They run once, after the callbacks are gone, as the scope is closed or renewed.
    Signal<> closed;
    // For what can wait by itself, such as a sound. At the end of a pause, the calls that have waited come first.
    Signal<> paused, resumed;

private:
    enum PausedBy { BySelf = 1, ByParent = 2 };

    // Outlives the context while guarded callbacks are about.
    struct Scope {
        Node *owner;
        int paused = 0;
        bool closed = false;
        std::vector<std::function<void()>> waiting = {};
        Signal<bool> pausedChanged = {};
    };
    template <class F> struct Guarded {
        template <class... Args> void operator()(Args &&...args) {
            const auto open = scope.lock();
            if (!open || open->closed)
                return;
            if (open->paused)
                open->waiting.push_back(
                    [again = *this, ... values = std::decay_t<Args>(args)]() mutable { again(values...); });
            else
                Context::call(open->owner, callback, std::forward<Args>(args)...);
        }
        std::weak_ptr<Scope> scope;
        F callback;
    };

    template <class F> auto whileAlive(F callback) const {
        return [owner = _scope->owner, callback = std::move(callback)](auto &&...args) mutable {
            call(owner, callback, std::forward<decltype(args)>(args)...);
        };
    }
    template <class F, class... Args> static void call(Node *owner, F &callback, Args &&...args) {
        if (const auto held = hold(owner))
            callWith(callback, std::forward<Args>(args)...);
    }
    // Nothing when the owner is being destroyed.
    static std::optional<std::shared_ptr<Node>> hold(Node *owner);

    SlotPtr keep(SlotPtr slot);
    void end();
    void setPaused(PausedBy by, bool paused);

    std::shared_ptr<Scope> _scope;
    std::vector<SlotPtr> _slots, _toParent;
};
