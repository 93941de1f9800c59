#pragma once

/// Of all that the game stores from now on, this one can't be written; the first is 1, and 0 ends it.
enum class WriteFate { FailsOnce, StaysFull, EndsTheProcess };
void spoilWrite(int number, WriteFate fate = WriteFate::FailsOnce);
/// Since the last call of `spoilWrite`.
int writesSoFar();
