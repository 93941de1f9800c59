#pragma once

/// At least 0 and below 1.
float chance();
/// One of `count`, as an index.
int choice(int count);
