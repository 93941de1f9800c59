/*
 * Logs the title's requests; the question about a sign-in is answered false, silently.
 */
#include "core/Features.h"
#include "missing/Missing.h"

bool features::isProviderSignInUnderWay() { return false; }
void features::resetTitleSignIn() { notThereYet(); }
void features::restartAtLoading() { notThereYet(); }
void features::reportRole() { notThereYet(); }
