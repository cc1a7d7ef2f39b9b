/*
 * Runs the line for writing: a drawing chosen by the state of the chat, with a native text field
 * laid over it. updateCommentState swaps the drawing when that state changes; set moves drawing
 * and field between collapsed, typing and smileys and reports the height through _reposition. The
 * field shows a prompt until _edited is set, and getMessage hides the prompt from callers. A
 * message goes from send, through the question about a power-up where the state calls for it, to
 * deliver, which calls the registered callback.
 */
#include "ui/chat/composer/ChatScreenCommentBox.h"

#include "clips/Clips.h"
#include "clips/PowerUpCount.h"
#include "clips/ToggleButton.h"
#include "logic/controller/ChatController.h"
#include "logic/controller/InterstitialController.h"
#include "logic/controller/PvPController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/records/ChatStates.h"
#include "logic/records/PvPStatus.h"
#include "logic/screens/IChatScreens.h"
#include "logic/sounds/SoundManager.h"
#include "logic/texts/TranslationManager.h"
#include "logic/values/PlayerNumbers.h"
#include "platform/device/DeviceFacts.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/input/Keyboard.h"
#include "ui/chat/composer/askForPowerUp.h"
#include "ui/chat/composer/composerState.h"
#include "ui/chat/composer/KeyboardManager.h"
#include "ui/chat/composer/SmileyBoard.h"
#include "ui/chat/disabledChat.h"
#include "ui/chat/openMessenger.h"
#include "ui/fill.h"
#include "ui/NativeText.h"
#include "ui/onTap.h"
#include "util/UIUtils.h"

namespace {

constexpr double HEIGHT = 82, LEFT = 18, TEXT_END = 596;
constexpr QSizeF TEXT{585, 46}; // in the open line

// It was none beside the line, which closes with those.
void endTap(Event &tap) {
    tap.stop();
}

} // namespace

ChatScreenCommentBox::ChatScreenCommentBox(std::shared_ptr<PvPStatus> challenge, Reposition reposition,
                                           double desiredHeight)
    : _challenge(std::move(challenge))
    , _reposition(std::move(reposition))
    , _collapsedTop(desiredHeight - HEIGHT) {}

ChatScreenCommentBox::~ChatScreenCommentBox() = default;

const QString &ChatScreenCommentBox::getCurrentState() {
    updateCommentState();
    return _state;
}

void ChatScreenCommentBox::updateCommentState() {
    const Game &game = Game::instance();
    const bool isPaid = game.chatController->outgoing.isPaid(_challenge->opponentId);
    const QString state = composerState(*_challenge, game.isCurrentUserVip(), isPaid);
    // With the state unchanged nothing is rebuilt, so refresh can call this often without
    // disturbing the field.
    if (std::exchange(_state, state) == state)
        return;
    const bool isBlocked =
        state == ChatStates::USER_BLOCKED || game.pvpController->getIsUserBlockingTheOpponent(_challenge->opponentId);
    static const std::map<QString, const char *> SKINS{{ChatStates::DAILY_FREE_MESSAGE, "CommentChatBoxFree"},
                                                       {ChatStates::POWERUP_MESSAGE, "CommentChatBoxPowerUp"},
                                                       {ChatStates::UNLIMITED_MESSAGES, "CommentChatBoxUnlimited"}};
    const auto skin = isBlocked ? SKINS.end() : SKINS.find(state);
    const bool canWrite = skin != SKINS.end();
    // Done while the old skin is still there, for set moves it and plays its animation. Typing
    // goes on across a change of skin, but the smileys close, since their toggle belongs to the
    // skin that goes.
    if (!canWrite || _situation == Situation::Smileys)
        set(Situation::Collapsed);
    if (_skin)
        _skin->removeFromParent();
    _skin.reset();
    // Ends what was tied to the old skin: the following in each frame and the count of power-ups.
    _skinContext.renew();
    // In any other state, such as UNAVAILABLE_OPPONENT without a block, the whole line is hidden.
    visible = canWrite || isBlocked || state == ChatStates::NEED_MORE_MATCHES;
    if (canWrite)
        return buildMessageSkin(skin->second);
    // Without a field, set, resetMessage and takeBack do nothing, and getMessage is empty.
    if (_field)
        std::exchange(_field, nullptr)->removeFromParent();
    if (visible)
        buildDisabledSkin(isBlocked);
}

void ChatScreenCommentBox::refresh() {
    updateCommentState();
    // The open line may name a waiting time, which runs on while the state stays the same.
    if (_situation != Situation::Collapsed)
        describe();
}

