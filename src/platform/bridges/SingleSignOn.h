#pragma once
#include "platform/bridges/NativeBridge.h"

#include <functional>

// A store of secrets that the maker's apps on one device share.
class SingleSignOn : public NativeBridge<SingleSignOn> {
public:
    virtual bool isSupported() const { return false; }
    // Before anything else: the group of apps that share the store.
    virtual void open(const QString &accessGroup) {}
    virtual void set(const QString &key, const QString &text) {}
    // Null when there is none.
    virtual void get(const QString &key, std::function<void(const QString &text)> answer) {
        later(std::move(answer), QString());
    }
    virtual void remove(const QString &key) {}
};
