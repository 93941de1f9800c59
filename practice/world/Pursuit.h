#pragma once

class Empire;

/// For ways in and tests: a run whose battle at this step has just been won.
void winPursuitUpTo(Empire& empire, int degree);
/// The same, lost.
void losePursuitAt(Empire& empire, int degree);
