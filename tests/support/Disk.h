#pragma once

/// The fate of the n-th write of the game from now on; the first is 1, and 0 ends it.
enum class WriteFate { FailsOnce, StaysFull, EndsTheProcess };
void spoilWrite(int number, WriteFate fate = WriteFate::FailsOnce);
/// Since the last call of `spoilWrite`.
int writesSoFar();
