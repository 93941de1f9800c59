#pragma once

class Empire;

/// Those on duty and those in reserve live in slots of their own.
int livingIn(Empire& empire, bool reserve);
