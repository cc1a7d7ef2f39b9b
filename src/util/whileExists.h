#pragma once
#include "platform/display/Node.h"

// A callback about a node that may be gone before it is called, and then does nothing.
template <class N, class F> auto whileExists(N &node, F callback) {
    return [weak = std::weak_ptr<Node>(node.shared_from_this()), callback = std::move(callback)](auto &&...values) {
        if (const NodePtr held = weak.lock())
            callback(static_cast<N &>(*held), std::forward<decltype(values)>(values)...);
    };
}
