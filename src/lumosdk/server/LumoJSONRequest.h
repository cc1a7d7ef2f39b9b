#pragma once
#include "lumosdk/server/LumoURLRequest.h"

// A request to any server that answers in JSON. Succeeds with the value.
struct LumoJSONRequest {
    static LumoURLRequest call(const QString &url, const QJsonObject &payload = {},
                               HttpRequest::Method method = HttpRequest::Post, double timeout = 0);
    // The value of an answer. One that is no JSON, as of a hotspot, has no code, but a `message` in its data.
    static LumoURLRequest::Outcome read(const HttpAnswer &answer);
};
