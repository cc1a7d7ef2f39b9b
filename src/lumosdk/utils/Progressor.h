#pragma once
#include "lumosdk/utils/TriggerFuture.h"
#include "platform/events/Signal.h"

// A deferred result that tells on its way how far it has come, from 0 to 1.
template <class T = Nothing> class Progressor : public Future<T> {
public:
    double progress() const { return this->isComplete() ? 1 : _progress->value; }
    template <class F> Progressor onProgress(F callback) const {
        _progress->changed.add(std::move(callback));
        return *this;
    }

protected:
    // Never goes back, and says nothing more once the result is there.
    void updateProgress(double value) const {
        if (this->isComplete() || value < _progress->value)
            return;
        const auto progress = _progress; // a callback may drop the last copy
        progress->value = std::min(value, 1.);
        progress->changed.dispatch(progress->value);
    }

private:
    struct Progress {
        double value = 0;
        Signal<double> changed;
    };
    std::shared_ptr<Progress> _progress = std::make_shared<Progress>();
};
