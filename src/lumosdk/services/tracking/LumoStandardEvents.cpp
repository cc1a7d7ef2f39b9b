#include "lumosdk/services/tracking/LumoStandardEvents.h"

#include "lumosdk/services/tracking/TrackingService.h"

namespace {

QJsonObject json(const ExchangeTransaction &transaction) {
    return {{"name", transaction.name},     {"type", transaction.type},         {"location", transaction.location},
            {"source", transaction.source}, {"bundleId", transaction.bundleId}, {"bundleName", transaction.bundleName}};
}

QJsonArray json(const std::vector<ExchangeFlow> &flows) {
    QJsonArray list;
    for (const ExchangeFlow &flow : flows)
        list.append(QJsonObject{{"skuId", flow.skuId},
                                {"skuName", flow.skuName},
                                {"skuStore", flow.skuStore},
                                {"amount", flow.amount},
                                {"resource", flow.resource}});
    return list;
}

void trackLogin(const QString &event, const QString &method, QJsonObject data = {}) {
    data["installId"] = TrackingService::instance().installId();
    data["loginMethod"] = method;
    TrackingService::instance().trackEvent(event, data);
}

} // namespace

void LumoStandardEvents::pageView(const QString &pageName, const QString &pageSource) {
    TrackingService::instance().trackEvent("pageView", {{"pageName", pageName}, {"pageSource", pageSource}});
}

void LumoStandardEvents::exchangeTransaction(const ExchangeTransaction &transaction,
                                             const std::vector<ExchangeFlow> &ins,
                                             const std::vector<ExchangeFlow> &outs, QJsonObject data) {
    data["transaction"] = json(transaction);
    data["ins"] = json(ins);
    data["outs"] = json(outs);
    TrackingService::instance().trackEvent("economicTransaction", data);
}

void LumoStandardEvents::loginAttempt(const QString &method) {
    trackLogin("loginAttempt", method);
}

void LumoStandardEvents::loginSuccess(const QString &method, const QString &userId) {
    trackLogin("loginSuccess", method, {{"userId", userId}});
}

void LumoStandardEvents::loginError(const QString &method, const QString &code) {
    trackLogin("loginError", method, {{"loginErrorMessage", code}});
}
