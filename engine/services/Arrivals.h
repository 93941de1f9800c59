#pragma once

/// In `steadySeconds`: when the reply came that is being delivered or is next, now if there is none. It may have waited
/// while the device slept, and tells what was true then.
double repliesReadUpTo();
