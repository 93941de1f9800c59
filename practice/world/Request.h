#pragma once

#include "practice/PracticeRequest.h"

/// Takes a request line's target and the posted body apart: "/veskglo_php/_content/hero_info.php?eid=1001&rc=A16000".
PracticeRequest readRequest(const std::string& target, const std::string& body = "",
                            const std::string& host = "127.0.0.1");

/// Decodes up to the first character outside the alphabet.
std::string base64Decode(const std::string& text);
