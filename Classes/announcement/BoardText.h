#pragma once

#include <string>
#include <string_view>
#include <vector>

/// One notice of the announcement board.
struct BoardRow {
    std::string title, imageUrl, body, linkText, linkUrl;
    bool hasLink() const;
};

/// A paragraph of a notice's body; headlines stand in braces.
struct BoardPiece {
    std::string text;
    bool isHeadline = false;
    bool operator==(const BoardPiece&) const = default;
};

/// The operator's file: one notice a line, five fields between tabs, "<br>" for a line break; at most 20 notices.
std::vector<BoardRow> readBoard(std::string_view text);
std::vector<BoardPiece> boardPieces(std::string_view body);
