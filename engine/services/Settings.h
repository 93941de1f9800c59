#pragma once

#include <string>

/// The memory of the player's device between runs.
class Settings
{
public:
    std::string text(const std::string& key, const std::string& fallback = "") const;
    int number(const std::string& key, int fallback = 0) const;
    bool flag(const std::string& key, bool fallback = false) const;
    void setText(const std::string& key, const std::string& value);
    void setNumber(const std::string& key, int value);
    void setFlag(const std::string& key, bool value);
    void remove(const std::string& key);
    /// Writes what has changed; the engine also does it when the game goes to the background and at its end. False when
    /// it can't be stored.
    bool flush();
    /// Reads the file of the writable folder again; a broken one gives a log line and empty settings.
    void load();
};

Settings& settings();

/// Two letters: "en", "ko", "de", ...
std::string deviceLanguage();
