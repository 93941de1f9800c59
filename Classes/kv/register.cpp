/*
 * Registers three popups as layout classes, each under its own class name, through one static
 * object.
 */
#include "core/AtStart.h"
#include "engine/layouts/Layout.h"
#include "kv/Popup1Full.h"
#include "kv/Popup2Full.h"
#include "kv/Popup3Full.h"

static const AtStart kDialogs([] {
    registerLayoutClass<Popup1Full>("Popup1Full");
    registerLayoutClass<Popup2Full>("Popup2Full");
    registerLayoutClass<Popup3Full>("Popup3Full");
});
