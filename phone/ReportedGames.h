#pragma once
#include <QJsonObject>

// What a game service of the phone knows of the player. It stays on this machine.
class ReportedGames {
public:
    explicit ReportedGames(QString service)
        : _service(std::move(service)) {}

    // From 0 to 1. Nothing that was reached is lost again.
    void reportAchievement(const QString &id, double progress);
    void reportScore(int score);
    // Lists them in a sheet.
    void show() const;

    bool isSignedIn() const;
    void setSignedIn(bool isSignedIn);

private:
    QJsonObject load() const;
    void store(const QString &key, const QJsonValue &value) const;

    const QString _service;
};
