/*
 * Turns the text of a board into rows, and the body of a row into paragraphs and headlines.
 * readBoard uses the same split twice, first for lines and then for the fields of each line.
 * boardPieces works later, on the body alone.
 */
#include "announcement/BoardText.h"

#include "core/Format.h"

namespace
{
constexpr size_t kMostRows = 20, kMostBytes = 81919;

/// A run of separators counts as one.
std::vector<std::string> split(std::string_view text, std::string_view separators)
{
    std::vector<std::string> parts;
    // Each pass first jumps over the separators, so "a\t\tb" gives "a" and "b" and no empty part
    // between them.
    for (size_t start = 0; (start = text.find_first_not_of(separators, start)) != std::string_view::npos;) {
        const size_t end = std::min(text.find_first_of(separators, start), text.size());
        parts.emplace_back(text.substr(start, end - start));
        start = end;
    }
    return parts;
}

std::string withBreaks(const std::string& text)
{
    return replaceString(text, "<br>", "\n");
}
} // namespace

bool BoardRow::hasLink() const
{
    const auto isGiven = [](const std::string& field) { return !field.empty() && !field.starts_with("blank"); };
    return isGiven(linkText) && isGiven(linkUrl);
}

std::vector<BoardRow> readBoard(std::string_view text)
{
    std::vector<BoardRow> rows;
    for (const std::string& line : split(text.substr(0, kMostBytes), "\r\n")) {
        std::vector<std::string> fields = split(line, "\t");
        if (fields.empty() || fields[0].starts_with("title") || rows.size() == kMostRows)
            continue;
        // A short line gets empty fields at its end, so that the indexes below exist; fields after
        // the fifth are dropped.
        fields.resize(5);
        rows.push_back({withBreaks(fields[0]), fields[1], withBreaks(fields[2]), fields[3], fields[4]});
    }
    return rows;
}

std::vector<BoardPiece> boardPieces(std::string_view body)
{
    std::vector<BoardPiece> pieces;
    // Looks for an opening and a closing brace in turn: "Intro{News}Text" gives the paragraph
    // "Intro", the headline "News" and the paragraph "Text".
    for (bool isHeadline = false; !body.empty(); isHeadline = !isHeadline) {
        const char brace = isHeadline ? '}' : '{';
        const size_t end = std::min(body.find(brace), body.size());
        // A body that begins with a brace would otherwise yield an empty paragraph.
        if (end > 0)
            pieces.push_back({std::string(body.substr(0, end)), isHeadline});
        // Takes away the whole run of equal braces, so "{{A}}" reads like "{A}". Where no brace is
        // left, the rest has become one piece and the body ends up empty, which ends the loop.
        body.remove_prefix(std::min(body.find_first_not_of(brace, end), body.size()));
    }
    return pieces;
}
