#pragma once
#include <QString>

class Clip;
class Friend;
class LumoProfile;
class PvPStatus;

// What a player looks like in a picture slot: a clip with the parts `defaultPicture` and `picture`, and mostly with a
// look "vip".
struct PlayerPicture {
    QString key, url;
    bool isVip = false;

    static PlayerPicture of(const Friend &person);
    static PlayerPicture atFacebook(const Friend &person);
    static PlayerPicture of(const LumoProfile &profile);
    static PlayerPicture of(const PvPStatus &challenge); // its opponent
    static PlayerPicture ofUser();
    // Somebody of whom the game knows no more than these ids. The platform may.
    static PlayerPicture ofStranger(const QString &id, const QString &facebookId);

    // Until the picture has come, and when there is none, the slot shows that of nobody.
    void showIn(Clip &slot, double size = 70) const;
};
