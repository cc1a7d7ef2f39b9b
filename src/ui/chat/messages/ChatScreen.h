#pragma once
#include "platform/display/Node.h"

#include <deque>

class ChatElement;
class Clip;
class LumoMessage;
class PvPStatus;

// The messages of a conversation and what stands between them, one below the other. Only those in sight exist, however
// long the conversation is, and nobody knows how high the others are. So the list has no fixed beginning: its entries
// keep their places while more come above or below them.
class ChatScreen final : public Node {
public:
    explicit ChatScreen(std::shared_ptr<PvPStatus> challenge);

    // In the order of the conversation. What stands at the top of the sight stays there.
    void updateChatScreen(std::vector<LumoMessage *> messages, bool hasMore);
    // A message that the player has just sent, until the next update, which brings those on their way.
    void createFakeMessage(const QString &message, const QString &additionalContext);

    // Time goes on while the list shows.
    void refreshTimes();

    // What the player sees of the list. To be told before each frame.
    void updateVisibleCells(double startY, double endY);
    // Makes the end known, for a sight of this height.
    void showEnd(double height);

    // From end to end; far beyond what exists where there is more.
    QRectF contentRect() const;
    // Whether the platform has messages from before the first one.
    bool hasMoreMessage() const { return _hasMoreMessage; }

private:
    struct Cell {
        size_t entry;
        std::shared_ptr<ChatElement> element;
        double height; // up to the next one
    };

    std::shared_ptr<ChatElement> makeElement(const LumoMessage &entry) const;
    std::optional<Cell> makeCell(size_t entry, int place);
    void restart(size_t entry, double place);
    void showInvitation();

    const std::shared_ptr<PvPStatus> _challenge;
    std::vector<LumoMessage *> _messages;
    bool _hasMoreMessage = false;

    std::deque<Cell> _cells;
    size_t _first = 0, _end = 0;   // the entries that the cells stand for; some have none
    double _top = 0, _bottom = 0;  // of the cells
    double _startY = 0, _endY = 0; // of the sight
    const std::shared_ptr<Clip> _loadingWheel;
};
