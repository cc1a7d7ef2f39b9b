#pragma once
#include "platform/display/Node.h"

#include <functional>

// What a tap on a part of a clip does, after the click sound. Parts are named as in `descendant`.
//
//     onTap(*_view, {{"accountBtn", [this] { showAccount(); }}, {"helpBtn", [this] { showHelp(); }}});
using Taps = std::initializer_list<std::pair<QByteArray, std::function<void()>>>;
void onTap(Node &clip, Taps taps);
void onTap(Node &clip, const QByteArray &part, std::function<void()> callback);

// Whether it can be tapped. One that can't lets touches through to what lies behind it.
void setTappable(Node &part, bool isTappable);
