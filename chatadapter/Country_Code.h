#pragma once

#include <iterator>
#include <string>

namespace vesk::parlo::connecter::models
{

/// The player's language, as the chat server is told at sign-in.
class Country_Code
{
public:
    static constexpr const char *ENGLISH = "en", *KOREAN = "ko", *RUSSIAN = "ru", *GERMAN = "de", *JAPANESE = "ja",
                                *SPAIN = "es", *CHINESE = "zh", *TAIWAN = "tw", *UNKNOWN = "unknown";

    explicit Country_Code(std::string value) : mValue(std::move(value)) {}
    /// By the game's language index.
    static Country_Code of_language(int index)
    {
        constexpr const char* kCodes[] = {ENGLISH, KOREAN, RUSSIAN, GERMAN, JAPANESE, SPAIN, CHINESE, TAIWAN};
        return Country_Code(index >= 0 && index < std::ssize(kCodes) ? kCodes[index] : UNKNOWN);
    }
    std::string get_value() const { return mValue; }

private:
    std::string mValue;
};

} // namespace vesk::parlo::connecter::models
