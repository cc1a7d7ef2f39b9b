/*
 * Ties callbacks to a scope that can pause, close and start afresh. Slots sit in `_slots` and are
 * switched off during a pause, while guarded callbacks hold the shared Scope weakly and queue in
 * `waiting`. A child follows its parent through `closed` and `pausedChanged`.
 */
#include "util/Context.h"

#include "platform/display/Node.h"

Context::Context(Node *owner, Context *parent)
    : _scope(std::make_shared<Scope>(Scope{owner})) {
    if (!parent)
        return;
    // Kept apart from `_slots`, which end() empties: the tie to the parent has to outlast renew().
    _toParent = {parent->closed.add([this] { close(); }),
                 parent->_scope->pausedChanged.add([this](bool paused) { setPaused(ByParent, paused); })};
    // A parent that is paused already sends no signal about it, so its state is taken over here.
    setPaused(ByParent, parent->isPaused());
    if (parent->isClosed())
        close();
}

std::optional<NodePtr> Context::hold(Node *owner) {
    if (!owner)
        return NodePtr();
    // Nobody shares an owner whose constructor is still running, and that is no reason to drop a call.
    const std::weak_ptr<Node> self = owner->weak_from_this(), none;
    const bool inConstructor = !self.owner_before(none) && !none.owner_before(self);
    const NodePtr held = self.lock();
    return held || inConstructor ? std::optional(held) : std::nullopt;
}

SlotPtr Context::keep(SlotPtr slot) {
    std::erase_if(_slots, [](const SlotPtr &known) { return known->isRemoved(); });
    if (isClosed())
        slot->remove();
    else
        _slots.push_back(slot);
    slot->setEnabled(!isPaused());
    return slot;
}

// The reasons are bits: paused by itself and its parent is 3, and when the parent resumes, 3 & ~2
// = 1 keeps it paused.
void Context::setPaused(PausedBy by, bool paused) {
    const auto scope = _scope; // a callback that has waited may end the context
    const bool wasPaused = isPaused();
    scope->paused = paused ? scope->paused | by : scope->paused & ~by;
    if (scope->closed || isPaused() == wasPaused)
        return;
    for (const SlotPtr &slot : _slots)
        slot->setEnabled(!paused);
    // The list is taken out first because a call may pause the scope again; those after it then
    // queue up in the new list.
    if (!paused)
        for (auto &call : std::exchange(scope->waiting, {}))
            call();
    if (!scope->closed) // by such a call, perhaps with all of this
        (paused ? this->paused : resumed).dispatch();
    scope->pausedChanged.dispatch(scope->paused != 0);
}

void Context::end() {
    // Comes first, so that keep() removes at once whatever a clean-up tries to register.
    _scope->closed = true;
    _scope->waiting.clear();
    for (const SlotPtr &slot : std::exchange(_slots, {}))
        slot->remove();
    paused.removeAll();
    resumed.removeAll();
    std::exchange(closed, Signal<>()).dispatch();
}

void Context::close() {
    if (isClosed())
        return;
    for (const SlotPtr &slot : std::exchange(_toParent, {}))
        slot->remove();
    end();
}

void Context::renew() {
    if (isClosed())
        return;
    end();
    // Callbacks guarded before still point to the old Scope and come to nothing. The owner and the
    // reasons for a pause carry over.
    _scope = std::make_shared<Scope>(Scope{_scope->owner, _scope->paused});
}
