#pragma once
#include "lumosdk/utils/ServerError.h"

// How an operation ended: with a value (right) or with an error (left).
template <class T> class Either {
public:
    using Value = T;

    static Either Right(T value) { return {true, std::move(value), {}}; }
    static Either Left(ServerError error) { return {false, {}, std::move(error)}; }

    bool isRight() const { return _isRight; }
    bool isLeft() const { return !_isRight; }
    // Of a failure: the empty value.
    const T &getRight() const { return _value; }
    const ServerError &getLeft() const { return _error; }

private:
    Either(bool isRight, T value, ServerError error)
        : _isRight(isRight)
        , _value(std::move(value))
        , _error(std::move(error)) {}

    bool _isRight;
    T _value;
    ServerError _error;
};
