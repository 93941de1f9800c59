#include "platform/jni/Jni.h"
#include "startup/VeskApplication.h"

#include <cstdlib>
#include <ctime>

Application& phoneApplication()
{
    static VeskApplication game;
    std::srand(static_cast<unsigned>(std::time(nullptr))); // it is asked for at each start
    return game;
}
