/*
 * Gives layouts their texts from the terms and registers VeskNodeDummy during static
 * initialization.
 */
#include "core/AtStart.h"
#include "core/VeskModalLayer.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

static const AtStart kCore([] {
    setLayoutTexts([](const std::string& key) { return term(key); });
    registerLayoutClass<VeskNodeDummy>("VeskNodeDummy");
});
