#pragma once
#include "platform/bridges/NativeExtensions.h"

#include <QJsonArray>
#include <QJsonDocument>

// Native code of a phone that writes down what it is called for: `logEvent["name",["key"],["value"]]`.
struct PhoneExtension final : ExtensionContext {
    QVariant call(const QString &method, const QVariantList &arguments) override {
        calls << method + QJsonDocument(QJsonArray::fromVariantList(arguments)).toJson(QJsonDocument::Compact);
        return answers[method];
    }
    QStringList taken() { return std::exchange(calls, {}); }
    QStringList calls;
    std::map<QString, QVariant> answers; // by method
};

// Offers the same one under every id.
struct PhoneExtensions final : NativeExtensions {
    std::shared_ptr<ExtensionContext> open(const QString &) override { return extension; }
    const std::shared_ptr<PhoneExtension> extension = std::make_shared<PhoneExtension>();
};
