/*
 * Hands out the one SharedPopups object, made at first use.
 */
#include "core/SharedPopups.h"

#include "core/Shared.h"

SharedPopups& sharedPopups()
{
    return shared<SharedPopups>();
}
