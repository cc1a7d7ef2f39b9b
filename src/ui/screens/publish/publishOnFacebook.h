#pragma once
#include "util/Context.h"

#include <QJsonObject>

struct ScreenshotData;

// Sends a picture to Facebook with what the player has typed into the `textInput` of a clip, and tells on its `plate`
// how that goes. Three seconds after the outcome it closes. Whoever leaves before hears nothing of it.
//
// The analytics are told the details.
void publishOnFacebook(Node &clip, Context &context, const ScreenshotData &data, const QJsonObject &details,
                       std::function<void()> close);
