#pragma once

#include <string>

/// A race has this many channels; code counts them from 0, texts from 1.
inline constexpr int kChatChannels = 10;

/// The ids of lines that no empire has said.
inline constexpr int kChatNoticeId = 0, kChatSystemId = -1;

std::string channelName(int channel);
/// Where a player starts: the channel last joined on that server in this run, else the one of their language.
int firstChannel(int server, int language);
void rememberChannel(int server, int channel);

/// Cuts a message to the length that the server takes, between two characters.
std::string cutChatMessage(const std::string& text);
