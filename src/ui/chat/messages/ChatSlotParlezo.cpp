/*
 * Fills a chat bubble with a message from another app, then hands its size to finish of the base
 * class. Text goes through addTextWithSmileys, which depending on isParlezoOut either turns smiley
 * tags back into letters or leaves gaps in the text and lays pictures over them. Other messages go
 * through addMedia, which builds an icon, a sentence and a link, and a tap on the slot opens the
 * app. The app's id decides which app that is and which name the texts carry.
 */
#include "ui/chat/messages/ChatSlotParlezo.h"

#include "clips/Clips.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/managers/MobileAppsUtil.h"
#include "logic/records/PvPStatus.h"
#include "logic/texts/TranslationManager.h"
#include "lumosdk/services/app/LumoApp.h"
#include "lumosdk/services/chat/LumoTextMessage.h"
#include "platform/data/replaceFirst.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "ui/chat/openMessenger.h"
#include "ui/onTap.h"
#include "ui/widgets/textField.h"

#include <QRegularExpression>

namespace {

const QString PARLEZO = "Parlezo"; // as the texts call it

struct Media {
    const char *key, *icon;
};
// An unknown type gives two null pointers, which addMedia takes as no text and no icon.
Media mediaOf(const QString &type) {
    static const std::map<QString, Media> ALL{
        {LumoMessage::MESSAGE_TYPE_STICKER, {"CHAT_SENT_STICKER_PARLEZO", "sticker"}},
        {LumoMessage::MESSAGE_TYPE_IMAGE, {"CHAT_SENT_IMAGE_PARLEZO", "image"}},
        {LumoMessage::MESSAGE_TYPE_AUDIO, {"CHAT_SENT_AUDIO_PARLEZO", "audio"}},
        {LumoMessage::MESSAGE_TYPE_VIDEO, {"CHAT_SENT_VIDEO_PARLEZO", "video"}},
        {LumoMessage::MESSAGE_TYPE_SHARED_SONG, {"CHAT_SENT_SONG_PARLEZO", "song"}},
    };
    const auto found = ALL.find(type);
    return found == ALL.end() ? Media{} : found->second;
}

// The texts speak of the messenger.
QString inApp(const QString &text, const QString &appId) {
    // Only the first mention is replaced, and the id itself serves as the name of the other app.
    return appId == LumoApp::PARLEZO ? text : replaceFirst(text, PARLEZO, appId);
}

void openApp(const QString &appId, const PvPStatus &challenge) {
    // All other ids go on to the messenger, unknown ones too.
    if (appId == LumoApp::CADENZO) {
        MobileAppsUtil::launchCadenzo();
        Game::instance().trackerManager->logEvent(AnalyticsConstants::CADENZO_CROSSPROMO_CLICKED_EVENT,
                                                  {{"screen", "chat"}});
        return;
    }
    openMessenger(challenge, "slot");
}

// Such as <smiley "smile :-)"/>, with the name of the picture and what stands for it where there is none.
const QRegularExpression SMILEY("</?[^>]+/>");

// Takes what stands between the first two quotes, then its first word: the tag above gives "smile
// :-)" and then "smile". A tag without quotes gives an empty name.
QString nameOf(const QString &tag) {
    return tag.section('"', 1, 1).section(' ', 0, 0);
}

// Splits each tag at its spaces and takes the third part up to the quote, so the tag above leaves
// ":-)". A tag with fewer parts stays as it is. Angle brackets among the letters are expected as
// entities, since a bare closing one inside the tag would keep SMILEY from matching.
QString withoutPictures(QString text) {
    for (qsizetype from = 0;;) {
        const QRegularExpressionMatch tag = SMILEY.match(text, from);
        if (!tag.hasMatch())
            return text;
        const QStringList parts = tag.captured().split(' ');
        const QString letters = parts.size() > 2
                                    ? replaceFirst(replaceFirst(parts[2].section('"', 0, 0), "&lt;", "<"), "&gt;", ">")
                                    : tag.captured();
        text.replace(tag.capturedStart(), tag.capturedLength(), letters);
        // The search goes on behind the inserted letters, so a bracket among them does not start a
        // new tag, and the loop moves on even where a tag was kept.
        from = tag.capturedStart() + letters.size();
    }
}

} // namespace

ChatSlotParlezo::ChatSlotParlezo(bool isUser, const LumoMessage &message, const QString &playername,
                                 const QString &opponentName, const PvPStatus &challenge)
    : ChatSlot(isUser) {
    const QString appId = message.app()->id();
    QSizeF size;
    if (dynamic_cast<const LumoTextMessage *>(&message)) {
        size = sizeAround(*addTextWithSmileys(playername + ": " + wordsOf(message)));
    } else {
        size = addMedia(message, opponentName);
        // The base constructor has turned taps off. The handler below copies the id but only
        // refers to the challenge, which must therefore live as long as the slot can be tapped.
        setTappable(*this, true);
        onTap(*this, "", [appId, &challenge] { openApp(appId, challenge); });
    }
    // The app is named beside the time, except for a Parlezo message while isParlezoOut is false;
    // finish then gets an empty name.
    const bool namesApp = GameConstants::instance().isParlezoOut || appId != LumoApp::PARLEZO;
    finish(size, challenge, message.sentAt(), !namesApp ? QString() : appId == LumoApp::PARLEZO ? PARLEZO : appId);
}

