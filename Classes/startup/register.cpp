/*
 * Registers VeskLoadingLayer under the class name "VeskLoading" for layouts.
 */
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "startup/VeskLoading.h"

static const AtStart kStartup([] { registerLayoutClass<VeskLoadingLayer>("VeskLoading"); });
