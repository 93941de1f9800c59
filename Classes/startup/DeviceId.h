#pragma once

#include <string>

/// A guest's account hangs on this id alone, so nobody may guess it. Decimal digits that end in 1.
std::string newDeviceId();
