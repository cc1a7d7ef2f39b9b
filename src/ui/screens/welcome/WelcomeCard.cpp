/*
 * Gives the cards their drawing and a common way to take taps and text.
 */
#include "ui/screens/welcome/WelcomeCard.h"

#include "clips/Clips.h"
#include "clips/ZefTextField.h"
#include "ui/descendant.h"

WelcomeCard::WelcomeCard(const QByteArray &drawing, SharedData data)
    : _data(std::move(data))
    , _view(Clips::make(drawing)) {
    add(_view);
}

void WelcomeCard::onTap(const QByteArray &part, std::function<void()> callback) {
    // A part that the drawing lacks is passed over.
    if (Node *const tapped = descendant(*_view, part))
        tapped->on(Event::CLICK, [data = _data, callback = std::move(callback)] {
            // The data is shared, so a tap on one card also holds back the next on another.
            if (data->hasClickEnabled())
                callback();
        });
}

ZefTextField &WelcomeCard::input(const QByteArray &name) const {
    auto &field = *_view->child<ZefTextField>(name);
    field.removeTextOnFocus = true; // the drawing shows an example
    return field;
}
