#pragma once

#include <string>

/// The authorities that vouch for an https server, in place of the system's own list: a phone's is in no place where
/// the network library looks. Many PEM certificates in one text, set before the first transfer. The writable folder
/// keeps them.
void setAuthorities(std::string certificates);

/// Begins each new transfer of the network library: where to, and whom to trust there. No proxy of the system stands
/// between the game and a server on the same machine.
void beginTransfer(void* curl, const std::string& address);
