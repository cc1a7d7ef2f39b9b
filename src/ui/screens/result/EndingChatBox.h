#pragma once
#include "platform/clips/Clip.h"

#include <functional>

class PvPStatus;

// The line under a result: an invitation to write to the opponent, or why that can't be, and beside it the way on.
class EndingChatBox final : public Node {
public:
    using Callback = std::function<void()>;

    explicit EndingChatBox(std::shared_ptr<const PvPStatus> challenge);

    void registerTextBoxClicked(Callback callback) { _onText = std::move(callback); }
    // Called once.
    void registerNextButtonCliked(Callback callback) { _onNext = std::move(callback); }
    // A tap on the box while the opponent takes no messages. Called once.
    void registerOpponentUnavailableClicked(Callback callback) { _onUnavailable = std::move(callback); }

private:
    void invite(const QString &key);
    void showWhetherOpponentIsOnline();
    std::shared_ptr<Clip> addDisabledBar();

    const std::shared_ptr<const PvPStatus> _challenge;
    const std::shared_ptr<Clip> _skin;
    Callback _onText, _onNext, _onUnavailable;
};
