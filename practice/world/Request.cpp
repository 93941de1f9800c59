/*
 * Turns a raw request into a PracticeRequest: path, decoded fields and the id from the field "rc".
 * readRequest splits the target at its question mark and lets readFields gather the pairs of the
 * query, then of the body, into one map. base64Decode stands apart from this.
 */
#include "practice/world/Request.h"

#include "core/Format.h"

#include <algorithm>

// Pieces without an equals sign are dropped. Only the first one splits, so "a=b=c" gives "a" the
// value "b=c"; names aren't decoded, and a repeated name keeps its last value.
static void readFields(const std::string& text, std::map<std::string, std::string>& fields)
{
    for (size_t begin = 0; begin < text.size();) {
        size_t end = text.find('&', begin);
        if (end == std::string::npos)
            end = text.size();
        const std::string field = text.substr(begin, end - begin);
        const size_t equals = field.find('=');
        if (equals != std::string::npos)
            fields[field.substr(0, equals)] = urlDecode(field.substr(equals + 1));
        begin = end + 1;
    }
}

PracticeRequest readRequest(const std::string& target, const std::string& body, const std::string& host)
{
    PracticeRequest request;
    request.host = host;
    request.posted = !body.empty();
    const size_t question = target.find('?');
    request.path = target.substr(0, question);
    // Some of the client's addresses have a slash too many.
    const auto doubled = std::ranges::unique(request.path, [](char a, char b) { return a == '/' && b == '/'; });
    request.path.erase(doubled.begin(), doubled.end());
    if (question != std::string::npos)
        readFields(target.substr(question + 1), request.fields);
    // Read after the query, so a posted field replaces one of the same name.
    readFields(body, request.fields);
    request.id = request.text("rc");
    return request;
}

std::string base64Decode(const std::string& text)
{
    static const std::string alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string plain;
    unsigned bits = 0;
    int count = 0;
    for (const char c : text) {
        const size_t value = alphabet.find(c);
        if (value == std::string::npos)
            break;
        // Six bits come in per letter and eight go out once there are enough. "TQ==" brings 19 and
        // 16, which make 1232 in 12 bits; shifted right by 4 that is 77, "M", and the "=" ends the
        // loop.
        bits = bits << 6 | static_cast<unsigned>(value);
        count += 6;
        if (count >= 8) {
            count -= 8;
            plain += static_cast<char>(bits >> count & 0xff);
        }
    }
    return plain;
}
