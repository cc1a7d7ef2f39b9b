#pragma once
#include "platform/clips/Clip.h"
#include "ui/screens/welcome/WelcomeScreenData.h"

class ZefTextField;

// One of the displays that take turns on the welcome screen. In units of the design.
class WelcomeCard : public Node {
public:
    // Before it slides in: the others may have learnt something meanwhile.
    virtual void refresh() {}
    // It has come to rest.
    virtual void entered() {}
    // What was typed is refused with one of the game's `Errors`.
    virtual void onCreationError(const QString &errorType) {}

protected:
    using SharedData = std::shared_ptr<WelcomeScreenData>;
    WelcomeCard(const QByteArray &drawing, SharedData data);

    void onTap(const QByteArray &part, std::function<void()> callback);
    ZefTextField &input(const QByteArray &name) const;

    const SharedData _data;
    const std::shared_ptr<Clip> _view;
};
