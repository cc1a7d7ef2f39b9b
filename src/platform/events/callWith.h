#pragma once
#include <type_traits>
#include <utility>

// Calls back with these values, or with none when the callback takes none.
template <class F, class... Args> decltype(auto) callWith(F &callback, Args &&...args) {
    if constexpr (std::is_invocable_v<F &, Args...>)
        return callback(std::forward<Args>(args)...);
    else
        return callback();
}
