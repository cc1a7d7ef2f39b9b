#pragma once
#include "logic/records/NewHighscore.h"
#include "platform/clips/Clip.h"
#include "util/Context.h"

struct ScreenshotData;

// Celebrates a new high score over the whole stage. The player may share it; a tap elsewhere or the Back key leads on.
class NewHighScoreNotification final : public Node {
public:
    // Calls back once it has left.
    NewHighScoreNotification(const NewHighscore &score, QString playlist, QString facebookId,
                             std::function<void()> callback);

private:
    void arrived() override;
    void departed() override { _context.renew(); }

    void setUpSharing();
    void publishOn(const QString &media, const char *event);
    ScreenshotData takePicture() const;
    void dismiss();

    const NewHighscore _score;
    const QString _playlist, _facebookId;
    const std::shared_ptr<Clip> _clip;
    bool _isPressed = false; // beside the buttons
    Context _context{this};
};
