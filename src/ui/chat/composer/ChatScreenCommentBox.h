#pragma once
#include "platform/clips/Clip.h"
#include "ui/chat/composer/KeyboardMeasurement.h"

class MovingNativeText;
class PvPStatus;
class SmileyBoard;
class Text;

// The line at the foot of a chat: the player writes here, reads what a message costs, or why none can be sent. It lies
// in an area 640 units wide and as high as the stage.
class ChatScreenCommentBox final : public Node {
public:
    static constexpr int MAX_CHARACTERS = 100;

    // The offset says how much higher than at rest the line stands, as a negative number.
    using Reposition = std::function<void(bool expanded, double offset)>;

    ChatScreenCommentBox(std::shared_ptr<PvPStatus> challenge, Reposition reposition, double desiredHeight);
    ~ChatScreenCommentBox() override;

    // Takes the message from here, sends it, and resets the line.
    void registerSendCallback(std::function<void()> callback) { _onSend = std::move(callback); }
    // Hears of what the player types.
    void registerChangeCallback(std::function<void()> callback) { _onChange = std::move(callback); }
    // One of the `ChatStates`, as things stand now.
    const QString &getCurrentState();
    void updateCommentState();
    // The same, with the time that goes by.
    void refresh();

    // What the player has written; empty while the invitation to write stands there.
    QString getMessage() const;
    void resetMessage();
    // A text that could not be sent, where the player has not begun another one. Says whether it stands there now.
    bool takeBack(const QString &text);
    void freezeText();
    void unFreezeText();

    // After the screen around it has changed: stands as before, and says how, if asked to.
    void checkExpansion(bool reposition = true);

protected:
    void arrived() override;
    void departed() override;

private:
    enum class Situation { Collapsed, Typing, Smileys };

    void buildMessageSkin(const QByteArray &drawing);
    void buildDisabledSkin(bool isBlocked);
    void buildSkin(const QByteArray &drawing);
    void buildField(const Text &drawn);
    void wireSkin();
    void showExpanded();
    void describe();
    void updateCounter();

    void set(Situation situation);
    void dress();
    void followSkin();
    double topOf(Situation situation) const;
    void toggleSmileys();
    void openParlezo();

    enum class By { Button, Key };
    void send(By by);
    void deliver(By by);

    const std::shared_ptr<PvPStatus> _challenge;
    const Reposition _reposition;
    const double _collapsedTop;
    std::function<void()> _onSend, _onChange;

    QString _state; // none before the first look
    std::shared_ptr<Clip> _skin;
    std::shared_ptr<MovingNativeText> _field; // only where the player may write; outlasts the skins
    std::shared_ptr<SmileyBoard> _board;
    Situation _situation = Situation::Collapsed;
    bool _edited = false; // the text is the player's own
    KeyboardMeasurement _measurement{[this] { set(Situation::Typing); }};
    Context _context{this}, _skinContext{this}, _open{this}; // the last ones end with a skin, and as the line closes
};
