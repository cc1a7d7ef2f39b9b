#pragma once
#include "lumosdk/services/user/LumoProfile.h"

// Somebody on Facebook, by the id there.
class LumoFacebookProfile final : public LumoProfile {
public:
    static const RecordClass CLASS;

    using LumoProfile::LumoProfile;
    const RecordClass &recordClass() const override { return CLASS; }

    // When it last came from there, in milliseconds since 1970; -1 when it never did.
    double updateTime() const { return _updateTime; }
    void setUpdateTime(double time) { changeProperty(_updateTime, time); }
    // Whether this person has the app.
    bool installed() const { return _installed; }

private:
    double _updateTime = -1;
    bool _installed = false;
};
