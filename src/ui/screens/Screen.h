#pragma once
#include "platform/display/Node.h"
#include "util/Context.h"

// Fills the display. Its constructor builds it. It may leave the stage and come back as the same object, as the player
// goes on and back.
class Screen : public Node {
public:
    // Asks whoever shows it for the screen before.
    static inline const QByteArray BACK = "back";

    // What the game must know of the screen that shows.
    enum class Kind { Other, Home, Quiz, Chat };
    virtual Kind kind() const { return Kind::Other; }
    // Whether notifications may cover its top. Otherwise they wait for the next screen.
    virtual bool hasRoomForNotifications() const { return true; }

    // In pixels of the stage. A header that leads back can be tapped also while the rest waits for an answer.
    virtual double headerHeight() const { return 0; }

protected:
    // Each time it comes to the stage: what may have changed meanwhile, and what lasts as long as it shows.
    virtual void refresh() {}
    virtual void goBack() { send(Event(BACK, true)); }

    // Ends as the screen leaves the stage, and begins afresh as it returns.
    Context _context{this};

    void arrived() override { refresh(); }
    void departed() override { _context.renew(); }
};
