#include "tests/support/Disk.h"

#include <cerrno>
#include <unistd.h>

static int spoiled = 0, writes = 0;
static WriteFate fateOfWrite = WriteFate::FailsOnce;

void spoilWrite(int number, WriteFate fate)
{
    spoiled = number;
    writes = 0;
    fateOfWrite = fate;
}

int writesSoFar()
{
    return writes;
}

/// In place of the system's: whatever the game stores comes by here before it counts. No test needs to outlive a power
/// cut, and waiting for the disk took up a tenth of their time.
extern "C" int fsync(int)
{
    ++writes;
    if (spoiled == 0 || writes < spoiled || (writes > spoiled && fateOfWrite != WriteFate::StaysFull))
        return 0;
    if (fateOfWrite == WriteFate::EndsTheProcess)
        _exit(0);
    errno = ENOSPC;
    return -1;
}
