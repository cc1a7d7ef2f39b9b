#pragma once
#include "platform/bridges/NativeCapabilities.h"

// The apps of a phone: those that take texts and pictures from others, the market, and the maker's own. Each shows what
// it would send, or with which address it would start.
class PlayedCapabilities final : public NativeCapabilities {
public:
    bool canOpenURL(const QString &address) const override;
    void openURL(const QString &address) override;

    bool hasTwitterEnabled() const override { return true; }
    void sendMsgWithTwitter(const QString &message) override;
    bool canPostPictureOnTwitter() const override { return true; }
    void postPictureOnTwitter(const QString &message, const QImage &picture) override;

    bool hasSmsEnabled() const override { return true; }
    void sendMsgWithSms(const QString &message, const QString &recipient) override;

    bool hasInstagramEnabled() const override { return true; }
    void postPictureOnInstagram(const QString &message, const QImage &picture, QRect origin) override;

    // In the folder "photos" of the player's data.
    bool canSaveOnDisk() const override { return true; }
    void saveOnDisk(const QImage &picture, std::function<void(bool isSaved)> done) override;

    void redirecToRating(const QString &appId, const QString &appName) override;
    void redirectToPageId(const QString &pageId) override;
};
