/*
 * Keeps the focused text field in one weak, function-local static reference.
 */
#include "engine/TextField.h"

namespace {
Weak<TextField>& focus()
{
    static Weak<TextField> field;
    return field;
}
} // namespace

TextField* TextField::focused()
{
    return focus();
}