void ChatScreenCommentBox::buildSkin(const QByteArray &drawing) {
    _skin = Clips::make(drawing);
    _skin->x = LEFT;
    _skin->y = _collapsedTop;
    _skin->gotoAndStop(1);
    _skin->child("sendButton")->visible = false;
    // What shows through beside a raised line and below it.
    const auto band = std::make_shared<Shape>();
    // The skin stands at LEFT = 18, so a band from -18 begins at the left edge of the box.
    band->draw(rectangle({-LEFT, 100, _skin->canvas().width(), 220}), QColor("#E3DED8"));
    _skin->add(band);
    add(_skin);
}

void ChatScreenCommentBox::buildDisabledSkin(bool isBlocked) {
    buildSkin("CommentChatBoxPowerUp");
    _skin->child("text")->visible = false;
    const auto bar = Clips::make("ChatDisabledBottomBar");
    _skin->add(bar);
    if (isBlocked) {
        showChatIsClosed(*bar);
        onTap(*bar, "", [] { Game::instance().chatScreens.showInfoBannedUserPopup(); });
        return;
    }
    showGamesUntilChat(*bar, _challenge);
}

void ChatScreenCommentBox::buildMessageSkin(const QByteArray &drawing) {
    buildSkin(drawing);
    Text &drawn = *_skin->child<Text>("text");
    drawn.visible = false;
    // The field outlives its skins, so a half-written message survives a change between states
    // that allow writing.
    if (!_field)
        buildField(drawn);
    add(_field); // above the skin
    wireSkin();
    _skin->y = topOf(_situation);
    if (_situation != Situation::Collapsed) // somebody writes
        _skin->gotoAndStop("open");
    dress();
    _skinContext.frame([this] { followSkin(); }); // while it rises and sinks
}

void ChatScreenCommentBox::buildField(const Text &drawn) {
    _field = std::make_shared<MovingNativeText>(drawn);
    _field->name = "ChatTextInput";
    _field->setSize(TEXT);
    _field->rules.maxLength = MAX_CHARACTERS;
    _field->returnKey = Qt::EnterKeyGo;
    _field->on(Event::CLICK, endTap);
    resetMessage();
    // Where the keyboard's size is still to be measured, the line rises once it is.
    _field->on(EntryField::KEYBOARD_ACTIVATING, [this] { set(Situation::Typing); });
    _field->on(EntryField::KEYBOARD_ACTIVATED, [this] {
        if (!KeyboardManager::instance().hasSavedKeyboardSize())
            _measurement.start(KeyboardMeasurement::FIRST_OPENING);
    });
    _field->on(EntryField::KEYBOARD_DEACTIVATED, [this] {
        _measurement.cancel();
        // When the smileys take the keyboard's place the situation is no longer Typing, and the
        // line has to stay up.
        if (_situation == Situation::Typing)
            set(Situation::Collapsed);
    });
    _field->on(EntryField::CHANGE, [this] {
        updateCounter();
        if (_onChange)
            _onChange();
        KeyboardManager &keyboard = KeyboardManager::instance();
        if (!keyboard.setT9ActivateOrNot(!_field->text().isEmpty()))
            return;
        if (keyboard.hasSavedKeyboardSize())
            set(Situation::Typing);
        else
            _measurement.start(KeyboardMeasurement::OTHER_HEIGHT);
    });
    _field->on(EntryField::KEY_UP, [this](const Event &key) {
        if (key.keyCode == Keyboard::ENTER || key.keyCode == Keyboard::NEXT)
            send(By::Key);
    });
}

void ChatScreenCommentBox::wireSkin() {
    fill(*_skin, {{"sendButton.textfield", "SEND_BTN"}});
    _skin->on("CHAT_DISPLAYED", [this] { showExpanded(); });
    // The part is tested, as a skin may lack one. "text", "box", "sendButton" and "smileys" are
    // used elsewhere without a test, so each skin for messages needs them.
    for (const char *part : {"box", "sendButton", "smileys", "vipButton"})
        if (Node *const tapped = _skin->child(part))
            tapped->on(Event::CLICK, endTap);
    _skin->child("box")->on(Event::CLICK, [this](const Event &tap) {
        if (_field->takesTouches)
            _field->takeTap(tap);
    });
    onTap(*_skin, "sendButton", [this] { send(By::Button); });
    onTap(*_skin, "smileys", [this] { toggleSmileys(); });
    if (_skin->child("vipButton"))
        onTap(*_skin, "vipButton", [] { Game::instance().interstitialController->showStandaloneVipInterstitial(); });
    if (_skin->child("powerUps"))
        PowerUpUIManager::show(_skinContext,
                               [this](int count) { _skin->child<PowerUpCount>("powerUps")->setCount(count); });
}

