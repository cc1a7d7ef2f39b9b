#pragma once
#include <cstring>
#include <QIODevice>

// The body of a POST, readable once. When a connection ends without an answer, Qt sends a request again by itself
// if it can: a purchase could so arrive more often than its sender knows. (A GET may, by the rules of HTTP.)
class OneTimeBody final : public QIODevice {
public:
    explicit OneTimeBody(QByteArray bytes)
        : _bytes(std::move(bytes)) {
        open(ReadOnly | Unbuffered);
    }

    bool isSequential() const override { return true; }
    bool seek(qint64) override { return false; }
    bool atEnd() const override { return _read == _bytes.size(); }
    qint64 bytesAvailable() const override { return _bytes.size() - _read; }

protected:
    qint64 readData(char *target, qint64 size) override {
        const qint64 count = std::min(size, bytesAvailable());
        if (count == 0)
            return -1;
        std::memcpy(target, _bytes.constData() + _read, size_t(count));
        _read += count;
        return count;
    }
    qint64 writeData(const char *, qint64) override { return -1; }

private:
    const QByteArray _bytes;
    qint64 _read = 0;
};
