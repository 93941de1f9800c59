/*
 * Names the channels, picks the one to start in and cuts messages to size; the last channel joined
 * per server stays in a static map while the program runs.
 */
#include "chat/ChatRules.h"

#include "data/Terms.h"
#include "engine/services/Log.h"

namespace
{
constexpr int kServers = 32;
constexpr size_t kMessageBytes = 255;

/// By language index.
constexpr int kLanguageChannels[] = {0, 6, 8, 7, 0, 4, 5, 5};

std::map<int, int>& channelsByServer()
{
    static std::map<int, int> channels;
    return channels;
}

bool continuesCharacter(char byte)
{
    return (byte & 0xc0) == 0x80;
}
} // namespace

std::string channelName(int channel)
{
    return term(format("channel_%02d", channel + 1));
}

int firstChannel(int server, int language)
{
    if (const auto known = channelsByServer().find(server); known != channelsByServer().end())
        return known->second;
    return language >= 0 && language < std::ssize(kLanguageChannels) ? kLanguageChannels[language] : 0;
}

void rememberChannel(int server, int channel)
{
    if (server >= 0 && server < kServers)
        channelsByServer()[server] = channel;
}

std::string cutChatMessage(const std::string& text)
{
    size_t end = std::min(text.size(), kMessageBytes);
    // For a text of 255 bytes or fewer, text[end] is the closing zero and nothing is cut. If byte
    // 255 is the last of a three-byte character, end steps back to 253 and the whole character
    // goes.
    while (end > 0 && continuesCharacter(text[end]))
        --end;
    return text.substr(0, end);
}
