#include "logic/showtimes/FandangoMovie.h"

#include "logic/Settings.h"
#include "platform/device/DeviceFacts.h"

#include <algorithm>
#include <functional>
#include <QUrlQuery>

namespace {

constexpr Setting FANDANGO_MOBILE_URL("FANDANGO_MOBILE_URL", Setting::WithoutSlash);
constexpr Setting FANDANGO_TICKETS_URL("FANDANGO_TICKETS_URL", Setting::WithoutSlash);
constexpr Setting FANDANGO_AFFILIATE_ID("FANDANGO_AFFILIATE_ID"), FANDANGO_AFFILIATE_CODE("FANDANGO_AFFILIATE_CODE");

} // namespace

QString FandangoMovie::parseId(const QString &link) {
    return link.section('/', 3, 3).section('_', 1, 1);
}

void FandangoMovie::addTheater(const std::shared_ptr<const FandangoTheater> &theater) {
    if (std::ranges::find(_theaters, theater->id, &FandangoTheater::id) == _theaters.end())
        _theaters.insert(
            std::ranges::upper_bound(_theaters, theater->popularity, std::greater(), &FandangoTheater::popularity),
            theater);
}

QString FandangoMovie::getReferralLink(const QString &theaterId) const {
    const DeviceFacts &device = DeviceFacts::instance();
    const bool isPhone = device.isAndroid() || (device.isiOS() && !device.isiPad());
    const QString host = isPhone ? FANDANGO_MOBILE_URL : FANDANGO_TICKETS_URL;
    if (host.isEmpty())
        return {};
    QUrlQuery query;
    if (isPhone)
        query.setQueryItems({{"from", "th_alltheaters"},
                             {"aid", "THEATERNAME"},
                             {"ftms", "true"},
                             {"ftheaterid", theaterId},
                             {"fmovieid", id}});
    else
        query.setQueryItems({{"row_count", "0"}, {"tid", theaterId}, {"mid", id}});
    query.addQueryItem("wssaffid", FANDANGO_AFFILIATE_ID);
    query.addQueryItem("wssac", FANDANGO_AFFILIATE_CODE);
    return host + (isPhone ? "/THEATER_DETAILS?" : "/Transaction/Ticketing/redvines/ticketboxoffice.aspx?") +
           query.toString(QUrl::FullyEncoded);
}
