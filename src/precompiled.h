// Headers that nearly every file needs, compiled once for all libraries.
#pragma once
#include <algorithm>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include <QtCore>
#include <QtGui>
#include <QtNetwork>
#include <QtWidgets>
