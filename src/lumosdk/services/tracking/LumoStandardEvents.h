#pragma once
#include <QJsonArray>
#include <QJsonObject>
#include <vector>

// What changes hands at a shop, or in a game that has an economy.
struct ExchangeTransaction {
    QString name = {}, type = {}, location = {}, source = {}, bundleId = {}, bundleName = {};
};
struct ExchangeFlow {
    QString skuId = {}, skuName = {}, skuStore = {};
    double amount = 0;
    QString resource = {};
};

// The events that all apps of the family name alike.
struct LumoStandardEvents {
    static void pageView(const QString &pageName, const QString &pageSource);
    static void exchangeTransaction(const ExchangeTransaction &transaction, const std::vector<ExchangeFlow> &ins,
                                    const std::vector<ExchangeFlow> &outs, QJsonObject data = {});
    static void loginAttempt(const QString &method);
    static void loginSuccess(const QString &method, const QString &userId);
    static void loginError(const QString &method, const QString &code);
};
