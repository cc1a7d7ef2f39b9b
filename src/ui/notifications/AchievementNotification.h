#pragma once
#include "platform/clips/Clip.h"
#include "util/Context.h"

// Tells at the top of the stage what the player has just achieved, and goes by itself.
class AchievementNotification final : public Node {
public:
    // The picture is a file of the picture storage.
    AchievementNotification(const QString &title, QString picture);

private:
    void arrived() override;
    void departed() override { _context.close(); }

    const QString _picture;
    const std::shared_ptr<Clip> _clip;
    Context _context{this};
};
