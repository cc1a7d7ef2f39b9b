/*
 * Plays an animation with a title and a picture, and removes itself when the clip reports
 * NOTIFICATION_END. The texts are written and placed in the constructor. The sound and the loading
 * of the picture wait until it has arrived.
 */
#include "ui/notifications/AchievementNotification.h"

#include "clips/Clips.h"
#include "logic/GameConstants.h"
#include "logic/sounds/SoundManager.h"
#include "platform/text/Text.h"
#include "ui/descendant.h"
#include "ui/fill.h"
#include "ui/pictures/intoHolder.h"
#include "util/UIUtils.h"

AchievementNotification::AchievementNotification(const QString &title, QString picture)
    : _picture(std::move(picture))
    , _clip(Clips::make("UnlockedAchievementAnimation")) {
    // Touches go through to what lies beneath.
    takesTouches = childrenTakeTouches = false;
    _clip->x = UIUtils::stageWidth() / 2.;
    _clip->scaleX = _clip->scaleY = UIUtils::scaleRatio();
    _clip->on("NOTIFICATION_END", [this] { removeFromParent(); });
    add(_clip);

    // Picture and texts stand in the middle together.
    constexpr double MIDDLE = 185, PICTURE_WIDTH = 80;
    Node &achievement = *descendant(*_clip, "content.achievement");
    fill(achievement, {{"label", "NEW_ACHIEVEMENT_LABEL"}});
    write(achievement, "title", title);
    Text &label = *achievement.child<Text>("label"), &text = *achievement.child<Text>("title");
    Node &image = *achievement.child("imageContainer");
    // The texts must be written by now, as their widths are measured here. If they are 120 and 200
    // wide, the picture goes to 185 - 280 / 2 = 45 and both texts to 125.
    image.x = MIDDLE - (PICTURE_WIDTH + std::max(label.textWidth(), text.textWidth())) / 2;
    label.x = text.x = image.x + PICTURE_WIDTH;
}

void AchievementNotification::arrived() {
    SoundManager::play(SoundBundler::SoundAchievement);
    Node &image = *descendant(*_clip, "content.achievement.imageContainer.image");
    PictureManager::loadImage(GameConstants::IMAGE_CDN_ROOT_PATH.value() + "achievements/80x80/" + _picture,
                              _context.guard(intoHolder(image, {80, 80})));
}
