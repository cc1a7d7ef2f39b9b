/*
 * Defines the SDK's log, `inline` so that all who include it share one object.
 */
#pragma once
#include "platform/Log.h"

inline const Log LUMO_LOG("LumoSdk");
