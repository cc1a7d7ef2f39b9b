/*
 * Makes the protected ending methods of Future public. A copy taken as a plain Future shares the
 * same state but does not offer them.
 */
#pragma once
#include "lumosdk/utils/Future.h"

// A deferred result that its owner ends.
template <class T = Nothing> class TriggerFuture : public Future<T> {
public:
    static TriggerFuture completed(T value = {}) { return fromFuture(Future<T>::completed(std::move(value))); }
    static TriggerFuture fromFuture(const Future<T> &future) { return TriggerFuture().bind(future); }

    using Future<T>::complete;
    using Future<T>::completeEither;
    using Future<T>::fail;
    TriggerFuture bind(const Future<T> &other) const {
        Future<T>::bind(other);
        return *this;
    }
};
