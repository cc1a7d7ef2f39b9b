#pragma once
#include "lumosdk/utils/Future.h"

// A deferred result that its owner ends.
template <class T = Nothing> class TriggerFuture : public Future<T> {
public:
    using Future<T>::bind;
    using Future<T>::complete;
    using Future<T>::completeEither;
    using Future<T>::fail;
};