QString ChatScreenCommentBox::getMessage() const {
    return _field && _edited ? _field->text() : QString();
}

void ChatScreenCommentBox::resetMessage() {
    if (!_field)
        return;
    // Cleared before the prompt goes in, so getMessage never passes the prompt off as the player's
    // words.
    _edited = false;
    _field->setText(TranslationManager::getText("ADD_COMMENT"));
    unFreezeText();
}

bool ChatScreenCommentBox::takeBack(const QString &text) {
    // Refuses where the player has begun to write, so nothing of that is overwritten; a prompt or
    // an open, empty line gives way.
    if (!_field || text.isEmpty() || !getMessage().isEmpty())
        return false;
    _edited = true;
    _field->setText(text);
    updateCounter();
    return true;
}

void ChatScreenCommentBox::freezeText() {
    if (_field)
        _field->freeze();
}

void ChatScreenCommentBox::unFreezeText() {
    if (_field)
        _field->unfreeze();
}

void ChatScreenCommentBox::checkExpansion(bool reposition) {
    unFreezeText();
    // The same situation again plays no animation, but places the line anew by the keyboard's
    // present size.
    if (_situation != Situation::Collapsed)
        set(_situation);
    else if (reposition)
        _reposition(false, 0);
}

void ChatScreenCommentBox::arrived() {
    MeasureKeyboard::instance().setKeyboardAdjustNothing();
    updateCommentState();
    checkExpansion();
}

void ChatScreenCommentBox::departed() {
    set(Situation::Collapsed);
}

double ChatScreenCommentBox::topOf(Situation situation) const {
    constexpr double ABOVE_THE_EDGE = 12; // where no soft keyboard lies below its keys
    if (situation == Situation::Collapsed)
        return _collapsedTop;
    // set makes the board before it asks for this, and updateCommentState leaves the smileys
    // before a new skin asks.
    if (situation == Situation::Smileys)
        return _board->y - HEIGHT;
    const QRectF keyboard = KeyboardManager::instance().getKeyboardRect().value_or(QRectF());
    const bool isThere = keyboard.top() > 0 && keyboard.height() > 0 && keyboard.bottom() <= UIUtils::stageHeight();
    // Keyboard pixels are divided by the scale: a top at 1200 and a scale of 2 give 600, and the
    // line starts at 600 - 82 = 518.
    return isThere ? keyboard.top() / scaleX - HEIGHT : _collapsedTop - ABOVE_THE_EDGE;
}

void ChatScreenCommentBox::set(Situation situation) {
    if (!_field)
        return;
    // Stored before the rest, so that a KEYBOARD_DEACTIVATED caused by clearFocus below finds
    // Typing over already and doesn't collapse the line twice.
    const bool wasExpanded = std::exchange(_situation, situation) != Situation::Collapsed;
    const bool isExpanded = situation != Situation::Collapsed;
    if (situation == Situation::Smileys && !_board) {
        _board = addNew<SmileyBoard>();
        _board->scaleX = _board->scaleY = 1 / scaleX;
        // The sum is the lower edge of the stage in units of the box: with 878 + 82 = 960, a board
        // 300 high stands at 660.
        _board->y = _collapsedTop + HEIGHT - _board->height();
        _board->on(Event::CLICK, endTap);
        _board->on(Event::CLICK, [this] { openParlezo(); });
    } else if (situation != Situation::Smileys && _board) {
        _board->removeFromParent();
        _board.reset();
        _skin->child<ToggleButton>("smileys")->unselect();
    }
    _skin->y = topOf(situation);
    dress();
    if (isExpanded != wasExpanded)
        _skin->gotoAndPlay(isExpanded ? "expand" : "collapse");
    if (isExpanded) {
        // Drops the listener of an earlier opening, so that never two of them wait for a tap.
        _open.renew();
        // Not for the tap that has opened it, such as the one on "Yes".
        _open.nextFrame([this] { _open.on(UIUtils::stage(), Event::CLICK, [this] { set(Situation::Collapsed); }); });
        // Negative once the line has risen: 518 - 878 = -360.
        _reposition(true, _skin->y - _collapsedTop);
    } else if (wasExpanded) {
        _open.renew();
        Keyboard::instance().clearFocus();
        _skin->child("sendButton")->visible = false;
        // A draft stays readable in the closed line; an empty one makes room for the prompt.
        if (getMessage().isEmpty())
            resetMessage();
        _reposition(false, 0);
    }
}

