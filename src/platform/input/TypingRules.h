#pragma once
#include <QRegularExpression>

// Which characters a field takes from the player, and how many.
class TypingRules {
public:
    // Such as "a-z0-9" for those that it takes, or "^ ," for those that it refuses.
    void setCharacters(const QString &characters);

    int maxLength = 0; // none
    bool lowerCase = false;

    // Takes out of an edited text what must not have come in: it stands before the caret.
    void apply(const QString &former, QString &text, int &caret) const;

private:
    QRegularExpression _refused{"[\r\n]"};
};
