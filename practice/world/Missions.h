#pragma once

class Empire;
struct PracticeRequest;

/// A request has succeeded: whatever missions count it go on, and the notice of finished missions follows.
void countForMissions(Empire& empire, const PracticeRequest& request);
