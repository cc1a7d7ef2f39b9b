#pragma once
#include "catalogue/Catalogue.h"
#include "state/Challenge.h"
#include "state/Contact.h"

namespace backend {

// What a rival writes, from its lines in `data/chat.json`.
class RivalTalk {
public:
    RivalTalk(const Catalogue &catalogue, const Rival &rival)
        : _catalogue(catalogue)
        , _rival(rival) {}

    // Seconds that it takes to read and to type.
    double pauseBefore(const Message &answered) const;
    // An answer to the last message. The quiz that they have last played may be spoken of.
    QString answer(const Contact &contact, const Quiz *played) const;
    // A word on a quiz that both have played.
    QString remark(const Contact &contact, const Quiz &played) const;
    QString reminder(const Contact &contact) const;

private:
    QString line(const QString &occasion, const Contact &contact, const Quiz *played) const;

    const Catalogue &_catalogue;
    const Rival &_rival;
};

} // namespace backend
