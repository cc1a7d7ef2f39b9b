#pragma once
#include "logic/managers/IRefererManager.h"
#include "util/Context.h"

// Takes the links from the system. It has to be there before the event loop runs, which brings the first one.
class RefererMobileManager final : public IRefererManager {
public:
    RefererMobileManager();

    bool hasRefererLink() const override { return !_link.isEmpty(); }
    QString getRefererLink() override { return std::exchange(_link, {}); }

private:
    void take(const QString &link);

    QString _link;
    Context _life;
};
