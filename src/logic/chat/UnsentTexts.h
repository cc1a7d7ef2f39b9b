#pragma once
#include <QStringList>
#include <QVariantMap>

// Texts that the player has sent and that the platform has not confirmed, kept on the device. So one that was refused,
// or cut short by a log-out or the end of the program, is found again in the conversation that it was meant for.
class UnsentTexts {
public:
    struct Text {
        QString text;
        QString quizContext; // of the quiz that it comments
        double after;        // when the newest message was sent that was there already; 0 without one

        bool operator==(const Text &) const = default;
    };

    UnsentTexts(const QString &userId, const QString &opponentId)
        : _key(userId + '/' + opponentId) {}

    std::vector<Text> all() const;
    void add(const Text &text);
    void remove(const Text &text);

private:
    void store(const std::vector<Text> &texts) const;

    const QString _key;
};
