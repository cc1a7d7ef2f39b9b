#pragma once
#include "lumosdk/utils/Progressor.h"

class Context;
class Node;

// Calls its update function with a progress that rises from 0 to 1 over a time, and succeeds after the 1.
// It stands still while its scope is paused, and fails when the scope closes before the end.
class Tween final : public Progressor<> {
public:
    using Ease = std::function<double(double)>;

    Tween(Context &context, double milliseconds, std::function<void(double)> update);
    void play();
    void pause();

    // One that is playing already and moves a field of a node, such as `&Node::x`.
    static Tween tweenProperty(Context &context, Node *node, double Node::*property, double from, double to,
                               double milliseconds, const Ease &ease = {});
    // Passes the end this often before it comes to rest there.
    static Ease makeElasticEase(double rebounds);

private:
    struct Run {
        Context *context;
        double duration;
        std::function<void(double)> update;
        SlotPtr ofClosing = {}, ofTicks = {};
        double time = 0;
    };

    void tick(double milliseconds) const;
    void end(const Either<Nothing> &result) const;

    std::shared_ptr<Run> _run;
};
