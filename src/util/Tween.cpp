/*
 * Drives an update function from the animation ticks of a context. play() asks for ticks, tick()
 * adds up their milliseconds and passes on the progress, and end() reports the result. Copies of a
 * tween share one Run, so the copies in the slots work on the same time and the same slots.
 */
#include "util/Tween.h"

#include "platform/display/Node.h"
#include "util/Context.h"

#include <cmath>
#include <numbers>

Tween::Tween(Context &context, double milliseconds, std::function<void(double)> update)
    : _run(std::make_shared<Run>(Run{&context, milliseconds, std::move(update)})) {
    _run->ofClosing =
        context.closed.add([self = *this] { self.end(Either<Nothing>::Left("context closed before tween ended")); });
}

void Tween::play() {
    // A second call while it plays adds no second slot. The time stays in the Run, so play() after
    // pause() goes on from there.
    if (isComplete() || _run->ofTicks)
        return;
    _run->ofTicks = _run->context->animate([self = *this](double milliseconds) { self.tick(milliseconds); });
}

void Tween::pause() {
    if (const SlotPtr slot = std::exchange(_run->ofTicks, nullptr))
        slot->remove();
}

void Tween::tick(double milliseconds) const {
    // With 290 of 300 gone, a tick of 16 would give 306; held at 300, the progress is exactly 1,
    // which the comparison below relies on.
    _run->time = std::min(_run->time + milliseconds, _run->duration);
    const double progress = _run->time / _run->duration;
    _run->update(progress);
    updateProgress(progress);
    if (progress == 1 && !isComplete()) // its own update may have closed the scope
        end(Either<Nothing>::Right({}));
}

void Tween::end(const Either<Nothing> &result) const {
    Tween self = *this; // the slots hold the other copies
    self.pause();
    std::exchange(self._run->ofClosing, nullptr)->remove();
    self.completeEither(result);
}

Tween Tween::tweenProperty(Context &context, Node *node, double Node::*property, double from, double to,
                           double milliseconds, const Ease &ease) {
    // The tween does not keep the node alive. The node must already belong to a shared pointer, so
    // this cannot be called from its constructor.
    const std::weak_ptr<Node> moved = node->shared_from_this();
    Tween tween(context, milliseconds, [=](double progress) {
        if (const NodePtr held = moved.lock())
            held.get()->*property = from + (to - from) * (ease ? ease(progress) : progress);
    });
    tween.play();
    return tween;
}

// The square root brings the swing down to nothing at 1. With one rebound, a progress of 1/3 gives
// cos(pi) = -1 and so 1 + (1 - 0.577) = 1.42, well past the end.
Tween::Ease Tween::makeElasticEase(double rebounds) {
    return [rebounds](double progress) {
        return std::cos(progress * (2 * rebounds + 1) * std::numbers::pi) * (std::sqrt(progress) - 1) + 1;
    };
}
