#include "announcement/BoardFile.h"

#include "core/Addresses.h"
#include "data/Terms.h"

namespace
{
constexpr int kConnectSeconds = 7, kSeconds = 15;

const char* languageCode()
{
    static constexpr const char* kCodes[] = {"eng", "kor", "eng", "rus", "deu", "jpn", "chn", "spa", "twn"};
    const int language = Terms::getSettingNoticeLangInfo(Terms::getServerLanguage());
    return kCodes[language >= 0 && language < std::ssize(kCodes) ? language : 0];
}
} // namespace

HttpResponse fetchBoard(const std::string& name)
{
    const std::string file = format("announcement/real/%s-global-real+-+%s.tsv", name.c_str(), languageCode());
    return fetchNow(addressOf(Server::Announcements) + file, kConnectSeconds, kSeconds);
}

bool isBoard(const std::string& text)
{
    return text.starts_with("title\t");
}
