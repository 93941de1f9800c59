/*
 * Lets layouts create a TabView by name, from program start.
 */
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "tabView/TabView.h"

static const AtStart kTabView([] { registerLayoutClass<TabView>("TabView"); });
