#pragma once

#include "engine/services/Http.h"

/// Fetches a small file beside the queue of requests, so that neither waits for the other: one after the other, 5 s to
/// connect, 4 MB. The answer comes in a later frame, and nobody is kept alive for it.
void download(const std::string& address, const Callback<const HttpResponse&>& reply, int totalSeconds = 15);

/// Sends a request in the usual queue, but it fails as soon as another one waits: nobody has asked for it.
void sendGivingWay(HttpRequest request);