std::shared_ptr<Text> ChatSlotParlezo::addTextWithSmileys(const QString &text) {
    constexpr double LEFT = 20;
    if (!GameConstants::instance().isParlezoOut)
        return addText(withoutPictures(text), LEFT, TEXT_WIDTH);

    // As wide as a smiley; a line may end after it.
    static const QString ROOM = QString(7, QChar::Nbsp) + ' ';
    QString shown;
    std::vector<std::pair<int, QString>> smileys;
    qsizetype end = 0;
    for (auto tags = SMILEY.globalMatch(text); tags.hasNext();) {
        const QRegularExpressionMatch tag = tags.next();
        // Copies the text between the previous tag and this one; what follows the last tag is
        // added after the loop.
        shown += text.mid(end, tag.capturedStart() - end);
        end = tag.capturedEnd();
        // A tag without a name in quotes is dropped from the text. Otherwise the place is the
        // index where the gap begins: "hi " followed by a tag gives 3.
        if (const QString name = nameOf(tag.captured()); !name.isEmpty()) {
            smileys.emplace_back(shown.size(), name);
            shown += ROOM;
        }
    }
    auto field = addText(shown + text.mid(end), LEFT, TEXT_WIDTH);
    if (smileys.empty())
        return field;
    TextFormat format = field->format();
    // Extra space between the lines makes room for pictures 45 high. It changes the height of the
    // text and moves its characters, so the field is measured again, and the smileys are placed
    // only afterwards.
    format.leading = 15;
    field->setFormat(format);
    field->setHeight(field->textHeight() + 10);
    for (const auto &[place, name] : smileys)
        addSmiley(*field, place, name);
    return field;
}

void ChatSlotParlezo::addSmiley(const Text &text, int place, const QString &name) {
    constexpr double ICON_SIZE = 45;
    const auto room = text.characterBox(place);
    const auto smiley = Clips::make("SmileyContainer");
    // An unknown name is logged, and the clip is still added, without being sent to a label.
    if (smiley->hasLabel(name.toUtf8()))
        smiley->gotoAndStop(name.toUtf8());
    else
        Logger::error("Smiley not found:", name);
    smiley->setWidth(ICON_SIZE);
    smiley->setHeight(ICON_SIZE);
    // The smiley is a sibling of the text, so the position of the text is added. It starts where
    // the gap starts and is centred on the line: a text at y 5 with a character centred at 60
    // gives 42.5.
    smiley->x = text.x + room->left();
    smiley->y = text.y + room->center().y() - ICON_SIZE / 2;
    _bubble->add(smiley);
}

QSizeF ChatSlotParlezo::addMedia(const LumoMessage &message, const QString &opponentName) {
    constexpr double MARGIN = 10, TEXT_LEFT = 123, TEXT_WIDTH_WITH_STICKER = 340;
    const QString appId = message.app()->id();
    const Media media = mediaOf(message.type());
    // Messages of the user's own have texts under keys that end in _USER. An unknown type keeps
    // the key empty, which skips the lookup.
    const QString key = media.key ? QString(media.key) + (_isUser ? "_USER" : "") : QString();
    const QString text =
        key.isEmpty() ? QString() : replaceFirst(TranslationManager::getText(key), "{user}", opponentName);
    const auto field = addText(inApp(text, appId), TEXT_LEFT, TEXT_WIDTH_WITH_STICKER);

    const auto icon = Clips::make("ParlezoMsgIcon");
    icon->x = icon->y = MARGIN;
    icon->visible = media.icon;
    if (media.icon)
        icon->gotoAndStop(media.icon);
    _bubble->add(icon);

    // The icon's size counts here and below even when it is hidden.
    const double width = TEXT_WIDTH_WITH_STICKER + 60 + icon->canvas().width() - 20;
    // The line lies below the taller of icon and text: an icon 100 high asks for 120, a field 80
    // high for 90, so it lies at 120.
    const double line = std::max(icon->canvas().height() + 2 * MARGIN, field->height() + 10);
    const auto link = textField(
        {.font = "Sansation Bold", .size = 24, .color = "#990000", .underline = true, .alignment = Qt::AlignRight},
        {MARGIN, line + 4, width - 2 * MARGIN, 0},
        inApp(TranslationManager::getText("CHAT_GO_TO_PARLEZO_LINK"), appId));
    link->setHeight(link->textHeight() + 15);
    _bubble->add(link);
    _bubble->addNew<Shape>()->draw(rectangle({0, line, width, 3}), Qt::white);
    return {width, line + link->height()};
}
