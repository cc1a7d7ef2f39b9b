#pragma once
#include "lumosdk/utils/Either.h"
#include "platform/events/callWith.h"

#include <functional>
#include <memory>
#include <optional>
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
    static Future completed(T value = {}) { return ended(Either<T>::Right(std::move(value))); }
    static Future failed(ServerError error = {}) { return ended(Either<T>::Left(std::move(error))); }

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
    // Succeeds when both have succeeded, fails with the first failure.
    template <class U> Future<> join(const Future<U> &other) const {
        Future<> both;
        const auto fail = [both](const ServerError &error) { both.fail(error); };
        onSuccess([other, both] { other.onSuccess([both] { both.complete(); }); }).onError(fail);
        other.onError(fail);
        return both;
    }
    // Whichever of the two ends first ends the other alike.
    Future sync(const Future &other) const {
        other.bind(*this);
        bind(other);
        return *this;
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

    static Future ended(Either<T> result) {
        Future future;
        future._state->result = std::move(result);
        return future;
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
