#pragma once
#include <type_traits>
#include <utility>

// Makes callbacks of functions.
struct F {
    // Calls the function with these arguments, and after them with those of the call if it takes any more.
    template <class Function, class... Bound> static auto callback(Function function, Bound... bound) {
        return [=](const auto &...values) mutable -> decltype(auto) {
            if constexpr (std::is_invocable_v<Function &, Bound &..., decltype(values)...>)
                return function(bound..., values...);
            else
                return function(bound...);
        };
    }
    // Whatever happens, calls the function without it.
    template <class Function> static auto eventListener(Function function) {
        return [=](const auto &) mutable { function(); };
    }
    // Always gives this value.
    template <class Value> static auto identity(Value value) {
        return [=] { return value; };
    }
};
