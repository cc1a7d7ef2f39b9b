#pragma once
#include <QJsonObject>

// Why an operation failed: a code that callers compare, and what the server told beside it.
class ServerError {
public:
    ServerError(QString code = {})
        : _type(std::move(code)) {}
    ServerError(const char *code)
        : _type(code) {}
    ServerError(QString code, QJsonObject data)
        : _type(std::move(code))
        , _data(std::move(data)) {}

    const QString &type() const { return _type; }
    const QJsonObject &data() const { return _data; }
    // So a handler may take the code as a text.
    operator const QString &() const { return _type; }

private:
    QString _type;
    QJsonObject _data;
};
