#pragma once
#include "lumosdk/utils/Either.h"
#include "platform/events/Signal.h"

#include <functional>
#include <memory>
#include <optional>
#include <QJsonArray>
#include <typeinfo>
#include <vector>

// The value of an operation that only says that it is done.
struct Nothing {};

// The outcome of an operation that ends later. Copies share it.
//
// Ending runs the callbacks at once, inside the call that ends it: first those for the success or the failure,
// then those for any result, each in the order of registration. Only the first outcome counts. A callback that
// comes later runs at once. Callbacks may take the value or nothing.
template <class T = Nothing> class Future {
public:
    Future()
        : _state(std::make_shared<State>()) {}
    static Future completed(T value = {}) { return completedEither(Either<T>::Right(std::move(value))); }
    static Future failed(ServerError error = {}) { return completedEither(Either<T>::Left(std::move(error))); }
    static Future completedEither(Either<T> result) {
        Future future;
        future._state->result = std::move(result);
        return future;
    }
    // Succeeds with the first value of the next dispatch, as far as the result has one.
    template <class... Args> static Future nextSignal(Signal<Args...> &signal) {
        return next([&](auto callback) { return signal.add(std::move(callback)); });
    }
    // The same for the events of one name that a node of the display sends.
    template <class Dispatcher, class Name> static Future nextEvent(Dispatcher &dispatcher, const Name &name) {
        return next([&](auto callback) { return dispatcher.on(name, std::move(callback)); });
    }

    bool isComplete() const { return _state->result.has_value(); }

    template <class F> Future onSuccess(F callback) const {
        return add(_state->byOutcome, [callback = std::move(callback)](const Either<T> &result) mutable {
            if (result.isRight())
                callWith(callback, result.getRight());
        });
    }
    template <class F> Future onError(F callback) const {
        return add(_state->byOutcome, [callback = std::move(callback)](const Either<T> &result) mutable {
            if (result.isLeft())
                callWith(callback, result.getLeft());
        });
    }
    template <class F> Future onResult(F callback) const {
        return add(_state->ofAll,
                   [callback = std::move(callback)](const Either<T> &result) mutable { callWith(callback, result); });
    }

    // Succeeds with what the mapper makes of the value.
    template <class F> auto map(F mapper) const {
        using Mapped = decltype(callWith(mapper, std::declval<const T &>()));
        if constexpr (std::is_void_v<Mapped>)
            return map([mapper = std::move(mapper)](const T &value) mutable {
                callWith(mapper, value);
                return Nothing();
            });
        else
            return chain([mapper = std::move(mapper)](const T &value) mutable {
                return Future<std::decay_t<Mapped>>::completed(callWith(mapper, value));
            });
    }
    // After a success, goes on with the operation that the function starts.
    template <class F> auto chain(F start) const {
        using Next = decltype(callWith(start, std::declval<const T &>()));
        return chainResult([start = std::move(start)](const Either<T> &result) mutable {
            return result.isRight() ? Next(callWith(start, result.getRight())) : Next::failed(result.getLeft());
        });
    }
    // The same after a success and after a failure.
    template <class F> auto chainResult(F start) const {
        using Next = decltype(callWith(start, std::declval<const Either<T> &>()));
        Future<typename Next::Value> chained;
        onResult([start = std::move(start), chained](const Either<T> &result) mutable {
            chained.bind(callWith(start, result));
        });
        return chained;
    }
    // Ends with the outcome that the mapper makes of this one.
    template <class F> auto mapResult(F mapper) const {
        using Mapped =
            Future<typename std::decay_t<decltype(callWith(mapper, std::declval<const Either<T> &>()))>::Value>;
        return chainResult([mapper = std::move(mapper)](const Either<T> &result) mutable {
            return Mapped::completedEither(callWith(mapper, result));
        });
    }
    // Ends with the outcome that the mapper makes of the value. One that takes no value decides after a failure, too.
    template <class F> auto refine(F mapper) const {
        using Refined = std::decay_t<decltype(callWith(mapper, std::declval<const T &>()))>;
        return mapResult([mapper = std::move(mapper)](const Either<T> &result) mutable -> Refined {
            if constexpr (std::is_invocable_v<F &, const T &>)
                return result.isRight() ? mapper(result.getRight()) : Refined::Left(result.getLeft());
            else
                return mapper();
        });
    }
    // Of a pointer: fails unless it points to an object of this class.
    template <class Class> Future<Class *> constrainedTo() const {
        return refine([](const T &value) {
            if (auto *const object = dynamic_cast<Class *>(value))
                return Either<Class *>::Right(object);
            const auto nameOf = [](const auto &object) { return QString(typeid(object).name()); };
            return Either<Class *>::Left("Type constraint failed, result given as " + QString(typeid(Class).name()) +
                                         " but is of type " + (value ? nameOf(*value) : "null"));
        });
    }
    // Succeeds when both have succeeded, fails with the first failure.
    template <class U> Future<> join(const Future<U> &other) const {
        Future<> both;
        const auto fail = [both](const ServerError &error) { both.fail(error); };
        onSuccess([other, both] { other.onSuccess([both] { both.complete(); }); }).onError(fail);
        other.onError(fail);
        return both;
    }
    // Succeeds with the first success of the two. Fails when both have failed, with their codes as `errors`.
    Future or_(const Future &other) const {
        const Future first;
        const auto succeed = [first](const T &value) { first.complete(value); };
        onSuccess(succeed).onError([other, first](const ServerError &error) {
            other.onError([error, first](const ServerError &second) {
                first.fail({error.type(), {{"errors", QJsonArray{error.type(), second.type()}}}});
            });
        });
        other.onSuccess(succeed);
        return first;
    }
    // Fails when the other one succeeds first. The value of that is the code, if it can be one.
    template <class U> Future unless(const Future<U> &other) const {
        other.onSuccess([self = *this](const U &value) {
            if constexpr (std::is_convertible_v<const U &, ServerError>)
                self.fail(value);
            else
                self.fail();
        });
        return *this;
    }
    // Whichever of the two succeeds first lets the other fail.
    template <class U> Future mutex(const Future<U> &other) const {
        other.unless(*this);
        return unless(other);
    }
    // Whichever of the two ends first ends the other alike.
    Future sync(const Future &other) const {
        other.bind(*this);
        bind(other);
        return *this;
    }
    // One that ends as this one does, unless something ends it before.
    Future copy() const {
        const Future copied;
        copied.bind(*this);
        return copied;
    }

    using Value = T;

protected:
    void complete(T value = {}) const { completeEither(Either<T>::Right(std::move(value))); }
    void fail(ServerError error = {}) const { completeEither(Either<T>::Left(std::move(error))); }
    void completeEither(Either<T> result) const {
        if (isComplete())
            return;
        const auto state = _state; // a callback may drop the last copy
        state->result = std::move(result);
        const auto byOutcome = std::exchange(state->byOutcome, {}), ofAll = std::exchange(state->ofAll, {});
        for (const auto &callback : byOutcome)
            callback(*state->result);
        for (const auto &callback : ofAll)
            callback(*state->result);
    }

    // Ends as the other one does.
    void bind(const Future &other) const {
        other.onResult([self = *this](const Either<T> &result) { self.completeEither(result); });
    }

private:
    template <class U> friend class Future;
    using Callback = std::function<void(const Either<T> &)>;
    struct State {
        std::optional<Either<T>> result;
        std::vector<Callback> byOutcome, ofAll;
    };

    template <class F> static Future next(F listen) {
        const Future next;
        const std::weak_ptr<Slot> slot = listen([next](const T &value = {}, const auto &...) { next.complete(value); });
        return next.onResult([slot] {
            if (const SlotPtr listening = slot.lock())
                listening->remove();
        });
    }
    Future add(std::vector<Callback> &callbacks, Callback callback) const {
        if (isComplete())
            callback(*_state->result);
        else
            callbacks.push_back(std::move(callback));
        return *this;
    }

    std::shared_ptr<State> _state;
};
