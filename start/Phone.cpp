#include "platform/jni/Jni.h"
#include "startup/VeskApplication.h"

Application& phoneApplication()
{
    static VeskApplication game;
    return game;
}
