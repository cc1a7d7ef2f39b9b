#pragma once
#include "clips/ZefTextField.h"
#include "logic/records/ScreenshotData.h"
#include "util/Context.h"

#include <QJsonObject>

struct PictureNetwork;

// Publishes the picture of a new high score on one network, with a comment.
class ShareHighScorePopUp final : public Node {
public:
    static constexpr auto MEDIA_FACEBOOK = "facebook", MEDIA_TWITTER = "twitter", MEDIA_INSTAGRAM = "instagram";

    ShareHighScorePopUp(const QString &media, const ScreenshotData &data);

private:
    void arrived() override;
    void departed() override { _context.renew(); }
    void post(const PictureNetwork &network, const QJsonObject &details);

    const ScreenshotData _data;
    const std::shared_ptr<Clip> _clip;
    const ZefTextField &_comment;
    Context _context{this};
};
