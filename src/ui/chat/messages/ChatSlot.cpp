/*
 * Builds one row of the chat as a tree of nodes. Words go into the bubble node first, then finish
 * puts the background behind them and places the picture and the time by the size it is given. A
 * quiz card comes last, because it measures the finished bubble, moves bubble and picture down
 * together and places the time anew. Positions count from the middle of the row. A subclass can
 * fill the bubble with content of its own and then call finish.
 */
#include "ui/chat/messages/ChatSlot.h"

#include "clips/Clips.h"
#include "logic/chat/GameLumoContextData.h"
#include "logic/records/PvPStatus.h"
#include "logic/texts/TranslationManager.h"
#include "lumosdk/services/chat/LumoTextMessage.h"
#include "platform/data/replaceFirst.h"
#include "platform/data/shortened.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/widgets/speechBubble.h"
#include "ui/widgets/textField.h"

namespace {

constexpr double MAX_BACKGROUND_WIDTH = 500;
constexpr double TAIL = 15, LINE = 2;
constexpr double LEFT = -305, PICTURE_SIZE = 60;

struct BubbleLook {
    QColor text, textShadow;
    QGradientStops fill; // from below to above
};
// Both looks are built once, at the first call, and live until the program ends, so the returned
// reference stays valid.
const BubbleLook &lookOf(bool isUser) {
    static const BubbleLook USER{"#51504E", "#FFFFFF", {{44 / 255., "#E2E2E2"}, {1, "#F4F4F4"}}};
    static const BubbleLook OPPONENT{"#4C592D", "#FFFF99", {{113 / 255., "#C9E55F"}, {1, "#DDEC9B"}}};
    return isUser ? USER : OPPONENT;
}

// The tail points at the picture of who says it.
QPainterPath outline(QSizeF size, bool pointsRight) {
    // For a bubble 200 wide the tail runs from x 200 to its tip at 215 on the user's side, and
    // from 0 to -15 on the opponent's.
    constexpr double CORNER = 10, TAIL_TOP = 19, TAIL_TIP = 24, TAIL_END = 34;
    const double edge = pointsRight ? size.width() : 0, tip = pointsRight ? size.width() + TAIL : -TAIL;
    return speechBubble({QPointF(), size}, CORNER, {{{edge, TAIL_TOP}, {tip, TAIL_TIP}, {edge, TAIL_END}}});
}

NodePtr makeBubble(QSizeF size, bool isUser) {
    constexpr double GRADIENT_HEIGHT = 60;
    // The gradient runs upwards from y 60 to y 0, whatever the height of the bubble. The user's
    // first stop at 44 / 255 lies near y 50, and below it the lower colour goes on unchanged, so a
    // tall bubble is shaded only near its top.
    QLinearGradient gradient(0, GRADIENT_HEIGHT, 0, 0);
    gradient.setStops(lookOf(isUser).fill);
    const QPainterPath path = outline(size, isUser);
    auto bubble = std::make_shared<Shape>();
    // The shadow goes first, so that the bubble covers all but its shifted rim.
    bubble->draw(path.translated(1.5, 2), QColor(0, 0, 0, 64));
    bubble->draw(path, gradient, QPen(Qt::white, LINE));
    return bubble;
}

} // namespace

ChatSlot::ChatSlot(bool isUser)
    : _isUser(isUser) {
    // Taps stay off until the slot has something to tap; addQuizCard and the media messages of
    // ChatSlotParlezo turn them on again.
    setTappable(*this, false);
}

ChatSlot::ChatSlot(bool isUser, const LumoMessage &message, const QString &playername, const QString &opponentName,
                   const PvPStatus &challenge)
    : ChatSlot(isUser) {
    const auto text = addText(playername + ": " + wordsOf(message), 20, TEXT_WIDTH);
    // sizeAround reads the height that addText has set, and addQuizCard measures the background
    // that finish adds, so the steps must keep this order.
    finish(sizeAround(*text), challenge, message.sentAt());
    if (const GameLumoContextData context(message.appData()); context.hasQuiz())
        addQuizCard(context, opponentName);
}

QString ChatSlot::wordsOf(const LumoMessage &message) {
    constexpr int MOST_LETTERS = 2000, MOST_LINES = 80; // more would hold up the frame in which they appear
    // Other kinds of message give an empty string, so the slot then shows just the name and a
    // colon.
    const auto *const said = dynamic_cast<const LumoTextMessage *>(&message);
    return said ? shortened(said->text(), MOST_LETTERS, MOST_LINES) : QString();
}

std::shared_ptr<Text> ChatSlot::addText(const QString &text, double left, double width) {
    const BubbleLook &look = lookOf(_isUser);
    auto field = textField({.font = "Sansation Bold", .size = 28, .color = look.text}, {left, 5, width, 0}, text);
    field->setWordWrap(true);
    field->setHardShadow(2, look.textShadow);
    // The field starts with height 0 and takes its height from the wrapped text, so wrapping has
    // to be on before this.
    field->setHeight(field->textHeight() + 7);
    _bubble->add(field);
    return field;
}

