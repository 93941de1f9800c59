#pragma once

#include <cstdlib>
#include <map>
#include <stdexcept>
#include <string>

/// A client's request to the practice server.
struct PracticeRequest {
    std::string id;                            // "A16000", from the field "rc"
    std::string path;                          // "/veskglo_php/_content/mission_list.php", without doubled slashes
    std::map<std::string, std::string> fields; // of the query and of a posted form, decoded
    std::string host;                          // how the client reaches this server: "127.0.0.1:20080/secret"
    bool posted = false;

    std::string text(const std::string& name) const
    {
        const auto field = fields.find(name);
        return field == fields.end() ? std::string() : field->second;
    }
    long long longNumber(const std::string& name) const { return std::strtoll(text(name).c_str(), nullptr, 10); }
    /// No id or amount is beyond 32 bits: such a field throws, which refuses the request.
    long long number(const std::string& name) const
    {
        const long long value = longNumber(name);
        if (value != static_cast<int>(value))
            throw std::out_of_range("\"" + name + "\" is too large");
        return value;
    }
};