void ChatScreenCommentBox::dress() {
    const bool expanded = _situation != Situation::Collapsed;
    // An opening replaces the prompt by an empty text; where _edited is set already, what is
    // written stays.
    if (expanded && !std::exchange(_edited, true))
        _field->setText({});
    _field->setColor("#4C626D");
    _field->alpha = expanded ? 1 : 0.85; // paler it could hardly be read
    followSkin();
}

void ChatScreenCommentBox::followSkin() {
    const Node &drawn = *_skin->child("text");
    // The field is no child of the skin, so its place has to be copied from the drawn text
    // whenever the skin moves.
    _field->x = _skin->x + drawn.x;
    _field->y = _skin->y + drawn.y;
    _field->window = QRectF(0, 0, TEXT_END - drawn.x, TEXT.height()); // there it may begin behind a bubble
}

void ChatScreenCommentBox::showExpanded() {
    _skin->child("sendButton")->visible = true;
    _skin->child("smileys")->visible = GameConstants::instance().isParlezoOut;
    describe();
    updateCounter();
}

void ChatScreenCommentBox::describe() {
    if (_state == ChatStates::DAILY_FREE_MESSAGE)
        fill(*_skin, {{"descriptionTextfield", "CHAT_BOX_FREE_MESSAGE_DESCRIPTION"}});
    else if (_state == ChatStates::UNLIMITED_MESSAGES)
        fill(*_skin, {{"descriptionTextfield", "CHAT_BOX_UNLIMITED_MESSAGE_DESCRIPTION"}});
    else if (_challenge->chatStatus)
        fill(*_skin, {{"descriptionTextfield", "CHAT_BOX_POWER_UP_MESSAGE_DESCRIPTION", "{time}",
                       UIUtils::formatTime(_challenge->chatStatus->getTimestampBeforeNextMessage())}});
}

void ChatScreenCommentBox::updateCounter() {
    const int length = int(getMessage().size());
    // Shows what is left: with a limit of 100, 30 characters give "70/100". QString counts UTF-16
    // units, so many emoji take two.
    write(*_skin, "limitIndicatorTextfield", QString("%1/%2").arg(MAX_CHARACTERS - length).arg(MAX_CHARACTERS));
    auto &button = *_skin->child<Clip>("sendButton");
    setTappable(button, length > 0);
    button.gotoAndStop(length > 0 ? "normal" : "disabled");
    for (const char *price : {"itemNote", "powerUps"})
        if (Node *const part = _skin->child(price))
            part->visible = length > 0;
}

void ChatScreenCommentBox::toggleSmileys() {
    if (_situation == Situation::Smileys) {
        // KEYBOARD_ACTIVATING then sets Typing, which removes the board.
        _field->takeFocus(); // the keyboard comes back
        return;
    }
    set(Situation::Smileys);
    // After the change to Smileys, else losing the keyboard would collapse the line.
    Keyboard::instance().clearFocus();
}

void ChatScreenCommentBox::openParlezo() {
    set(Situation::Collapsed);
    openMessenger(*_challenge, "Chat Smiley keyboard");
}

void ChatScreenCommentBox::send(By by) {
    updateCommentState(); // the player pays no price but the one that shows
    // The update may have dropped the field; the message is then empty and nothing is sent.
    if (getMessage().isEmpty() || !_onSend)
        return;
    if (by == By::Key) // the button has sounded already
        SoundManager::play(SoundBundler::SoundButtonClick);
    set(Situation::Collapsed);
    if (_state != ChatStates::POWERUP_MESSAGE)
        return deliver(by);
    // The callback reads the message only in deliver, so it must not change while the question is
    // open.
    freezeText();
    // A refusal leaves the message in the line, free to be edited again.
    askForPowerUp(*_challenge, _context.guard([this, by] { deliver(by); }), _context.guard([this] { unFreezeText(); }));
}

void ChatScreenCommentBox::deliver(By by) {
    _onSend();
    // With a real keyboard the player goes on typing.
    const DeviceFacts &device = DeviceFacts::instance();
    // The callback may have led to a state without a field, hence the test.
    if (by == By::Key && _field && !device.isiOS() && !device.isAndroid())
        _field->takeFocus();
}
