#pragma once
#include "lumosdk/utils/TriggerFuture.h"

// A deferred result that tells on its way how far it has come, from 0 to 1. It says nothing more once it has ended.
template <class T = Nothing> class Progressor : public Future<T> {
public:
    Progressor() {
        this->onResult([way = _way] { // a listener may hold this very result
            way->progressed.removeAll();
            way->paused.removeAll();
            way->resumed.removeAll();
        });
    }
    // Ends as the other one does, and tells before that the way is done.
    static Progressor fromFuture(const Future<T> &future) {
        const Progressor progressor;
        progressor.follow(future);
        return progressor;
    }

    double progress() const { return this->isComplete() ? 1 : _way->progress; }
    bool isPaused() const { return _way->isPaused; }
    template <class F> Progressor onProgress(F callback) const { return listen(_way->progressed, std::move(callback)); }
    template <class F> Progressor onPause(F callback) const { return listen(_way->paused, std::move(callback)); }
    template <class F> Progressor onResume(F callback) const { return listen(_way->resumed, std::move(callback)); }

    // After a success, goes on with what the function starts, which also tells its progress. Each is half of the way.
    template <class F> auto chainProgress(F start) const {
        using Next = decltype(callWith(start, std::declval<const T &>()));
        const Progressor<typename Next::Value> both;
        onProgress([both](double value) { both.updateProgress(value / 2); });
        this->onSuccess([both, start = std::move(start)](const T &value) mutable {
            both.updateProgress(.5);
            const Next next = callWith(start, value);
            next.onProgress([both](double rest) { both.updateProgress((1 + rest) / 2); });
            both.follow(next);
        });
        this->onError([both](const ServerError &error) { both.fail(error); });
        return both;
    }

protected:
    // Never goes back.
    void updateProgress(double value) const {
        if (this->isComplete() || value < _way->progress)
            return;
        const Progressor self = *this; // a callback may drop the last copy
        _way->progress = std::min(value, 1.);
        self._way->progressed.dispatch(self._way->progress);
        if (self._way->autoComplete && self._way->progress == 1)
            self.complete();
    }
    // Succeeds by itself when it has come to 1.
    void setAutoComplete(bool autoComplete) const { _way->autoComplete = autoComplete; }
    void pause() const { setPaused(true, _way->paused); }
    void resume() const { setPaused(false, _way->resumed); }

private:
    template <class U> friend class Progressor;
    struct Way {
        double progress = 0;
        bool isPaused = false, autoComplete = false;
        Signal<double> progressed;
        Signal<> paused, resumed;
    };

    template <class Told, class F> Progressor listen(Told &signal, F callback) const {
        if (!this->isComplete())
            signal.add(std::move(callback));
        return *this;
    }
    void setPaused(bool isPaused, Signal<> &told) const {
        if (this->isComplete() || std::exchange(_way->isPaused, isPaused) == isPaused)
            return;
        const auto way = _way; // a callback may drop the last copy
        told.dispatch();
    }
    void follow(const Future<T> &other) const {
        other.onResult([self = *this](const Either<T> &result) {
            self.updateProgress(1);
            self.completeEither(result);
        });
    }

    std::shared_ptr<Way> _way = std::make_shared<Way>();
};
