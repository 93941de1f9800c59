#include "core/WaysIn.h"
#include "engine/Layout.h"
#include "tabView/TabView.h"

static const AtStart kTabView([] { registerLayoutClass<TabView>("TabView"); });
