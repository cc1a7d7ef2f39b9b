#pragma once
#include <map>
#include <QStringList>

namespace backend {

// What the servers let a game ask, as `data/requests.txt` lists it.
class Contract {
public:
    Contract();

    // What is wrong with a request such as "GET user/data/", which has these fields. Empty when it is fine.
    QString breach(const QString &request, const QStringList &fields) const;

private:
    struct Fields {
        QStringList needed, possible;
    };
    std::map<QString, Fields> _requests;
};

} // namespace backend
