/*
 * Builds the address of a board's tab-separated file from the board's name and a language code,
 * and tells a real board from any other reply by the heading of its first column.
 */
#include "announcement/BoardFile.h"

#include "core/Addresses.h"
#include "data/Terms.h"
#include "engine/services/Downloads.h"

namespace
{
const char* languageCode()
{
    static constexpr const char* kCodes[] = {"eng", "kor", "eng", "rus", "deu", "jpn", "chn", "spa", "twn"};
    const int language = Terms::getSettingNoticeLangInfo(Terms::getServerLanguage());
    // An index below 0 or above 8 falls back to entry 0, "eng".
    return kCodes[language >= 0 && language < std::ssize(kCodes) ? language : 0];
}
} // namespace

void fetchBoard(const std::string& name, const Callback<const HttpResponse&>& arrived)
{
    const std::string file = format("announcement/real/%s-global-real+-+%s.tsv", name.c_str(), languageCode());
    download(addressOf(Server::Announcements) + file, arrived);
}

bool isBoard(const std::string& text)
{
    return text.starts_with("title\t");
}