QSizeF ChatSlot::sizeAround(const Text &text) {
    // Text 120 wide gives a bubble of 180: 20 on the left, where the callers start their text, and
    // 40 on the right.
    return {std::min(text.textWidth() + 60, MAX_BACKGROUND_WIDTH), text.height() + 10};
}

void ChatSlot::finish(QSizeF size, const PvPStatus &challenge, double sentAt, const QString &fromApp) {
    // Index 0 puts the background behind the text that is already in the bubble.
    _bubble->add(makeBubble(size, _isUser), 0);
    _message->add(_bubble);
    const double drawnWidth = size.width() + TAIL + LINE;
    // The user's bubble ends at x 225 however wide it is: a width of 200 is drawn as 217 and
    // starts at 8. The opponent's starts at -230, so that its tail reaches the edge of the picture
    // at -245.
    _bubble->x = _isUser ? LEFT + MAX_BACKGROUND_WIDTH + 30 - drawnWidth : LEFT + PICTURE_SIZE + TAIL;

    const auto picture = Clips::make("LoadingProfilePhoto");
    constexpr double PICTURE_IN_FRAME = 4, DRAWN_SIZE = 70;
    picture->scaleX = picture->scaleY = PICTURE_SIZE / DRAWN_SIZE;
    // The offset of 4 inside the clip shrinks with its scale of 60 / 70, so about 3.4 is taken
    // off.
    picture->x = (_isUser ? _bubble->x + drawnWidth + 10 : LEFT) - PICTURE_IN_FRAME * picture->scaleX;
    (_isUser ? PlayerPicture::ofUser() : PlayerPicture::of(challenge)).showIn(*picture);
    _message->add(picture);

    addTimeTextfield(sentAt, fromApp);
    placeTime({_bubble->x + (_isUser ? size.width() : 0), size.height() + LINE + 4}, _isUser ? 1 : 0);
}

void ChatSlot::addQuizCard(const GameLumoContextData &context, const QString &opponentName) {
    constexpr double WIDTH = 606, HEADER_WIDTH = 500, LEAST_HEADER = 45;
    // The context tells the scores from the sender's side, so in a message from the opponent the
    // user's own score is the one called the opponent's.
    const int mine = _isUser ? context.getSenderScore() : context.getOpponentScore();
    const int theirs = _isUser ? context.getOpponentScore() : context.getSenderScore();
    const char *const key = context.isQuizCompleted() ? mine > theirs ? "CHAT_CTX_YOU_BEAT" : "CHAT_CTX_YOU_GOT_BEATEN"
                            : _isUser                 ? "CHAT_CTX_YOU_CHALLENGED"
                                                      : "CHAT_CTX_YOU_GOT_CHALLENGED";
    const QString title = replaceFirst(replaceFirst(TranslationManager::getText(key), "{player}", opponentName),
                                       "{playlist}", shortened(context.getPlaylistName(), 50));
    const auto header =
        textField({.font = "Sansation Bold", .size = 22, .color = "#666666", .alignment = Qt::AlignHCenter},
                  {40, 5, HEADER_WIDTH, 0}, title);
    header->setWordWrap(true);
    header->setHeight(header->textHeight() + 8);
    // The header takes at least 45: a title 33 high just fills it (5 + 33 + 7), one 60 high moves
    // the line to 72.
    const double line = std::max(5 + header->textHeight() + 7, LEAST_HEADER);

    const auto card = std::make_shared<Node>();
    card->x = -WIDTH / 2;
    // Added first to lie under the header and the rest, but drawn only when the height of score
    // and bubble is known.
    const auto ground = card->addNew<Shape>();
    card->add(header);
    card->addNew<Shape>()->draw(rectangle({0, line - 1, WIDTH, 2}), QColor("#DEE9EF"));
    double bubbleTop = line + 10;
    if (context.isQuizCompleted()) {
        const auto score = Clips::make("ChatContextScore");
        score->x = WIDTH / 2;
        score->y = line;
        fill(*score, {{"userName", "ME"}});
        write(*score, "opponentName", opponentName);
        write(*score, "userScore", QString::number(mine));
        write(*score, "opponentScore", QString::number(theirs));
        card->add(score);
        bubbleTop += score->canvas().height();
    }
    const double height = std::floor(bubbleTop + _bubble->bounds().height() + 20);
    ground->draw(rectangle({0, 0, WIDTH, height}, 15), QColor("#CCCCCC"));

    const auto button = Clips::make("StatsButton");
    button->x = WIDTH - button->canvas().width();
    button->on(Event::CLICK, [this] { send(Event(SHOW_STATS, true)); });
    card->add(button);
    setTappable(*this, true);
    add(card, 0);

    // Moves bubble and picture together below the header and the score.
    _message->y = bubbleTop;
    if (!_isUser)
        _message->x = 20;
    // Overrides the place that finish chose: the time now stands below the card, at its middle.
    placeTime({0, height + 5}, 0.5);
}
