#include "core/VeskApplication.h"
#include "platform/jni/Jni.h"

Application& phoneApplication()
{
    static VeskApplication game;
    return game;
}
